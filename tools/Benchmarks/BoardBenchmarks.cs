using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// What the computer opponent asks about a thousand times in a phase. To reach: 5 million stored distances and 50 million
/// air distances a second without allocation, 0.2 ms for a search across the map, 1 ms for the weather of all hexes, and
/// 1 µs for the way to a port that was asked for before.
/// </summary>
[MemoryDiagnoser]
public class BoardBenchmarks
{
    const int NorthWest = 2080, Efate = 5933, Clouds = 1600;

    readonly HexGrid map = HexGrid.BuildMap(MapType.SwPacific)!;
    readonly Force force = new() { hexNumber = NorthWest, intelligence = Constants.L4 };

    [GlobalSetup]
    public void Prepare()
    {
        for (int ship = 0; ship < 12; ship++) force.AddShip(new Akizuki());
        map.SaveSeaDistance(1, MapType.SwPacific, NorthWest - 1, NorthWest, false);
        map.cloudHexes = [.. Enumerable.Range(0, Clouds).Select(cloud => map[cloud * 7 % map.hexCount]!.hexNumber)];
    }

    [Benchmark]
    public int StoredSeaDistance() => map.SeaDistance(force, NorthWest - 1, 99);

    [Benchmark(OperationsPerInvoke = 1000)]
    public int AirDistance()
    {
        int sum = 0;
        for (int hex = 3000; hex < 4000; hex++) sum += map.AirDistance(hex, Efate);
        return sum;
    }

    [Benchmark]
    public int SearchAcrossTheMap() => map.SeaDistance(force, Efate, 99);

    [Benchmark]
    public int? WayToAPortAskedForBefore() => map.StepsBySea(force, NorthWest, Efate);

    [Benchmark]
    public int WeatherOfAllHexes()
    {
        int storms = 0;
        for (int index = 0; index < map.hexCount; index++)
            if (map.WeatherAtHex(map[index]!.hexNumber, false) == WeatherType.Storm)
                storms++;
        return storms;
    }
}

/// <summary>A new map with its table of sea distances: at most 5 ms.</summary>
[MemoryDiagnoser]
public class MapBenchmarks
{
    [Params(MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean)]
    public MapType Map;

    [Benchmark]
    public HexGrid? BuildMap() => HexGrid.BuildMap(Map);
}
