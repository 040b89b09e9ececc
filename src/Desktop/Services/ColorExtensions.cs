using System.Numerics;

namespace Zorvik;

public static class ColorExtensions
{
    /// <summary>The colour with some of its parts replaced.</summary>
    public static Color With(this Color color, float? r = null, float? g = null, float? b = null, float? a = null) =>
        new(r ?? color.R, g ?? color.G, b ?? color.B, a ?? color.A);

    /// <summary>A colour of the game as the engine draws it.</summary>
    public static Vector4 ToVector(this Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>The colour as a tag in a text names it.</summary>
    public static string ToHex(this Vector4 colour) => $"#{Part(colour.X)}{Part(colour.Y)}{Part(colour.Z)}";

    static string Part(float share) => ((int)MathF.Round(share * 0xff)).ToString("x2");
}
