using System.Diagnostics;
using System.Text.Json;

namespace Zorvik.WholeGames;

/// <summary>
/// Another process of this program that plays game after game. It can be ended at any moment, and the next game begins
/// in a new one.
/// </summary>
sealed class PlayingProcess : IDisposable
{
    public const string Argument = "--play-for-parent";

    sealed record Order(GameSetup Setup, string Folder);

    Process? process;

    /// <summary>The other side: plays what is asked for until nobody asks any more.</summary>
    public static void Serve()
    {
        while (Console.In.ReadLine() is { } line)
        {
            var order = JsonSerializer.Deserialize<Order>(line)!;
            Console.Out.WriteLine(JsonSerializer.Serialize(GameResult.Play(order.Setup, order.Folder)));
        }
    }

    /// <param name="deadline">Ends the process when the game isn't over by then; the answer is null.</param>
    public GameResult? Play(GameSetup setup, string folder, TimeSpan? deadline = null)
    {
        process ??= Start();
        try
        {
            process.StandardInput.WriteLine(JsonSerializer.Serialize(new Order(setup, folder)));
            var answer = process.StandardOutput.ReadLineAsync();
            if (deadline is { } end && !answer.Wait(end))
            {
                End();
                return null;
            }
            if (answer.Result is { } line) return JsonSerializer.Deserialize<GameResult>(line)!;
        }
        catch (IOException)
        {
            // It has died before it could listen.
        }
        return Died(setup);
    }

    GameResult Died(GameSetup setup)
    {
        process!.WaitForExit();
        string text = $"The process has died with exit code {process.ExitCode}.";
        End();
        return new GameResult { Setup = setup, BrokenRules = [new BrokenRule("NoProcessDies", "0-0000", text)] };
    }

    static Process Start() => Process.Start(new ProcessStartInfo(Environment.ProcessPath!, CommandLine())
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    // The program is started through the host, or by itself.
    static string[] CommandLine() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(PlayingProcess).Assembly.Location, Argument] : [Argument];

    void End()
    {
        process?.Kill();
        process?.WaitForExit();
        process?.Dispose();
        process = null;
    }

    public void Dispose() => End();
}
