using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>How names of one kind are set: water in italics, land upright, places in a plain face.</summary>
/// <param name="Size">Height of the letters' body in board units.</param>
/// <param name="Spacing">Extra room between letters, as a fraction of the size.</param>
sealed record Lettering(SKTypeface Face, float Size, float Spacing = 0, bool Capitals = false)
{
    static readonly SKTypeface water = Load("NotoSerif-Italic"), greatWater = Load("NotoSerif-BoldItalic");
    static readonly SKTypeface land = Load("NotoSerif-Bold");
    static readonly SKTypeface settlement = Load("NotoSans-Regular"), airBase = Load("NotoSans-Bold");

    public static Lettering For(Place place) => (place.Kind, place.Rank) switch
    {
        ("sea", 1) => new(water, 15, 0.32f, Capitals: true),
        ("sea", 2) => new(water, 9.5f, 0.2f, Capitals: true),
        ("sea" or "strait", 3) => new(water, 5, 0.06f),
        ("sea" or "strait", _) => new(water, 3.6f, 0.04f),
        ("reef", 3) => new(water, 5, 0.1f),
        ("reef", _) => new(water, 3.6f, 0.02f),
        ("land", 1) => new(land, 12, 0.3f, Capitals: true),
        ("land" or "island", 1 or 2) => new(land, 8, 0.28f, Capitals: true),
        ("land" or "island", 3) => new(land, 4.2f, 0.12f),
        ("island", _) => new(land, 3.5f, 0.02f),
        ("base", 2) => new(airBase, 5.4f, 0.03f),
        ("base", 3) => new(airBase, 4.7f, 0.02f),
        ("base", _) => new(airBase, 3.8f, 0.01f),
        (_, 3) => new(settlement, 4.2f, 0.01f),
        _ => new(settlement, 3.6f, 0.01f),
    };

    /// <summary>The letters' outlines in board units, y upward, centred on (0, 0).</summary>
    public SKPath Outline(string text, out Vector2 extent)
    {
        using var font = new SKFont(Face, 100) { Subpixel = true, Hinting = SKFontHinting.None };
        if (Capitals) text = text.ToUpperInvariant();
        ushort[] glyphs = font.GetGlyphs(text);
        float[] widths = font.GetGlyphWidths(glyphs);
        float scale = Size / 100, width = widths.Sum() + (glyphs.Length - 1) * Spacing * 100;
        font.GetFontMetrics(out var metrics);
        float middle = metrics.CapHeight / 2;

        var outline = new SKPath();
        float at = -width / 2;
        for (int i = 0; i < glyphs.Length; i++)
        {
            using var glyph = font.GetGlyphPath(glyphs[i]);
            if (glyph != null)
                outline.AddPath(glyph, new SKMatrix(scale, 0, at * scale, 0, -scale, -middle * scale, 0, 0, 1));
            at += widths[i] + Spacing * 100;
        }
        extent = new(width * scale, metrics.CapHeight * scale);
        return outline;
    }

    static SKTypeface Load(string name) =>
        SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf"));
}
