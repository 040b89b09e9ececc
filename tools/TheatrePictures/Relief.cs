using System.Numerics;
using System.Text.Json;

namespace Zorvik.TheatrePictures;

/// <summary>The great forms under water and on land, roughly as they are, along lines of longitude and latitude.</summary>
sealed record Relief(Feature[] Seafloor, Feature[] Ranges, Feature[] Drylands)
{
    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web);

    public static Relief Read(string file) => JsonSerializer.Deserialize<Relief>(File.ReadAllBytes(file), json)!;
}

/// <param name="Depth">Under water: kilometres, negative. On land unused.</param>
/// <param name="Height">On land: how strongly the ground rises, 1 for a great range.</param>
/// <param name="Width">Board units from the middle line to where the form has faded to a third.</param>
/// <param name="Line">Longitude, latitude, longitude, latitude …</param>
sealed record Feature(string Name, float Depth, float Height, float Width, float[] Line)
{
    /// <summary>How much of the form is felt at a point, 1 on its middle line, for a feature whose line was put on the board.</summary>
    public static float Weight(Vector2[] line, float width, Vector2 at)
    {
        float nearest = float.MaxValue;
        for (int i = 1; i < line.Length; i++)
            nearest = MathF.Min(nearest, SquaredDistance(at, line[i - 1], line[i]));
        return MathF.Exp(-nearest / (width * width));
    }

    public Vector2[] OnBoard(Graticule graticule) =>
        [.. Line.Chunk(2).Select(point => graticule.ToBoard(point[0], point[1]))];

    static float SquaredDistance(Vector2 at, Vector2 from, Vector2 to)
    {
        var along = to - from;
        float t = Math.Clamp(Vector2.Dot(at - from, along) / MathF.Max(along.LengthSquared(), 1e-6f), 0, 1);
        return Vector2.DistanceSquared(at, from + along * t);
    }
}
