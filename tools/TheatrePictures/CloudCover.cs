using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>
/// Weather as seen from high above, in soft patches about twice as wide as a hex, so that neighbours flow together.
/// There are several of each kind: chosen and turned by hex, they don't repeat.
/// </summary>
static class CloudCover
{
    public const int Variants = 4;
    const int Size = 256;

    /// <param name="Density">How much of the patch is covered.</param>
    /// <param name="Opacity">Of the thickest cloud; coasts and hex numbers must show through.</param>
    /// <param name="Streaks">How strongly rain shows.</param>
    sealed record Kind(string Name, float Density, float Opacity, float Streaks, Vector3 Lit, Vector3 Shaded);

    static readonly Kind[] kinds =
    [
        new("CloudCover", 0.4f, 0.66f, 0, new(255, 255, 255), new(206, 218, 226)),
        new("RainCover", 0.66f, 0.6f, 0.9f, new(196, 206, 216), new(112, 130, 150)),
        new("StormCover", 0.74f, 0.68f, 0.8f, new(116, 128, 146), new(44, 54, 74)),
        new("MajorStormCover", 0.84f, 0.76f, 0.7f, new(96, 106, 124), new(24, 30, 46)),
    ];

    public static void Paint(string folder)
    {
        foreach (var kind in kinds)
            for (int variant = 1; variant <= Variants; variant++)
            {
                using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
                for (int row = 0; row < Size; row++)
                    for (int column = 0; column < Size; column++)
                        bitmap.SetPixel(column, row, Colour(kind, variant * 100, new Vector2(column + 0.5f, row + 0.5f) * 2 / Size - Vector2.One));
                Pixels.Save(bitmap, Path.Combine(folder, $"{kind.Name}{variant}"), jpegQuality: null);
            }
    }

    static SKColor Colour(Kind kind, int seed, Vector2 at)
    {
        float thickness = Thickness(kind, seed, at);
        if (thickness <= 0) return SKColors.Transparent;

        // Thicker towards the light is a slope that faces away from it.
        float lit = 0.45f + 1.8f * (thickness - Thickness(kind, seed, at + new Vector2(-0.05f, -0.05f)));
        var colour = Vector3.Lerp(kind.Shaded, kind.Lit, Math.Clamp(lit + 0.25f * thickness, 0, 1));
        float streak = MathF.Max(0, Noise.Smooth(new(at.X * 34 + at.Y * 14, at.Y * 5 + seed), 7)) * kind.Streaks;
        colour = Vector3.Lerp(colour, new(232, 242, 250), 0.5f * streak);
        return new((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)(255 * kind.Opacity * Math.Clamp(thickness * 1.5f, 0, 1)));
    }

    static float Thickness(Kind kind, int seed, Vector2 at)
    {
        var bent = at + 0.22f * new Vector2(Noise.Layered(at * 2, 3, seed + 20), Noise.Layered(at * 2, 3, seed + 30));
        float billows = 0.5f + 0.9f * Noise.Layered(bent * 2.6f, 5, seed);
        float rim = Math.Clamp(1.25f - 1.3f * bent.Length(), 0, 1);
        return MathF.Min(rim * 1.6f, 1) * Math.Clamp(billows - 1 + kind.Density + 0.5f * rim, 0, 1) * Math.Clamp((1 - at.Length()) * 5, 0, 1);
    }
}
