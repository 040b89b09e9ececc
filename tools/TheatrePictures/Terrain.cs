using System.Numerics;

namespace Zorvik.TheatrePictures;

/// <summary>Heights on land, invented but believable, and their colour in shaded relief.</summary>
sealed class Terrain
{
    static readonly (float Height, Vector3 Colour)[] palette =
    [
        (0, new(176, 170, 124)),
        (0.12f, new(146, 152, 104)),
        (0.4f, new(158, 150, 104)),
        (0.7f, new(160, 138, 100)),
        (1.1f, new(172, 154, 126)),
    ];

    readonly Field inland;

    public Terrain(Geography geography)
    {
        var frame = Frame.Around(geography.Clip, 2);
        var land = Field.Cover(frame, geography.Land);
        inland = Field.Fill(frame, (column, row) => 1 - land[column, row]).Distance();
    }

    /// <summary>The ground's colour; beyond the shore it is carried on, so that edges have no fringe.</summary>
    public Vector3 Colour(Vector2 at)
    {
        float height = inland.Sample(at, out var slope) / 12;
        return Pixels.Gradient(palette, height) * (1 + 0.1f * Noise.Layered(at / 2, 3, 7));
    }
}
