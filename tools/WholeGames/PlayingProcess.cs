using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Zorvik.WholeGames;

/// <summary>
/// Another process of this program that plays game after game. It can be ended at any moment, and the next game begins
/// in a new one.
/// </summary>
public sealed class PlayingProcess : IDisposable
{
    public const string Argument = "--play-for-parent";

    /// <param name="KeepsOrders">Between two orders of a player lie ten seconds, so that each is on the disk before the next one.</param>
    sealed record Order(GameSetup Setup, string Folder, bool KeepsOrders);

    /// <summary>Begins what it tells of the player's last order, in the words of <see cref="RandomOrders"/>.</summary>
    const string Ordered = "Ordered ";

    /// <summary>Far more than any phase needs, on the busiest machine.</summary>
    static readonly TimeSpan longestPhase = TimeSpan.FromMinutes(5);

    const int MostMillisecondsIntoAPhase = 30;

    Process? process;

    // The last phase that a process has told of, as the share of the game that was over, and the last order
    (string Folder, double Over, (int Phase, int Number) Order) told;

    /// <summary>The other side: plays what is asked for until nobody asks any more.</summary>
    public static void Serve()
    {
        while (Console.In.ReadLine() is { } line)
        {
            var order = JsonSerializer.Deserialize<Order>(line)!;
            var game = new PlayedGame(order.Setup)
            {
                PhaseOver = () => Console.Out.WriteLine(ShareOver().ToString(CultureInfo.InvariantCulture)),
                IsInterrupted = order.KeepsOrders ? KeepOrders : null,
            };
            Console.Out.WriteLine(JsonSerializer.Serialize(GameResult.Play(order.Setup, order.Folder, game)));
        }
    }

    static bool KeepOrders()
    {
        if (GD.GameSequence().isPlayerActing)
        {
            GD.shared.SaveOrders();
            GD.shared.AwaitOrders();
            Console.Out.WriteLine(Ordered + GD.shared.nickName);
        }
        return false;
    }

    static double ShareOver()
    {
        var clock = GD.GameSequence();
        double phase = clock.Phase() - 1;
        return (clock.TurnsSinceTheStartNotIncludingThisOne() + phase / clock.PhasesPerTurn()) / clock.TotalNumberOfTurns();
    }

    /// <param name="kill">Ends the process soon after so much of the game is over, from 0 to 1; the answer is null.</param>
    public GameResult? Play(GameSetup setup, string folder, double kill = double.PositiveInfinity)
    {
        process ??= Start(Argument);
        try
        {
            process.StandardInput.WriteLine(JsonSerializer.Serialize(new Order(setup, folder, KeepsOrders: setup.GivesOrders && !double.IsInfinity(kill))));
            while (true)
            {
                var answer = process.StandardOutput.ReadLineAsync();
                if (!answer.Wait(longestPhase)) return Ended(setup, "EveryGameEnds", "A phase doesn't end.");
                if (answer.Result is not { } line) break;
                if (line.StartsWith('{')) return JsonSerializer.Deserialize<GameResult>(line)!;

                if (folder != told.Folder) told = (folder, 0, default);
                if (line.StartsWith(Ordered, StringComparison.Ordinal))
                {
                    if (RandomOrders.Read(line[Ordered.Length..]) is not { } order) continue;
                    if (order.CompareTo(told.Order) < 0) return Ended(setup, "KilledProgramKeepsTheLastOrder", $"After {told.Order}, the next process went on from {order}.");

                    told.Order = order;
                    continue;
                }

                double over = double.Parse(line, CultureInfo.InvariantCulture);
                if (over < told.Over) return Ended(setup, "KilledProgramKeepsItsLastPhase", $"With {told.Over:P1} of the game over, the next process went on from {over:P1}.");

                told.Over = over;
                if (over < kill) continue;

                Thread.Sleep(Random.Shared.Next(MostMillisecondsIntoAPhase));
                End();
                return null;
            }
        }
        catch (IOException)
        {
            // It has died before it could listen.
        }
        process.WaitForExit();
        return Ended(setup, "NoProcessDies", $"The process has died with exit code {process.ExitCode}.");
    }

    GameResult Ended(GameSetup setup, string rule, string text)
    {
        End();
        return new GameResult { Setup = setup, BrokenRules = [new BrokenRule(rule, "3-2400", text)] };
    }

    /// <summary>This program once more, to do what the argument says.</summary>
    internal static Process Start(string argument) => Start(typeof(PlayingProcess).Assembly, argument);

    /// <summary>The running program once more. The assembly is its own.</summary>
    public static Process Start(Assembly program, params string[] arguments) => Process.Start(new ProcessStartInfo(FileName(program), CommandLine(program, arguments))
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,

        // A killed process would leave its door for debuggers behind.
        Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
    })!;

    // On Windows, tests run in a program of their own, which can't start another.
    static string FileName(Assembly program) =>
        OperatingSystem.IsWindows() ? Path.ChangeExtension(program.Location, "exe") : Environment.ProcessPath!;

    // Elsewhere, the program is started through the host, or by itself.
    static string[] CommandLine(Assembly program, string[] arguments) =>
        Path.GetFileNameWithoutExtension(FileName(program)) == "dotnet" ? [program.Location, .. arguments] : arguments;

    void End()
    {
        process?.Kill();
        process?.WaitForExit();
        process?.Dispose();
        process = null;
    }

    public void Dispose() => End();
}
