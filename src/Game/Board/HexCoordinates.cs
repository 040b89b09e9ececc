using System.Numerics;

namespace Zorvik;

/// <summary>
/// Where a hex lies in the grid, in axial coordinates: x + y + z is always 0. Rows (z) are counted from the southern
/// edge northward.
/// </summary>
public readonly record struct HexCoordinates(int x, int z)
{
    /// <summary>From centre to centre along a row, in world units.</summary>
    public const float CellWidth = 17.320507f;

    /// <summary>From one row of centres to the next, in world units.</summary>
    public const float RowSpacing = 15f;

    public int y => -x - z;

    /// <summary>From the plain grid position: x hexes from the western edge, z rows from the southern edge.</summary>
    public static HexCoordinates FromOffsetCoordinates(int x, int z) => new(x - z / 2, z);

    /// <summary>The hex's centre on the board. Odd rows lie half a hex further west.</summary>
    public Vector3 ToViewPos()
    {
        float shift = (z & 1) != 0 ? 0.5f : 0f;
        return new Vector3((x + z / 2 - shift) * CellWidth, 0f, z * RowSpacing);
    }

    public Vector3 ToVector3Pos() => new(x - z / 2, 0f, z);

    public override string ToString() => $"({x}, {y}, {z})";

    public string ToStringOnSeparateLines() => $"{x}\n{y}\n{z}";
}
