using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// What every window, list and count asks of a task force. Twelve enemy ships in order: at most 10 µs and 15 KB, although
/// the player sees ships that are not what they seem.
/// </summary>
[MemoryDiagnoser]
public class ForceBenchmarks
{
    Force enemy = null!;

    [GlobalSetup]
    public void PutToSea()
    {
        var scenario = new Scenario { map = MapType.Midway, YYYYMM = "194206", aiSide = SideType.Japanese };
        scenario.SetTimePeriod("Jan-Jul 42");
        scenario.options["Option_AdvancedFogOfWar"] = new Option("Option_AdvancedFogOfWar");
        GD.NewGame(scenario);

        enemy = new Force { hexNumber = 2341, intelligence = Constants.L4 };
        foreach (string name in new[]
        {
            "Nowaki", "Arashi", "Hagikaze", "Akagi", "Maikaze", "Tone", "Kaga", "Chikuma", "Nagara", "Haruna", "Kirishima", "Brazil Maru",
        })
        {
            enemy.AddShip(name)!.observedName = name == "Tone" ? "Hiei" : name;
        }
        GD.SetNewForceInPlay(enemy);
    }

    [Benchmark]
    public List<Ship> SortedShips() => enemy.SortedShips();
}
