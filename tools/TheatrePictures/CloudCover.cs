using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>
/// Weather as seen from high above: for each kind an endless picture of its clouds. The game lays it over the whole board, and
/// cloudy hexes show it. All kinds grow from the same clouds, so that fair ones pass into rain and rain into a storm.
/// </summary>
static class CloudCover
{
    const int Size = 640;

    /// <summary>In board units. The pictures show a little more than what repeats, so that no hex lies across their edge.</summary>
    const float Period = 140, Shown = 160;

    /// <summary>Opacity of the haze between the clouds: a hex that lies in a gap must not look clear.</summary>
    const float Haze = 0.25f;

    /// <summary>The way to the sun, along which clouds are lit and throw their shadows.</summary>
    static readonly Vector2 sun = new(-0.9f, 0.9f);

    static readonly Vector3 shadow = new(0, 24, 44), rain = new(236, 244, 250);

    /// <param name="Density">How much of the sky is covered: 0 for half of it.</param>
    /// <param name="Opacity">Of the thickest cloud; coasts and hex numbers must show through.</param>
    /// <param name="Streaks">How strongly rain shows.</param>
    sealed record Kind(string Name, float Density, float Opacity, float Streaks, Vector3 Lit, Vector3 Shaded);

    static readonly Kind[] kinds =
    [
        new("CloudCover", 0.3f, 0.74f, 0, new(255, 255, 255), new(190, 204, 216)),
        new("RainCover", 0.6f, 0.68f, 0.5f, new(186, 188, 194), new(92, 98, 110)),
        new("StormCover", 0.8f, 0.8f, 0.3f, new(78, 84, 100), new(6, 10, 22)),
    ];

    public static void Paint(string folder)
    {
        foreach (var kind in kinds)
        {
            var colours = new SKColor[Size * Size];
            Parallel.For(0, colours.Length, i => colours[i] = Colour(kind, new Vector2(i % Size + 0.5f, Size - i / Size - 0.5f) * Shown / Size));
            using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul)) { Pixels = colours };
            Pixels.Save(bitmap, Path.Combine(folder, kind.Name), jpegQuality: null);
        }
    }

    static SKColor Colour(Kind kind, Vector2 at)
    {
        float thickness = Thickness(kind, at), cover = float.Lerp(Haze, kind.Opacity, Soft(thickness / 0.7f));

        // Thicker towards the sun is a slope that faces away from it.
        float lit = 0.55f + 0.3f * thickness + 0.8f * (thickness - Thickness(kind, at + sun));
        var colour = Vector3.Lerp(kind.Shaded, kind.Lit, Math.Clamp(lit, 0, 1));
        colour = Vector3.Lerp(colour, rain, kind.Streaks * Streak(at) * Soft(thickness));

        float dark = 0.3f * Soft(Thickness(kind, at + 1.4f * sun)) * (1 - cover), alpha = cover + dark;
        if (alpha <= 0) return SKColors.Transparent;

        colour = Vector3.Lerp(shadow, colour, cover / alpha);
        return new((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)(255 * alpha));
    }

    /// <summary>0 where the sky is clear, about 1 in the middle of a thick cloud.</summary>
    static float Thickness(Kind kind, Vector2 at)
    {
        var bent = at + 2.4f * new Vector2(Layers(at, 18, 3, 40), Layers(at, 18, 3, 50));
        float heap = Noise.Smooth(bent * 34 / Period, 20, 34);
        return Math.Clamp(kind.Density + 1.3f * Layers(bent, 20, 4, 10) + 0.7f * (MathF.Sqrt(heap * heap + 0.01f) - 0.3f), 0, 1.2f);
    }

    /// <summary>0 to 1, in narrow strokes from the upper left to the lower right.</summary>
    static float Streak(Vector2 at)
    {
        // Whole numbers of periods in both directions: else the strokes would break off at the seam.
        const int Repeat = 24;
        var across = new Vector2(4, 2) * Repeat / Period;
        var along = new Vector2(-1, 1) * Repeat / Period;
        return MathF.Max(0, Noise.Smooth(new(Vector2.Dot(at, across), Vector2.Dot(at, along)), 60, Repeat));
    }

    /// <param name="across">How many of the widest hills stand side by side before all repeats.</param>
    static float Layers(Vector2 at, int across, int octaves, int seed)
    {
        float sum = 0, strength = 0.6f;
        for (int i = 0; i < octaves; i++, strength /= 2, across *= 2)
            sum += strength * Noise.Smooth(at * across / Period, seed + i, across);
        return sum;
    }

    /// <summary>From 0 to 1 without an edge at either end.</summary>
    static float Soft(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
