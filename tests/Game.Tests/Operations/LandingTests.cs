namespace Zorvik.Tests;

/// <summary>Who must come home by day, and where he finds room.</summary>
public sealed class LandingTests
{
    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        DiceUtil.Seed(7);
    }

    [TearDown]
    public void Leave() => AirGame.Leave();

    /// <summary>Armed aircraft clear the deck for a patrol, but only when the ship then has room for it.</summary>
    [TestCase(1, ExpectedResult = "7 armed on deck")]
    [TestCase(0, ExpectedResult = "8 armed on deck")]
    public string AFullDeckMakesRoomForAPatrol(int placesInTheHangar)
    {
        var ship = GD.GetShip("Yorktown")!;
        var airBase = AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase;
        ship.readyBox.Add(AirUnit.BuildAirUnitQuantity("SBD", ship.LaunchDeckLimit()));
        ship.hangarBox.Add(AirUnit.BuildAirUnitQuantity("TBD", ship.HangarCapacityLeft() - placesInTheHangar));
        var fighter = AirGame.Unit("F4F");
        fighter.timeAloft = fighter.MissionEndurance();
        airBase.capBox.Add(fighter);

        PostActionSegment.CAPTurnOverForAirBase(airBase);
        return $"{ship.readyBox.count} armed on deck";
    }

    [Test]
    public void APatrolPrefersItsOwnCarrierUnlessThatIsFull()
    {
        var airBase = AirGame.Sail(AirGame.OpenSea, "Enterprise", "Yorktown").airBase;
        var (own, other) = (GD.GetShip("Yorktown")!, GD.GetShip("Enterprise")!);
        own.hangarBox.Add(AirUnit.BuildAirUnitQuantity("TBD", own.HangarCapacityLeft() - 1));
        foreach (var fighter in AirUnit.BuildAirUnitQuantity("F4F", 2))
        {
            (fighter.originCV, fighter.timeAloft) = (own.name, fighter.MissionEndurance());
            airBase.capBox.Add(fighter);
        }

        PostActionSegment.CAPTurnOverForAirBase(airBase);
        Assert.That((own.unreadyBox.count, other.unreadyBox.count), Is.EqualTo((1, 1)));
    }

    [Test]
    public void WhoIsCalledHomeLandsAPhaseLater()
    {
        var midway = AirGame.Midway;
        var (patrol, waiting) = (AirGame.Unit("SBD"), AirGame.Unit("SBD"));
        patrol.missionType = AirOpMissionType.HangarBox;
        midway.aswBox.Add(patrol);
        midway.landingBox.Add(waiting);

        PostActionSegment.MissionRoundForAirBase_Air(midway);
        Assert.That((midway.landingBox[0], midway.unreadyBox[0]), Is.EqualTo((patrol, waiting)));
    }

    /// <summary>The computer plays the Japanese, who gather a strike over Akagi.</summary>
    [TestCase(1, true, ExpectedResult = "waits")]
    [TestCase(2, true, ExpectedResult = "waits")]
    [TestCase(1, false, ExpectedResult = "comes home")]
    [TestCase(2, false, ExpectedResult = "comes home")]
    public string AStrikeGathersAsLongAsItHasATarget(int strike, bool hasTarget)
    {
        var airBase = AirGame.Sail(AirGame.OpenSea, "Akagi").airBase;
        var box = strike == 1 ? airBase.strikeBox : airBase.strikeBox2;
        var bomber = AirGame.Unit("D3A");
        box.Add(bomber);
        if (hasTarget) box.targetAirBaseName = AirGame.Midway.name;

        PostActionSegment.PrepareForLanding();
        return bomber.missionType == AirOpMissionType.HangarBox ? "comes home" : "waits";
    }

    /// <summary>Patrols over Midway, in sight of Japanese bombers. By day a repeated patrol stays up anyway.</summary>
    [TestCase("nobody", ExpectedResult = "comes home")]
    [TestCase("the carriers next to it", ExpectedResult = "comes home")]
    [TestCase("Midway", ExpectedResult = "waits")]
    public string AtSunsetAPatrolWaitsOnlyForARaidOnItsOwnBase(string raided)
    {
        var clock = GD.GameSequence();
        (clock.turn, clock.segmentNumber) = (clock.FirstNightTurn() - 1, 300);
        var patrol = AirGame.Unit("F4F");
        patrol.missionType = AirOpMissionType.CAPBox;
        patrol.SetRepeatMission(true);
        AirGame.Midway.capBox.Add(patrol);
        var carriers = AirGame.Sail(AirGame.Atoll + 1, "Yorktown", "Hammann");
        if (raided != "nobody")
        {
            var raid = Raid.Over(raided == "Midway" ? AirGame.Midway : carriers.airBase, AirGame.Sail(AirGame.OpenSea, "Akagi").airBase, "D3A");
            raid.targetLastKnownPosition = raid.hexNumber;
        }

        Assert.That(clock.IsSunset());
        PostActionSegment.PrepareForLanding();
        return patrol.missionType == AirOpMissionType.HangarBox ? "comes home" : "waits";
    }

    /// <summary>A player's bombers gather over Midway. Akagi, their target, sinks; he may think of another, but not until they crash.</summary>
    [Test]
    public void AStrikeWhoseTargetIsGoneLandsInTime([Values(1, 2)] int strike)
    {
        var midway = AirGame.Midway;
        var target = AirGame.Sail(AirGame.OpenSea, "Akagi");
        var box = strike == 1 ? midway.strikeBox : midway.strikeBox2;
        var bomber = AirGame.Unit("SBD");
        bomber.timeAloft = bomber.MissionEndurance() - 5;
        box.Add(bomber);
        box.targetAirBaseName = target.airBase.name;
        GD.RemoveForceFromPlay(target);

        int lastHexes = 0;
        for (int phase = 0; phase < 6 && !midway.GroundedAirUnits().Contains(bomber); phase++)
        {
            midway.MarkAirUnitsAsUnmoved();
            BeforeSideActionSegment.IncreaseTimeAloftInAirbases();
            lastHexes = bomber.RemainingEndurance();
            PostActionSegment.PrepareForLanding();
            PostActionSegment.ManageMissions();
            Adviser.Advise(SideType.US);
        }
        Assert.That((midway.GroundedAirUnits().Contains(bomber), lastHexes), Is.EqualTo((true, 1)));
        Assert.That(GD.GetLogEventsForSide(SideType.US).OfType<AdviceLogEvent>().Count(static advice => advice.code == "Tip_TargetGone"), Is.EqualTo(1));
    }

    [Test]
    public void AStrikeThatIsGivenUpFliesHomeWithTheFuelItHas()
    {
        var airBase = AirGame.Sail(AirGame.OpenSea, "Akagi").airBase;
        var bomber = AirGame.Unit("D3A");
        bomber.timeAloft = 5;
        airBase.strikeBox.Add(bomber);

        PostActionSegment.AutoLaunchStrikes();
        Assert.That((bomber.missionType, bomber.timeAloft), Is.EqualTo((AirOpMissionType.HangarBox, 5)));
    }

    [TestCase("by day", 1, ExpectedResult = "Crashed on landing, short of fuel")]
    [TestCase("at night", 1, ExpectedResult = "Crashed on landing, short of fuel")]
    [TestCase("at night", 0, ExpectedResult = "Crashed on landing in the dark")]
    [TestCase("on bombed runways", 0, ExpectedResult = "Crashed on landing on a damaged runway")]
    public string WhoCrashesIsToldWhy(string when, int hexesTooFar)
    {
        var midway = AirGame.Midway;
        if (when == "at night") GD.GameSequence().turn = GD.GameSequence().FirstNightTurn();
        if (when == "on bombed runways") midway.damage = 100;
        var unit = AirGame.Unit("SBD");
        unit.timeAloft = unit.MissionEndurance() + hexesTooFar;
        midway.landingBox.Add(unit);

        using (new ScriptedDice { Afterwards = new LoadedDice(1) }) AirBaseBox.ExchangeAirUnit(unit, midway.landingBox, midway.unreadyBox);
        var entry = GD.logEventManager.RecentAircraftLossesLogEvents(observed: false).Single();
        Assert.That(entry.Message(), Does.EndWith("\nBound for Midway"));
        return L.Str(entry.cause);
    }

    /// <summary>Eight fighters that repeat their patrol; some have just taken off, the others are past half of their endurance.</summary>
    [TestCase(2, "", ExpectedResult = 0)]
    [TestCase(4, "", ExpectedResult = 2)]
    [TestCase(8, "", ExpectedResult = 4)]
    [TestCase(8, Constants.AirBase_CAPStrategy_LRCAP, ExpectedResult = 6)]
    [TestCase(8, "", true, ExpectedResult = 4, Description = "whoever has them repeated spends the fuel")]
    public int PatrolsRelievedInAPhase(int tired, string strategy, bool isFuelShort = false)
    {
        var midway = AirGame.Midway;
        if (isFuelShort) midway.SetFuelPoints(50);
        (midway.runways, midway.capStrategy) = (2, strategy);
        midway.capBox.Add(AirUnit.BuildAirUnitQuantity("F4F", 8));
        foreach (var fighter in midway.capBox.AirUnits)
        {
            fighter.missionType = AirOpMissionType.CAPBox;
            fighter.SetRepeatMission(true);
            if (tired-- > 0) fighter.timeAloft = fighter.MissionEndurance() / 2 + 1;
        }

        PostActionSegment.CAPTurnOverForAirBase(midway);
        return 8 - midway.capBox.count;
    }
}
