using static Zorvik.Constants;
using Distribution = Zorvik.TacticAirStrikeDistributionType;

namespace Zorvik.Tests;

/// <summary>Bombs and torpedoes on ships, and bombs on a field.</summary>
public sealed class AirAttackTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => AirGame.Leave();

    public sealed record Attack(string Raid, string Ship, string Hits, string When = "", Action<Ship, AirUnit>? Given = null)
    {
        public override string ToString() => $"{Raid} on {Ship} {When}";
    }

    static readonly Attack[] attacks =
    [
        new("SBD", "Yamato", "1-27"),
        new("SBD", "Yamato", "1-22", "below a patrol", (ship, _) => ship.Force()!.airBase.capBox.Add(AirGame.Unit("A6M"))),
        new("SBD", "Yamato", "1-22", "out of formation", (_, unit) => unit.isConfused = true),
        new("SBD", "Yamato", "1-37", "that can't move", (ship, _) => ship._CriticalDamage.Add(CriticalHit_DestroyedPropulsion)),
        new("SBD", "Yamato", "1-12", "in a storm", (_, _) => AirGame.Storm(AirGame.OpenSea)),
        new("SBD", "Yamato", "1-5", "at night", (_, _) => GD.GameSequence().turn = 17),
        new("SBD", "Arashi", "1-24"),
        new("TBD", "Yamato", "1-24"),
        new("TBD", "Yamato", "1-24", "in rain", (_, _) => AirGame.Storm(AirGame.OpenSea, 2)),
        new("SBD TBD", "Yamato", "1-33", "together"),
        new("B17", "Yamato", "1-14"),
        new("B17", "Yamato", "1-12", "in clouds", (_, _) => AirGame.Storm(AirGame.OpenSea, 1)),
    ];

    /// <summary>The rolls with which the first unit of a raid hits a ship.</summary>
    [TestCaseSource(nameof(attacks))]
    public void TheRaidHits(Attack attack)
    {
        var ship = AirGame.Sail(AirGame.OpenSea, attack.Ship)[0]!;
        var raid = Raid.Over(ship.Force()!.airBase, AirGame.Midway, attack.Raid.Split(' '));
        foreach (var unit in raid.GetAll(unit => unit is StrategicBomber))
            unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Bombs;
        Raid.OnShips(raid);
        attack.Given?.Invoke(ship, raid[0]!);

        Assert.That(RollsOfHundred.With(Hits), Is.EqualTo(attack.Hits));

        bool Hits(int roll)
        {
            var target = ship.Clone();
            target.attackedByAirUnitGroup = new AirUnitGroup(raid.AirUnits.ToList());
            DiceUtil.Use(new LoadedDice(roll));
            A2S.InflictedDamageToTargetShip(target);
            return target._BombHitsReceived + target._TorpedoHitsReceived > 0;
        }
    }

    /// <summary>The aircraft against each ship, most first. That holds however the dice fall.</summary>
    [TestCase("Akagi Kaga", 5, Distribution.Even, 90, ExpectedResult = "3 2")]
    [TestCase("Akagi Kaga", 8, Distribution.Compact, 90, ExpectedResult = "8 0")]
    [TestCase("Akagi Kaga", 9, Distribution.Compact, 90, ExpectedResult = "8 1")]
    [TestCase("Akagi Kaga Arashi", 12, Distribution.Even, 90, ExpectedResult = "6 5 1")]
    [TestCase("Akagi Kaga Arashi", 12, Distribution.Even, 50, ExpectedResult = "5 4 3")]
    [TestCase("Akagi Kaga Arashi", 12, Distribution.Random, 0, ExpectedResult = "12 0 0")]
    [TestCase("Akagi Kaga Arashi", 12, Distribution.Manual, 90, ExpectedResult = "0 0 0")]
    public string TheRaidSpreads(string ships, int aircraft, Distribution distribution, int percentAtCore)
    {
        var force = AirGame.Sail(AirGame.OpenSea, ships.Split(' '));
        var raid = Raid.Over(force.airBase, AirGame.Midway, [.. Enumerable.Repeat("SBD", aircraft)]);
        (raid.distribution, raid.minimumPercentCoreTarget) = (distribution, percentAtCore);
        A2S.ShipsAutoTargetingBySeaStrikeAmongTargetShips(raid, force, force.GetShips());

        return string.Join(' ', force._Ships.Select(ship => ship.attackedByAirUnitGroup.count).OrderDescending());
    }

    /// <summary>What the computer orders when it attacks a force that it knows.</summary>
    [TestCase("Yorktown Hammann", "", 0, ExpectedResult = "Compact 90")]
    [TestCase("Yorktown Hammann", "Hammann", 0, ExpectedResult = "Compact 0")]
    [TestCase("Hammann Morris", "Hammann", 0, ExpectedResult = "Even 10")]
    [TestCase("Astoria Morris", "Astoria", 0, ExpectedResult = "Even 90")]
    [TestCase("Astoria Morris", "", 1, ExpectedResult = "Even 50")]
    [TestCase("Astoria Atlanta Morris", "", 3, ExpectedResult = "Compact 90")]
    public string TheComputerAims(string ships, string burning, int roll)
    {
        var force = AirGame.Sail(AirGame.OpenSea, ships.Split(' '));
        force.displayedIntelligence = L4;
        foreach (var ship in force._Ships.FindAll(ship => ship.name == burning)) ship.SetFire(true);
        var kaga = AirGame.Sail(AirGame.OpenSea + 3, "Kaga").airBase;
        var raid = Raid.Over(force.airBase, kaga, [.. Enumerable.Repeat("D3A", 8)]);

        using (roll > 0 ? new ScriptedDice(roll) : new ScriptedDice()) A2S.AIAutoTargetingForAgainst(raid, force);
        return $"{raid.distribution} {raid.minimumPercentCoreTarget}";
    }

    /// <summary>The rolls with which a raid hits the field, and aircraft on it.</summary>
    [TestCase("D3A", 0, ExpectedResult = "field 1-20, aircraft 1-20")]
    [TestCase("D3A", 6, ExpectedResult = "field 1-26, aircraft 1-26")]
    [TestCase("A6M", 6, ExpectedResult = "field none, aircraft 1-26")]
    public string TheFieldIsHit(string type, int parked)
    {
        var midway = AirGame.Midway;
        midway.readyBox.Add(AirUnit.BuildAirUnitQuantity("SBD", parked));
        midway.hangarBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 5));
        var raid = Raid.Over(midway, AirGame.Sail(AirGame.OpenSea, "Akagi").airBase, type);
        Raid.OnBase(raid);

        return $"field {RollsOfHundred.With(roll => Hits(roll).Airfield > 0)}, aircraft {RollsOfHundred.With(roll => Hits(roll).Aircraft > 0)}";

        (int Airfield, int Aircraft) Hits(int roll)
        {
            DiceUtil.Use(new LoadedDice(roll));
            return A2G.Hits(raid.AirUnits);
        }
    }

    /// <summary>Crews aim at what they take a ship for. Her own captain knows better, and the battle may be fought on his device.</summary>
    [Test]
    public void BothDevicesFightTheSameBattle([Range(1, 5)] int seed)
    {
        Assert.That(Targets(SideType.US), Is.EqualTo(Targets(SideType.Japanese)));

        string Targets(SideType player)
        {
            AirGame.Begin();
            GD.scenario.LoadOptionsFromString(ScenarioOption_AdvancedFogOfWar);
            GD.SetGameHeader(new GameHeader { players = [ThisDevice.Plays(player)] });
            Force force = AirGame.Sail(AirGame.OpenSea, "Nowaki", "Tone", "Haruna"), gunners = AirGame.Sail(AirGame.OpenSea, "Washington");
            (GD.GetShip("Nowaki")!.observedName, GD.GetShip("Haruna")!.observedName) = ("Haruna", "Nowaki");
            GD.GetShip("Tone")!._CriticalDamage.Add(CriticalHit_MajorFire); // Nobody else has seen it.

            DiceUtil.Seed(seed);
            var raid = Raid.Over(force.airBase, AirGame.Midway, [.. Enumerable.Repeat("SBD", 12)]);
            (raid.distribution, raid.minimumPercentCoreTarget) = (Distribution.Random, 50);
            A2S.ShipsAutoTargetingBySeaStrikeAmongTargetShips(raid, force, force.GetShips());
            var shelled = Enumerable.Range(0, 20).Select(_ =>
                SurfaceFire.TargetShipForBelongingToAgainstWithTacticWithTorpedo(gunners[0]!, gunners, force, "", withTorpedo: false)!.name);
            string targets = string.Join(' ', force._Ships.Select(ship => $"{ship.attackedByAirUnitGroup.count}").Concat(shelled));
            GD.SetGameHeader(null);
            return targets;
        }
    }
}
