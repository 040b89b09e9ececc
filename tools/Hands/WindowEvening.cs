using System.Diagnostics;
using Zorvik.Engine;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>An evening in a real window: one scenario after the other, by way of the menu, while the budgets are watched.</summary>
sealed class WindowEvening(IReadOnlyList<HandGame> games, TimeSpan duration)
{
    /// <summary>In which the player only looks.</summary>
    static readonly TimeSpan rest = TimeSpan.FromSeconds(3);

    /// <summary>Until what has just happened is over: windows appear, what was left is cleared away, and new code is compiled once more.</summary>
    static readonly TimeSpan untilRest = TimeSpan.FromSeconds(6);

    const double Megabyte = 1 << 20;

    readonly WindowHost window = new("Quorvane", 1600, 900);
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly HashSet<string> rested = [];
    readonly List<string> faults = [];
    GameOnScreen game = null!;

    /// <summary>False when something was wrong.</summary>
    public bool Play()
    {
        string folder = GameFolder.Create();
        PathUtil.SetMyDocuments(folder);
        game = GameOnScreen.AtMenu(window);
        new Node("Music of the screens", window.Scene.World).Add<MainMenuMusic>();
        window.HandOver(() =>
        {
            PlayAll();
            window.Close();
        });
        window.RunUntilClosed();
        Directory.Delete(folder, recursive: true);

        Console.WriteLine(game.Budgets);
        faults.ForEach(fault => Console.WriteLine($"  {fault}"));
        return faults.Count == 0;
    }

    void PlayAll()
    {
        window.Run();
        game.Budgets.Note(Budget.Start, Math.Min((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds, Environment.CpuUsage.TotalTime.TotalSeconds), "the first picture");
        Rest("the menu");
        for (int i = 0; i < games.Count; i++)
        {
            var hand = games[i].Give(game);
            try
            {
                hand.BeginNext(games[i].Title);
                while (!Hand.IsOver && clock.Elapsed < duration * (i + 1) / games.Count)
                {
                    hand.PlayGame(phases: 1);
                    Rest(hand.Front());
                }
                hand.ReturnToMenu();
            }
            catch (Exception mistake)
            {
                // Whatever it is, the evening is over, and the window has to close.
                faults.Add($"{games[i].Title}: {mistake}");
                return;
            }
            finally
            {
                faults.AddRange(hand.Faults);
            }
            Rest("the menu after a game");
            NoteMemory(games[i].Title);
        }
    }

    /// <summary>Once in each window.</summary>
    void Rest(string where)
    {
        if (where == "") where = "the map";
        if (!rested.Add(where)) return;

        window.Run(untilRest);
        var before = Environment.CpuUsage.TotalTime;
        double taken = Budgets.Milliseconds(() => window.Run(rest));
        game.Budgets.Note(Budget.Rest, 100 * (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / taken, where);
    }

    void NoteMemory(ScenarioTitle after)
    {
        window.Run(untilRest);
        using var process = Process.GetCurrentProcess();
        game.Budgets.Note(Budget.Memory, process.PeakWorkingSet64 / Megabyte, after);
        Console.WriteLine($"{clock.Elapsed:h\\:mm\\:ss} back from {after}: {process.WorkingSet64 / Megabyte:0} MB, {GC.GetTotalMemory(forceFullCollection: true) / Megabyte:0} of them the program's own");
    }
}
