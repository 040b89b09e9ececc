using BenchmarkDotNet.Attributes;
using Zorvik.Tests;

namespace Zorvik.Benchmarks;

/// <summary>
/// What a game costs outside its rules. An operation is one segment of an empty game, log file included; the last days
/// of a long game must be as quick as the first ones.
/// </summary>
[MemoryDiagnoser]
public class SegmentBenchmarks
{
    const int SegmentsPerDay = 18 * 38;
    const int Days = 10;

    [Params(1, 51)]
    public int FirstDay;

    string folder = "";

    [IterationSetup]
    public void PlayUpToFirstDay()
    {
        folder = Directory.CreateTempSubdirectory("Quorvane").FullName;
        PathUtil.SetMyDocuments(folder);
        LogUtil.InitLogs();

        var scenario = new EmptyScenario(days: FirstDay + Days, startTurn: 1);
        GE.Replace(new ScenarioLoadEvent(scenario, false));
        GD.NewGame(scenario);
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        Play(FirstDay - 1);
    }

    [IterationCleanup]
    public void RemoveLog()
    {
        LogUtil.InitLogs();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark(OperationsPerInvoke = SegmentsPerDay * Days)]
    public void Segment() => Play(Days);

    static void Play(int days)
    {
        for (int i = 0; i < SegmentsPerDay * days; i++)
            if (!SegmentScheduler.Step())
                throw new InvalidOperationException("The game ended before its time.");
    }
}
