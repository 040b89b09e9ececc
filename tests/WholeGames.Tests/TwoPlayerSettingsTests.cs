/*
 * Plays one online game on two devices within one process and checks that each side keeps its own
 * settings. A device is a UserData: Open clears the static GD, puts that device's settings into
 * UD.shared and loads the save the other one left. The test lets both devices end their part of 60
 * phases in turn, then has one surrender and the other look at the result twice. Since GD, UD and
 * GE are shared by the process, Leave has to put back what Begin and the devices changed.
 */
using Zorvik.WholeGames;
using Pattern = Zorvik.TacticAirStrikeDistributionType;

namespace Zorvik.Tests;

/// <summary>An online game goes from one device to the other and back, as its save. Each device runs a part of every phase for both players.</summary>
public sealed class TwoPlayerSettingsTests
{
    const string GameName = "Guadalcanal-1942";

    sealed record Device(SideType Side, bool AutomaticSeaPlanes, Pattern Pattern, int PercentAtCore)
    {
        public readonly UserData settings = new()
        {
            user = new User { cloudID = Side.ToString(), name = Side.ToString() },
            automaticSeaPlanes = AutomaticSeaPlanes,
            autoTargeting_A2S_distribution = Pattern,
            autoTargeting_A2S_minimumPercentCoreTarget = PercentAtCore,
        };
    }

    static readonly Device tokyo = new(SideType.Japanese, true, Pattern.Even, 40), washington = new(SideType.US, false, Pattern.Compact, 80);

    readonly string folder = GameFolder.Create();
    /// <summary>
    /// Taken when the fixture is constructed, before a device replaces it, so that Leave can
    /// restore it.
    /// </summary>
    readonly UserData ownSettings = UD.shared;
    readonly SynchronizationContext? loopBefore = SynchronizationContext.Current;
    /// <summary>
    /// Counts onEndGame. The test expects 1 after the first look at the finished game and 2 after
    /// the second, so the surrender itself must not raise it.
    /// </summary>
    int endings;

    static string Save
    {
        get
        {
            // The file is read only when this task is done. Leave waits in the same way before it
            // deletes the folder.
            GameDocuments.Of(GameName).Lies().Wait();
            return File.ReadAllText(FileManager.PathForMultiPlayerGame(GameType.Online, GameName));
        }
    }

    [SetUp]
    public void Begin()
    {
        PathUtil.SetMyDocuments(folder);

        // It is never turned, so nobody sends anything.
        MainLoop.Begin();
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame += End;
    }

    void End() => endings++;

    [TearDown]
    public void Leave()
    {
        // The event object comes from GE and outlives the test, and so would a handler left on it.
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame -= End;
        GameDocuments.Of(GameName).Lies().Wait();
        SynchronizationContext.SetSynchronizationContext(loopBefore);
        UD.shared = ownSettings;
        GD.Clear();
        LogUtil.InitLogs();
        DataFolder.Return();
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public void EachSideKeepsItsOwn()
    {
        Create(tokyo);
        var flown = new HashSet<SideType>();
        for (int phase = 0; phase < 60; phase++)
        {
            foreach (var device in new[] { tokyo, washington })
            {
                // Create has already begun the game on the first device, so its first turn needs
                // no loading.
                if (phase > 0 || device != tokyo) Open(device);
                Assert.That(GD.ReadOnlyMode(), Is.False, $"{device.Side} may act at {GD.GameSequence().Hour()}");
                CheckPatterns(device);
                // Collected over the whole run, as seaplanes need not be up in each phase. Only
                // tokyo has automaticSeaPlanes on, so just its side may turn up; an empty set
                // fails as well.
                flown.UnionWith(GD.AllActiveAirBases().Where(airBase => airBase.AirborneUnits().GetAll(unit => unit.isSeaPlane).count > 0).Select(airBase => airBase.side));
                PlayersGame.EndPhase();
                RunOn();

                // The second player's device has begun the next phase for both.
                if (device == washington) CheckPatterns(tokyo);
            }
        }
        Assert.That(flown, Is.EqualTo(new[] { tokyo.Side }), "whose seaplanes fly without orders");

        Open(tokyo);
        GE.GetOrCreate<MultiPlayerGameEvent>().EndOnlineGame(surrender: true);
        // Taken after the surrender, as the measure for both looks: opening a finished game must
        // not write a different save.
        string end = Save;
        for (int look = 1; look <= 2; look++)
        {
            Open(washington);
            Assert.That((endings, GD.GameHeader()!.status, GD.GameHeader()!.victoriusSide), Is.EqualTo((look, GameStatusType.Finished, washington.Side)));
            Assert.That(Save, Is.EqualTo(end), "looking changes nothing");
        }
    }

    static void CheckPatterns(Device device)
    {
        foreach (var airBase in GD.AllActiveAirBases().FindAll(airBase => airBase.side == device.Side))
        {
            var strike = airBase.strikeBox;
            Assert.That((strike.distribution, strike.minimumPercentCoreTarget), Is.EqualTo((device.Pattern, device.PercentAtCore)), $"{airBase.name} at {GD.GameSequence().Hour()}");
        }
    }

    static void Create(Device device)
    {
        // The settings have to be in place before the game is built, because the first phase is
        // already checked for this device's patterns.
        UD.shared = device.settings;
        // A fixed seed makes the 60 phases repeatable.
        DiceUtil.Seed(1);
        GD.SetGameHeader(new GameHeader
        {
            gameName = GameName, scenarioTitle = ScenarioTitle.Watchtower, gameType = GameType.Online,
            players = [.. new[] { tokyo, washington }.Select(player => new Player { side = player.Side, user = player.settings.user.Clone() })],
        });
        var scenario = Scenario.BuildScenario(ScenarioTitle.Watchtower)!;
        GE.Replace(new ScenarioLoadEvent(scenario, false));
        GD.NewGame(scenario);
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        RunOn();
    }

    /// <summary>All that the device knows of the game is its header and its save.</summary>
    static void Open(Device device)
    {
        // Held before GD is cleared, because the load event and the finished game's document need
        // it afterwards.
        var header = GD.GameHeader();
        GD.Clear();
        UD.shared = device.settings;
        GE.Replace(new ScenarioLoadEvent(header));
        GD.shared.LoadXML(Save);
        // True only after the surrender. The looks then expect the end of the game to be announced
        // on this device too.
        if (header!.status == GameStatusType.Finished) GameDocuments.Of(GameName).Open(new OnlineGame { header = header, updateTime = "1942" });
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        RunOn();
    }

    static void RunOn()
    {
        // Step does the work and tells whether to go on, so the body stays empty.
        while (SegmentScheduler.Step()) { }
    }
}
