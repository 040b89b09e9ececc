using System.Text;
using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// The air units of a late game, a million characters and more. A game is saved 400 times, so a million may take 5 ms.
/// </summary>
[MemoryDiagnoser]
public class SavedElementBenchmarks
{
    const int AirUnits = 3000;

    readonly StringBuilder xml = new(2_000_000);
    AirUnitGroup units = new();

    [GlobalSetup]
    public void Build()
    {
        GD.Clear();
        GD.shared.scenario = new Scenario { YYYYMM = "194206" };
        units = AirUnit.BuildAirUnitQuantity("SBD", AirUnits);
        foreach (var unit in units)
        {
            (unit.timeAloft, unit.timeAloftWhenMissionStopped, unit.battlesFoughtThisMission) = (7, 3, 1);
            (unit.missionType, unit.payLoad) = (AirOpMissionType.StrikeBox, PayLoadType.AirUnitPayload_Torpedo);
            (unit.isConfused, unit.isAborted, unit.originCV) = (true, true, "Enterprise");
        }
    }

    [Benchmark]
    public int Write()
    {
        xml.Clear();
        units.WriteXML(xml, shortVersion: false);
        return xml.Length;
    }
}
