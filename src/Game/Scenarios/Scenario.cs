using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// The definition of one game: map, month, length and sides, and what its special rules remember. A scenario sets its
/// values in its constructor and overrides the hooks it needs; each hook's default is neutral.
/// </summary>
public partial class Scenario
{
    public bool isDummy;

    public TimePeriod timePeriod = new(TimePeriod_JanJuly42);

    /// <summary>The month of the campaign as "194206"; months compare as texts.</summary>
    public string YYYYMM = "194112";
    public bool hasBeenExtendedByOneDay;
    public MapType map = MapType.SwPacific;
    public ScenarioTitle title = ScenarioTitle.None;
    public string? summary;
    public string? history;
    public string imageName = "ScenImg_Bismarck";
    public string loadingImageName = "ScenImg_Bismarck";
    public int difficulty = 2;
    public int displayOrder;
    public int numberOfDays = 1;

    /// <summary>The length of a one-day scenario. A longer one ends when night falls on its last day.</summary>
    public int numberOfTurns = 13;
    public int startTurn = 4;
    public bool skipBeginTurnSegment;
    public bool automaticDetection;
    public bool skipAirSearch;
    public bool strategicSurprise;
    public GameType gameType = GameType.Solo;

    /// <summary>The side that the computer plays; None leaves it to the options.</summary>
    public SideType aiSide = SideType.None;
    public Dictionary<SideType, bool> aILongRangeNavalInterdiction;
    public Dictionary<SideType, bool> aIStrategicTransportMission;
    public Dictionary<SideType, bool> aINavalBombardmentMission;
    public Dictionary<SideType, bool> aIDecoyCV;
    public Dictionary<SideType, bool> aiSeekAirfieldShelter;
    public List<string> aiSurpriseAttackByCVAgainstFixedAirBases = [];
    public Dictionary<SideType, bool> aiStayCloserToFriendlyObjectives;
    public int aiRebaseRate = 10;
    public int aiRebaseRateToCV = 10;
    public string? aiStrategy;
    public Dictionary<string, string> discoveredUSCarriers = [];
    public Dictionary<SideType, bool> isInterdictionMission;
    public Dictionary<SideType, int> carrierCommitmentLimit;
    public Dictionary<SideType, int> surfaceCommitmentLimit;
    public Dictionary<SideType, int> transportCommitmentLimit;
    public Dictionary<SideType, int> carrierCommitmentIndex;
    public Dictionary<SideType, int> surfaceCommitmentIndex;
    public Dictionary<SideType, int> transportCommitmentIndex;
    public Dictionary<SideType, int> fleetRetirementLimit;
    public Dictionary<SideType, int> fleetRetirementIndex;
    public Dictionary<SideType, bool> fleetRetires;

    /// <summary>The share of its aircraft, in percent, with which a carrier enters play.</summary>
    public Dictionary<SideType, int> carrierComplementRatio;
    public List<Port> ports = [];
    public bool lastTurnCleanUpDone;
    public Dictionary<string, Force> reinforcementForces = [];
    public Dictionary<string, AirUnitGroup> reinforcementAirUnitGroups = [];
    public Dictionary<string, string> reinforcementLocations = [];

    /// <summary>The options played, by name.</summary>
    public Dictionary<string, Option> options = [];
    public bool optionsAtRandom;
    public bool enforceUseOfSeaPlanes;
    public bool enforceRandomSetUp;
    public bool useSeaPlaneBases = true;
    public int victoryThreshold = 20;
    public int vPForSunkingTRS = 1;

    /// <summary>The chapters of the rule book that the player has to finish first.</summary>
    public List<RuleType> prerequisites = [RuleType.Rule_Unload];
    public bool useJapanRetireHex = true;
    public bool massiveUseOfJapanRetireHex;

    /// <summary>What has happened by the scenario's special rules; saved with the game.</summary>
    public Dictionary<string, string> events = [];
    public Dictionary<SideType, int> reserveSubmarines = [];
    public Dictionary<SideType, int> sunkSubmarines;
    public Dictionary<SideType, int> observedSunkSubmarines;

    /// <summary>The verdict of a saved game that is over, for lists; empty while it goes on.</summary>
    public string finalResult = "";
    public SideType finalVictor;

    public Scenario()
    {
        aILongRangeNavalInterdiction = PerSide(false);
        aIStrategicTransportMission = PerSide(false);
        aINavalBombardmentMission = PerSide(false);
        aIDecoyCV = PerSide(false);
        aiSeekAirfieldShelter = PerSide(false);
        aiStayCloserToFriendlyObjectives = PerSide(false);
        isInterdictionMission = PerSide(false);
        carrierCommitmentLimit = PerSide(99);
        surfaceCommitmentLimit = PerSide(99);
        transportCommitmentLimit = PerSide(99);
        carrierCommitmentIndex = PerSide(0);
        surfaceCommitmentIndex = PerSide(0);
        transportCommitmentIndex = PerSide(0);
        fleetRetirementLimit = PerSide(999);
        fleetRetirementIndex = PerSide(0);
        fleetRetires = PerSide(false);
        carrierComplementRatio = PerSide(100);
        sunkSubmarines = PerSide(0);
        observedSunkSubmarines = PerSide(0);
    }

    Dictionary<SideType, T> PerSide<T>(T value) => Sides().ToDictionary(side => side, _ => value);

    public static string DisplayTitle(ScenarioTitle title) => L.Str($"Scenario_{title}_Title");

    /// <summary>How readers of the player's language know a force of this battle, where that isn't its name anyway; null for all others.</summary>
    public virtual string? NameInHistory(string? force) => null;

    public bool IsLocked() => prerequisites.Exists(chapter => !UD.shared.achievements.Contains(chapter.ToString()));

    public SideType Side(int order) => Sides().ElementAtOrDefault(order);

    public void SetTimePeriod(string period) => timePeriod = new TimePeriod(period);

    public HexGrid Map() => HexGrid.BuildMap(map)!;

    public int CompareYYYYMM(string other) => string.CompareOrdinal(YYYYMM, other);

    public string MonthNumber() => YYYYMM.Length >= 6 ? YYYYMM.Substring(4, 2) : "";

    /// <summary>1 to 12; 0 when the month isn't a number.</summary>
    public int Month() => YYYYMM.Length >= 6 && int.TryParse(YYYYMM.AsSpan(4, 2), out int month) ? month : 0;

    public List<string> InitialIntelligenceChitPool() =>
    [
        L1_Carrier, L1_Carrier, L1_Surface, L1_Surface, L1_Transport, L1_Transport,
        L1_Large, L1_Large, L1_Medium, L1_Medium, L1_Small, L1_Small,
    ];

    public bool ForceMayMoveIntoHex(Force force, int hex) =>
        ForceMayMove(force) && ForceMayMoveIntoHexes(force, new HexCellGroup(hex)).Contains(hex);

    // Objectives: of those that the scenario plays for, the first one of the map

    public Objective? PrimaryObjective(SideType side) => ActiveObjective(objective => objective.IsPrimary(side));

    public Objective? SecondaryObjective(SideType side) => ActiveObjective(objective => objective.IsSecondary(side));

    static Objective? ActiveObjective(Predicate<Objective> wanted) =>
        GD.map.GetObjectives()?.Find(objective => objective.isActive && wanted(objective));
}
