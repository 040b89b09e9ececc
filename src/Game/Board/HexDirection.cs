namespace Zorvik;

/// <summary>The six sides of a hex, clockwise from north-east. They index a cell's neighbours.</summary>
/// <remarks>Rules, wind and arrows use <see cref="DirectionType"/>, which numbers the same six from east.</remarks>
public enum HexDirection
{
    NE = 0,
    E = 1,
    SE = 2,
    SW = 3,
    W = 4,
    NW = 5,
    None = 6,
}

public static class HexDirectionExtensions
{
    public static HexDirection Opposite(this HexDirection direction) =>
        direction < HexDirection.SW ? direction + 3 : direction - 3;
}
