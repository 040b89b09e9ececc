namespace Zorvik;

/// <summary>The vocabulary that rules, scenarios and screens share. One file for each room of it.</summary>
public static partial class Constants
{
    /// <summary>Between the entries of a list written as text, between the parts of an entry, and within a part.</summary>
    public const string Separator = " -- ", Separator2 = " ; ", Separator3 = ",";

    /// <summary>Marks an option that the opponent has yet to agree to.</summary>
    public const string OptionToBeConfirmed = "?";
    public const string LineReturn = "\n";
    public const string CarriageReturn = "\r\n";

    /// <summary>Stands for no limit, such as the fuel of a base that counts none.</summary>
    public const int INFINITE = 99999;

    // Time, in phases
    public const int GameSequence_Phases_PerTurn = 4;
    public const int GameSequence_Phases_Dawn = 4;
    public const int GameSequence_Phases_Sunset = 2;

    // Task forces
    public const int Force_MinShipsPerForce = 2;
    public const int Force_MaxShipsPerForce = 12;
    public const int Force_MaxFriendlyForcesInPlay = 20;
    public const int Forces_TurnsStayDetectedOnMap = 3;
    public const int Forces_TurnsStayDetectedOnMapAtnight = 1;
    public const int Forces_TowingTurnsNeededToMove = 6;
    public const int TaskForce_MaxSurfaceBattleExhaust = 8;
    public const int RefuelingTime = 6;

    // Air units and strikes; speed and endurance in hexes
    public const int AirUnit_Speed = 2;
    public const int AirUnit_MaxReserveEndurance = 4;
    public const int AA_chanceToHitPer100AAPoints = 4;
    public const int AirStrike_Threshold_SecondWaveBombers = 3;
    public const int AirStrike_Threshold_MinimumBombers = 3;
    public const int AirStrike_Threshold_EnemyAirStrikeWithinDistance = 2;
    public const int AirStrike_Prediction_NbIterations = 10;
    public const int AirStrike_Pursuit_Max = 2;
    public const int AirStrike_MinimumPercentCoreTarget = 10;
    public const int AirStrike_MaximumPercentCoreTarget = 90;

    // Air bases
    public const int SeaPlaneBase_HitsToScore1Damage = 3;
    public const int LandAirBase_NavalHitsToScore1Damage = 2;
    public const int Airfield_AirSource_NumberOfBombersRequired = 6;

    // How much the weather hides, in percent
    public const int Weather_DetectionReduction_Cloud = 50;
    public const int Weather_DetectionReduction_Rain = 65;
    public const int Weather_DetectionReduction_Storm = 80;

    // Steps of setting up a scenario, in their order
    public const int ScenarioInitStep_Period = 10;
    public const int ScenarioInitStep_HistoricalScenarioChoice = 15;
    public const int ScenarioInitStep_Objectives = 20;
    public const int ScenarioInitStep_FleetBuilding = 30;
    public const int ScenarioInitStep_Options = 40;
    public const int ScenarioInitStep_SetUpTaskForces = 50;
    public const int ScenarioInitStep_SetUpReadyUnits = 60;
    public const int ScenarioInitStep_ReadyToStart = 100;

    // Saved and online games
    public const int File_MaxNumberOfSavedGames = 99;
    public const int Online_MaxNumberOfNonarchivedGamesPerPlayer = 10;

    // Sizes of counters and menus
    public const int ButtonSize = 70;
    public const float CounterSize = 70;
    public const float ForceWidth = 66;
    public const float AirUnitSize = 66;
    public const float AirUnit_iPhoneScale = 0.78f;
    public const int AIRUNIT_SPACEBETWEENTWO = 6;
    public const int Counter_Gap = 2;
    public const float MapPieceStack_Gap = 1;
    public const int Ships_MaxStackDisplayed = 8;
    public const int Forces_MaxStackDisplayed = 4;
    public const int MenuWidth = 100;
    public const int FrameThickness = 2;
    public const float Alpha_ForceDisplay = 0.8f;

    // Delays in seconds
    public const float Time_Next = 0.1f;
    public const int Time_CKUpdateLag_Short = 3;
    public const int Time_CKUpdateLag_Long = 30;

    // Colours of the hex map. The errors are dark on purpose: they dim a hex.
    public static readonly Color hexMainColor = new(0, 0, 0, 0);
    public static readonly Color hexProhibitedColor = new(0.78f, 0.13f, 0.1f, 0.75f);
    public static readonly Color hexBorderColor = new(1, 1, 1, 0.2f);
    public static readonly Color colorSelectFocus = new(0, 0.27043656f, 0.34905660f, 0.3f);
    public static readonly Color colorSelectLightOK = new(0, 1, 0, 0.2f);
    public static readonly Color colorSelectOK = new(0, 1, 0, 0.7f);
    public static readonly Color colorSelectLightError = new(0.1f, 0, 0, 0.2f);
    public static readonly Color colorSelectError = new(0.1f, 0, 0, 0.7f);
    public static readonly Color colorSelectLightWarning = new(1, 0.75f, 0, 0.2f);
    public static readonly Color colorSelectWarning = new(1, 0.75f, 0, 0.7f);
    public static readonly Color colorSelectLightInfo = new(1, 1, 1, 0.3f);
    public static readonly Color colorSelectInfo = new(1, 1, 1, 0.7f);

    public static SideType Opposite(SideType side) => Side.Opposite(side);

    /// <summary>Whether the move may go there. A hex that is not part of the move is neither right nor wrong.</summary>
    public static bool IsOKMoveStatus(CellMoveStatusType status) =>
        status is CellMoveStatusType.MoveOK or CellMoveStatusType.BattleOK;

    public static bool IsErrorMoveStatus(CellMoveStatusType status) =>
        status is CellMoveStatusType.MoveError or CellMoveStatusType.MoveErrorGround or CellMoveStatusType.MoveErrorProhibited
            or CellMoveStatusType.BattleError or CellMoveStatusType.NoMove;

    /// <summary>The key of a mission box's name on the priority display; empty for a box that can't have priority.</summary>
    public static string StrKeyFor(AirOpMissionType mission) => mission switch
    {
        AirOpMissionType.StrikeBox => "AirOp_TopPriority_1a",
        AirOpMissionType.StrikeBox2 => "AirOp_TopPriority_1b",
        AirOpMissionType.CAPBox => "AirOp_TopPriority_1c",
        AirOpMissionType.SearchBox => "AirOp_TopPriority_1d",
        AirOpMissionType.SearchBox2 => "AirOp_TopPriority_1e",
        AirOpMissionType.HangarBox => "AirOp_TopPriority_1f",
        AirOpMissionType.ASWBox => "AirOp_ASWBox_DisplayName",
        _ => "",
    };
}
