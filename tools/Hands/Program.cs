using System.Collections.Concurrent;
using Zorvik.Hands;
using Zorvik.WholeGames;

if (args is [OnlineEvening.Device, .. var order])
{
    OnlineEvening.PlayOnDevice(order);
    return 0;
}

try
{
    if (args is ["--films", .. var folder])
    {
        Films.Record(folder is [var other] ? other : "assets/Films");
        return 0;
    }

    if (args is ["--pictures"])
    {
        ReadmePictures.Take("docs");
        return 0;
    }

    if (args is ["--texts", var read]) return Proofs.ReadTexts(Proofs.LanguageNamed(read)) ? 0 : 1;
    if (args is ["--proofs", var pictures, "--language", var language, .. var windows]) return Proofs.TakePictures(Proofs.LanguageNamed(language), pictures, windows) ? 0 : 1;

    var commandLine = new CommandLine(args);
    if (commandLine.Tour is { } tour) return new Tour(tour, commandLine.Language).Make(commandLine.Games) ? 0 : 1;
    if (commandLine.IsOnline) return commandLine.Games.Aggregate(true, static (isWell, game) => OnlineEvening.Play(game.Title, game.Seed) && isWell) ? 0 : 1;
    if (commandLine.Evening is { } duration) return new WindowEvening(commandLine.Games, duration).Play() ? 0 : 1;
    if (commandLine.Games is [var only]) return only.Play(commandLine.LastPress, commandLine.Picture) ? 0 : 1;

    var waiting = new ConcurrentQueue<HandGame>(commandLine.Games);
    int failed = 0;
    Parallel.For(0, commandLine.Processes, new ParallelOptions { MaxDegreeOfParallelism = commandLine.Processes }, _ =>
    {
        while (waiting.TryDequeue(out var game))
            if (!PlayElsewhere(game, commandLine.LastPress)) Interlocked.Increment(ref failed);
    });
    Console.WriteLine($"{commandLine.Games.Count - failed} games were played well, {failed} were not.");
    return failed == 0 ? 0 : 1;
}
catch (Exception mistake) when (mistake is BadArgumentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(mistake.Message);
    return 2;
}

// There is one game in a process.
static bool PlayElsewhere(HandGame game, int lastPress)
{
    using var process = PlayingProcess.Start(typeof(HandGame).Assembly, lastPress == 0 ? game.Arguments : [.. game.Arguments, "--presses", $"{lastPress}"]);
    string told = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    lock (Console.Out) Console.Write(told);
    return process.ExitCode == 0;
}
