using System.Numerics;

namespace Zorvik;

public static class VectorExtensions
{
    public static Vector2 With(this Vector2 orig, float? x = null, float? y = null) => new(x ?? orig.X, y ?? orig.Y);

    public static Vector3 With(this Vector3 orig, float? x = null, float? y = null, float? z = null) =>
        new(x ?? orig.X, y ?? orig.Y, z ?? orig.Z);
}
