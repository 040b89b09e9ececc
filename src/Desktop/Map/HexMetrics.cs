using System.Numerics;

namespace Zorvik;

/// <summary>The measures of a drawn hex, in world units. It stands on a corner; its sides and corners run clockwise from north.</summary>
public static class HexMetrics
{
    /// <summary>From the centre to a corner, and to the middle of a side.</summary>
    public const float outerRadius = 10f;
    public const float innerRadius = outerRadius * 0.866025404f;

    /// <summary>How large the clear middle is against the whole hex. The ring around it carries the border.</summary>
    public const float solidFactor = 0.98f;
    public const float solidFactorProhibited = 0.9f;
    public const float solidFactorInvisible = 0.999f;
    public const float blendFactor = 1f - solidFactor;

    /// <summary>The first corner stands at the end again, so that every side has a second one.</summary>
    public static readonly Vector3[] corners =
    [
        new(0, 0, outerRadius),
        new(innerRadius, 0, outerRadius / 2),
        new(innerRadius, 0, -outerRadius / 2),
        new(0, 0, -outerRadius),
        new(-innerRadius, 0, -outerRadius / 2),
        new(-innerRadius, 0, outerRadius / 2),
        new(0, 0, outerRadius),
    ];

    public static readonly Vector2[] uvs =
        [new(0.5f, 1), new(1, 0.75f), new(1, 0.25f), new(0.5f, 0), new(0, 0.25f), new(0, 0.75f), new(0.5f, 1)];

    public static Vector3 GetFirstCorner(HexDirection direction) => corners[(int)direction];

    public static Vector3 GetSecondCorner(HexDirection direction) => corners[(int)direction + 1];

    public static Vector3 GetFirstSolidCorner(HexDirection direction, float solidFactor = solidFactor) =>
        GetFirstCorner(direction) * solidFactor;

    public static Vector3 GetSecondSolidCorner(HexDirection direction, float solidFactor = solidFactor) =>
        GetSecondCorner(direction) * solidFactor;

    public static Vector2 GetFirstSolidCornerUV(HexDirection direction, float solidFactor = solidFactor) =>
        uvs[(int)direction] * solidFactor;

    public static Vector2 GetSecondSolidCornerUV(HexDirection direction, float solidFactor = solidFactor) =>
        uvs[(int)direction + 1] * solidFactor;

    public static Vector3 GetFirstCornerUV(HexDirection direction) => new(uvs[(int)direction], 0);

    public static Vector3 GetSecondCornerUV(HexDirection direction) => new(uvs[(int)direction + 1], 0);

    public static DirectionType HexDirection2Direction(HexDirection direction) => direction switch
    {
        HexDirection.NE => DirectionType.NE,
        HexDirection.E => DirectionType.E,
        HexDirection.SE => DirectionType.SE,
        HexDirection.SW => DirectionType.SW,
        HexDirection.W => DirectionType.W,
        HexDirection.NW => DirectionType.NW,
        _ => DirectionType.None,
    };

    /// <summary>The side that faces a bearing, or the two that meet in the corner facing it. 0 is north, 90 east.</summary>
    public static HexDirection[] HexDirections4Angle(float angleDeg)
    {
        float bearing = angleDeg % 360;
        if (bearing < 0) bearing += 360;

        // What rounds up to a full turn still lies west of north.
        int degrees = (int)MathF.Round(bearing, MidpointRounding.ToEven);
        if (degrees == 360) return [HexDirection.NW];

        var side = (HexDirection)(degrees / 60);
        if (degrees % 60 != 0) return [side];

        return [degrees == 0 ? HexDirection.NW : side - 1, side];
    }

    /// <summary>The bearing from one hex to another, from -180 to 180 degrees.</summary>
    public static float SignedAngle(HexCellView from, HexCellView to)
    {
        var way = to.localPosition - from.localPosition;
        return float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }
}
