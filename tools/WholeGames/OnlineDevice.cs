using System.Text.Json;

namespace Zorvik.WholeGames;

/// <summary>
/// A process that plays one side of an online game, with random orders. It can be ended at any moment: the next one in the
/// same folder finds the game where the last whole phase has left it.
/// </summary>
sealed class OnlineDevice
{
    public const string Argument = "--play-online-for-parent";

    /// <param name="Opens">This player opens the game, the other one joins.</param>
    public sealed record Order(string Folder, string Server, string Name, ScenarioTitle Title, int Seed, bool Opens);

    /// <summary>What it tells. The phases of a game are numbered in their order.</summary>
    public sealed record News(string What, int Phase = 0, string Text = "");

    public const string Began = "began", Played = "played", Fought = "fought", ToldOfBattle = "told of battle", Over = "over", Fault = "fault";

    const string Password = "nobody else's";

    static readonly TimeSpan patience = TimeSpan.FromMinutes(5);

    readonly MainLoop loop = MainLoop.Begin();
    readonly Onlooker onlooker = new();
    readonly Order order;

    OnlineDevice(Order order) => this.order = order;

    public static void Serve()
    {
        try
        {
            new OnlineDevice(JsonSerializer.Deserialize<Order>(Console.In.ReadLine()!)!).Play();
        }
        catch (Exception e)
        {
            Tell(new(Fault, Text: e.ToString()));
        }
    }

    static void Tell(News news) => Console.Out.WriteLine(JsonSerializer.Serialize(news));

    void Play()
    {
        PathUtil.SetMyDocuments(order.Folder);
        UD.shared = new UserData();
        UD.shared.Load();
        UD.shared.SetServer(order.Server);
        LogUtil.InitLogs();
        GD.shared.screen = onlooker;
        while (!UM.DidLogguedBefore() || UD.GetOnlineUser().cloudID == "") SignUp();
        while (!HasEnded)
        {
            Report<UserManagerReturnType>(report => UM.RefreshAuthenticationToken(type => report(type), refreshProfile: false));
            var (_, games) = Ask(GameManager.GetMyCloudGames(UD.GetOnlineUser().cloudID, except: null));
            if (games?.Find(static game => game.header.status != GameStatusType.New) is { } game) GoOn(game.header);
            else if (games != null) Begin();
        }
        Tell(new(Over, Text: Verdict()));

        // The parent ends the process. Until then it goes on telling the server.
        loop.Run(Task.Delay(Timeout.Infinite), TimeSpan.FromDays(1));
    }

    static bool HasEnded => GE.GetOrCreate<RuntimeGameEvent>().gameEnded;

    static string Verdict() =>
        $"{GD.scenario.VictoriusSide()} {GD.scenario.Result()} {string.Join(" : ", GD.scenario.Sides().Select(side => GD.scenario.TotalVPForSide(side)))}";

    void SignUp()
    {
        var user = new User { email = order.Name + "@home.example", name = order.Name };
        Report<UserManagerReturnType>(report => UM.SignUpByEmail(user.email, Password, user, (_, type) => report(type)));
    }

    /// <summary>Opens the game, or joins it. What has been begun before a kill is found among the waiting games.</summary>
    void Begin()
    {
        var (type, waiting) = Report<(GameManagerReturnType, List<OnlineGame>?)>(report => GM.GetNewCloudGames((type, games) => report((type, games))));
        if (type != GameManagerReturnType.OK || waiting!.Count > 0 == order.Opens) return;

        if (order.Opens) Open();
        else Join(waiting[0].header);
    }

    void Open()
    {
        var scenario = Scenario.BuildScenario(order.Title)!;
        var header = GameHeader.BuildGameHeader(UD.ThisPlayer(GameType.Online), new Player(), scenario, GameType.Online);
        header.AssignSideToPlayers(scenario, scenario.Side(order.Seed % 2), resolveRandomSides: false);
        Report<GameManagerReturnType>(report => GM.CreateCloudGame(header, type => report(type)));
    }

    void Join(GameHeader header)
    {
        if (Report<GameManagerReturnType>(report => GM.JoinCloudGame(header, type => report(type))) != GameManagerReturnType.OK) return;

        GD.NewGame(GE.Get<ScenarioLoadEvent>()!.scenario!);
        PlayTurn();
    }

    void GoOn(GameHeader header)
    {
        if (header.status != GameStatusType.Finished)
        {
            GM.RefreshMyOnlineGames();
            loop.Run(Task.Delay(50), patience);
            if (!GameManager.myTurnGames.Exists(game => game.header.gameName == header.gameName)) return;
        }

        GE.Replace(new ScenarioLoadEvent(header));
        GD.LoadGame_Online(header);
        while (GD.scenario == null && GD.shared.loadProblem == null) Turn();
        if (GD.scenario != null) PlayTurn();
    }

    /// <summary>Plays own phases until the opponent has the turn.</summary>
    void PlayTurn()
    {
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        RunSegments();
        GameManager.ClearMyTurnGames();
        var orders = new RandomOrders(new GameSetup(order.Title, order.Seed) { Human = GD.SidePlayedByHumanPlayerOnThisDevice(), GivesOrders = true });
        while (!HasEnded && !GD.ReadOnlyMode())
        {
            int phase = Phase();
            Tell(new(Began, phase));
            foreach (var notice in Battles.Where(static notice => notice.IsNewsFor(GD.SidePlayedByHumanPlayerOnThisDevice()))) Tell(new(ToldOfBattle, phase, $"{notice.battleNumber}"));
            while (orders.GiveNext()) RunSegments();
            GD.GameSequence().StartScheduling();
            GD.GameSequence().Run();
            RunSegments();

            // From here on, nothing may lose it any more.
            Ask(GameDocuments.Of(GD.GameHeader()!.gameName).Lies());
            Tell(new(Played, phase));
        }
    }

    static IEnumerable<BattleStartedLogEvent> Battles => GD.GetLogEvents().OfType<BattleStartedLogEvent>();

    static int Phase() => GD.GameSequence().AbsoluteTurn() * 1000 + GD.GameSequence().segmentNumber;

    void RunSegments()
    {
        while (true)
        {
            loop.Turn();
            if (SegmentScheduler.Step()) continue;
            if (onlooker.EndBattle is not { } endBattle) return;

            Tell(new(Fought, Phase(), $"{Battles.Last().battleNumber}"));
            onlooker.EndBattle = null;
            endBattle();
        }
    }

    void Turn()
    {
        if (!loop.Turn()) Thread.Sleep(1);
    }

    T Report<T>(Action<Action<T>> operation)
    {
        var answer = new TaskCompletionSource<T>();
        operation(answer.SetResult);
        return Ask(answer.Task);
    }

    T Ask<T>(Task<T> task)
    {
        Ask((Task)task);
        return task.Result;
    }

    void Ask(Task task)
    {
        if (!loop.Run(task, patience)) throw new TimeoutException("Nothing was reported.");
    }
}
