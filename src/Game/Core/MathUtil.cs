using System.Numerics;

namespace Zorvik;

/// <summary>
/// Directions and angles. Two conventions stand side by side: angles between points count clockwise from up,
/// <see cref="DirectionToDegrees"/> and <see cref="DirectionToRadian"/> count clockwise from east, as drawn arrows turn.
/// </summary>
public static class MathUtil
{
    const float DegreesPerRadian = 57.29578f;
    const double ShortestVector = 1e-15;

    public static DirectionType NextDirection(DirectionType direction) => direction switch
    {
        DirectionType.NE => DirectionType.E,
        DirectionType.Left => DirectionType.Up,
        < DirectionType.Left => direction + 1,
        _ => DirectionType.None,
    };

    public static DirectionType PreviousDirection(DirectionType direction) => direction switch
    {
        DirectionType.E => DirectionType.NE,
        DirectionType.Up => DirectionType.Left,
        <= DirectionType.Left => direction - 1,
        _ => DirectionType.None,
    };

    /// <summary>Degrees from up to the vector between two points, -180 to 180, positive towards larger x.</summary>
    public static float InclinaisonAngle(Vector2 from, Vector2 to)
    {
        double x = to.X - from.X;
        double y = to.Y - from.Y;
        double length = Math.Sqrt(x * x + y * y);
        float angle = length < ShortestVector ? 0 : (float)Math.Acos(Math.Clamp(y / length, -1, 1)) * DegreesPerRadian;
        return from.X > to.X ? -angle : angle;
    }

    /// <summary>The hex direction between the centres of two neighbouring hexes; None for any other pair of points.</summary>
    public static DirectionType DirectionFromTo(Vector2 from, Vector2 to) =>
        DegreesToDirection((int)MathF.Round(InclinaisonAngle(from, to), MidpointRounding.ToEven));

    public static DirectionType DegreesToDirection(int angle) => angle switch
    {
        30 or -330 => DirectionType.NE,
        90 or -270 => DirectionType.E,
        150 or -210 => DirectionType.SE,
        210 or -150 => DirectionType.SW,
        270 or -90 => DirectionType.W,
        330 or -30 => DirectionType.NW,
        _ => DirectionType.None,
    };

    public static int DirectionToDegrees(DirectionType direction) =>
        direction <= DirectionType.NE ? (int)direction * 60 : 0;

    public static float DirectionToRadian(DirectionType direction) =>
        direction <= DirectionType.NE ? (int)direction * 60 * 3.1415927f / 180 : 0;

    /// <summary>Degrees from up through the middle of a hex side.</summary>
    public static int DirectionToDegrees_Middle(DirectionType direction) => direction switch
    {
        DirectionType.W => -90,
        DirectionType.SW => -150,
        DirectionType.SE => 150,
        DirectionType.E => 90,
        DirectionType.NE => 30,
        _ => -30,
    };

    /// <summary>
    /// The direction (E, SE or NE) across the 60-degree sector that holds the angle; None on a border between sectors.
    /// </summary>
    public static DirectionType DegreesToPerpendicularDirection(int angle) => angle switch
    {
        > -30 and < 30 or > 150 and < 210 or > -210 and < -150 or > 330 => DirectionType.E,
        > 30 and < 90 or > 210 and < 270 or > -150 and < -90 or > -330 and < -270 => DirectionType.SE,
        > 90 and < 150 or > 270 and < 330 or > -90 and < -30 or > -270 and < -210 => DirectionType.NE,
        _ => DirectionType.None,
    };

    public static DirectionAlignmentType DirectionAlignment(DirectionType d1, DirectionType d2)
    {
        if (d1 == d2) return DirectionAlignmentType.Same;

        var next = NextDirection(d1);
        var previous = PreviousDirection(d1);
        if (d2 == next || d2 == previous) return DirectionAlignmentType.Ortho;

        // None has no neighbours, and neither have they.
        bool isTwoStepsAway = next != DirectionType.None && (d2 == NextDirection(next) || d2 == PreviousDirection(previous));
        return isTwoStepsAway ? DirectionAlignmentType.Meta : DirectionAlignmentType.Para;
    }
}
