using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>The computer's fighters, and its eyes on submarines. It plays the Japanese off Midway.</summary>
public sealed class PatrolTests
{
    Force carriers = null!;

    [SetUp]
    public void BeginGame()
    {
        DiceUtil.Seed(1942);
        AirGame.Begin();
        carriers = AirGame.Sail(AirGame.OpenSea, "Akagi", "Tone");
    }

    static void Embark(Ship ship, string type, int units, AirOpMissionType mission = AirOpMissionType.None)
    {
        for (int i = 0; i < units; i++)
        {
            var unit = AirGame.Unit(type);
            unit.missionType = mission;
            ship.hangarBox.Add(unit);
        }
    }

    [Test]
    public void EachPhaseThePatrolIsFilledUp()
    {
        Embark(carriers[0]!, "A6M", 8);
        Embark(carriers[0]!, "D3A", 8);
        PostActionSegment.AICAP();
        int patrol = carriers.airBase.CountOnTheGround(AirOpMissionType.CAPBox);
        for (int phase = 0; phase < 20; phase++) PostActionSegment.AICAP();

        Assert.That(patrol, Is.InRange(1, 7), "some fighters stay for strikes");
        Assert.That(carriers.airBase.CountOnTheGround(AirOpMissionType.CAPBox), Is.InRange(patrol, patrol + 1), "nobody is counted twice");
        Assert.That(carriers.airBase.CountOnTheGround(AirOpMissionType.CAPBox, unit => unit is Bomber), Is.Zero);

        GD.GameSequence().turn = 1;
        Embark(carriers[0]!, "A6M", 8);
        carriers.airBase.GroundedAirUnits().ForEach(unit => unit.missionType = AirOpMissionType.None);
        PostActionSegment.AICAP();
        Assert.That(carriers.airBase.CountOnTheGround(AirOpMissionType.CAPBox), Is.Zero, "at night");
    }

    /// <summary>Those who took off together don't come down together.</summary>
    [Test]
    public void HalfOfATiredPatrolIsRelieved()
    {
        for (int i = 0; i < 4; i++)
        {
            var fighter = AirGame.Unit("A6M");
            fighter.timeAloft = fighter.MissionEndurance() / 2 + 1;
            carriers.airBase.capBox.Add(fighter);
        }

        PostActionSegment.CAPTurnOverForAirBase(carriers.airBase);
        Assert.That(carriers.airBase.capBox.count, Is.EqualTo(2));
    }

    /// <summary>Whoever can fly goes up before the bombs fall. Whoever can't isn't caught on deck, full of fuel.</summary>
    [Test]
    public void ARaidFindsFightersUpAndTheDeckCleared()
    {
        var akagi = carriers[0]!;
        for (int i = 0; i < 2; i++) akagi.readyBox.Add(AirGame.Unit("A6M"));
        akagi.readyBox.GetAll().ForEach(fighter => fighter.missionType = AirOpMissionType.ReadyBox);
        Embark(akagi, "A6M", 1, AirOpMissionType.CAPBox);
        Embark(akagi, "D3A", 3, AirOpMissionType.StrikeBox);
        carriers.airBase.strikeBox.targetAirBaseName = AirGame.Midway.name;
        var raid = new AirStrike
        {
            side = SideType.US, hexNumber = AirGame.OpenSea + 2, isDetected = true,
            startAirBase = AirGame.Midway, returnAirBase = AirGame.Midway, targetAirBase = carriers.airBase,
        };
        raid.Add(AirGame.Unit("SBD"));
        GD.SetNewAirStrike(raid);

        PostActionSegment.ScrambleAt(carriers.airBase);

        Assert.That(carriers.airBase.capBox.count, Is.EqualTo(2));
        Assert.That(akagi.hangarBox.GetAll(unit => unit is Bomber && unit.HasMissionType(AirOpMissionType.HangarBox)).count, Is.EqualTo(3));
        Assert.That(GD.shared.isInPredictionMode, Is.False);
    }

    /// <summary>Driven off by a raid, bombers attack at once. Fighters wait for theirs, and land when none are coming.</summary>
    [TestCase("D3A", 1, ExpectedResult = "off to Hammann")]
    [TestCase("A6M", 1, ExpectedResult = "StrikeBox")]
    [TestCase("A6M", 0, ExpectedResult = "HangarBox")]
    public string NoFighterAttacksShipsAlone(string type, int bombersBelow)
    {
        var strikeBox = carriers.airBase.strikeBox;
        var enemy = AirGame.Sail(AirGame.OpenSea - 4, "Hammann");
        enemy.Locate();
        strikeBox.targetAirBaseName = enemy.airBase.name;
        strikeBox.launchMode = AirStrikeLaunchModeType.AirStrike_LaunchMode_SingleWave;
        var unit = AirGame.Unit(type);
        (unit.missionType, unit.targetPayLoad) = (AirOpMissionType.StrikeBox, PayLoadType.AirUnitPayload_Bombs);
        strikeBox.Add(unit);
        Embark(carriers[0]!, "D3A", bombersBelow, AirOpMissionType.StrikeBox);
        var raid = Raid.Over(carriers.airBase, AirGame.Midway, "SBD");
        raid.hexNumber = AirGame.OpenSea + 2;

        PostActionSegment.AutoLaunchStrikes();

        var strike = GD.GetAirStrikes().Values.FirstOrDefault(strike => strike != raid);
        return strike == null ? $"{unit.missionType}" : $"off to {strike.TargetForce()![0]!.name}";
    }

    [Test]
    public void OneAircraftWatchesForSubmarines()
    {
        GD.scenario.options[ScenarioOption_Submarines] = new Option_Submarines();
        Embark(carriers[0]!, "D3A", 3);
        Embark(carriers[1]!, "E13A", 1);
        var clock = GD.GameSequence();
        clock.turn = clock.FirstDayTurn() - 1;

        PostActionSegment.AIASW();
        PostActionSegment.AIASW();

        var patrol = carriers.airBase.RemainingUnitsOnTheGroundWithMissionNumber(AirOpMissionType.ASWBox);
        Assert.That(patrol.ToList().ConvertAll(unit => unit.name), Is.EqualTo(new[] { "E13A" }));
    }

    /// <summary>Fighters of an escort carrier near the convoy cover it, whoever else is up.</summary>
    [TestCase("two computers", ExpectedResult = 1)]
    [TestCase("a convoy in port", ExpectedResult = 0)]
    [TestCase("a convoy of the enemy", ExpectedResult = 0)]
    [TestCase("by night", ExpectedResult = 0)]
    public int PatrolsCoverTheirOwn(string situation)
    {
        GD.scenario.aiSide = SideType.Both;
        for (int seed = 1; seed <= 30; seed++)
        {
            DiceUtil.Seed(seed);
            var escort = AirGame.Sail(AirGame.OpenSea, "Hosho");
            for (int i = 0; i < 4; i++) escort.airBase.capBox.Add(AirGame.Unit("A6M"));
            string[] ships = situation == "a convoy of the enemy" ? ["Alhena"] : ["Aiyo Maru"];
            var convoy = AirGame.Sail(situation == "a convoy in port" ? AirGame.Atoll : AirGame.OpenSea - 1, ships);
            if (situation == "by night") GD.GameSequence().turn = 1;

            PostActionSegment.AILongRangeCAP();

            foreach (var patrol in GD.GetAirStrikes().Values)
                Assert.That(patrol.side, Is.EqualTo(patrol.targetAirBase!.side));
            if (GD.GetAirStrikes().Values.Any(strike => strike.targetAirBase == convoy.airBase)) return 1;
            BeginGame();
            GD.scenario.aiSide = SideType.Both;
        }
        return 0;
    }
}
