namespace Zorvik;

/// <summary>How the units of a box become a strike.</summary>
public partial class AirStrike
{
    /// <summary>All units of the box, seaplanes included.</summary>
    public static AirStrike? InitiateStrikeFrom(AirBaseBox? box, AirBase target, bool isSimulation, bool longRangeCAP) =>
        InitiateStrikeFrom(box, target, isSimulation, longRangeCAP, ignoreSeaPlanes: false, box?.count ?? 0);

    /// <summary>A strike out of play. Its units are still in their box.</summary>
    public static AirStrike? InitiateStrikeFrom(
        AirBaseBox? box, AirBase target, bool isSimulation, bool longRangeCAP, bool ignoreSeaPlanes, int numberOfUnits) =>
        throw new NotImplementedException();

    public static AirStrike? LaunchStrikeFromToLongRangeCAP(AirBaseBox? box, AirBase target, bool isLongRangeCAP) =>
        LaunchStrikeFromToLongRangeCAP(box, target, isLongRangeCAP, ignoreSeaPlanes: false);

    /// <summary>Launches all units of a box, seaplanes left behind if asked.</summary>
    public static AirStrike? LaunchStrikeFromToLongRangeCAP(
        AirBaseBox? box, AirBase target, bool isLongRangeCAP, bool ignoreSeaPlanes) =>
        LaunchStrikeFromToLongRangeCAPNumberOfUnits(box, target, isLongRangeCAP, ignoreSeaPlanes, box?.count ?? 0);

    public static AirStrike? LaunchStrikeFromToLongRangeCAPNumberOfUnits(
        AirBaseBox? box, AirBase target, bool isLongRangeCAP, bool ignoreSeaPlanes, int numberOfUnits) =>
        throw new NotImplementedException();

    public static void CompleteAirStrikeInitationFrom(AirStrike strike, AirBaseBox box) => throw new NotImplementedException();
}
