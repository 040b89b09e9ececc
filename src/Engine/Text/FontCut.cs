using StbTrueTypeSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Zorvik.Engine;

/// <summary>A glyph drawn as coverage, 0 to 255 for each pixel, rows from the top.</summary>
/// <param name="Left">From the pen to the left edge, in pixels.</param>
/// <param name="Top">From the baseline up to the top edge, in pixels.</param>
readonly record struct GlyphImage(int Width, int Height, int Left, int Top, byte[] Coverage);

/// <summary>One font file. Distances are fractions of the font size unless said otherwise.</summary>
sealed unsafe class FontCut
{
    readonly stbtt_fontinfo info;
    readonly float unit;
    readonly Dictionary<int, int> glyphs = [];
    readonly Dictionary<int, float> advances = [];
    readonly Dictionary<(int, int), float> kernings = [];
    readonly HashSet<int> ideographs = [];
    readonly int[] zones;

    FontCut(stbtt_fontinfo info)
    {
        this.info = info;
        unit = stbtt_ScaleForMappingEmToPixels(info, 1);

        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Ascent = ascent * unit;
        LineHeight = (ascent - descent + gap) * unit;
        zones = [.. new[] { HeightOf('x'), HeightOf('H'), HeightOf('d') }.Where(height => height > 0).Distinct().Order()];
    }

    /// <summary>The size in which letters are drawn that should be so many pixels large: a whole one, so that there are few of
    /// them, and none too large for a <see cref="Sheets"/>.</summary>
    public static float SizeFor(float pixels) => Math.Clamp(MathF.Round(pixels), 1, 600);

    public float Ascent { get; }
    public float LineHeight { get; }

    public static FontCut? Load(string? path)
    {
        if (!File.Exists(path)) return null;

        try
        {
            // The decoder trusts the tables of a font, so anything that doesn't even look like one stays outside.
            byte[] data = File.ReadAllBytes(path);
            fixed (byte* start = data)
                if (data.Length < 12 || stbtt__isfont(start) == 0) return null;
            return CreateFont(data, 0) is { } info ? new(info) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public int GlyphOf(int character)
    {
        if (glyphs.TryGetValue(character, out int glyph)) return glyph;

        glyphs[character] = glyph = stbtt_FindGlyphIndex(info, character);
        if (LineBreaks.IsIdeograph(character)) ideographs.Add(glyph);
        return glyph;
    }

    public float Advance(int glyph)
    {
        if (advances.TryGetValue(glyph, out float advance)) return advance;

        int width, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &width, &bearing);
        return advances[glyph] = width * unit;
    }

    public float Kerning(int left, int right)
    {
        if (!kernings.TryGetValue((left, right), out float kerning))
            kernings[(left, right)] = kerning = stbtt_GetGlyphKernAdvance(info, left, right) * unit;
        return kerning;
    }

    /// <summary>Draws a glyph at its final size.</summary>
    /// <param name="size">Font size in pixels.</param>
    /// <param name="shift">How far right of a whole pixel the pen stands, 0 to 1.</param>
    public GlyphImage Draw(int glyph, float size, float shift)
    {
        stbtt_vertex* outline;
        int count = stbtt_GetGlyphShape(info, glyph, &outline);
        if (count == 0) return new(0, 0, 0, 0, []);

        float scale = unit * size;
        if (zones.Length > 0 && !ideographs.Contains(glyph)) FitToPixelRows(outline, count, scale);
        var image = Fill(outline, count, scale, shift);
        stbtt_FreeShape(info, outline);
        return image;
    }

    /// <summary>
    /// Moves the tops of small and capital letters onto whole pixel rows and flattens what round letters stand out
    /// beyond them. Without this, small text has a grey haze above and below.
    /// </summary>
    void FitToPixelRows(stbtt_vertex* outline, int count, float scale)
    {
        // Small letters decide how much taller all others get, so that accents and ascenders keep their room. They are
        // rounded up a little early, because taller ones read more easily.
        float stretch = MathF.Max(1, MathF.Floor(zones[0] * scale + 0.6f)) / (zones[0] * scale);
        for (int i = 0; i < count; i++)
        {
            outline[i].y = Fit(outline[i].y, scale, stretch);
            outline[i].cy = Fit(outline[i].cy, scale, stretch);
            outline[i].cy1 = Fit(outline[i].cy1, scale, stretch);
        }
    }

    short Fit(short y, float scale, float stretch)
    {
        float overshoot = 0.02f / unit;
        if (y <= 0) return y >= -overshoot ? (short)0 : y;

        float below = 0, fittedBelow = 0;
        foreach (int zone in zones)
        {
            float fitted = MathF.Round(zone * scale * stretch) / scale;
            if (y < zone) return (short)MathF.Round(fittedBelow + (y - below) * (fitted - fittedBelow) / (zone - below));
            if (y <= zone + overshoot) return (short)MathF.Round(fitted);
            (below, fittedBelow) = (zone, fitted);
        }

        return (short)MathF.Round(fittedBelow + (y - below) * stretch);
    }

    static GlyphImage Fill(stbtt_vertex* outline, int count, float scale, float shift)
    {
        float left = float.MaxValue, bottom = float.MaxValue, right = float.MinValue, top = float.MinValue;
        for (int i = 0; i < count; i++)
        {
            Include(outline[i].x, outline[i].y);
            if (outline[i].type >= STBTT_vcurve) Include(outline[i].cx, outline[i].cy);
            if (outline[i].type == STBTT_vcubic) Include(outline[i].cx1, outline[i].cy1);
        }

        int x = (int)MathF.Floor(left * scale + shift), y = (int)MathF.Floor(-top * scale);
        int width = (int)MathF.Ceiling(right * scale + shift) - x, height = (int)MathF.Ceiling(-bottom * scale) - y;
        if (width <= 0 || height <= 0) return new(0, 0, 0, 0, []);

        var coverage = new byte[width * height];
        fixed (byte* pixels = coverage)
        {
            var bitmap = new stbtt__bitmap { w = width, h = height, stride = width, pixels = pixels };
            stbtt_Rasterize(&bitmap, 0.35f, outline, count, scale, scale, shift, 0, x, y, 1, null, false);
        }

        return new(width, height, x, -y, coverage);

        void Include(float px, float py)
        {
            left = MathF.Min(left, px);
            right = MathF.Max(right, px);
            bottom = MathF.Min(bottom, py);
            top = MathF.Max(top, py);
        }
    }

    int HeightOf(char letter)
    {
        int left, bottom, right, top = 0;
        return stbtt_GetCodepointBox(info, letter, &left, &bottom, &right, &top) != 0 ? top : 0;
    }
}
