using static Zorvik.PayLoadType;

namespace Zorvik.Tests;

public sealed class AirUnitTests
{
    [TearDown]
    public void Leave() => GD.Clear();

    static AirUnit Loaded(string type, PayLoadType payLoad)
    {
        var unit = AirGame.Unit(type);
        unit.payLoad = unit.targetPayLoad = payLoad;
        return unit;
    }

    /// <summary>What the player reads while he chooses a target: a load that harms nobody there doesn't count.</summary>
    [TestCase("SBD", 16, 16)]
    [TestCase("B17", 24, 48)]
    [TestCase("TBF", 18, 18)]
    [TestCase("TBD", 12, 14)]
    public void LongestStrikeStillDoesHarm(string type, int atShips, int atBases)
    {
        var unit = AirGame.Unit(type);
        Assert.That((unit.LongestStrike(atShips: true), unit.LongestStrike(atShips: false)), Is.EqualTo((atShips, atBases)));
    }

    /// <summary>Hexes, then ratings against aircraft, ships and ground.</summary>
    [TestCase("B25", AirUnitPayload_Bombs, "20 2/1/2", "20 2/2/3")]
    [TestCase("B25", AirUnitPayload_Fuel, "40 2/0/1", "40 2/1/2")]
    [TestCase("A20", AirUnitPayload_Bombs, "8 1/1/3", "11 1/2/3")]
    [TestCase("A20", AirUnitPayload_Transfer, "22 0/0/0", "33 0/0/0")]
    [TestCase("B24", AirUnitPayload_Fuel, "52 3/0/2", "52 4/0/2")]
    [TestCase("TBF", AirUnitPayload_Torpedo, "18 1/1/0", "18 1/2/0")]
    [TestCase("TBF", AirUnitPayload_Bombs, "9 1/1/2", "9 1/1/2")]
    [TestCase("TBD", AirUnitPayload_Bombs, "14 0/0/1", "14 0/0/1")]
    [TestCase("SBD", AirUnitPayload_Bombs, "12 2/3/2", "9 2/4/2")]
    [TestCase("SBD", AirUnitPayload_Fuel, "16 2/2/1", "18 2/2/1")]
    [TestCase("SBD", AirUnitPayload_CAP, "8 2/0/0", "8 2/0/0")]
    [TestCase("D4Y", AirUnitPayload_CAP, "18 3/0/0", "18 3/0/0")]
    [TestCase("D4Y", AirUnitPayload_Bombs, "15 3/0/0", "15 3/3/2")]
    [TestCase("B5N", AirUnitPayload_Torpedo, "20 0/2/0", "20 0/2/0")]
    [TestCase("F4F", AirUnitPayload_CAP, "13 2/0/1", "13 2/0/1")]
    [TestCase("F4F", AirUnitPayload_Transfer, "20 0/0/0", "25 0/0/0")]
    [TestCase("A6M", AirUnitPayload_CAP, "29 3/0/1", "29 3/0/1")]
    [TestCase("A6M3", AirUnitPayload_Bombs, "17 2/0/1", "21 2/0/1")]
    [TestCase("Spitfire", AirUnitPayload_Fuel, "11 4/0/1", "11 5/0/1")]
    public void PayloadSetsEnduranceAndRatings(string type, PayLoadType payLoad, string basic, string advanced)
    {
        AirGame.Begin("194206", "Jan-Jul 42");
        Assert.That(Sheet(), Is.EqualTo(basic));
        AirGame.Begin("194401", "Late 43");
        Assert.That(Sheet(), Is.EqualTo(advanced));
        GD.Clear();
        Assert.That(Sheet(), Is.EqualTo(basic), "before there is a game");

        string Sheet()
        {
            var unit = Loaded(type, payLoad);
            return $"{unit.MissionEndurance()} {unit.A2a()}/{unit.A2s()}/{unit.A2g()}";
        }
    }

    [Test]
    public void TheModelIsChosenWhenTheUnitIsBuilt()
    {
        AirGame.Begin("194301", "Early 43");
        var mitchell = AirGame.Unit("B25");
        Assert.That(mitchell.payLoad, Is.EqualTo(AirUnitPayload_Bombs), "the crew loaded before it knew its model");
        Assert.That(mitchell.DefaultPayLoad(), Is.EqualTo(AirUnitPayload_Fuel));

        var judy = AirGame.Unit("D4Y");
        GD.scenario.SetTimePeriod("Late 43");
        Assert.That(judy.isReco, "it was built to look around");
        Assert.That(judy.MayCAP(), "its crew learns all the same");
        Assert.That(AirGame.Unit("D4Y").isReco, Is.False);

        GD.scenario.options["Option_Wake_Torpedo"] = new Option("Option_Wake_Torpedo");
        Assert.That(AirGame.Unit("G3M").payLoad, Is.EqualTo(AirUnitPayload_Bombs));
        Assert.That(AirGame.Unit("G3M").AvailablePayLoads(), Is.EqualTo(new[] { AirUnitPayload_Bombs, AirUnitPayload_Transfer }));
    }

    /// <summary>
    /// A B25 flies 40 hexes on fuel and 20 with bombs. Against ships it may spend 45 of 100 on the way out, on deck 50;
    /// a storm on the way costs 10, one over the target 15.
    /// </summary>
    [TestCase(9, "", ExpectedResult = AirUnitPayload_Bombs)]
    [TestCase(10, "", ExpectedResult = AirUnitPayload_Fuel)]
    [TestCase(7, "storm on the way", ExpectedResult = AirUnitPayload_Bombs)]
    [TestCase(8, "storm on the way", ExpectedResult = AirUnitPayload_Fuel)]
    [TestCase(6, "storm over the target", ExpectedResult = AirUnitPayload_Bombs)]
    [TestCase(7, "storm over the target", ExpectedResult = AirUnitPayload_Fuel)]
    [TestCase(9, "storm at home", ExpectedResult = AirUnitPayload_Bombs)]
    [TestCase(10, "on deck", ExpectedResult = AirUnitPayload_Bombs)]
    [TestCase(11, "on deck", ExpectedResult = AirUnitPayload_Fuel)]
    [TestCase(9, "own ships", ExpectedResult = AirUnitPayload_Transfer)]
    [TestCase(9, "no target", ExpectedResult = AirUnitPayload_Bombs)]
    public PayLoadType StrikePayloadFitsTheDistance(int distance, string when)
    {
        AirGame.Begin("194301", "Early 43");
        int target = AirGame.Atoll + distance;
        var force = AirGame.Sail(target, when == "own ships" ? "Yorktown" : "Akagi");
        force.lastKnownHex = target;
        int storm = when switch
        {
            "storm on the way" => AirGame.Atoll + 3,
            "storm over the target" => target,
            "storm at home" => AirGame.Atoll,
            _ => 0,
        };
        if (storm > 0) AirGame.Storm(storm);

        var midway = AirGame.Midway;
        midway.strikeBox.targetAirBaseName = when == "no target" ? "Force99" : force.airBase.name;
        var unit = Loaded("B25", AirUnitPayload_Bombs);
        unit.missionType = AirOpMissionType.StrikeBox;
        unit.ConfigurePayLoadOnAirBaseFromCurrentBox(midway, when == "on deck" ? midway.readyBox : midway.hangarBox);
        return unit.targetPayLoad;
    }

    /// <summary>The player has pointed at a base of his own before, or has only looked at it.</summary>
    [Test]
    public void FightersOfATransferAreArmedForAStrike()
    {
        AirGame.Begin();
        var enemy = AirGame.Sail(AirGame.Atoll + 4, "Akagi");
        enemy.lastKnownHex = enemy.hexNumber;
        var midway = AirGame.Midway;
        var fighter = Loaded("F4F", AirUnitPayload_Fuel);
        fighter.missionType = AirOpMissionType.StrikeBox;
        var loads = new[] { AirGame.Sail(AirGame.Atoll + 5, "Yorktown"), enemy }.Select(target =>
        {
            midway.strikeBox.targetAirBaseName = target.airBase.name;
            fighter.ConfigurePayLoadOnAirBaseFromCurrentBox(midway, midway.hangarBox);
            return fighter.targetPayLoad;
        });
        Assert.That(loads, Is.EqualTo(new[] { AirUnitPayload_Transfer, AirUnitPayload_Fuel }));
    }

    /// <summary>Ordered on patrol first, it would turn back before the target. Bombs are the player's choice.</summary>
    [TestCase(AirUnitPayload_CAP, ExpectedResult = AirUnitPayload_Fuel)]
    [TestCase(AirUnitPayload_Bombs, ExpectedResult = AirUnitPayload_Bombs)]
    public PayLoadType FightersTakeFuelForTheWay(PayLoadType planned)
    {
        AirGame.Begin();
        var enemy = AirGame.Sail(AirGame.Atoll + 9, "Akagi");
        enemy.lastKnownHex = enemy.hexNumber;
        AirGame.Midway.strikeBox.targetAirBaseName = enemy.airBase.name;
        var fighter = Loaded("P40", AirUnitPayload_Fuel);
        (fighter.missionType, fighter.targetPayLoad) = (AirOpMissionType.StrikeBox, planned);
        fighter.ConfigurePayLoadOnAirBaseFromCurrentBox(AirGame.Midway, AirGame.Midway.hangarBox);
        return fighter.targetPayLoad;
    }

    /// <summary>Each hit rolls for what happens, and twice more for what the enemy sees: the middle one of the three.</summary>
    [TestCase("F4F", "61 70 80", ExpectedResult = "aborted, seen Aborted")]
    [TestCase("F4F", "60 70 80", ExpectedResult = "damaged, seen Aborted")]
    [TestCase("F4F", "20 20 20", ExpectedResult = "lost, seen Destroyed")]
    [TestCase("SBD", "70 85 40", ExpectedResult = "damaged, seen Damaged")]
    [TestCase("A6M", "81 90 50", ExpectedResult = "aborted, seen Aborted")]
    [TestCase("A6M", "51 50 50", ExpectedResult = "damaged, seen Destroyed")]
    [TestCase("F4F", "61 70 80 61 70 80", ExpectedResult = "aborted damaged, seen Damaged")]
    [TestCase("F4F", "61 70 80 61 70 80 100 70 80", ExpectedResult = "lost, seen Destroyed")]
    [TestCase("F4F", "60 60 60 100 20 20", ExpectedResult = "lost, seen Destroyed")]
    [TestCase("F4F", "20 20 20 20 20 20 20 20 20", ExpectedResult = "lost, seen Destroyed")]
    public string HitsWorsenAndLossesCountOnce(string type, string rolls)
    {
        AirGame.Begin();
        GD.scenario.options["Option_AdvancedFogOfWar"] = new Option("Option_AdvancedFogOfWar");
        var unit = AirGame.Unit(type);
        unit.missionType = AirOpMissionType.CAPBox;
        unit.SetRepeatMission(true);

        int[] dice = [.. rolls.Split(' ').Select(int.Parse)];
        bool isLost = false;
        using (new ScriptedDice(dice))
        {
            for (int hit = 0; hit < dice.Length / 3; hit++) isLost = unit.Hit("Log_AircraftLossCause_AA");
        }

        Assert.That(isLost, Is.EqualTo(unit.isDestroyed));
        Assert.That(unit.repeatMission && !unit.isDestroyed, Is.False);
        bool seemsLost = unit.observedDamageStatus == AirUnitDamageStatus.Destroyed;
        Assert.That(GD.shared.airUnitsLost.GetValueOrDefault(type), Is.EqualTo(unit.isDestroyed ? 1 : 0));
        Assert.That(GD.shared.observedAirUnitsLost.GetValueOrDefault(type), Is.EqualTo(seemsLost ? 1 : 0));

        string state = unit.isDestroyed ? "lost" : $"{(unit.isAborted ? "aborted " : "")}{(unit.isDamaged ? "damaged" : "")}".Trim();
        return $"{state}, seen {unit.observedDamageStatus}";
    }

    [Test]
    public void ARepairedUnitComesBackAborted()
    {
        AirGame.Begin();
        var unit = AirUnit.BuildAirUnitDamaged("SBD")!;
        using (new ScriptedDice(7)) Assert.That(unit.RepairAttempt(), Is.False);
        using (new ScriptedDice(6)) Assert.That(unit.RepairAttempt());
        Assert.That((unit.isDamaged, unit.isAborted), Is.EqualTo((false, true)));

        var enemy = AirUnit.BuildAirUnitDamaged("D3A")!;
        using (new ScriptedDice(4)) Assert.That(enemy.RepairAttempt(), Is.False);
    }

    [Test]
    public void OnlyAircraftAreBuilt()
    {
        foreach (string? name in new[] { null, "", "f4f", " F4F", "System.String", "Zorvik.F4F", "Fighter", "F4FLand", "KI46", "Ki44" })
        {
            Assert.That(AirUnit.BuildAirUnit(name) is null, name);
            Assert.That(AirUnit.BuildAirUnitDamagedQuantity(name, 2), Is.Empty);
        }
        Assert.That(AirUnit.BuildAirUnitQuantity("F4F", -1), Is.Empty);
        Assert.That(AirUnit.BuildAirUnitsSquadrons("TBF", 0.1), Has.Count.EqualTo(1));
        Assert.That(AirUnit.BuildAirUnitWithAirUnit(new KI46()) is null);
    }
}
