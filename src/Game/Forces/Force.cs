namespace Zorvik;

/// <summary>A task force: up to twelve ships of one side that move together.</summary>
public partial class Force : GameEntity
{
    /// <summary>Its key among the game's forces; -1 before it enters play.</summary>
    public int number = -1;
    public string? nickName;

    /// <summary>The hex that the autopilot steers to; 0 when it is off.</summary>
    public int autopilotHexNumber;
    public int previousHexNumber = -1;
    public int hexBeforePlayerNavalMove = -1;
    public int previousHexBeforePlayerNavalMove = -1;

    /// <summary>Where the enemy last saw the force.</summary>
    public int lastKnownHex = -1;
    public int previousLastKnowHex = -1;

    /// <summary>When the enemy last saw the force, as an absolute turn-phase.</summary>
    public double lastKnownHexAbsoluteTurnPhase = -1;
    public DirectionType lastKnownDirection = DirectionType.None;
    public bool mayUndoMove;
    public bool hasMoved;
    public bool hasMovedLastTurn;
    public int nbTurnsMove;
    public int nbTurnsFastMove;
    public List<Ship> _Ships = [];
    public List<Ship> _SunkShips = [];
    public bool hasBeenRemovedFromPlay;
    public string? removedFromPlayReason;
    public bool isHavingFuelLimits;
    public int fuelPoints = Constants.INFINITE;
    public Objective? objective;
    public bool isRetiring;
    public int towedTurns;
    public int initialSurfaceShipsNumber;
    public bool readyToBombard;
    public bool readyToCreateSeaPlaneBase;
    public bool readyToTransferSeaPlanes;
    public ForceMissionType submarineMission = ForceMissionType.Attack;
    public TargetType submarineTarget = TargetType.CV;
    public int patrolHex;
    public SubPatrolArea setUpArea = SubPatrolArea.None;
    public SubmarineDepthLevel _SubmarineDepth = SubmarineDepthLevel.Surface;
    public ASWTFBehaviorType aswBehavior = ASWTFBehaviorType.DDx2;

    /// <summary>The submarine force being hunted; 0 for none.</summary>
    public int engagedSubmarineForceNumber;
    public int unloadingTurns;
    public int unloadedCompanies;
    public bool readyToUnload;
    public bool readyToLoad;
    public bool readyToRefuel;
    public Objective? shuttleLoadingObjective;
    public Objective? shuttleUnloadingObjective;

    /// <summary>What the force is, from "L0" (unknown) to "L4" (every ship).</summary>
    public string intelligence = Constants.L0;

    /// <summary>What its enemy is shown of it.</summary>
    public string displayedIntelligence = Constants.L0;
    public string? intelligenceHistory;
    public Force? screen;
    public bool isScreen;
    public int screenDieRoll;
    public int escortedForceNumber;
    public bool hasObservedAShadowingScoutThisPhase;
    public string? taskForceName;
    public int taskForceName_Major;
    public int taskForceName_Minor;
    public CarrierAirBase airBase = new();
    public bool isTokyoExpress;
    public bool isDummy;
    public int numberOfOperationalBBBeforeBattle;
    public int numberOfOperationalCABeforeBattle;
    public int numberOfTRSstepsLossduringBattle;
    public string _SurfaceEngamentRationInCaseOfEnemyAttack = Constants.Tactic_EnemyAttack_SurfaceEngamentRatio_1_1;
    public int surfaceBattleExhaust;
    public int refuelingTurns;

    public Force()
    {
        hexNumber = 1000;
        side = SideType.Japanese;
    }

    /// <summary>The number of the forces that exist only for a prediction.</summary>
    public static int DummyForPredictionNumber() => -99;

    public static ForceGroup Forces(SideType side) => GD.GetForces().Side(side);

    public static ForceGroup ForcesInPlayForSide(SideType side) => Forces(side).With(force => !force.hasBeenRemovedFromPlay);

    public string TaskForceName() => throw new NotImplementedException();
}
