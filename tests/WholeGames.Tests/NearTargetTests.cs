using static Zorvik.AirStrikeLaunchModeType;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>American carriers lie so near to a Japanese airfield that a strike is back within the hour.</summary>
public sealed class NearTargetTests
{
    [TearDown]
    public void Leave() => DiceUtil.Seed(1);

    static AirBase SailNear(string carrier, AirBase target, int hexes)
    {
        var force = GD.GetShip(carrier)!.Force()!;
        force.hexNumber = SeaAt(hexes, target);
        return force.airBase;
    }

    static int SeaAt(int hexes, AirBase target) =>
        Enumerable.Range(1000, 7000).First(hex => GD.HexWithNumber(hex) != null && !GD.map.IsGroundHex(hex) && !GD.map.IsCoastalHex(hex) && GD.map.AirDistance(hex, target.hexNumber) == hexes);

    static StrikeBox Order(AirBase airBase, int bombers)
    {
        foreach (var unit in airBase.GroundedAirUnits().GetAll(static unit => unit is Bomber { isSeaPlane: false }).Take(bombers)) unit.missionType = Mission.StrikeBox;
        return airBase.strikeBox;
    }

    static bool WaitFor(PlayersGame game, string hour)
    {
        while (!GD.GameSequence().SetUpDone() || GD.GameSequence().HourWithPhaseOffset(0) != hour)
        {
            PlayersGame.EndPhase();
            if (!game.WaitsForPlayer()) return false;
        }
        return true;
    }

    /// <summary>The first wave lands before the second is ready, and keeps the crews busy, unless it lands elsewhere. Meanwhile, their ships may sail away.</summary>
    [TestCase(2)]
    [TestCase(2, false, "Essex")]
    [TestCase(4)]
    [TestCase(4, true)]
    public void BothWavesComeAsForetold(int hexes, bool isUnderWay = false, string? landsOn = null)
    {
        using var game = new PlayersGame(ScenarioTitle.Hailstone, SideType.US);
        game.WaitsForPlayer();
        Assert.That(WaitFor(game, "05:40"));
        var target = GD.AirBaseByName("Mili")!;
        var box = Order(SailNear("Saratoga", target, hexes), 30);
        if (isUnderWay) GD.GetShip("Saratoga")!.Force()!.autopilotHexNumber = SeaAt(hexes + 8, target);
        if (landsOn != null) box.SetReturnAirBaseName(SailNear(landsOn, target, hexes).name);
        box.launchMode = AirStrike_LaunchMode_TwoWaves;
        var foretold = StrikeForecast.Of(box, target).Waves.Select(static wave => (In(wave.TakeOff), In(wave.OverTarget))).ToList();
        box.Order(target, AirStrike_LaunchMode_TwoWaves);

        var takeOffs = new Dictionary<AirStrike, string>(ReferenceEqualityComparer.Instance);
        var seen = new HashSet<AirStrike>(ReferenceEqualityComparer.Instance);
        var waves = new List<(string TakeOff, string OverTarget)>();
        for (int phase = 0; phase < 2 * AirBase.PhasesAhead; phase++)
        {
            string hour = In(0);
            PlayersGame.EndPhase();
            game.WaitsForPlayer();
            foreach (var strike in GD.GetAirStrikes(SideType.US).Where(strike => strike.startAirBase == box.airBase)) takeOffs.TryAdd(strike, hour);
            waves.AddRange(takeOffs.Where(launch => launch.Key.hasAttacked && seen.Add(launch.Key)).Select(launch => (launch.Value, hour)));
        }
        Assert.That(waves, Is.EqualTo(foretold).And.Count.EqualTo(2));

        static string In(int phases) => GD.GameSequence().HourWithPhaseOffset(phases);
    }

    /// <summary>Ships sail on when a turn ends, and no strike can land on them before.</summary>
    [TestCase(4, 1)]
    [TestCase(9, 1)]
    [TestCase(7, 14)]
    [TestCase(6, 14)]
    public void StrikesComeHomeWhenExpected(int hexes, int sailsTo)
    {
        using var game = new PlayersGame(ScenarioTitle.Hailstone, SideType.US);
        game.WaitsForPlayer();
        Assert.That(WaitFor(game, "05:40"));
        var target = GD.AirBaseByName("Mili")!;
        var box = Order(SailNear("Saratoga", target, hexes), 8);
        GD.GetShip("Saratoga")!.Force()!.autopilotHexNumber = SeaAt(sailsTo, target);
        box.Order(target, AirStrike_LaunchMode_SingleWave);

        var expected = new List<int> { StrikeForecast.Of(box, target).LastWave!.Landing - 1 };
        int phase = 0;
        for (AirStrike? strike = null; strike == null || strike.count > 0; phase++)
        {
            PlayersGame.EndPhase();
            game.WaitsForPlayer();
            strike ??= GD.GetAirStrikes(SideType.US).Find(strike => strike.startAirBase == box.airBase);
            if (strike is not { count: > 0 }) continue;

            // The crews on deck, the map and the window for another target or base.
            expected.Add(phase + box.airBase!.PhasesToArrive(strike)!.Value);
            expected.Add(phase + strike.PhasesUntilLanding());
            expected.Add(phase + StrikeForecast.Of(strike, strike.isReturning ? box.airBase : target).LastWave!.Landing);
        }
        Assert.That(expected, Is.Not.Empty.And.All.EqualTo(phase - 1));
    }

    /// <summary>Over the target twenty minutes before the sun rises, they wait for it.</summary>
    [Test]
    public void NobodyWarnsOfTheLastMinutesOfTheNight()
    {
        using var game = new PlayersGame(ScenarioTitle.Hailstone, SideType.US);
        game.WaitsForPlayer();
        Assert.That(WaitFor(game, "04:00"));
        var target = GD.AirBaseByName("Mili")!;
        var forecast = StrikeForecast.Of(Order(SailNear("Natoma Bay", target, 2), 7), target);
        Assert.That((GD.GameSequence().WillBeNight(forecast.LastWave!.OverTarget), forecast.Warnings), Is.EqualTo((true, Array.Empty<string>())));
    }
}
