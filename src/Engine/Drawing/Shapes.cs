namespace Zorvik.Engine;

/// <summary>Round corners, rings and soft shadows as small pictures, made when first asked for.</summary>
sealed class Shapes(Sheets sheets)
{
    readonly Dictionary<(float Radius, float Thickness, float Blur), Patch> made = [];

    Patch? stroke, fineStroke;

    /// <summary>A line as seen from the side: opaque in the middle half of its height, clear above and below.</summary>
    public Patch Stroke => stroke ??= MakeStroke(height: 16, opaque: 8);

    /// <summary>The same for lines that may be far away: opaque in the middle eighth.</summary>
    public Patch FineStroke => fineStroke ??= MakeStroke(height: 32, opaque: 4);

    /// <summary>A disc that fades all the way from its middle.</summary>
    public Patch Spot => Find(32, 32, 64);

    public Patch Disc(float radius) => Find(radius, radius, 0);

    public Patch Ring(float radius, float thickness) => Find(radius, thickness, 0);

    /// <summary>A disc whose edge fades over the blur, half of it outside the radius.</summary>
    public Patch Shadow(float radius, float blur) => Find(radius + blur / 2, radius + blur / 2, blur);

    Patch MakeStroke(int height, int opaque)
    {
        const int Width = 16;
        var pixels = new uint[Width * height];
        pixels.AsSpan(Width * (height - opaque) / 2, Width * opaque).Fill(uint.MaxValue);
        return sheets.Add(Width, height, pixels).Patch;
    }

    Patch Find(float radius, float thickness, float blur)
    {
        if (made.TryGetValue((radius, thickness, blur), out var patch)) return patch;

        int half = (int)MathF.Ceiling(radius + blur / 2), side = half * 2;
        var pixels = new uint[side * side];
        float fade = MathF.Max(1, blur);
        for (int y = 0; y < side; y++)
            for (int x = 0; x < side; x++)
            {
                float dx = x + 0.5f - half, dy = y + 0.5f - half, distance = MathF.Sqrt(dx * dx + dy * dy);
                float cover = Cover(radius - distance) - (thickness < radius ? Cover(radius - thickness - distance) : 0);
                pixels[y * side + x] = (uint)(cover * 255 + 0.5f) * 0x01010101u;
            }

        return made[(radius, thickness, blur)] = sheets.Add(side, side, pixels).Patch;

        // A smooth step for shadows; for sharp shapes, the part of a pixel that is covered.
        float Cover(float inside)
        {
            float t = Math.Clamp(inside / fade + 0.5f, 0, 1);
            return blur > 0 ? t * t * (3 - 2 * t) : t;
        }
    }
}
