using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// A new game, set up for play: at most 30 ms, so that a thousand test games lose half a minute. Operation FS draws both
/// fleets: at most 100 ms, the longest that a press may wait.
/// </summary>
[MemoryDiagnoser]
public class NewGameBenchmarks
{
    public static IEnumerable<ScenarioTitle> Titles() =>
        Scenario.ListOfScenariosAvailabaleToThePlayer().Select(scenario => scenario.title);

    [ParamsSource(nameof(Titles))]
    public ScenarioTitle Title { get; set; }

    [Benchmark]
    public void NewGame()
    {
        LogUtil.InitLogs();
        GD.NewGame(Title);
    }
}
