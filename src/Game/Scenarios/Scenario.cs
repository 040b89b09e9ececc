using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// The definition of one game: map, month, length and sides, and what its special rules remember. A scenario sets its
/// values in its constructor and overrides the hooks it needs; each hook's default is neutral.
/// </summary>
public class Scenario
{
    public bool isDummy;

    // Every scenario sets its period in its constructor.
    public TimePeriod timePeriod = null!;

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
    public bool useJapanRetireHex = true;
    public bool massiveUseOfJapanRetireHex;

    /// <summary>What has happened by the scenario's special rules; saved with the game.</summary>
    public Dictionary<string, string> events = [];
    public Dictionary<SideType, int> reserveSubmarines = [];
    public Dictionary<SideType, int> sunkSubmarines;
    public Dictionary<SideType, int> observedSunkSubmarines;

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

    /// <summary>A new scenario with its default options; null for a title without one.</summary>
    public static Scenario? BuildScenario(ScenarioTitle title) => throw new NotImplementedException();

    /// <summary>The historical scenarios in the order in which they are offered; each joins when it stands.</summary>
    public static List<Scenario> ListOfScenariosAvailabaleToThePlayer() => [];

    public SideType Side(int order) => Sides().ElementAtOrDefault(order);

    public void SetTimePeriod(string period) => timePeriod = new TimePeriod(period);

    public HexGrid Map() => HexGrid.BuildMap(map)!;

    public int CompareYYYYMM(string other) => string.CompareOrdinal(YYYYMM, other);

    /// <summary>1 to 12; 0 when the month isn't a number.</summary>
    public int Month() => YYYYMM.Length >= 6 && int.TryParse(YYYYMM.AsSpan(4, 2), out int month) ? month : 0;

    public List<string> InitialIntelligenceChitPool() =>
    [
        L1_Carrier, L1_Carrier, L1_Surface, L1_Surface, L1_Transport, L1_Transport,
        L1_Large, L1_Large, L1_Medium, L1_Medium, L1_Small, L1_Small,
    ];

    public bool ForceMayMoveIntoHex(Force force, int hex) =>
        ForceMayMove(force) && ForceMayMoveIntoHexes(force, new HexCellGroup(hex)).Contains(hex);

    // Hooks

    public virtual NationType MainNationType(SideType side) =>
        side == SideType.Japanese ? NationType.Japan : NationType.USA;

    /// <summary>The sides in the order of play.</summary>
    public virtual List<SideType> Sides() => [SideType.Japanese, SideType.US];
    public virtual bool MayPlayerPicksSide(SideType side) => side != SideType.None;

    /// <summary>Makes this the game's scenario again, after a new game and after every load.</summary>
    public virtual void Reload() => GD.shared.scenario = this;
    public virtual void SetUp() { }
    public virtual bool AIDecoyCVForSide(SideType side) => aIDecoyCV[side];
    public virtual bool AIUseDistanceToLastKnownPositionOfEnemyCV(SideType side) => false;
    public virtual bool AINightAttack(SideType side) => false;
    public virtual HexCellGroup ForceMayMoveIntoHexes(Force force, HexCellGroup hexes) =>
        ForceMayMove(force) ? hexes : new HexCellGroup();
    public virtual bool ForceMayMove(Force force) => true;
    public virtual void ForceComplledToWithDrawByCoastalDefense(Force force) { }
    public virtual string? AutoPilotRestrictionForForce(Force force) => null;
    public virtual bool ForceMayAutopilotToHex(Force force, int hex) => true;
    public virtual List<int> HexesToEmphasize() => [];
    public virtual List<VictoryItem> VictoryItems() => [];
    public virtual SideType VictoriusSideInCaseOfDraw() => SideType.None;
    public virtual string VictoryLevelInCaseOfDraw() => Victory_Draw;
    public virtual bool MaySideWin(SideType side) => true;
    public virtual bool MaySideWinAStrategicVictory(SideType side) => true;
    public virtual void DetermineObjectives() { }
    public virtual void DetermineInitialForces() { }

    // The common set-up steps are still to come; a game without forces and bases has nothing to set up.
    public virtual void AssignAirUnitsToCarriers() { }
    public virtual void InitAirBases() { }
    public virtual void FinishAirBasesSetUp() { }
    public virtual void CheckReinforcement() { }
    public virtual void BeforePlayerSegment() { }
    public virtual void AfterPlayerSegment() { }
    public virtual void OnTFLeftMap(Force force) { }
    public virtual void BeforePhaseRepair() { }
    public virtual void EndOfTurn() { }
    public virtual bool MayAssignMissionToAirUnit(AirOpMissionType missionNumber, AirUnit unit) => true;
    public virtual void EndStrategicSurprise() => strategicSurprise = false;
    public virtual void SetUp(SideType side) { }
    public virtual void FirstTurnSetUpComplement(SideType side) { }
    public virtual int NumberOfReserveSubmarines(SideType side) => 3;
    public virtual Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => new() { [SubPatrolArea.All] = 1 };
    public virtual List<int> ForceSetUpHexes(Force force) => force.IsSubmarine() ? throw new NotImplementedException() : [];
    public virtual int ForceSetUpPrecision(Force force) => force.IsSubmarine() ? 4 : 0;
    public virtual Dictionary<string, Option> AvailableOptions() => [];
    public virtual Dictionary<string, Option> MandatoryOptions() => [];
    public virtual bool AdvancedFogOfWarInUse() => IsOptionPlayed(ScenarioOption_AdvancedFogOfWar) && !GD.GameSequence().GameEnds();
    public virtual bool SubmarinesInUse() => IsOptionPlayed(ScenarioOption_Submarines);
    public virtual bool WindInUse() => IsOptionPlayed(ScenarioOption_Wind);
    public virtual int ExtraDiceWhenDeterminingATargetForTargetType(TargetType targetType, SideType side) => 0;
    public virtual string? SpecialRulesSummary() => null;
    public virtual string? ScenarioObjectiveForSide(SideType side) => null;
    public virtual bool MayForceMerge(Force force) => true;
    public virtual bool MayForceDetach(Force force) => true;

    /// <summary>The marches that the player of a side hears.</summary>
    public virtual List<string> MusicPlayList(SideType side) => side == SideType.US
        ? ["USA_Anchors_Aweigh", "USA_E_Pluribus_Unum_March", "USA_El_Capitan", "USA_GAME_National_Anthem", "USA_LOAD_Scenario",
            "USA_National_Emblem_March", "USA_Semper_Fidelis", "USA_Semper_Paratus", "USA_Shenandoah", "USA_Stars_and_Stripes_Forever",
            "USA_The_US_Navy_Mach", "USA_Washington_Post_March"]
        : ["JAP_Battle_of_Tsushima_Sea_March", "JAP_Comrade_in_Arms_Senyu_Lyrics", "JAP_GAME_National_Anthem", "JAP_Kimigayo_March",
            "JAP_Koto_Shakuhachi", "JAP_LOAD_Scenario", "JAP_Senyu", "JAP_Warship_March"];

    public virtual void BeforeBattle(Battle battle) { }
    public virtual void AfterBattle(Battle battle) { }
    public virtual void FixedAirBaseHit(FixedAirBase airbase, int hitPoints, bool byNavalBomardment) { }

    public void PostSetUp() { }

    // Objectives: of those that the scenario plays for, the first one of the map

    public Objective? PrimaryObjective(SideType side) => ActiveObjective(objective => objective.IsPrimary(side));

    public Objective? SecondaryObjective(SideType side) => ActiveObjective(objective => objective.IsSecondary(side));

    static Objective? ActiveObjective(Predicate<Objective> wanted) =>
        GD.map.GetObjectives()?.Find(objective => objective.isActive && wanted(objective));

    // Options

    /// <summary>Also true for an option that the opponent has yet to agree to.</summary>
    public bool IsOptionPlayed(string optionName) => options.ContainsKey(optionName);

    public bool IsOptionToBeConfirmed(string optionName) =>
        options.TryGetValue(optionName, out var option) && option.toBeConfirmed;

    public void ResetOptions() => options = [];

    public string OptionsToString() =>
        string.Join(Separator, options.Values.Select(option => option.name + (option.toBeConfirmed ? OptionToBeConfirmed : "")));

    /// <summary>Adds the options of a list as <see cref="OptionsToString"/> writes it. Unknown names are passed over.</summary>
    public void LoadOptionsFromString(string? list)
    {
        if (string.IsNullOrEmpty(list)) return;

        foreach (string entry in list.Split(Separator))
        {
            string name = entry.Split(OptionToBeConfirmed)[0];
            if (name == "" || Option.BuildOptionFromName(name) is not { } option) continue;

            option.toBeConfirmed = entry.Contains(OptionToBeConfirmed);
            options[option.name] = option;
        }
    }

    /// <summary>
    /// Asks this device for the options that the other one proposed, and drops those refused. By e-mail only the
    /// opponent of the game's creator is asked, when he first opens the game.
    /// </summary>
    public void ConfirmOptions(GameType type)
    {
        if (GD.GameHeader() is not { } header || header.gameType != type) return;

        bool isAsked = type == GameType.Online || type == GameType.PBEM && GD.IsMultiPlayerGame()
            && GD.GameSequence().IsTheVeryFirstPhaseOfHumanPlayerOnThisDevice()
            && UD.ThisPlayer(type).email != header.GetCreatorPlayer()?.email;
        if (!isAsked) return;

        foreach (var option in options.Values.Where(option => option.toBeConfirmed).ToList())
            if (!option.Confirm())
                options.Remove(option.name);
    }

    // Submarines in reserve

    public void InitReserveSubmarines()
    {
        if (!SubmarinesInUse()) return;

        foreach (var side in Sides()) reserveSubmarines[side] = NumberOfReserveSubmarines(side);
    }

    public bool SideHasReserveSubmarines(SideType side) => reserveSubmarines.GetValueOrDefault(side) > 0;

    public void ExpandOneReserveSubmarine(SideType side)
    {
        if (SideHasReserveSubmarines(side)) reserveSubmarines[side]--;
    }

    // Who steers the seaplanes

    public virtual bool MaySideInteractWithAllSeaPlanes(SideType side) =>
        IsOptionPlayed(ScenarioOption_SeaPlanes) && !IsOptionToBeConfirmed(ScenarioOption_SeaPlanes);

    public virtual bool MayPlayerOnThisDeviceInteractWithAllSeaPlanes() =>
        MaySideInteractWithAllSeaPlanes(GD.SidePlayedByHumanPlayerOnThisDevice());

    public bool MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes() =>
        enforceUseOfSeaPlanes || IsOptionPlayed(ScenarioOption_SeaPlanes) || !UD.shared.automaticSeaPlanes;

    /// <summary>Otherwise the side's seaplanes fly by themselves.</summary>
    public bool MaySideInteractWithOwnedSeaPlanes(SideType side)
    {
        if (GD.IsSidePlayedByComputer(side)) return true;
        if (side == GD.SidePlayedByHumanPlayerOnThisDevice()) return MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();
        return enforceUseOfSeaPlanes || GD.IsMultiPlayerGame();
    }

    /// <summary>Losses wear the computer's admirals down; human ones decide for themselves.</summary>
    public void IncreaseFleetRetirementIndexForSide(int increase, SideType side)
    {
        if (!GD.IsMultiPlayerGame()) fleetRetirementIndex[side] += increase;
    }

    // Rules that come with the scenarios

    public SideType VictoriusSide() => throw new NotImplementedException();
    public string Result() => throw new NotImplementedException();
    public bool IsInterdictionMissionForSide(SideType side) => isInterdictionMission[side];
    public bool AIStrategicTransportMissionForSide(SideType side) => aIStrategicTransportMission[side];
}
