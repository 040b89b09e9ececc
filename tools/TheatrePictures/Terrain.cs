using System.Numerics;

namespace Zorvik.TheatrePictures;

/// <summary>Heights on land, invented along the real ranges, and their colour in shaded relief.</summary>
sealed class Terrain
{
    const float CellsPerUnit = 4;

    static readonly (float Height, Vector3 Colour)[] moist =
    [
        (0, new(172, 170, 122)),
        (0.05f, new(130, 150, 96)),
        (0.25f, new(120, 142, 90)),
        (0.6f, new(140, 146, 98)),
        (1, new(160, 148, 108)),
        (1.6f, new(176, 162, 132)),
    ];
    static readonly (float Height, Vector3 Colour)[] dry =
    [
        (0, new(178, 166, 122)),
        (0.06f, new(172, 160, 112)),
        (0.25f, new(172, 152, 106)),
        (0.5f, new(168, 142, 102)),
        (0.8f, new(166, 140, 108)),
        (1.2f, new(180, 164, 138)),
    ];
    static readonly Vector3 sunlit = new(255, 244, 214), shadow = new(52, 50, 70);
    static readonly Vector2 light = Vector2.Normalize(new(-1, 1));

    /// <summary>The heights, and again without the small valleys: the eye wants to see the great slopes first.</summary>
    readonly Field heights, massifs;
    readonly Field dryness;

    public Terrain(Geography geography, Relief relief)
    {
        var frame = Frame.Around(geography.Clip, CellsPerUnit);
        var land = Field.Cover(frame, geography.Land);
        var inland = Field.Fill(frame, (column, row) => land[column, row] > 0.5f ? 0 : 1).Distance();
        var rising = Weights(relief.Ranges);
        heights = Erosion.Shape(inland, Rise);
        massifs = heights.Shrink(6);
        dryness = Weights(relief.Drylands);

        // Ranges wind, and have passes and massifs.
        float Rise(Vector2 at)
        {
            var aside = new Vector2(Noise.Layered(at / 22, 3, 33), Noise.Layered(at / 22, 3, 36));
            float plains = MathF.Max(0.06f, 0.22f + 0.5f * Noise.Layered(at / 24, 4, 30));
            return plains + rising.Sample(at + 11 * aside) * Math.Clamp(0.75f + 1.3f * Noise.Layered(at / 13, 4, 39), 0.2f, 1.4f);
        }

        Field Weights(Feature[] features)
        {
            var lines = features.Select(feature => (feature, line: feature.OnBoard(geography.Graticule))).ToArray();
            var coarse = Frame.Around(geography.Clip, 0.5f);
            return Field.Fill(coarse, (column, row) =>
            {
                var at = coarse.ToBoard(column, row);
                return lines.Select(each => each.feature.Height * Feature.Weight(each.line, each.feature.Width, at)).DefaultIfEmpty().Max();
            });
        }
    }

    /// <summary>The ground's colour; beyond the shore it is carried on, so that edges have no fringe.</summary>
    public Vector3 Colour(Vector2 at)
    {
        float height = heights.Sample(at, out var slope);
        float patches = 0.5f * Noise.Layered(at / 11, 4, 31);
        var ground = Vector3.Lerp(Pixels.Gradient(moist, height + 0.08f * patches), Pixels.Gradient(dry, height + 0.08f * patches),
            Math.Clamp(dryness.Sample(at) + 0.5f * patches, 0, 1));

        massifs.Sample(at, out var greatSlope);
        float towardsLight = -Vector2.Dot(2.2f * slope + 4.2f * greatSlope, light), lit = towardsLight / (1 + MathF.Abs(towardsLight));
        ground *= 1 + 0.07f * Noise.Layered(at * 1.3f, 3, 41);
        return lit > 0 ? Vector3.Lerp(ground, sunlit, 0.30f * lit) : Vector3.Lerp(ground, shadow, -0.42f * lit);
    }
}
