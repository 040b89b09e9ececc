using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// The state of the game being played: scenario, board, clock, and every unit by its number or name. There is one, and
/// it is emptied before each new, loaded or left game.
/// </summary>
/// <remarks>
/// The registries are plain dictionaries on purpose. Their order, freed places included, decides who acts first and
/// which unit a die picks.
/// </remarks>
public sealed partial class GameData
{
    /// <summary>The last save failed: what has happened since the one before is only in memory.</summary>
    public bool isUnsaved { get; private set; }

    const int DefaultAirUnitScale = 4;

    /// <summary>The name that the player gave this game.</summary>
    public string? nickName;

    Dictionary<string, Ship> _Ships = [];
    Dictionary<int, Force> _Forces = [];
    Dictionary<int, Force> _ClonedForcesPicture = [];
    Dictionary<int, AirStrike> _AirStrikes = [];
    HexGrid? _Map;

    // Null before a game is set up.
    public Scenario scenario = null!;
    public GameSequence? gameSequence;
    public GameSequence? gameSequenceForPrediction;

    /// <summary>The intelligence chits that can still be drawn.</summary>
    public List<string> intelligenceChitsPool = [];

    public int forceNumberIncrement = 1;
    public int airStrikeIncrement = 1;
    public int battleMovieIncrement = 1;
    public List<int> battlesMovieNumbersToBeShownToTheUSPlayer = [];
    public List<int> battlesMovieNumbersToBeShownToTheJapanesePlayer = [];

    // The battle being fought or replayed; each is null before the first of its kind.
    public A2SBattle currentA2SBattle = null!;
    public A2SBattleMovie currentA2SBattleMovie = null!;
    public SurfaceBattle currentSurfaceBattle = null!;
    public SubmarineBattle currentSubmarineBattle = null!;
    public SurfaceBattleMovie currentSurfaceBattleMovie = null!;
    public A2GBattle currentA2GBattle = null!;
    public A2GBattleMovie currentA2GBattleMovie = null!;

    (A2GBattle, A2SBattle, SurfaceBattle)? battlesBeforeReplay;

    public Dictionary<int, BattleMovie> battleMovies = [];

    /// <summary>"Live" while a battle is fought, "LogReview" while one is replayed from the event log.</summary>
    public string currentBattleViewMode = BattleView_Mode_Live;

    /// <summary>Air units lost, by type name: how many really were, and how many the enemy saw go down.</summary>
    public Dictionary<string, int> airUnitsLost = [], observedAirUnitsLost = [];

    /// <summary>How many air units were ever built; none is kept alive by it.</summary>
    int builtAirUnits;

    public int airUnitScale = DefaultAirUnitScale;
    public LogEventManager _LogEventManager = new();
    public bool isInPredictionMode;

    /// <summary>How many phases the running prediction has played ahead.</summary>
    public int predictionPhasesAhead;

    /// <summary>The copy of an air base that a prediction plays with.</summary>
    public AirBase? airbaseUsedForPrediction;

    /// <summary>The strikes launched during a prediction, by strike box.</summary>
    public Dictionary<string, List<AirStrike>> fakeAirStrikesForPrediction = [];

    /// <summary>The version of the program that wrote the loaded game.</summary>
    public string gameDataVersion = "0.0";

    /// <summary>1 to 99 for a solo game, 0 for none, -1 for a tutorial.</summary>
    public int saveSlot1P;

    List<Scenario> _Scenarios = [];
    Context? _Context;
    Dictionary<NationType, Nation> _Nations = [];

    /// <summary>Whoever shows the game; outlives each game.</summary>
    public IGameScreen screen { get; set => field = GuardedScreen.Around(value); } = new NoGameScreen();

    GameData() { }

    public static GameData Instance { get; } = new();

    public static GameData SharedGameData() => Instance;

    /// <summary>The board of this game; before a scenario is set, the South-West Pacific.</summary>
    public HexGrid map => _Map ??= HexGrid.BuildMap(scenario?.map ?? MapType.SwPacific)!;

    /// <summary>Whether there is a game to ask for its board. Without one <see cref="map"/> would build it.</summary>
    public bool HasMap => _Map != null || scenario != null;

    public HexGrid GetMap() => map;

    /// <summary>Gives the game another board.</summary>
    public void SetMap(HexGrid board) => _Map = board;

    /// <summary>
    /// The clock; during a prediction its copy. Before the first game each call makes a new one.
    /// </summary>
    public GameSequence GameSequence() =>
        (isInPredictionMode ? gameSequenceForPrediction : gameSequence) ?? new GameSequence(scenario);

    bool IsPlayerActing => gameSequence is { isPlayerActing: true };

    // Task forces

    public Force? GetForce(int number) => _Forces.GetValueOrDefault(number);

    public void SetNewForceInPlay(Force force)
    {
        GiveNumber(force, forceNumberIncrement++);
        AddForce(force);
    }

    public void SetNewForceInPlayInHex(Force force, int hexNumber)
    {
        GiveNumber(force, forceNumberIncrement++);
        ReturnToPlay(force);
        force.hexNumber = hexNumber;
        AddForce(force);
    }

    /// <summary>Puts a saved force back into play under its old number.</summary>
    public void SetNewForceInPlay(Force force, int forceNumber)
    {
        GiveNumber(force, forceNumber);
        ReturnToPlay(force);
        AddForce(force);
        forceNumberIncrement = Math.Max(forceNumberIncrement, forceNumber + 1);
    }

    static void GiveNumber(Force force, int number)
    {
        force.number = number;
        force.airBase.forceNumber = number;
    }

    static void ReturnToPlay(Force force)
    {
        force.hasBeenRemovedFromPlay = false;
        force.removedFromPlayReason = "";
    }

    public void AddForce(Force force)
    {
        _Forces[force.number] = force;
        screen.Synchronize(force, refreshWholeUI: false);
    }

    public void RemoveForceFromPlay(Force? force)
    {
        if (force == null) return;

        force.hasBeenRemovedFromPlay = true;
        if (_Forces.ContainsKey(force.number))
        {
            PartFromAircraftAloft(force);
            _Forces.Remove(force.number);
            if (IsPlayerActing) _Forces = new(_Forces);
        }
        screen.Synchronize(force, refreshWholeUI: false);
        RecallPatrolsOver(force);
    }

    static void PartFromAircraftAloft(Force force)
    {
        // The force has to go even when its aircraft can't be dealt with.
        try
        {
            var airBase = force.airBase;
            if (force.removedFromPlayReason == LeftMap)
            {
                airBase.LeaveMap();
                return;
            }
            airBase.EffectsOfDefinitivelyInoperativeAirBaseOnAirborneUnits();
            airBase.EffectsOfCruiserCripplingOnAirBorneUnits();
            airBase.LoseUnitsStillAloft();
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception);
        }
    }

    void RecallPatrolsOver(Force force)
    {
        string airBase = force.airBase.name;
        foreach (var strike in _AirStrikes.Values.ToList())
        {
            if (strike.side != force.side || !strike.isLongRangeCAPMission || strike.isReturning) continue;
            if (strike.targetAirBase?.name != airBase) continue;

            strike.ReturnToBase();
            screen.Synchronize(strike);
        }
    }

    const string LeftMap = "left map";

    /// <summary>The force leaves over the edge of the map.</summary>
    public void RetireForce(Force force)
    {
        Lookout.TellOfLostContact(force, isLeaving: true);
        force.removedFromPlayReason = LeftMap;
        scenario.OnTFLeftMap(force);
        RemoveForceFromPlay(force);
    }

    /// <summary>Copies all forces as they are now, to compare them with later.</summary>
    public void TakePictureOfForces()
    {
        _ClonedForcesPicture = [];
        foreach (var (number, force) in _Forces) _ClonedForcesPicture[number] = force.Clone();
    }

    /// <summary>The force as it was in the last picture.</summary>
    public Force? GetClonedForce(int number) => _ClonedForcesPicture.GetValueOrDefault(number);

    // Air strikes and air units

    public Dictionary<int, AirStrike> AirStrikes() => _AirStrikes;

    public Dictionary<int, AirStrike> AllAirStrikes() => _AirStrikes;

    public void SetNewAirStrike(AirStrike strike)
    {
        strike.number = airStrikeIncrement++;
        _AirStrikes[strike.number] = strike;
        screen.Synchronize(strike);
    }

    public void RemoveAirStrike(AirStrike strike)
    {
        _AirStrikes.Remove(strike.number);
        if (IsPlayerActing) _AirStrikes = new(_AirStrikes);
        screen.Synchronize(strike);
    }

    /// <summary>Numbers a new air unit, also one built only to be shown or asked.</summary>
    public void Register(AirUnit unit) => unit.number = ++builtAirUnits;

    public void RecordAirUnitLoss(AirUnit unit, bool observed) => RecordAirUnitLossQuantity(unit, 1, observed);

    public void RecordAirUnitLossQuantity(AirUnit unit, int quantity, bool observed)
    {
        var losses = observed ? observedAirUnitsLost : airUnitsLost;
        losses[unit.name] = losses.GetValueOrDefault(unit.name) + quantity;
    }

    // Battle movies

    public int NextBattleMovieNumber() => Math.Max(battleMovieIncrement, 0);

    /// <summary>A movie without a number takes the next one; a saved movie keeps its own.</summary>
    public void SetNewBattleMovieIncreaseIncrement(BattleMovie movie, bool increaseIncrement)
    {
        if (movie.battleNumber < 1) movie.battleNumber = battleMovieIncrement;
        battleMovies[movie.battleNumber] = movie;
        if (increaseIncrement) battleMovieIncrement++;
    }

    public bool IsBattleMovieAvailable(int number) => battleMovies.ContainsKey(number);

    public bool IsReplayingABattle() =>
        currentBattleViewMode is BattleView_Mode_LogReview or BattleView_Mode_RecentActionReport;

    // Each makes the movie with that number the current one of its kind, if it is of that kind, and may start its replay.

    public void SetCurrentA2GBattleMovie(int battleNumber, bool run)
    {
        if (Load(battleNumber, ref currentA2GBattleMovie) && run) currentA2GBattle?.sequence.Run();
    }

    public void SetCurrentA2SBattleMovie(int battleNumber, bool run)
    {
        if (Load(battleNumber, ref currentA2SBattleMovie) && run) currentA2SBattle?.sequence.Run();
    }

    public void SetCurrentSurfaceBattleMovie(int battleNumber, bool run)
    {
        if (Load(battleNumber, ref currentSurfaceBattleMovie) && run) currentSurfaceBattle?.sequence.Run();
    }

    bool Load<TMovie>(int battleNumber, ref TMovie currentMovie) where TMovie : BattleMovie
    {
        if (battleMovies.GetValueOrDefault(battleNumber) is not TMovie movie || movie.Battle("Start") == null)
        {
            // Or the next battle would be taken for a replay, too.
            currentBattleViewMode = BattleView_Mode_Live;
            return false;
        }

        if (IsReplayingABattle()) battlesBeforeReplay ??= (currentA2GBattle, currentA2SBattle, currentSurfaceBattle);
        currentMovie = movie;
        movie.InitBattleSequenceForReplay();
        return true;
    }

    /// <summary>The game goes on with the battles that it knew, as if nobody had watched.</summary>
    public void EndReplay()
    {
        if (battlesBeforeReplay is { } battles) (currentA2GBattle, currentA2SBattle, currentSurfaceBattle) = battles;
        battlesBeforeReplay = null;
        currentBattleViewMode = BattleView_Mode_Live;
    }

    public void SetCurrentA2GBattleMovieStep(string step) => currentA2GBattle = currentA2GBattleMovie.GetBattle(step)!;

    public void SetCurrentA2SBattleMovieStep(string step) => currentA2SBattle = currentA2SBattleMovie.GetBattle(step)!;

    public void SetCurrentSurfaceBattleMovieStep(string step) =>
        currentSurfaceBattle = currentSurfaceBattleMovie.GetBattle(step)!;

    // Ships and nations

    public Dictionary<string, Ship> Ships => _Ships;

    public Ship? GetShip(string? name) => name == null ? null : _Ships.GetValueOrDefault(name);

    public List<Ship> GetShips() => [.. _Ships.Values];

    public List<string> GetShipNames() => [.. _Ships.Keys];

    public void SetShips(Dictionary<string, Ship> ships) => _Ships = ships;

    public Nation GetNation(NationType type)
    {
        if (!_Nations.TryGetValue(type, out var nation)) _Nations[type] = nation = Nation.BuildNation(type);
        return nation;
    }

    // The scenario

    public List<Scenario> Scenarios() => _Scenarios;

    public List<Port>? Ports() => scenario?.ports;

    public bool IsHelpGame() => scenario is HelpScenario;

    public bool UseNeuralNetwork() => scenario.IsOptionPlayed(ScenarioOption_AINeuralNetwork);

    // Prediction mode

    /// <summary>
    /// From now on the rules may be played ahead on copies: the clock is a copy, losses are not recorded, and strikes
    /// that take off are kept apart.
    /// </summary>
    public void StartPredictionMode()
    {
        gameSequenceForPrediction = GameSequence().CloneForPrediction();
        isInPredictionMode = true;
        predictionPhasesAhead = 0;
        fakeAirStrikesForPrediction = new() { [Box_StrikeBox] = [], [Box_StrikeBox2] = [] };
    }

    /// <summary>The predicted strikes stay for whoever has asked.</summary>
    public void StopPredictionMode()
    {
        isInPredictionMode = false;
        predictionPhasesAhead = 0;
    }

    // The event log

    /// <summary>What the side may read in the log, newest first.</summary>
    public List<LogEvent> GetLogEventsForSide(SideType side)
    {
        var events = _LogEventManager.Get();
        events.RemoveAll(logEvent => !logEvent.visibleInLog || !logEvent.side.Includes(side));
        events.Reverse();
        return events;
    }

    // The interaction context

    public Context? GetContext() => _Context;

    public void SetContext(Context? context) => _Context = context;

    public bool IsSubContext(string name) => _Context?.HasSubContext(name) == true;

    /// <summary>The context, when it is of exactly this type.</summary>
    public T? GetContext<T>() where T : Context => _Context?.GetType() == typeof(T) ? (T)_Context : null;

    public bool IsContext<T>() where T : Context => GetContext<T>() != null;
}
