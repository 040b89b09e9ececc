using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Where the map ends. Water and land go on for a little, and fade into the dark of the room.</summary>
public sealed class Surroundings(HexGridView map) : HexLayer(painter => Paint(painter, map))
{
    /// <summary>How far the last of them is seen beyond the hexes, in world units.</summary>
    internal const float Width = 60;

    /// <summary>Farther than the widest window sees.</summary>
    const float Horizon = 2000;

    /// <summary>Corner points for each quarter turn, and how dark it is on the way out.</summary>
    const int Steps = 8;
    static readonly (float Distance, float Dark)[] rings = [(0, 0), (Width * 0.25f, 0.16f), (Width * 0.5f, 0.5f), (Width * 0.75f, 0.84f), (Width, 1), (Horizon, 1)];

    static void Paint(Painter painter, HexGridView map)
    {
        var hexes = map.Extent.Moved(new(-map.Node.Position.X, -map.Node.Position.Z));
        var room = map.Scene.Theme.Room;
        Vector2[] corners = [hexes.At(new(1, 1)), hexes.At(new(1, 0)), hexes.At(Vector2.Zero), hexes.At(new(0, 1))];
        var rays = (from quarter in Enumerable.Range(0, 4)
                    from step in Enumerable.Range(0, Steps + 1)
                    let angle = (quarter + step / (float)Steps) * MathF.PI / 2
                    select (From: corners[quarter], Way: new Vector2(MathF.Sin(angle), MathF.Cos(angle)))).ToList();
        for (int i = 0; i < rays.Count; i++)
        {
            var (here, next) = (rays[i], rays[(i + 1) % rays.Count]);
            for (int ring = 1; ring < rings.Length; ring++)
            {
                var (inner, outer) = (rings[ring - 1], rings[ring]);
                Vector4 bright = room with { W = inner.Dark }, dark = room with { W = outer.Dark };
                painter.Triangles([On(here, inner.Distance), On(next, inner.Distance), On(here, outer.Distance), On(next, outer.Distance)],
                    [bright, bright, dark, dark], [0, 1, 2, 2, 1, 3]);
            }
        }

        static Vector3 On((Vector2 From, Vector2 Way) ray, float distance) => new Vector3(ray.From.X, 0, ray.From.Y) + new Vector3(ray.Way.X, 0, ray.Way.Y) * distance;
    }
}
