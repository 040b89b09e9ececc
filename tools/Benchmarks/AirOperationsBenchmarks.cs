/*
 * Measures the steps from which predictions of air operations are built: limits, moves, loads and
 * the copy of a whole base. PutToSea sets up four carriers, Midway and an enemy force once, and
 * the benchmarks work on that shared state again and again. They must therefore leave it fit for
 * the next call, which is why the moves end where they began.
 */
using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// A prediction copies a base ten times and plays a hundred phases on the copies, all inside one frame. So a limit may
/// take 100 ns and a move 250 ns, both without garbage, and a copy of four carriers with their aircraft 100 µs.
/// </summary>
[MemoryDiagnoser]
public class AirOperationsBenchmarks
{
    /// <summary>
    /// Moves must equal the number of pairs that RoundTrip returns, because the time per operation
    /// is divided by it. AirUnits is the total aboard: 10 of each of three types on four ships make
    /// 120.
    /// </summary>
    const int Moves = 6, AirUnits = 120;

    Force force = null!;
    Ship ship = null!;
    LandAirBase midway = null!;
    (AirBaseBox From, AirBaseBox To)[] onDeck = [], onLand = [];
    AirUnit unit = null!, bomber = null!;
    AirUnitGroup divers = new();

    [GlobalSetup]
    public void PutToSea()
    {
        var scenario = new Scenario { map = MapType.Midway, YYYYMM = "194206" };
        scenario.SetTimePeriod("Jan-Jul 42");
        GD.NewGame(scenario);
        GD.GameSequence().segmentNumber = 100;
        GD.GameSequence().turn = 8;

        force = new Force { side = SideType.US, hexNumber = 2341, intelligence = Constants.L4 };
        GD.SetNewForceInPlay(force);
        foreach (string name in new[] { "Yorktown", "Enterprise", "Hornet", "Saratoga" })
        {
            // The field keeps the last ship of the loop, so Saratoga's hangar supplies the unit
            // and the divers.
            ship = force.AddShip(name)!;
            ship.hangarBox.Add(AirUnit.BuildAirUnitQuantity("F4F", AirUnits / 12));
            ship.hangarBox.Add(AirUnit.BuildAirUnitQuantity("SBD", AirUnits / 12));
            ship.hangarBox.Add(AirUnit.BuildAirUnitQuantity("TBD", AirUnits / 12));
        }

        midway = GD.LandAirBaseByName("Midway")!;
        midway.isActive = true;
        // Enough that repeated moves do not run out of fuel, while half the range leaves room to
        // add some without overflow.
        midway.SetFuelPoints(int.MaxValue / 2);
        midway.hangarBox.Add(AirUnit.BuildAirUnitQuantity("B26", AirUnits / 4));

        onDeck = RoundTrip(force.airBase, ship);
        onLand = RoundTrip(midway, null);
        unit = ship.hangarBox[0]!;
        bomber = midway.hangarBox[0]!;

        var enemy = new Force { side = SideType.Japanese, hexNumber = 2349, lastKnownHex = 2349 };
        enemy.AddShip("Akagi");
        GD.SetNewForceInPlay(enemy);
        // The target is found by name, so the enemy force is put into play first.
        force.airBase.strikeBox.targetAirBaseName = enemy.airBase.name;
        divers = ship.hangarBox.GetAll(unit => unit is DiveBomber);
        foreach (var diver in divers) diver.missionType = AirOpMissionType.StrikeBox;
    }

    /// <summary>From the hangar into the air and back.</summary>
    static (AirBaseBox, AirBaseBox)[] RoundTrip(AirBase airBase, Ship? ship)
    {
        // Begins and ends in the hangar, so a unit is back at its start after each round and the
        // next call can repeat it.
        AirOpMissionType[] stations =
        [
            AirOpMissionType.HangarBox, AirOpMissionType.ServicingBox, AirOpMissionType.ReadyBox, AirOpMissionType.StrikeBox,
            AirOpMissionType.LandingBox, AirOpMissionType.UnreadyBox, AirOpMissionType.HangarBox,
        ];
        var boxes = stations.Select(station => AirBaseBox.AirBaseBoxByName(station, airBase, ship)!).ToList();
        // Pairs each box with the one after it: seven stations give six moves, from hangar to
        // servicing up to unready to hangar.
        return [.. boxes.Zip(boxes.Skip(1))];
    }

    [Benchmark(OperationsPerInvoke = 2 * Moves)]
    public int Limit()
    {
        int units = 0;
        foreach (var (from, to) in onDeck) units += AirBaseBox.LimitsBetweenAndeOnCVContext(from, to, ship);
        foreach (var (from, to) in onLand) units += AirBaseBox.LimitsBetweenAndeOnCVContext(from, to, null);
        // The sum is returned so that the calls cannot be optimized away as unused.
        return units;
    }

    [Benchmark(OperationsPerInvoke = 2 * Moves)]
    public void Move()
    {
        foreach (var (from, to) in onDeck) AirBaseBox.MoveAirUnit(unit, from, to, ship);
        foreach (var (from, to) in onLand) AirBaseBox.MoveAirUnit(bomber, from, to);
    }

    /// <summary>At most 0.3 µs and 150 bytes.</summary>
    [Benchmark(OperationsPerInvoke = AirUnits / 12)]
    public void ConfigurePayLoadOnAirBaseFromCurrentBox()
    {
        // PutToSea has given the divers their strike mission and the base its target. The divisor
        // AirUnits / 12 is 10, the number of SBDs in this one hangar.
        foreach (var diver in divers) diver.ConfigurePayLoadOnAirBaseFromCurrentBox(force.airBase, ship.hangarBox);
    }

    [Benchmark]
    public AirBase CopyOfFourCarriers() => force.airBase.CloneForPrediction();
}
