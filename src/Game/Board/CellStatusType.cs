namespace Zorvik;

/// <summary>What a hex is and what it shows. The first map features are set by the board, the others by the game.</summary>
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

/// <summary>What the move being prepared would find in a hex.</summary>
public enum CellMoveStatusType
{
    None = 0,
    MoveOK = 1,
    MoveError = 2,
    MoveErrorGround = 3,
    MoveErrorProhibited = 4,
    BattleOK = 5,
    BattleError = 6,
    NoMove = 7,
    MoveOrigin = 8,
}

/// <summary>How a hex is marked while the player chooses.</summary>
public enum CellSelectStatusType
{
    None = 0,
    Focus = 1,
    OK = 2,
    LightOK = 3,
    Error = 4,
    LightError = 5,
    Warning = 6,
    LightWarning = 7,
    Info = 8,
    LightInfo = 9,
}
