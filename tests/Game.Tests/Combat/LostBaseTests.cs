namespace Zorvik.Tests;

/// <summary>What becomes of those who are in the air when their ships go down.</summary>
public sealed class LostBaseTests
{
    [SetUp]
    public void Begin()
    {
        LogUtil.InitLogs();
        AirGame.Begin();
        DiceUtil.Seed(1942);
    }

    [TearDown]
    public void Leave() => AirGame.Leave();

    [TestCase("Yorktown", "Astoria", "Hammann")]
    [TestCase("Hammann", "Morris")]
    [TestCase("Astoria", "Hammann")]
    [TestCase("Akagi", "Chikuma")]
    [TestCase("Chikuma")]
    public void AnyShipMaySink(params string[] ships)
    {
        var force = AirGame.Sail(AirGame.OpenSea, ships);
        var refuge = AirGame.Sail(AirGame.OpenSea + 3, force.side == SideType.US ? ["Enterprise", "Northampton"] : ["Kaga", "Tone"]);
        bool hasDecks = force._Ships.Exists(ship => ship is Carrier);
        var airBase = force.airBase;
        var aloft = new AirUnitGroup();
        if (hasDecks)
        {
            (string fighter, string bomber) = force.side == SideType.US ? ("F4F", "SBD") : ("A6M", "D3A");
            Send(airBase.capBox, fighter);
            Send(airBase.strikeBox, bomber);
            Send(airBase.landingBox, bomber);
            Send(airBase.searchBox, bomber);
            Send(airBase.searchBox2, bomber);
            airBase.capBox[0]!.isOutOfA2AAmmunition = true;
            airBase.searchBox2[0]!.timeAloft = 0;

            // On its way home from a raid.
            var box = new AirBaseBox { airBase = airBase };
            Send(box, bomber);
            AirStrike.LaunchStrikeFromToLongRangeCAP(box, AirGame.Midway, isLongRangeCAP: false)!.ReturnToBase();
        }

        foreach (var ship in force.GetShips())
        {
            ship.Sink();
            ship.ApplyTempDamage();
        }
        GD.RemoveForceFromPlay(force);
        AirStrike.CleanAirStrikes();

        Assert.That(LogUtil.Instance.ToString(), Does.Not.Contain("Exception"));
        foreach (var unit in aloft)
            Assert.That((unit.isDestroyed, AirGame.PlacesOf(unit)), Is.EqualTo((false, 1)), $"{unit.name} {unit.number}");
        foreach (var strike in GD.GetAirStrikes().Values)
            Assert.That(strike.returnAirBase!.side, Is.EqualTo(force.side), "a strike without a base");

        void Send(AirBaseBox box, string type)
        {
            var units = AirUnit.BuildAirUnitQuantity(type, 2);
            foreach (var unit in units) (unit.timeAloft, unit.maxMissionRadius) = (1, 10);
            box.Add(units);
            aloft.Add(units);
        }
    }

    [TestCase(false)]
    [TestCase(true)]
    public void SeaplanesTurnBackFromAShipThatHasSunk(bool theirOwnHasSunk)
    {
        var home = AirGame.Sail(AirGame.OpenSea, "Astoria");
        var receiver = AirGame.Sail(AirGame.OpenSea + 3, "Northampton");
        home.airBase.strikeBox.Add(AirUnit.BuildAirUnitQuantity("SOC", 1));
        var transfer = AirStrike.LaunchStrikeFromToLongRangeCAP(home.airBase.strikeBox, receiver.airBase, isLongRangeCAP: false)!;
        if (theirOwnHasSunk) GD.RemoveForceFromPlay(home);
        GD.RemoveForceFromPlay(receiver);
        if (theirOwnHasSunk) Assert.That(GD.GetAirStrikes(), Is.Empty);
        else Assert.That((transfer.isReturning, transfer.returnAirBase), Is.EqualTo((true, home.airBase)));
    }

    /// <summary>Their player steers them himself, but gets no turn before they would be lost.</summary>
    [Test]
    public void SeaplanesLandElsewhereWhenTheirShipHasGone([Values] bool isReturning, [Values] bool hasSunk)
    {
        var home = AirGame.Sail(AirGame.OpenSea, "Astoria");
        var refuge = AirGame.Sail(AirGame.OpenSea + 1, "Northampton").airBase;
        GD.scenario.options[Constants.ScenarioOption_SeaPlanes] = Option.BuildOptionFromName(Constants.ScenarioOption_SeaPlanes)!;
        home.airBase.strikeBox.Add(AirUnit.BuildAirUnitQuantity("SOC", 1));
        var transfer = AirStrike.LaunchStrikeFromToLongRangeCAP(home.airBase.strikeBox, refuge, isLongRangeCAP: false)!;
        if (isReturning) transfer.ReturnToBase();
        LetGo(home);
        Assert.That((transfer.isReturning, transfer.returnAirBase), Is.EqualTo((isReturning, refuge)));
        Assert.That(GD.GetAirStrikes().Values, Does.Contain(transfer));

        // These ships go, too.
        var last = AirGame.Sail(AirGame.OpenSea + 2, "Portland").airBase;
        LetGo(refuge.Force()!);
        Assert.That(transfer.returnAirBase, Is.EqualTo(last));

        void LetGo(Force force)
        {
            if (hasSunk) GD.RemoveForceFromPlay(force);
            else GD.shared.RetireForce(force);
        }
    }

    [Test]
    public void SeaplanesLandElsewhereWhenTheirAnchorageIsTaken()
    {
        var anchorage = GD.SeaPlaneBaseByName("Midway-SandIsland")!;
        anchorage.isActive = true;
        var ship = AirGame.Sail(AirGame.OpenSea, "Astoria").airBase;
        anchorage.strikeBox.Add(AirUnit.BuildAirUnitQuantity("SOC", 1));
        var transfer = AirStrike.LaunchStrikeFromToLongRangeCAP(anchorage.strikeBox, ship, isLongRangeCAP: false)!;
        transfer.ReturnToBase();
        EndOfTurn2Segment.Neutralize(anchorage);
        Assert.That(transfer.returnAirBase, Is.EqualTo(ship));
    }

    /// <summary>Amid a battle the wrecks of the patrol are still there, for its record.</summary>
    [Test]
    public void WrecksDontFlyOn()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Yorktown", "Astoria");
        AirGame.Sail(AirGame.OpenSea + 1, "Enterprise");
        var (wreck, empty) = (AirGame.Unit("F4F"), AirGame.Unit("F4F"));
        wreck.ShootDownWithoutRecordingLoss();
        empty.isOutOfA2AAmmunition = true;
        force.airBase.capBox.Add(new AirUnitGroup(new[] { wreck, empty }));

        force[0]!.Sink();
        force[0]!.ApplyTempDamage();
        Assert.That(GD.GetAirStrikes().Values.SelectMany(strike => strike.AirUnits), Is.EqualTo(new[] { empty }));
    }
}
