namespace Zorvik;

/// <summary>How the crews of a base work in each phase.</summary>
public partial class PostActionSegment
{
    public static void CAPTurnOverForAirBase(AirBase airbase) { }
    public static void MissionRoundForAirBase_GroundShipTopPriority(AirBase airbase, Ship? ship, bool topPriority) { }
    public static void AdvanceMissionsUnitsFromOriginBoxToDestinationBoxFromAirBaseOnCVTopPriorityMandatoryMissionNumber(
        AirBaseBox originBox, AirBaseBox destinationBox, AirBase airbase, Ship? ship, bool topPriority, AirOpMissionType mandatoryMissionNumber) { }
}
