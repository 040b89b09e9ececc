using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// 60 air units attack four carriers with their escort. To reach: 1 ms, and 250 KB that the movie and the log keep. The
/// three pictures of the movie are nearly all of that; a third of what they allocate is garbage.
/// </summary>
[MemoryDiagnoser]
public class BattleBenchmarks
{
    const int Pictures = 3, BattlesToWarmUp = 200;

    int seed;

    /// <summary>Each measurement is one single battle, so the code has to be compiled for good before.</summary>
    [GlobalSetup]
    public void WarmUp()
    {
        for (int battle = 0; battle < BattlesToWarmUp; battle++)
        {
            SendStrike();
            Attack();
        }
    }

    [IterationSetup]
    public void SendStrike()
    {
        var scenario = new Scenario { map = MapType.Midway, YYYYMM = "194206", aiSide = SideType.Japanese };
        scenario.SetTimePeriod("Jan-Jul 42");
        GD.NewGame(scenario);
        GD.map.cloudHexes = null;
        GD.GameSequence().segmentNumber = 100;
        GD.GameSequence().turn = 8;
        DiceUtil.Seed(seed++);

        var target = Sail(2344, "Akagi", "Kaga", "Hiryu", "Soryu", "Haruna", "Kirishima", "Tone", "Chikuma", "Nagara", "Arashi", "Nowaki", "Hagikaze");
        foreach (var carrier in target.Carriers())
        {
            carrier.readyBox.Add(Units(("A6M", 3), ("D3A", 4)));
            carrier.hangarBox.Add(Units(("A6M", 3), ("B5N", 8)));
        }
        target.airBase.capBox.Add(Units(("A6M", 8)));

        var start = Sail(2341, "Yorktown", "Enterprise", "Hornet").airBase;
        var strike = new AirStrike
        {
            side = SideType.US, startAirBase = start, returnAirBase = start, targetAirBase = target.airBase, hexNumber = target.hexNumber, isDetected = true,
        };
        strike.Add(Units(("SBD", 30), ("TBD", 15), ("F4F", 15)));
        GD.SetNewAirStrike(strike);

        GD.currentA2SBattle = new A2SBattle { attackingSide = strike.side, hexNumber = target.hexNumber, airStrike = strike, defendingAirBase = target.airBase };
        GD.currentA2SBattle.SetDefendingForce(target);
        GD.currentA2SBattle.ships = target.SortedShips();
    }

    static Force Sail(int hex, params string[] ships)
    {
        var force = new Force { hexNumber = hex, intelligence = Constants.L4, displayedIntelligence = Constants.L4 };
        foreach (string name in ships) force.side = force.AddShip(name)!.side;
        GD.SetNewForceInPlay(force);
        return force;
    }

    static AirUnitGroup Units(params (string Type, int Number)[] types)
    {
        var units = new AirUnitGroup();
        foreach (var (type, number) in types) units.Add(AirUnit.BuildAirUnitQuantity(type, number));
        return units;
    }

    [Benchmark]
    public void Attack() => GD.currentA2SBattle.sequence.Run();

    [Benchmark]
    public A2SBattleMovie ThreePictures()
    {
        var movie = new A2SBattleMovie();
        for (int step = 0; step < Pictures; step++) movie.RecordStep(step.ToString());
        return movie;
    }
}
