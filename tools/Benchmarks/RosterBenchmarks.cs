using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>Every new game and every scenario read takes a copy of all named ships: at most 3 ms and 1.5 MB.</summary>
[MemoryDiagnoser]
public class RosterBenchmarks
{
    [GlobalSetup]
    public void OpenScenario() => GD.shared.scenario = new Scenario { YYYYMM = "194206" };

    [Benchmark]
    public void LoadAllShips() => Ship.LoadAllShips();
}
