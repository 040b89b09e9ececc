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
        force.hexNumber = Enumerable.Range(1000, 7000).First(hex => GD.HexWithNumber(hex) != null && !GD.map.IsGroundHex(hex) && !GD.map.IsCoastalHex(hex) && GD.map.AirDistance(hex, target.hexNumber) == hexes);
        return force.airBase;
    }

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

    /// <summary>The first wave lands before the second is ready, and keeps the crews busy.</summary>
    [TestCase(2)]
    [TestCase(4)]
    public void TheSecondWaveLeavesAsForetold(int hexes)
    {
        using var game = new PlayersGame(ScenarioTitle.Hailstone, SideType.US);
        game.WaitsForPlayer();
        Assert.That(WaitFor(game, "05:40"));
        var target = GD.AirBaseByName("Mili")!;
        var box = Order(SailNear("Saratoga", target, hexes), 30);
        box.launchMode = AirStrike_LaunchMode_TwoWaves;
        var foretold = StrikeForecast.Of(box, target).Waves.Select(static wave => GD.GameSequence().HourWithPhaseOffset(wave.TakeOff)).ToList();
        box.Order(target, AirStrike_LaunchMode_TwoWaves);

        var seen = new HashSet<AirStrike>(ReferenceEqualityComparer.Instance);
        var hours = new List<string>();
        for (int phase = 0; phase < AirBase.PhasesAhead; phase++)
        {
            string hour = GD.GameSequence().HourWithPhaseOffset(0);
            PlayersGame.EndPhase();
            game.WaitsForPlayer();
            if (GD.GetAirStrikes(SideType.US).Any(strike => strike.startAirBase == box.airBase && seen.Add(strike))) hours.Add(hour);
        }
        Assert.That(hours, Is.EqualTo(foretold).And.Count.EqualTo(2));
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
