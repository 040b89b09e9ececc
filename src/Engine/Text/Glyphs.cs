using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A glyph's image on its sheet, placed in pixels from its block's bottom left.</summary>
readonly record struct GlyphQuad(Patch Patch, Rect Area, Vector4? Colour);

/// <summary>Every glyph that is on a sheet, drawn once for each size.</summary>
sealed class Glyphs(Sheets sheets)
{
    // Even spacing needs places between whole pixels across a line; a quarter is as much as the eye can tell.
    const int Shifts = 4;

    readonly record struct Key(FontCut Cut, int Glyph, float Size, int Shift);

    readonly record struct Drawn(Sheets.Slot? Slot, Patch Patch, GlyphImage Image);

    readonly Dictionary<Key, Drawn> drawn = [];

    /// <summary>Changes when the glyphs of old are gone, so that blocks look theirs up anew.</summary>
    public int Generation { get; private set; } = 1;

    /// <summary>Makes room when most glyphs must be out of use: an evening of zooming through Chinese names leaves many.</summary>
    public void Tidy()
    {
        if (drawn.Count > 20_000) Forget();
    }

    /// <summary>Gives all places back, for example when the window's size has changed every font size.</summary>
    public void Forget()
    {
        foreach (var glyph in drawn.Values)
            if (glyph.Slot != null) sheets.Remove(glyph.Slot);
        drawn.Clear();
        Generation++;
    }

    /// <summary>The images of a block's glyphs, on whole pixels as long as the block stands on one.</summary>
    /// <param name="scale">How large the block is seen. Letters have whole sizes all the same, so that there are few of them.</param>
    public GlyphQuad[] Place(List<PlacedGlyph> glyphs, float scale)
    {
        var quads = new List<GlyphQuad>(glyphs.Count);
        foreach (var glyph in glyphs)
        {
            int quarters = (int)MathF.Round(glyph.X * scale * Shifts);
            var (slot, patch, image) = Find(new(glyph.Cut, glyph.Glyph, FontCut.SizeFor(glyph.Size * scale), quarters % Shifts));
            if (slot == null) continue;

            var area = new Rect(quarters / Shifts + image.Left, MathF.Round(glyph.Baseline * scale) + image.Top - image.Height, image.Width, image.Height);
            quads.Add(new(patch, area, glyph.Colour));
        }

        return [.. quads];
    }

    Drawn Find(Key key)
    {
        if (drawn.TryGetValue(key, out var found)) return found;

        var image = key.Cut.Draw(key.Glyph, key.Size, (float)key.Shift / Shifts);
        if (image.Width == 0) return drawn[key] = default;

        var pixels = new uint[image.Coverage.Length];
        for (int i = 0; i < pixels.Length; i++) pixels[i] = image.Coverage[i] * 0x01010101u;
        var (slot, patch) = sheets.Add(image.Width, image.Height, pixels, isGlyph: true);
        return drawn[key] = new(slot, patch, image with { Coverage = [] });
    }
}
