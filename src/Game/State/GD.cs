namespace Zorvik;

/// <summary>Short road to the state of the game. Each member asks <see cref="GameData"/> the same question.</summary>
public static class GD
{
    public static GameData shared => GameData.Instance;
    public static Scenario scenario => shared.scenario;
    public static HexGrid map => shared.map;
    public static IGameScreen screen => shared.screen;
    public static LogEventManager logEventManager => shared._LogEventManager;
    public static GameSequence GameSequence() => shared.GameSequence();
    public static string GameDataVersion() => shared.gameDataVersion;
    public static List<Port>? GetPorts() => shared.Ports();
    public static HexCell? HexWithNumber(int hexNumber) => map.HexWithNumber(hexNumber);
    public static Nation GetNation(NationType type) => shared.GetNation(type);

    public static void Clear() => shared.LeaveGame();
    public static void NewGame(Scenario scenario) => shared.NewGame(scenario);
    public static void NewGame(ScenarioTitle title) => shared.NewGame(title);

    /// <summary>False when there is no game to play; <see cref="GameData.loadProblem"/> tells the player why.</summary>
    public static bool LoadGame(int slot, string? backUp = null) => shared.LoadSavedGame_1P(slot, backUp);
    public static bool LoadTutorial(ScenarioTitle title) => shared.LoadTutorial(title);

    /// <summary>
    /// Asks for an online game; false for none. It arrives in a later frame: then either the scenario is set, or
    /// <see cref="GameData.loadProblem"/>.
    /// </summary>
    public static bool LoadGame_Online(GameHeader? header) => shared.LoadSavedGame_Online(header);
    public static void Save() => shared.Save();
    public static void AddNickName(SavedGameSummary summary) => FileManager.RenameSavedSoloGame(summary.slotNumber, summary.nickName ?? "");
    public static void AddNickNameInGame(string nickName) => shared.AddNickNameInGame(nickName);
    public static void SaveAfterwards() => shared.SaveAfterwards();

    public static Ship? GetShip(string? name) => shared.GetShip(name);
    public static List<Ship> GetShips() => shared.GetShips();
    public static Force? GetForce(int number) => shared.GetForce(number);
    public static ForceGroup GetForces() => shared.GetForces();
    public static List<int> GetForceNumbers() => shared.GetForceNumbers();
    public static ForceGroup GetNonSubmarineForces() => shared.GetNonSubmarineForces();
    public static ForceGroup GetSubmarineForces() => shared.GetSubmarineForces();
    public static List<Submarine?> GetAllSubmarines(SideType side) => shared.GetAllSubmarines(side);
    public static Force? GetClonedForce(int number) => shared.GetClonedForce(number);
    public static void TakePictureOfForces() => shared.TakePictureOfForces();
    public static Force? GetForceByNickName(string nickName) => shared.GetForceByNickName(nickName);
    public static void SetNewForceInPlayInHex(Force force, int hexNumber) => shared.SetNewForceInPlayInHex(force, hexNumber);
    public static void SetNewForceInPlay(Force force) => shared.SetNewForceInPlay(force);
    public static void RemoveForceFromPlay(Force? force) => shared.RemoveForceFromPlay(force);
    public static void SetNewAirStrike(AirStrike strike) => shared.SetNewAirStrike(strike);
    public static Dictionary<int, AirStrike> GetAirStrikes() => shared.AirStrikes();
    public static List<AirStrike> GetAirStrikes(SideType side) => shared.GetAirStrikes(side);
    public static List<AirStrike> AirStrikesAtHexNumber(int hexNumber) => shared.AirStrikesAtHexNumber(hexNumber);
    public static AirUnitGroup AirUnitsLostForSide(SideType side) => shared.AirUnitsLostForSide(side);

    public static SeaPlaneBase? SeaPlaneBaseByName(string? name) => shared.SeaPlaneBaseByName(name);
    public static LandAirBase? LandAirBaseByName(string name) => shared.LandAirBaseByName(name);
    public static FixedAirBase? FixedAirBaseByName(string name) => shared.FixedAirBaseByName(name);
    public static AirBase? AirBaseByName(string? name) => shared.AirBaseByName(name);
    public static List<AirBase> AllActiveAirBases() => shared.AllActiveAirBases();
    public static List<AirBase> AllActiveLandAndCarrierAirbases() => shared.AllActiveLandAndCarrierAirbases();
    public static List<LandAirBase> ActiveLandAirBases() => shared.ActiveLandAirBases();
    public static LandAirBase? LandAirBaseAtHexNumber(int hexNumber, bool isActive) => shared.LandAirBaseAtHexNumber(hexNumber, isActive);
    public static List<FixedAirBase> AllActiveFixedAirbasesForSide(SideType side) => shared.AllActiveFixedAirbasesForSide(side);
    public static List<FixedAirBase> ActiveFixedAirBases() => shared.ActiveFixedAirBases();
    public static List<CarrierAirBase> ActiveCarrierAirBases() => shared.ActiveCarrierAirBases();
    public static List<SeaPlaneBase> ActiveSeaPlaneBases() => shared.ActiveSeaPlaneBases();
    public static SeaPlaneBase? SeaPlaneBaseAtHexNumber(int hexNumber, bool isActive) => shared.SeaPlaneBaseAtHexNumber(hexNumber, isActive);

    public static SideType Side(int order) => shared.Side(order);
    public static SideType SidePlayedByHumanPlayerOnThisDevice() => shared.SidePlayedByHumanPlayerOnThisDevice();
    public static bool IsSidePlayedByHuman(SideType side) => shared.IsSidePlayedByHuman(side);
    public static bool IsSidePlayedByComputer(SideType side) => shared.IsSidePlayedByComputer(side);
    public static SideType AISide() => shared.AISide();
    public static bool ReadOnlyMode() => shared.ReadOnlyMode();
    public static bool IsMultiPlayerGame() => shared.IsMultiPlayerGame();
    public static GameHeader? GameHeader() => shared.GameHeader();
    public static void SetGameHeader(GameHeader? header) => shared.SetGameHeader(header);
    public static bool IsFriendlyDisplay(GameEntity unit) => shared.IsFriendlyDisplay(unit);
    public static IDisposable SeenBy(SideType side) => shared.SeenBy(side);

    public static void AddLogEvent(LogEvent? logEvent) => logEventManager.Add(logEvent, true);
    public static void AddTempMessage(MessageLogEvent? message) => logEventManager.AddTempMessage(message, true);
    public static List<LogEvent> GetLogEvents() => logEventManager.Get();
    public static LogEvent? GetLogEvent(int index) => logEventManager[index];
    public static List<LogEvent> GetLogEventsForSide(SideType side) => shared.GetLogEventsForSide(side);
    public static LogEvent? GetLogEventForSideAtIndex(SideType side, int index) => GetLogEventsForSide(side).ElementAtOrDefault(index);
    public static void AddLogAircraftLossesThisPhase(string cause, AirUnitGroup airUnitGroup, bool observed, string? boundFor = null) =>
        logEventManager.AddLogAircraftLosses(cause, airUnitGroup, observed, boundFor);

    public static void UpdateLogAircraftLosses()
    {
        logEventManager.LogAircraftLosses(false);
        logEventManager.LogAircraftLosses(true);
    }

    public static A2SBattle currentA2SBattle { get => shared.currentA2SBattle; set => shared.currentA2SBattle = value; }
    public static A2GBattle currentA2GBattle { get => shared.currentA2GBattle; set => shared.currentA2GBattle = value; }
    public static SurfaceBattle currentSurfaceBattle { get => shared.currentSurfaceBattle; set => shared.currentSurfaceBattle = value; }
    public static SubmarineBattle currentSubmarineBattle { get => shared.currentSubmarineBattle; set => shared.currentSubmarineBattle = value; }
    public static A2SBattleMovie currentA2SBattleMovie { get => shared.currentA2SBattleMovie; set => shared.currentA2SBattleMovie = value; }
    public static A2GBattleMovie currentA2GBattleMovie { get => shared.currentA2GBattleMovie; set => shared.currentA2GBattleMovie = value; }
    public static SurfaceBattleMovie currentSurfaceBattleMovie { get => shared.currentSurfaceBattleMovie; set => shared.currentSurfaceBattleMovie = value; }
    public static void SetCurrentA2GBattleMovie(int battleNumber, bool run) => shared.SetCurrentA2GBattleMovie(battleNumber, run);
    public static void SetCurrentA2GBattleMovieStep(string step) => shared.SetCurrentA2GBattleMovieStep(step);
    public static void SetCurrentA2SBattleMovie(int battleNumber, bool run) => shared.SetCurrentA2SBattleMovie(battleNumber, run);
    public static void SetCurrentA2SBattleMovieStep(string step) => shared.SetCurrentA2SBattleMovieStep(step);
    public static void SetCurrentSurfaceBattleMovie(int battleNumber, bool run) => shared.SetCurrentSurfaceBattleMovie(battleNumber, run);
    public static void SetCurrentSurfaceBattleMovieStep(string step) => shared.SetCurrentSurfaceBattleMovieStep(step);

    public static Context? GetContext() => shared.GetContext();
    public static void SetContext(Context? context) => shared.SetContext(context);
    public static bool IsSubContext(string name) => shared.IsSubContext(name);
    public static T? GetContext<T>() where T : Context => shared.GetContext<T>();
    public static bool IsContext<T>() where T : Context => shared.IsContext<T>();
}
