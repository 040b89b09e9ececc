namespace Zorvik;

/// <summary>The boxes of the air-operations display: where a unit is, or the mission it is ordered to.</summary>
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

    /// <summary>Added to a mission that the unit reaches through the hangar: 104 is a search.</summary>
    ViaHangarBox = 100,
}
