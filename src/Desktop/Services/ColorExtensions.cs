using System.Numerics;

namespace Zorvik;

public static class ColorExtensions
{
    /// <summary>The colour with some of its parts replaced.</summary>
    public static Color With(this Color color, float? r = null, float? g = null, float? b = null, float? a = null) =>
        new(r ?? color.R, g ?? color.G, b ?? color.B, a ?? color.A);

    /// <summary>A colour of the game as the engine draws it.</summary>
    public static Vector4 ToVector(this Color color) => new(color.R, color.G, color.B, color.A);
}
