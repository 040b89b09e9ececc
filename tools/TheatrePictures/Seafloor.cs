/*
 * Works out a depth in kilometres, negative downward, for the pixels of the chart and turns depth
 * and slope into shaded colour. Paint has Depths fill the whole field first, because Colour also
 * reads a pixel's neighbours. Depths adds hills to the coarse field from Forms, then reshapes the
 * floor by its distance from land and banks. Chance comes from Noise with fixed seeds, so the
 * order of the threads doesn't change the picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>
/// The water: deep basins, ridges and trenches in shaded relief, paling over the shelves. The game multiplies it by a
/// tint without red, so only green and blue tell by day.
/// </summary>
sealed class Seafloor(Geography geography, Relief relief)
{
    public const float PixelsPerUnit = 2;

    const float AbyssKilometres = -5.2f;
    const float ShelfKilometres = -0.12f;
    /// <summary>Light from the north-west, as on any chart.</summary>
    static readonly Vector2 light = Vector2.Normalize(new(-1, 1));

    /// <summary>
    /// Must stay in rising order, as Pixels.Gradient takes the first step above the depth. Beyond
    /// both ends the outer colours hold.
    /// </summary>
    static readonly (float Kilometres, Vector3 Colour)[] palette =
    [
        (-9, new(30, 78, 112)),
        (-6.5f, new(40, 98, 132)),
        (-5.2f, new(50, 113, 146)),
        (-3.8f, new(62, 125, 156)),
        (-2.2f, new(78, 137, 164)),
        (-0.9f, new(102, 151, 172)),
        (-0.25f, new(130, 166, 181)),
        (0, new(170, 184, 192)),
    ];

    public SKBitmap Paint()
    {
        var frame = Frame.Around(geography.Clip, PixelsPerUnit);
        var depths = Depths(frame);
        var bitmap = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        nint pixels = bitmap.GetPixels();
        int rowBytes = bitmap.RowBytes;
        Parallel.For(0, frame.Height, row =>
        {
            for (int column = 0; column < frame.Width; column++)
                Pixels.Write(pixels + row * rowBytes + column * 4, Colour(depths, column, row), Noise.Hash(column, row));
        });
        return bitmap;
    }

    static Vector3 Colour(Field depths, int column, int row)
    {
        int east = Math.Min(column + 1, depths.Width - 1), west = Math.Max(column - 1, 0);
        int south = Math.Min(row + 1, depths.Height - 1), north = Math.Max(row - 1, 0);
        // Kilometres per board unit, rising east and north: the neighbours lie two pixels apart,
        // hence half of PixelsPerUnit. Ground that rises 0.5 a unit to the south-east faces the
        // light: tanh(1.1) is 0.8, so it gets 10 % brighter.
        var slope = new Vector2(depths[east, row] - depths[west, row], depths[column, north] - depths[column, south]) * (PixelsPerUnit / 2);

        // Steep shelves would turn black or white: the light saturates.
        float lit = MathF.Tanh(-Vector2.Dot(slope, light) * 2.2f);
        return Pixels.Gradient(palette, depths[column, row]) * (1 + 0.13f * lit);
    }

    Field Depths(Frame frame)
    {
        var forms = Forms(Frame.Around(geography.Clip, 0.5f));
        var toLand = Field.Cover(frame, geography.Land.Concat(geography.Lagoons)).Distance();
        var banks = Field.Cover(frame, geography.Banks);
        var toBank = banks.Distance();
        var withinBank = Field.Fill(frame, (column, row) => 1 - banks[column, row]).Distance();
        return Field.Fill(frame, (column, row) =>
        {
            var at = frame.ToBoard(column, row);
            float floor = forms.Sample(at) + Hills(at);

            // Shores don't drop evenly: the shelf is now broad, now narrow.
            float uneven = 1 + 0.45f * Noise.Layered(at / 14, 3, 40);
            float offshore = toLand[column, row] * uneven;
            // At the shore this gives -0.024, and from 22 on only the deep floor counts. Halfway,
            // at 11, a shelf of -0.46 and a floor of -5.2 mix by 0.6 to -3.3.
            floor = Mix(ShelfKilometres * (0.2f + offshore / 3), floor, Descent(offshore / 22));
            float offBank = MathF.Max(0, 3 + toBank[column, row] - withinBank[column, row] + 4 * Noise.Layered(at / 7, 4, 45));
            // Behind the outer reef lies a lagoon with deeper ground and coral banks.
            float lagoon = MathF.Min(withinBank[column, row] / 30, 0.5f) * (1 + 0.8f * Noise.Layered(at / 11, 5, 48)) + 0.12f * MathF.Max(0, Noise.Layered(at / 3, 3, 54));
            // The square makes the bank's flank drop fast: 10 beyond the edge, noise aside,
            // offBank is 13 and shoal about -6.5, deeper than a floor of -5.2, which then stays.
            float shoal = -0.16f - lagoon - 0.03f * offBank - 0.035f * offBank * offBank;
            // The shallower one wins, so banks only raise the ground. The cap keeps the result
            // under water, even in cells on land.
            return MathF.Min(-0.02f, MathF.Max(floor, shoal));
        });
    }

    /// <summary>The wide forms: basins, ridges, trenches.</summary>
    Field Forms(Frame frame)
    {
        var features = relief.Seafloor.Select(feature => (feature, line: feature.OnBoard(geography.Graticule))).ToArray();
        return Field.Fill(frame, (column, row) =>
        {
            var at = frame.ToBoard(column, row);
            var bent = at + 7 * new Vector2(Noise.Layered(at / 40, 3, 50), Noise.Layered(at / 40, 3, 60));
            float depth = AbyssKilometres + 0.9f * Noise.Layered(at / 170, 3, 70);
            // Ridges are chains of summits, not walls.
            float broken = Math.Clamp(0.72f + 0.9f * Noise.Layered(at / 16, 3, 75), 0.25f, 1);
            // Features work in turn, so a later one pulls at what the earlier ones left. With
            // broken at 0.72, the middle line of a ridge at -2 lifts a floor of -5.2 to -2.9.
            foreach (var (feature, line) in features)
                depth = Mix(depth, feature.Depth, broken * Feature.Weight(line, feature.Width, bent));
            return depth;
        });
    }

    /// <summary>Abyssal hills in long parallel swells, and a seamount here and there.</summary>
    static float Hills(Vector2 at)
    {
        // Turned by about 37° and squeezed: the broadest swells measure 26 units along (0.8, 0.6),
        // but only about 11 across.
        var along = new Vector2(at.X * 0.8f + at.Y * 0.6f, (at.Y * 0.8f - at.X * 0.6f) * 2.4f);
        float hills = 0.8f * Noise.Layered(along / 26, 4, 80) + 0.4f * Noise.Layered(at / 9, 3, 90);
        return hills + Seamounts(at);
    }

    static float Seamounts(Vector2 at)
    {
        const float spacing = 34;
        int x = (int)MathF.Floor(at.X / spacing), y = (int)MathF.Floor(at.Y / spacing);
        float height = 0;
        // A summit may lie anywhere in its cell, so the cells around count too; without them a
        // seamount would be cut off at the cell's border.
        for (int j = -1; j <= 1; j++)
            for (int i = -1; i <= 1; i++)
            {
                float size = Noise.Hash(x + i, y + j, 3);
                if (size < 0.55f) continue;

                var centre = new Vector2(x + i + Noise.Hash(x + i, y + j, 1), y + j + Noise.Hash(x + i, y + j, 2)) * spacing;
                float radius = 2 + 5 * (size - 0.55f);
                float away = Vector2.Distance(at, centre) * (1 + 0.4f * Noise.Smooth(at / 3, 4));
                height += 2.2f * size * MathF.Exp(-away / radius);
            }
        return height;
    }

    /// <summary>
    /// Runs from 0 to 1, with 0.6 at the middle. The second term lets the ground fall right from
    /// the shore, where a smoothstep alone would start level; both end level.
    /// </summary>
    static float Descent(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t) * 0.6f + 0.4f * (1 - (1 - t) * (1 - t));
    }

    static float Mix(float a, float b, float t) => a + (b - a) * t;
}
