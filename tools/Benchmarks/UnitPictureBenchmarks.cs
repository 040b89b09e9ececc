using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>All counters ask for their pictures after each phase: at most 1 µs for each.</summary>
[MemoryDiagnoser]
public class UnitPictureBenchmarks
{
    const int Units = 100;

    readonly Ship[] ships = [.. Ship.AllShips().Values.Take(Units)];
    readonly AirUnit[] aircraft = [.. Enumerable.Repeat(AircraftTypes.Names, Units).SelectMany(names => names).Take(Units).Select(name => AirUnit.BuildAirUnit(name)!)];

    [Benchmark(OperationsPerInvoke = Units)]
    public void OfShips()
    {
        foreach (var ship in ships) UnitPictures.Of(ship, 110);
    }

    [Benchmark(OperationsPerInvoke = Units)]
    public void OfAircraft()
    {
        foreach (var unit in aircraft) UnitPictures.Of(unit, 110);
    }
}
