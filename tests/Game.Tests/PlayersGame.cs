using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>A whole game in which a test plays one side. Battles are fought at once, and all files are gone afterwards.</summary>
sealed class PlayersGame : IDisposable
{
    readonly string folder = GameFolder.Create();
    readonly RuntimeGameEvent runtime = GE.GetOrCreate<RuntimeGameEvent>();

    public PlayersGame(ScenarioTitle title, SideType player, int seed = 1, params string[] options)
    {
        PathUtil.SetMyDocuments(folder);
        LogUtil.InitLogs();
        runtime.onEndGame += End;
        DiceUtil.Seed(seed);
        var scenario = ScenarioGame.Begin(title, Side.Opposite(player), options);
        GE.Replace(new ScenarioLoadEvent(scenario, false));
        runtime.SendBeginGame();
    }

    public bool HasEnded { get; private set; }

    void End() => HasEnded = true;

    /// <summary>Plays on until the player is to act; false once the game has ended.</summary>
    public bool WaitsForPlayer()
    {
        while (SegmentScheduler.Step()) { }
        return !HasEnded;
    }

    public static void EndPhase()
    {
        GD.GameSequence().StartScheduling();
        GD.GameSequence().Run();
    }

    public void Dispose()
    {
        runtime.onEndGame -= End;
        ScenarioGame.Leave();
        LogUtil.InitLogs();
        DataFolder.Return();
        Directory.Delete(folder, recursive: true);
    }
}
