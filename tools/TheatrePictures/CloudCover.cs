using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>
/// Weather as seen from high above: for each kind an endless picture of its sky. The game lays it over the whole board, and
/// hexes with that weather show it. Clouds are seen by their heaps, rain by its streaks on a grey veil, storms by their dark.
/// </summary>
static class CloudCover
{
    /// <summary>In board units: the pictures show so much more than what repeats that no hex lies across their edge.</summary>
    const float Overlap = 20;

    /// <summary>The way to the sun, which lights the heaps.</summary>
    static readonly Vector2 sun = new(-0.9f, 0.9f);

    /// <param name="Period">After so many board units the picture repeats. Rain is sharper than clouds, so it fits on less.</param>
    /// <param name="Thin">The colour where there is least of it; its alpha tells how much of the sea it hides there.</param>
    /// <param name="Relief">How much the heaps stand out.</param>
    sealed record Kind(string Name, float Period, float PixelsPerUnit, float Relief, Vector4 Thin, Vector4 Thick, Rain? Rain = null);

    /// <param name="UnitsPerStreak">How many square units have one.</param>
    sealed record Rain(float UnitsPerStreak, float Length, float Thickness, Vector4 Colour);

    static readonly Kind[] kinds =
    [
        new("CloudCover", 140, 4, 1.7f, new(0.76f, 0.83f, 0.89f, 0.1f), new(1, 1, 1, 0.5f)),
        new("RainCover", 70, 8, 0.9f, new(0.44f, 0.53f, 0.59f, 0.42f), new(0.52f, 0.6f, 0.65f, 0.58f), new(15, 4, 0.3f, new(0.87f, 0.93f, 0.96f, 0.62f))),
        new("StormCover", 70, 8, 0.9f, new(0.13f, 0.18f, 0.24f, 0.62f), new(0.2f, 0.26f, 0.33f, 0.74f), new(11, 5, 0.32f, new(0.59f, 0.67f, 0.75f, 0.55f))),
    ];

    public static void Paint(string folder)
    {
        foreach (var kind in kinds)
        {
            float side = kind.Period + Overlap;
            var frame = Frame.Around([0, 0, side, side], kind.PixelsPerUnit);
            var streaks = kind.Rain is { } rain ? Field.Draw(frame, canvas => Fall(canvas, rain, kind.Period)) : null;
            var colours = new SKColor[frame.Width * frame.Height];
            Parallel.For(0, colours.Length, i =>
            {
                var sky = Sky(kind, frame.ToBoard(i % frame.Width, i / frame.Width));
                colours[i] = ColourOf(streaks == null ? sky : Over(sky, kind.Rain!.Colour, streaks.Cells[i]));
            });
            using var bitmap = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul)) { Pixels = colours };
            Pixels.Save(bitmap, Path.Combine(folder, kind.Name), jpegQuality: null, isSoft: true);
        }
    }

    static Vector4 Sky(Kind kind, Vector2 at)
    {
        float height = Height(kind, at);

        // Higher towards the sun is a slope that faces away from it.
        float light = Soft(0.35f + 0.4f * height + 1.5f * (height - Height(kind, at + sun)));
        return Vector4.Lerp(kind.Thin, kind.Thick, light) with { W = float.Lerp(kind.Thin.W, kind.Thick.W, Soft(height)) };
    }

    /// <summary>Of the clouds, which are heaps of one to two hexes: 0 where they begin, about 1 on top.</summary>
    static float Height(Kind kind, Vector2 at)
    {
        var bent = at + 3 * new Vector2(Layers(kind, at, 14, 3, 40), Layers(kind, at, 14, 3, 50));
        return 0.36f + kind.Relief * Layers(kind, bent, 17.5f, 5, 10);
    }

    /// <param name="width">Of the widest hills, in board units.</param>
    static float Layers(Kind kind, Vector2 at, float width, int octaves, int seed)
    {
        int across = (int)(kind.Period / width);
        float sum = 0, strength = 0.6f;
        for (int i = 0; i < octaves; i++, strength /= 2, across *= 2)
            sum += strength * Noise.Smooth(at * across / kind.Period, seed + i, across);
        return sum;
    }

    /// <summary>Streaks of about the same distance, which go on where the picture begins again.</summary>
    static void Fall(SKCanvas canvas, Rain rain, float period)
    {
        int across = (int)MathF.Round(period / MathF.Sqrt(rain.UnitsPerStreak));
        float step = period / across;
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeWidth = rain.Thickness, StrokeCap = SKStrokeCap.Round };
        for (int row = 0; row < across; row++)
            for (int column = 0; column < across; column++)
            {
                var top = new Vector2(column + 0.8f * Noise.Hash(column, row, 1) + row % 2 * 0.5f, row + 0.8f * Noise.Hash(column, row, 2)) * step;
                var fall = new Vector2(-0.4f, -0.92f) * rain.Length * (0.7f + 0.6f * Noise.Hash(column, row, 3));
                for (int east = -1; east <= 1; east++)
                    for (int north = -1; north <= 1; north++)
                    {
                        Vector2 from = top + new Vector2(east, north) * period, to = from + fall;
                        canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint);
                    }
            }
    }

    /// <param name="cover">How much of the pixel the upper colour covers.</param>
    static Vector4 Over(Vector4 below, Vector4 above, float cover)
    {
        float upper = above.W * cover, alpha = upper + below.W * (1 - upper);
        return Vector4.Lerp(below, above, upper / alpha) with { W = alpha };
    }

    static SKColor ColourOf(Vector4 colour)
    {
        var steps = 255 * Vector4.Clamp(colour, Vector4.Zero, Vector4.One);
        return new((byte)steps.X, (byte)steps.Y, (byte)steps.Z, (byte)steps.W);
    }

    /// <summary>From 0 to 1 without an edge at either end.</summary>
    static float Soft(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
