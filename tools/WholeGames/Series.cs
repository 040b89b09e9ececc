using System.Collections.Concurrent;

namespace Zorvik.WholeGames;

/// <summary>Many games, played by processes side by side.</summary>
sealed class Series(Arguments arguments)
{
    /// <summary>Of a game. What comes then may be its last phase, and no kill would fall into it.</summary>
    const double LatestKill = 0.98;

    readonly ConcurrentQueue<GameSetup> waiting = new(arguments.Games);
    readonly Summary summary = new();
    readonly string folder = GameFolder.Create();
    int played;

    /// <summary>True when each game reached its verdict and no rule broke.</summary>
    public bool Play()
    {
        try
        {
            var players = Enumerable.Range(0, Math.Min(arguments.Processes, arguments.Games.Count)).Select(_ => new Thread(PlayAll)).ToList();
            players.ForEach(player => player.Start());
            players.ForEach(player => player.Join());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
        summary.Write(Console.Out);
        return summary.Faults == 0;
    }

    void PlayAll()
    {
        using var process = new PlayingProcess();
        while (waiting.TryDequeue(out var setup))
        {
            string files = Path.Combine(folder, setup.FolderName);
            var result = Play(setup, files, process);
            bool isPlayedAgain = arguments.Again > 0 && Interlocked.Increment(ref played) % arguments.Again == 0;
            if (isPlayedAgain || arguments.KillsIn(setup) > 0) result = Compare(result);
            lock (summary)
            {
                Console.WriteLine(result);
                foreach (string fault in result.Faults()) Console.WriteLine(fault);
                summary.Add(result);
            }
            if (result.BrokenRules.Count > 0 && arguments.Folder != null) Keep(files, Path.Combine(arguments.Folder, Path.GetFileName(files)));
            if (Directory.Exists(files)) Directory.Delete(files, recursive: true);
        }
    }

    GameResult Play(GameSetup setup, string files, PlayingProcess process)
    {
        Directory.CreateDirectory(files);
        var kills = Enumerable.Range(0, arguments.KillsIn(setup)).Select(_ => Random.Shared.NextDouble() * LatestKill).Order();
        foreach (double share in kills)
            if (process.Play(setup, files, share) is { } result) return result;
        return process.Play(setup, files)!;
    }

    /// <summary>
    /// Only another process shows whether an order hangs on something that isn't the seed's. Its game is the one to tell
    /// of, as it was played in one go.
    /// </summary>
    GameResult Compare(GameResult result)
    {
        string files = Path.Combine(folder, result.Setup.FolderName + "Again");
        using var process = new PlayingProcess();
        Directory.CreateDirectory(files);
        var again = process.Play(result.Setup, files)!;
        Directory.Delete(files, recursive: true);
        if (again.Digest != result.Digest)
            again.BrokenRules.Add(new BrokenRule("OneSeedGivesOneGame", "3-2400", $"Played again, the game ends as {again.Digest}, not as {result.Digest}."));
        again.BrokenRules.AddRange(result.BrokenRules.ExceptBy(again.BrokenRules.Select(broken => broken.Rule), broken => broken.Rule));
        return again;
    }

    static void Keep(string files, string kept)
    {
        if (Directory.Exists(kept)) Directory.Delete(kept, recursive: true);
        PathUtil.CopyDir(files, kept, true);
    }
}
