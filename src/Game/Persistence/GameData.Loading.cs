using System.Text;
using System.Xml;
using static Zorvik.Constants;

namespace Zorvik;

partial class GameData
{
    /// <summary>Why the last game could not be loaded, in the player's language; null when it could.</summary>
    public string? loadProblem;

    /// <summary>The last game was refused because a newer program has written it. So it has its back-ups, too.</summary>
    public bool isMadeByNewerProgram;

    const int NoSlot = -1, OnlineGame = 0;

    /// <summary>The game may hold what this program doesn't know, and would leave out of the next save.</summary>
    sealed class NewerGameException(string version) : Exception($"The game was made by version {version}.")
    {
        public string Version => version;
    }

    /// <summary>False when there is no game that can be played. The game data is empty then.</summary>
    /// <param name="backUp">One of the slot's back-ups, to go on from there; null for its save.</param>
    public bool LoadSavedGame_1P(int slotNumber, string? backUp = null) =>
        Load(() => FileManager.ReadGame(backUp ?? FileManager.PathForSaveSlot(slotNumber)), slotNumber);

    /// <summary>
    /// Begins a tutorial from the game that comes with the program. It never takes a slot of the player's. False for a
    /// title that is no tutorial, which leaves the running game alone.
    /// </summary>
    public bool LoadTutorial(ScenarioTitle title) =>
        Scenario.BuildScenario(title) is TutorialScenario tutorial
        && Load(() => Encoding.UTF8.GetString(TextResource.Load(PathData.PathToTutorialData(tutorial)) ?? throw new FileNotFoundException()), NoSlot);

    // What the server has been asked for. Whoever begins another game meanwhile no longer waits for it.
    GameHeader? awaited;

    /// <summary>The game arrives in a later frame. False when there is none to ask for.</summary>
    public bool LoadSavedGame_Online(GameHeader? header)
    {
        if (header == null) return false;

        loadProblem = null;
        InitGameData();
        SetGameHeader(header);
        awaited = header;
        GM.GetCloudGame(header.gameName, (type, game) =>
        {
            if (awaited == header) OnOnlineGameArrived(type, game);
        });
        return true;
    }

    void OnOnlineGameArrived(GameManagerReturnType type, OnlineGame? game)
    {
        awaited = null;
        if (game == null)
        {
            LogUtil.LogMessage("Error while loading online game", LogType.Error);
            loadProblem = GameHeader() is { } header && GameDocuments.Of(header.gameName).IsWaiting ? L.Str("OnlineGame_HandOverWaits") : GM.ErrorMessage(type);
            return;
        }

        // The document knows better than the list whose turn it is.
        if (GE.Get<ScenarioLoadEvent>() is { gameHeader: not null } request) request.SetGameHeader(game.header);
        else SetGameHeader(game.header);
        if (!Load(() => game.data ?? throw new XmlException("The document has no game."), OnlineGame)) return;

        GameDocuments.Of(game.header.gameName).Open(game);
        LogUtil.LogMessage("Online game loaded");
        if (game.tempMessages != null) ReadTempMessages(game.tempMessages);
    }

    void ReadTempMessages(string messages)
    {
        try
        {
            _LogEventManager.SetTempMessages(XMLParser.RootOf(new StringReader(messages)));
        }
        catch (XmlException e)
        {
            LogUtil.LogMessage("Error while parsing temp messages");
            LogUtil.LogException(e);
        }
    }

    bool Load(Func<string> read, int slotNumber)
    {
        loadProblem = null;
        isMadeByNewerProgram = false;
        try
        {
            // An online game's header is there before the game. Any other game is played without one.
            if (slotNumber == OnlineGame) InitGameData();
            else LeaveGame();
            LoadXML(read());
            saveSlot1P = slotNumber;
            return true;
        }
        catch (Exception e)
        {
            // A damaged game can fail anywhere. None of it may stay.
            LogUtil.LogException(e);
            InitGameData();
            isMadeByNewerProgram = e is NewerGameException;
            loadProblem = e switch
            {
                NewerGameException newer => L.Str("SavedGame_Newer", newer.Version),
                FileNotFoundException or DirectoryNotFoundException => L.Str("SavedGame_Missing"),
                IOException or UnauthorizedAccessException => L.Str("SavedGame_Closed"),
                _ => L.Str("SavedGame_Damaged"),
            };
            return false;
        }
    }

    // Without one of them the game would go on, but as another one. Each needs those before it.
    static readonly string[] partsOfAWar = ["Scenario", "GameSequence", "HexGrid", "Ships", "Forces"];

    /// <summary>Reads a saved game into emptied game data. Throws for one that can't be played.</summary>
    public void LoadXML(string text)
    {
        LogUtil.LogMessage("GD LoadXML");
        // On its way, the text may have got the line ends of another system.
        text = text.Replace("\r\n", "\n");
        RefuseNewer(text);
        if (!SavedDigest.IsWhole(text)) throw new XmlException("The game isn't as it was written.");

        var movies = BattleMovie.TakeFrom(ref text);
        var root = XMLParser.RootOf(new StringReader(text));
        var parts = root.ChildNodes.Cast<XmlNode>().Select(part => part.Name).Where(partsOfAWar.Contains).ToList();
        if (!parts.SequenceEqual(partsOfAWar)) throw new XmlException($"The game's parts are {string.Join(", ", parts)}.");

        ReadTallies(root);
        foreach (XmlNode child in root.ChildNodes) ReadChild(child);
        if (scenario == null) throw new XmlException("The game has no scenario that can be played.");
        foreach (var movie in movies) SetNewBattleMovieIncreaseIncrement(movie, increaseIncrement: false);

        scenario.Reload();
        if (!IsFromBefore("2.0.0")) scenario.ReadPlans(root["Scenario"]!);
        ReadAvailability(root["Ships"]);
        CheckThatItCanBePlayed();
        LogUtil.LogMessage("GD map create");
        screen.ShowMap();

        // Last of all: maps, bases and scenarios roll dice while they are built.
        if (!IsMultiPlayerGame()) DiceUtil.State = root["GameSequence"]?.Text("dice");
    }

    /// <summary>Before anything else: what such a program writes may look like damage.</summary>
    static void RefuseNewer(string text)
    {
        // Older programs wrote no digest, whatever they called their versions.
        if (!SavedDigest.IsIn(text)) return;

        using var root = XMLParser.ReaderOf(new StringReader(text));
        root.MoveToContent();
        string version = root.GetAttribute("version") ?? "";
        if (VersionManager.CompareVersions(version, VersionManager.AppVersion(), 4) > 0) throw new NewerGameException(version);
    }

    /// <summary>Whether the loaded game was written by an older program.</summary>
    public bool IsFromBefore(string version) => VersionManager.CompareVersions(gameDataVersion, version, 4) < 0;

    void ReadTallies(XmlElement root)
    {
        gameDataVersion = root.Text("version");
        nickName = root.Text(nameof(nickName));
        airUnitScale = root.Number(nameof(airUnitScale));
        battleMovieIncrement = root.Number(nameof(battleMovieIncrement));
        forceNumberIncrement = Math.Max(forceNumberIncrement, root.Number(nameof(forceNumberIncrement)));
        battlesMovieNumbersToBeShownToTheJapanesePlayer = ReadNumbers(nameof(battlesMovieNumbersToBeShownToTheJapanesePlayer));
        battlesMovieNumbersToBeShownToTheUSPlayer = ReadNumbers(nameof(battlesMovieNumbersToBeShownToTheUSPlayer));
        ReadLosses("AirUnitsLost", airUnitsLost);
        ReadLosses("ObservedAirUnitsLost", observedAirUnitsLost);

        List<int> ReadNumbers(string name) =>
            [.. root.Items(name).Select(item => item.ToInt(-1)).Where(number => number >= 0)];

        void ReadLosses(string name, Dictionary<string, int> losses)
        {
            foreach (var (type, count) in root.Entries(name)) losses[type] = Math.Abs(count.ToInt());
        }
    }

    /// <summary>
    /// Whether the next phase can begin at all. A mere oddity is no reason to refuse a game of many evenings: a rule may
    /// have slipped.
    /// </summary>
    void CheckThatItCanBePlayed()
    {
        // Four times as many strikes as any campaign has in the air, and more forces than ships have names. Over one hex, thousands take minutes
        // to lay out, and an opponent may send them.
        const int MostStrikes = 200, MostForces = 1000;

        int forces = GetForces().Count();
        if (_AirStrikes.Count > MostStrikes || forces > MostForces) throw new XmlException($"{_AirStrikes.Count} strikes are in the air, and {forces} forces at sea.");
        if (gameSequence is not { } clock || !clock.IsWithinScenario()) throw new XmlException("The clock stands outside the scenario.");

        foreach (var unit in GetForces().Concat<GameEntity>(_AirStrikes.Values).Concat(ActiveFixedAirBases()))
        {
            if (!scenario.Sides().Contains(unit.side)) throw new XmlException($"{unit.className} {unit.name} fights for {unit.side}.");
            if (!map.IsHexOnMap(unit.hexNumber)) throw new XmlException($"{unit.className} {unit.name} is on hex {unit.hexNumber}, off the map.");
        }
        if (GetSubmarineForces().FirstOrDefault(force => force._Ships.Exists(ship => ship is not Submarine)) is { } mixed)
            throw new XmlException($"Ships sail with the submarine of force {mixed.number}.");

        if (GetForces().SelectMany(force => force._Ships).CountBy(ship => ship).FirstOrDefault(ship => ship.Value > 1).Key is { } torn)
            throw new XmlException($"{torn.name} sails with two forces.");
    }

    // Fleets are drawn from these ships, and from these the enemy picks what he takes a ship for.
    void ReadAvailability(XmlNode? element)
    {
        foreach (var (name, periods) in element?.Entries(nameof(Ship._Availability)) ?? [])
            if (GetShip(name) is { } ship) ship._Availability = periods;
    }

    // The order of the elements brings the ships before their forces, and both before the strikes that start there. Older
    // games may hold more elements than these.
    void ReadChild(XmlNode element)
    {
        switch (element.Name)
        {
            case nameof(SideSettings):
                savedSettings[element.Member("side", SideType.None)] = new SideSettings(element);
                break;
            case "Scenario":
                BeginScenario(element);
                break;
            case "GameSequence":
                var clock = new GameSequenceXMLParser();
                clock.Parse(element);
                gameSequence = clock.gameSequence;
                break;
            case "HexGrid":
                map.ReadXML(element);
                break;
            case "Ships":
                new ShipsXMLParser().Parse(element);
                break;
            case "Forces":
                new ForcesXMLParser().Parse(element);
                foreach (var airBase in AllActiveAirBases()) airBase.FindWaypoints();
                break;
            case "Reinforcements":
                scenario.ReadReinforcements(element);
                break;
            case "AirStrike":
                var strike = new AirStrikeXMLParser();
                strike.Parse(element);
                SetNewAirStrike(strike.airstrike!);
                break;
            case "Logs":
                _LogEventManager.ParseEventLog(element);
                break;
        }
    }

    // The board after its scenario: objectives ask it for its sides.
    void BeginScenario(XmlNode element)
    {
        var reader = new ScenarioXMLParser();
        if (!reader.Parse(element)) return;

        scenario = reader.scenario!;
        LogUtil.LogMessage("GD Load all ships");
        Ship.LoadAllShips();
        _Map = scenario.Map();
        intelligenceChitsPool = scenario.InitialIntelligenceChitPool();
    }
}
