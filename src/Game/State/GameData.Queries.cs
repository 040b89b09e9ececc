using static Zorvik.Constants;
using Sides = Zorvik.Side;

namespace Zorvik;

/// <summary>
/// What rules and screens ask of the game; <see cref="SideType.Both"/> asks for every side. Lists and maps are new at
/// every call. The lists of air bases differ in members and order, and dice draw by position: each keeps its own.
/// </summary>
partial class GameData
{
    // Task forces

    /// <summary>The forces that still have ships.</summary>
    public ForceGroup GetForces()
    {
        var forces = new ForceGroup();
        foreach (var force in _Forces.Values)
            if (force.count > 0)
                forces.Add(force);
        return forces;
    }

    /// <summary>Also those that have lost their last ship and are about to leave play.</summary>
    public List<Force> AllForces() => [.. _Forces.Values];

    public List<int> GetForceNumbers() => [.. GetForces().Select(force => force.number)];

    public ForceGroup GetSubmarineForces() => GetForces().With(force => force.IsSubmarine());

    public ForceGroup GetNonSubmarineForces() => GetForces().With(force => !force.IsSubmarine());

    /// <summary>The first ship of each submarine force; null where that is no submarine.</summary>
    public List<Submarine?> GetAllSubmarines(SideType side) =>
        [.. GetSubmarineForces().Side(side).Select(force => force[0] as Submarine)];

    public Force? GetForceByNickName(string nickName)
    {
        foreach (var force in GetForces())
            if (force.nickName == nickName)
                return force;
        return null;
    }

    /// <summary>The located forces of a side on the hex where its enemy sees them.</summary>
    public ForceGroup LocatedForcesFromSideAtHexNumber(SideType side, int hexNumber)
    {
        var enemy = Sides.Opposite(side);
        return GetForces().Side(side).With(force =>
            force.IsLocated() && force.VisibleHexNumberForSide(enemy) == hexNumber);
    }

    // Air strikes

    public Dictionary<int, AirStrike> AirStrikesForSide(SideType side) =>
        AirStrikesWith(strike => side.Includes(strike.side));

    public List<AirStrike> GetAirStrikes(SideType side) => [.. AirStrikesForSide(side).Values];

    public List<AirStrike> AirStrikesAtHexNumber(int hexNumber) =>
        [.. AirStrikesWith(strike => strike.hexNumber == hexNumber).Values];

    public List<AirStrike> AirStrikesAtHexNumber(int hexNumber, SideType side) =>
        [.. AirStrikesWith(strike => strike.hexNumber == hexNumber && side.Includes(strike.side)).Values];

    public Dictionary<int, AirStrike> VisibleAirStrikes() => AirStrikesWith(strike => strike.IsVisibleOnMap());

    public List<AirStrike> VisibleAirStrikes(int hexNumber) =>
        [.. AirStrikesWith(strike => strike.hexNumber == hexNumber && strike.IsVisibleOnMap()).Values];

    Dictionary<int, AirStrike> AirStrikesWith(Predicate<AirStrike> predicate)
    {
        var strikes = new Dictionary<int, AirStrike>();
        foreach (var (number, strike) in _AirStrikes)
            if (predicate(strike))
                strikes[number] = strike;
        return strikes;
    }

    // Losses

    /// <summary>
    /// A side's lost air units as the player on this device knows them: the own ones as they are, under advanced fog of
    /// war the enemy's as they were seen. Builds every unit anew, so it is made for screens and scores.
    /// </summary>
    public AirUnitGroup AirUnitsLostForSide(SideType side)
    {
        bool isOwnSide = side == SidePlayedByHumanPlayerOnThisDevice();
        var losses = isOwnSide || !scenario.AdvancedFogOfWarInUse() ? airUnitsLost : observedAirUnitsLost;

        var lost = new AirUnitGroup();
        foreach (var (type, quantity) in losses)
        {
            if (quantity != 0 && AirUnit.BuildAirUnit(type) is { } unit && side.Includes(unit.side))
                lost.Add(AirUnit.BuildAirUnitQuantity(type, quantity));
        }
        return lost;
    }

    // Air bases

    public SeaPlaneBase? SeaPlaneBaseByName(string? name) => map.GetSeaPlaneBases().Find(airBase => airBase.name == name);

    public LandAirBase? LandAirBaseByName(string name) => map.GetLandAirBases().Find(airBase => airBase.name == name);

    public FixedAirBase? FixedAirBaseByName(string name) => map.GetFixedAirBase(name);

    public AirBase? AirBaseByName(string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;

        foreach (var force in GetForces())
            if (force.airBase.name == name)
                return force.airBase;
        return (AirBase?)LandAirBaseByName(name) ?? SeaPlaneBaseByName(name);
    }

    public List<LandAirBase> ActiveLandAirBases() =>
        HasMap ? map.GetLandAirBases().FindAll(airBase => airBase.isActive) : [];

    public List<SeaPlaneBase> ActiveSeaPlaneBases() =>
        HasMap ? map.GetSeaPlaneBases().FindAll(airBase => airBase.isActive) : [];

    public List<FixedAirBase> ActiveFixedAirBases() => [.. ActiveLandAirBases(), .. ActiveSeaPlaneBases()];

    public List<CarrierAirBase> ActiveCarrierAirBases() =>
        CarrierAirBases(GetForces().With(force => !force.hasBeenRemovedFromPlay));

    public List<AirBase> ActiveCarrierAndLandAirBases() => [.. ActiveLandAirBases(), .. ActiveCarrierAirBases()];

    public List<AirBase> AllActiveAirBases() =>
        [.. ActiveSeaPlaneBases(), .. ActiveLandAirBases(), .. CarrierAirBases(GetForces())];

    public List<AirBase> AllActiveAirbasesIncludingNonCarriers() =>
        [.. CarrierAirBases(GetForces()), .. ActiveLandAirBases(), .. ActiveSeaPlaneBases()];

    /// <summary>The task forces' bases by the forces' names, then the land bases from west to east.</summary>
    public List<AirBase> AllActiveLandAndCarrierAirbases() => AllActiveLandAndCarrierAirbasesForSide(SideType.Both);

    public List<AirBase> AllActiveLandAndCarrierAirbasesForSide(SideType side)
    {
        var forces = GetForces().Side(side);
        forces.SortByName();
        return [.. CarrierAirBases(forces), .. ActiveLandAirBasesFromWestToEast(side)];
    }

    public List<FixedAirBase> AllActiveFixedAirbasesForSide(SideType side) =>
        [.. ActiveLandAirBasesFromWestToEast(side), .. ActiveSeaPlaneBases().FindAll(airBase => side.Includes(airBase.side))];

    public LandAirBase? LandAirBaseAtHexNumber(int hexNumber, bool isActive) =>
        map.GetLandAirBases().Find(airBase => airBase.hexNumber == hexNumber && (airBase.isActive || !isActive));

    public SeaPlaneBase? SeaPlaneBaseAtHexNumber(int hexNumber, bool isActive) =>
        map.GetSeaPlaneBases().Find(airBase => airBase.hexNumber == hexNumber && (airBase.isActive || !isActive));

    /// <summary>The search boxes with units in the air, those of carriers that have sunk meanwhile included.</summary>
    public List<SearchBox> AllSearchBoxesIncludingSunkCarrierWithRemainingAirborneUnits()
    {
        var boxes = new List<SearchBox>();
        foreach (var airBase in ActiveFixedAirBases()) AddSearching(airBase);
        foreach (var force in GetNonSubmarineForces()) AddSearching(force.airBase);
        return boxes;

        // The second box is asked for more than the first: its units must still be able to search.
        void AddSearching(AirBase airBase)
        {
            if (airBase.searchBox.GetAll(unit => !unit.isDestroyed).count > 0) boxes.Add(airBase.searchBox);
            if (airBase.searchBox2.GetAll(unit => unit.isOperative).count > 0) boxes.Add(airBase.searchBox2);
        }
    }

    static List<CarrierAirBase> CarrierAirBases(ForceGroup forces) => [.. forces.Select(force => force.airBase)];

    FixedAirBaseGroup ActiveLandAirBasesFromWestToEast(SideType side)
    {
        var bases = new FixedAirBaseGroup(ActiveLandAirBases().ToArray<FixedAirBase>()).Side(side);
        bases.SortByColumnNumberDesc();
        return bases;
    }

    // Players and sides

    /// <summary>The side that acts first (0) or second (1).</summary>
    public SideType Side(int order) => scenario?.Side(order) ?? SideType.None;

    /// <summary>The side that the computer plays.</summary>
    public SideType AISide()
    {
        if (IsMultiPlayerGame()) return SideType.None;
        if (scenario == null) return SideType.Japanese;
        if (scenario.aiSide != SideType.None) return scenario.aiSide;
        if (scenario.IsOptionPlayed(ScenarioOption_USAI)) return SideType.US;
        return scenario.IsOptionPlayed(ScenarioOption_AIvsAI) ? SideType.Both : SideType.Japanese;
    }

    // Whose eyes questions are answered for; None for those of the player on this device.
    SideType viewer = SideType.None;

    // Whether he sees no more after the end of the game than he did before.
    bool looksBack;

    /// <summary>
    /// Until disposed, "friendly" and "observed" answer for this side, not for the player on this device. Only for
    /// questions, never around a move, an event or a call to the screen.
    /// </summary>
    public IDisposable SeenBy(SideType side) => new ViewerScope(this, side, looksBack);

    /// <summary>The same for the player on this device, as he saw it before the end of the game showed him all.</summary>
    public IDisposable SeenBeforeTheEnd() => new ViewerScope(this, viewer, looksBack: true);

    sealed class ViewerScope : IDisposable
    {
        readonly GameData game;
        readonly (SideType Viewer, bool LooksBack) before;

        public ViewerScope(GameData game, SideType side, bool looksBack)
        {
            this.game = game;
            before = (game.viewer, game.looksBack);
            (game.viewer, game.looksBack) = (side, looksBack);
        }

        public void Dispose() => (game.viewer, game.looksBack) = before;
    }

    public SideType SidePlayedByHumanPlayerOnThisDevice()
    {
        if (viewer != SideType.None) return viewer;

        var aiSide = AISide();
        return aiSide != SideType.None
            ? Sides.Opposite(aiSide)
            : GE.GetOrCreate<MultiPlayerGameEvent>().SidePlayedByHumanPlayerOnThisDevice();
    }

    public SideType OppositeSideToTheHumanPlayerOnThisDevice() => Sides.Opposite(SidePlayedByHumanPlayerOnThisDevice());

    public bool IsSidePlayedByHuman(SideType side) =>
        IsMultiPlayerGame() || side != SideType.None && !AISide().Includes(side);

    public bool IsSidePlayedByComputer(SideType side) => !IsMultiPlayerGame() && AISide().Includes(side);

    /// <summary>Whether this device may only watch.</summary>
    public bool ReadOnlyMode()
    {
        if (AISide() == SideType.Both) return false;
        if (!IsMultiPlayerGame()) return GameSequence().GameEnds();

        var header = GameHeader()!;
        return header.SideOfThePlayerOnThisDevice() == SideType.None
            || header.activeSide != SidePlayedByHumanPlayerOnThisDevice()
            || header.status == GameStatusType.Finished;
    }

    /// <summary>Friendly units are shown as they are, others as they were observed. Who plays both sides sees all ships.</summary>
    public bool IsFriendlyDisplay(GameEntity unit)
    {
        var player = SidePlayedByHumanPlayerOnThisDevice();
        return unit.side == player || player == SideType.Both && unit is Ship || AllIsKnown;
    }

    /// <summary>The end of the game shows both sides as they are.</summary>
    public bool AllIsKnown => !looksBack && GameSequence().GameEnds();

    public GameHeader? GameHeader() => GE.Get<MultiPlayerGameEvent>()?.gameHeader;

    public void SetGameHeader(GameHeader? header) => GE.GetOrCreate<MultiPlayerGameEvent>().SetGameHeader(header);

    public bool IsMultiPlayerGame() => GameHeader()?.IsMultiPlayerGame() == true;

    readonly Dictionary<SideType, SideSettings> savedSettings = [];

    /// <summary>Who commands the seaplanes stays as it was in this game, until the player chooses anew.</summary>
    public SideSettings SettingsOf(SideType side)
    {
        var saved = savedSettings.GetValueOrDefault(side, SideSettings.Unknown);
        if (IsMultiPlayerGame() && side != GameHeader()!.SideOfThePlayerOnThisDevice()) return saved;

        var present = SideSettings.OfThisDevice;
        return saved.IsKnown ? present with { AutomaticSeaPlanes = saved.AutomaticSeaPlanes } : present;
    }

    /// <summary>The player has just chosen, and means this game, too.</summary>
    public void FollowSettings() => savedSettings.Remove(SidePlayedByHumanPlayerOnThisDevice());
}
