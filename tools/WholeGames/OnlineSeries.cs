using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;

namespace Zorvik.WholeGames;

/// <summary>Online games, each between two processes and a server that are all killed now and then.</summary>
sealed class OnlineSeries(Arguments arguments)
{
    public bool Play()
    {
        var waiting = new ConcurrentQueue<GameSetup>(arguments.Games);
        int faults = 0;

        // Each game takes three processes.
        var players = Enumerable.Range(0, Math.Clamp(arguments.Processes / 2, 1, arguments.Games.Count)).Select(_ => new Thread(PlayAll)).ToList();
        players.ForEach(player => player.Start());
        players.ForEach(player => player.Join());
        return faults == 0;

        void PlayAll()
        {
            while (waiting.TryDequeue(out var setup))
            {
                var game = new OnlineMatch(setup, arguments.KillsIn(setup));
                game.Play(arguments.Folder == null ? null : Path.Combine(arguments.Folder, $"{setup.Title}{setup.Seed}Online"));
                lock (waiting)
                {
                    Console.WriteLine(game);
                    faults += game.Faults.Count;
                }
            }
        }
    }
}

/// <summary>One online game between two processes.</summary>
public sealed class OnlineMatch(GameSetup setup, int kills)
{
    /// <summary>Far more than any phase needs, on the busiest machine and the worst line.</summary>
    static readonly TimeSpan longestPhase = TimeSpan.FromMinutes(5);

    const int MostMillisecondsToKill = 100;

    readonly string folder = GameFolder.Create();
    readonly BlockingCollection<(int player, OnlineDevice.News news)> told = [];
    readonly Process?[] devices = new Process?[2];
    readonly int[] lastPlayed = new int[2], lastBegun = new int[2];

    /// <summary>By its number: who has watched each battle, and in which phase.</summary>
    readonly Dictionary<string, (int Player, int Phase)> battles = [];

    /// <summary>Who has found a notice of which.</summary>
    readonly List<(string Battle, int Player)> notices = [];

    readonly string?[] verdicts = new string?[2];
    readonly GameSequence clock = new(Scenario.BuildScenario(setup.Title));
    readonly int port = FreePort();
    readonly Stopwatch duration = Stopwatch.StartNew();
    Process? server;
    string address = "";
    int killed;

    public List<string> Faults { get; } = [];

    /// <summary>How many phases both players have acted in.</summary>
    public int Phases { get; private set; }

    public int Kills => killed;

    /// <summary>The game is broken off after so many.</summary>
    public int MostPhases { get; init; } = int.MaxValue;

    public override string ToString() =>
        $"{setup.Title,-22} {setup.Seed,5}  {verdicts[0] ?? "no verdict",-40} {Phases,4} phases, {battles.Count,3} battles, {killed,3} kills, {duration.Elapsed.TotalSeconds,4:0} s{string.Concat(Faults.Select(fault => "\n  " + fault))}";

    /// <param name="kept">Where the files lie afterwards if something was wrong; null for nowhere.</param>
    public void Play(string? kept = null)
    {
        try
        {
            StartServer();
            for (int player = 0; player < 2; player++) StartDevice(player);
            while (verdicts.Contains(null) && Faults.Count == 0 && Phases < MostPhases)
            {
                if (!told.TryTake(out var entry, longestPhase)) Faults.Add("The game stands still.");
                else Hear(entry.player, entry.news);
                if (killed < kills && entry.news?.What == OnlineDevice.Played && Random.Shared.NextDouble() < ShareOfKills) KillSomebody();
            }
            if (Faults.Count == 0 && verdicts[0] != verdicts[1]) Faults.Add($"One sees {verdicts[0]}, the other {verdicts[1]}.");
            CompareBattles();
        }
        finally
        {
            foreach (var process in (Process?[])[.. devices, server]) End(process);
            duration.Stop();
            if (Faults.Count > 0 && kept != null) PathUtil.CopyDir(folder, kept, copySubDirs: true, overwriteFiles: true);
            Directory.Delete(folder, recursive: true);
        }
    }

    // Most of them come before the last phases.
    double ShareOfKills => 1.3 * kills / Math.Min(MostPhases, 2 * clock.PhasesPerTurn() * clock.TotalNumberOfTurns());

    void Hear(int player, OnlineDevice.News news)
    {
        switch (news.What)
        {
            case OnlineDevice.Began when news.Phase <= lastPlayed[player]:
                Faults.Add($"Player {player + 1} has played up to phase {lastPlayed[player]}, and is to play {news.Phase} again.");
                break;
            case OnlineDevice.Began:
                lastBegun[player] = news.Phase;
                break;
            case OnlineDevice.Played:
                lastPlayed[player] = news.Phase;
                Phases++;
                break;
            case OnlineDevice.Fought:
                battles[news.Text] = (player, news.Phase);
                break;
            case OnlineDevice.ToldOfBattle:
                notices.Add((news.Text, player));
                break;
            case OnlineDevice.Over:
                verdicts[player] = news.Text;
                break;
            case OnlineDevice.Fault:
                Faults.Add(news.Text);
                break;
        }
    }

    /// <summary>Each battle that one of them has watched is a notice for the other, once. Only who is killed before he goes on finds it again.</summary>
    void CompareBattles()
    {
        foreach (var (battle, (player, phase)) in battles)
        {
            if (lastBegun[1 - player] <= phase) continue;

            int told = notices.Count(notice => notice == (battle, 1 - player));
            if (told != 1 && (told == 0 || killed == 0)) Faults.Add($"Player {player + 1} has watched battle {battle} in phase {phase}, and the other has {told} notices of it.");
            if (notices.Contains((battle, player))) Faults.Add($"Player {player + 1} has watched battle {battle}, and finds a notice of it.");
        }
    }

    void KillSomebody()
    {
        killed++;
        Thread.Sleep(Random.Shared.Next(MostMillisecondsToKill));
        int victim = Random.Shared.Next(3);
        if (victim == 2)
        {
            End(server);
            StartServer();
        }
        else if (verdicts[victim] == null)
        {
            End(devices[victim]);
            StartDevice(victim);
        }
    }

    void StartServer()
    {
        server = PlayingProcess.Start(UnreliableServer.Argument);
        server.StandardInput.WriteLine(Path.Combine(folder, "Server"));
        server.StandardInput.WriteLine(port);
        // On a busy machine, a warning may come first.
        do address = server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server doesn't start.");
        while (!address.StartsWith("https://", StringComparison.Ordinal));
    }

    void StartDevice(int player)
    {
        var device = devices[player] = PlayingProcess.Start(OnlineDevice.Argument);
        string files = Directory.CreateDirectory(Path.Combine(folder, $"Player{player + 1}")).FullName;
        device.StandardInput.WriteLine(JsonSerializer.Serialize(
            new OnlineDevice.Order(files, address, $"player{player + 1}", setup.Title, setup.Seed, Opens: player == 0)));
        new Thread(() =>
        {
            while (device.StandardOutput.ReadLine() is { } line)
            {
                // The last line of a killed process may be torn.
                if (line.StartsWith('{') && line.EndsWith('}')) told.Add((player, JsonSerializer.Deserialize<OnlineDevice.News>(line)!));
            }
        }) { IsBackground = true }.Start();
    }

    static void End(Process? process)
    {
        if (process == null) return;

        process.Kill();
        process.WaitForExit();
    }

    public static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
