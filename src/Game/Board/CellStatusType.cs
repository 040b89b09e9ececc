namespace Zorvik;

[Flags]
public enum CellStatusType
{
    None = 0,
    LandAirBase = 1,
    Coastal = 2,
    StarHex = 4,
    Ground = 8,
    Border = 16,
    SearchArea = 32,
    Autopilot = 64,
    AirStrike = 128,
    ObjectiveFirstSide = 256,
    ObjectiveSecondSide = 512,
    Force = 1024,
    SeaPlaneSpot = 2048,
}
