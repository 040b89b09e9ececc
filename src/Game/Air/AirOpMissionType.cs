namespace Zorvik;

/// <summary>The box that an air unit is ordered to; above 100, that box reached through the hangar.</summary>
public enum AirOpMissionType
{
    None = 0,
    StrikeBox = 1,
    StrikeBox2 = 2,
    CAPBox = 3,
    SearchBox = 4,
    HangarBox = 5,
    SearchBox2 = 6,
    ReadyBox = 7,
    Wait = 8,
    ASWBox = 9,
    LandingBox = 10,
    ServicingBox = 11,
    TransitBox = 12,
    UnreadyBox = 13,
    ViaHangarBox = 100,
}
