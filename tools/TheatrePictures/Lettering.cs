using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>How names of one kind are set: water in italics, land upright, places in a plain face.</summary>
/// <param name="Size">Height of the letters' body in board units.</param>
/// <param name="Spacing">Extra room between letters, as a fraction of the size.</param>
/// <param name="Pitch">From letter to letter in board units, where all have the same room; otherwise 0.</param>
sealed record Lettering(SKTypeface Face, float Size, float Spacing = 0, bool Capitals = false, float Pitch = 0)
{
    /// <summary>From one line of a name to the next, as a fraction of the size.</summary>
    const float LineHeight = 1.1f;

    static readonly SKTypeface water = Load("NotoSerif-Italic");
    static readonly SKTypeface land = Load("NotoSerif-Bold");
    static readonly SKTypeface settlement = Load("NotoSans-Regular"), airBase = Load("NotoSans-Bold");

    public static Lettering For(Place place)
    {
        var lettering = Of(place);
        // In these directions the hex numbers come again every 30 units, and three letters fit between them.
        bool passesNumbers = lettering is { Capitals: true, Size: <= 8 } && MathF.Abs(place.Angle) is 30 or 90;
        return passesNumbers ? lettering with { Size = 7, Pitch = 10 } : lettering;
    }

    static Lettering Of(Place place) => (place.Kind, place.Rank) switch
    {
        ("sea", 1) => new(water, 14, 0.36f, Capitals: true),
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

    /// <summary>From the top of the first line's capitals to the foot of the last.</summary>
    public float Height(string text) => Size * (0.72f + LineHeight * text.Count(letter => letter == '\n'));

    /// <summary>The letters' outlines in board units, y upward, centred on (0, 0), and the box around each.</summary>
    public SKPath Outline(string text, out SKRect[] letters)
    {
        using var font = new SKFont(Face, 100) { Subpixel = true, Hinting = SKFontHinting.None };
        font.GetFontMetrics(out var metrics);
        float scale = Size / 100;
        string[] lines = (Capitals ? text.ToUpperInvariant() : text).Split('\n');

        var outline = new SKPath();
        var boxes = new List<SKRect>();
        for (int line = 0; line < lines.Length; line++)
        {
            ushort[] glyphs = font.GetGlyphs(lines[line]);
            float[] widths = font.GetGlyphWidths(glyphs);
            float[] rooms = [.. widths.Select(width => Pitch > 0 ? Pitch / scale : width + Spacing * 100)];
            float x = -rooms.Sum() / 2;
            float y = -metrics.CapHeight / 2 + LineHeight * 100 * ((lines.Length - 1) / 2f - line);
            for (int i = 0; i < glyphs.Length; i++)
            {
                using var glyph = font.GetGlyphPath(glyphs[i]);
                if (glyph is { IsEmpty: false })
                {
                    glyph.Transform(new SKMatrix(scale, 0, (x + (rooms[i] - widths[i]) / 2) * scale, 0, -scale, y * scale, 0, 0, 1));
                    outline.AddPath(glyph);
                    boxes.Add(glyph.Bounds);
                }
                x += rooms[i];
            }
        }
        letters = [.. boxes];
        return outline;
    }

    static SKTypeface Load(string name) =>
        SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf"));
}
