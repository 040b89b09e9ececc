using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>What the computer does with its aircraft, off the Solomons in June 1943.</summary>
public sealed class AirDecisionTests
{
    static LandAirBase Rabaul => Field("Rabaul");

    static LandAirBase Field(string name) => GD.LandAirBaseByName(name)!;

    [SetUp]
    public void BeginGame()
    {
        DiceUtil.Seed(1942);
        GD.NewGame(new EmptyScenario(MapType.SwPacific, "194306", days: 3) { aiSide = SideType.Japanese });
        GD.scenario.aiRebaseRate = GD.scenario.aiRebaseRateToCV = 100;
        GD.GameSequence().turn = 6;
        GD.GameSequence().segmentNumber = 170;
        GD.map.cloudHexes = null;
    }

    static void Open(string name, SideType side, params string[] units)
    {
        var airfield = Field(name);
        airfield.isActive = true;
        airfield.side = side;
        airfield.runways = 3;
        foreach (string unit in units) airfield.hangarBox.Add(AirUnit.BuildAirUnit(unit)!);
    }

    [TestCase("two destinations")]
    [TestCase("orders of two phases")]
    [TestCase("a raid being armed")]
    [TestCase("a carrier with one place left")]
    public void NoPlanCostsAnAircraft(string situation)
    {
        for (int seed = 1; seed <= 40; seed++)
        {
            BeginGame();
            DiceUtil.Seed(seed);
            Open("Rabaul", SideType.Japanese, "Ki61", "Ki61", "D3A", "D3A", "A6M", "G4M", "G4M", "G4M");
            Open("Port Moresby", SideType.Japanese);
            Open("Cairns", SideType.Japanese);
            Open("Townsville", SideType.US);
            if (situation == "a raid being armed")
            {
                Rabaul.strikeBox.targetAirBaseName = "Townsville";
                foreach (var bomber in Rabaul.hangarBox.GetAll(unit => unit is G4M)) bomber.missionType = AirOpMissionType.StrikeBox;
            }
            if (situation == "a carrier with one place left")
            {
                var carrier = AirGame.Sail(4268, "Zuikaku")[0]!;
                while (carrier.GroundedAirUnits().count < carrier.HangarCapacity() - 3) carrier.hangarBox.Add(AirGame.Unit("D3A"));
                for (int i = 0; i < 2; i++) carrier.Force()!.airBase.capBox.Add(AirGame.Unit("A6M"));
            }

            PostActionSegment.AIRebase();
            if (situation == "orders of two phases") PostActionSegment.AIRebase();

            foreach (var box in new[] { Rabaul.strikeBox, Rabaul.strikeBox2 })
            {
                var moving = Rabaul.RemainingUnitsOnTheGroundWithMissionNumber(box.MissionType);
                if (moving.count == 0 || box.TargetAirBase() is not { } target) continue;

                if (target.side == SideType.US)
                {
                    Assert.That(moving.Has(unit => unit is not G4M), Is.False, "nobody joins the raid by chance");
                    continue;
                }
                int distance = GD.map.AirDistance(Rabaul.hexNumber, target.hexNumber);
                foreach (var unit in moving)
                {
                    Assert.That(unit.MayOperateOnAirBase(target), $"{unit.name} on {target.name}, {seed}");
                    Assert.That(unit.MissionEndurance() + 4, Is.GreaterThanOrEqualTo(distance), $"{unit.name} to {target.name}, {seed}");
                }
                if (target is CarrierAirBase) Assert.That(moving.count, Is.EqualTo(1));
            }
            if (situation == "a raid being armed") Assert.That(Rabaul.strikeBox.targetAirBaseName, Is.EqualTo("Townsville"));
            else Assert.That(Rabaul.CountOnTheGround(Rabaul.strikeBox.MissionType), Is.GreaterThan(0), $"somebody moves, {seed}");
            Assert.That(Rabaul.RemainingUnitsOntheGroundWithoutAnyMissionNumber().Has(unit => unit.targetPayLoad != unit.defaultPayLoad), Is.False);
        }
    }

    /// <summary>A raid is two phases off: nobody is caught below with his bombs, and nobody on patrol is sent away.</summary>
    [Test]
    public void NoPlanCostsAnAircraft()
    {
        Open("Rabaul", SideType.Japanese, "G4M", "G4M", "G4M", "A6M", "A6M", "A6M", "A6M");
        Open("Port Moresby", SideType.US);
        foreach (var unit in Rabaul.hangarBox.AirUnits) unit.missionType = unit is Fighter ? AirOpMissionType.CAPBox : AirOpMissionType.StrikeBox;
        Rabaul.strikeBox.targetAirBaseName = "Port Moresby";
        var raid = Raid.Over(Rabaul, Field("Port Moresby"), "B25", "B25");
        raid.hexNumber = GD.map.HexFromHexDirectionDistance(Rabaul.hexNumber, DirectionType.SW, 4, mayGoOffMap: false);

        Assert.That(AirStrike.CheckAirStrikeFromMandaotyrTarget(Rabaul, null), Is.Null);
        for (int phase = 0; phase <= 2; phase++)
        {
            PostActionSegment.ManageMissions();
            PostActionSegment.MarkAirUnitsAsUnmoved();
            for (int hex = 0; hex < 2; hex++) raid.InternalOnly_MoveOneHexCloserToHexUseWeather(Rabaul.hexNumber, useWeather: false);
        }

        Assert.That(Rabaul.strikeBox.CountWaitingUnits(), Is.Zero);
        Assert.That(Rabaul.strikeBox.count + Rabaul.GroundedAirUnits().GetAll(unit => unit is G4M).count, Is.EqualTo(3));
        Assert.That(Rabaul.capBox.count, Is.EqualTo(4));
    }

    /// <summary>Two anchorages are new and empty. No search of the same phase takes the boat back, and no later order leads it astray.</summary>
    [Test]
    public void AFlyingBoatGetsToTheAnchorageThatWaitsForIt()
    {
        for (int seed = 1; seed <= 20; seed++)
        {
            BeginGame();
            DiceUtil.Seed(seed);
            var home = Anchor("Rabaul SeaPlane Base", AirBase_Status_OK, "H6K", "H6K", "H6K", "H6K");
            Anchor("Shortland", AirBase_Status_New);
            Anchor("Rekata", AirBase_Status_New);

            PostActionSegment.AIRebase();
            var (moving, target) = (home.RemainingUnitsOnTheGroundWithMissionNumber(home.strikeBox.MissionType), home.strikeBox.targetAirBaseName);
            Assert.That((moving.count, target.IsNullOrEmpty()), Is.EqualTo((1, false)));

            PostActionSegment.SearchForForces();
            PostActionSegment.AIRebase();
            Assert.That((moving[0]!.missionType, home.strikeBox.targetAirBaseName), Is.EqualTo((home.strikeBox.MissionType, target)), $"{seed}");
        }

        static SeaPlaneBase Anchor(string name, string status, params string[] units)
        {
            var anchorage = GD.SeaPlaneBaseByName(name)!;
            (anchorage.isActive, anchorage.side, anchorage.status, anchorage.baseMaintenanceCapacity) = (true, SideType.Japanese, status, 2);
            foreach (string unit in units) anchorage.hangarBox.Add(AirGame.Unit(unit));
            return anchorage;
        }
    }

    [Test]
    public void WhoReadsTheLogOfDecisionsChangesNothing()
    {
        string silent = Play(false), told = Play(true);
        string lines = LogUtil.Instance.ToString();
        Assert.That(told, Is.EqualTo(silent));
        Assert.That(lines, Does.Contain("Rabaul transfer: ").And.Contain("Rabaul patrol: ").And.Contain("TF 1 search: TF 2 at 4268"));

        static string Play(bool isTold)
        {
            LogUtil.InitLogs();
            DecisionLog.isOn = isTold;
            try
            {
                GD.NewGame(new EmptyScenario(MapType.SwPacific, "194306", days: 3));
                GD.GameSequence().turn = 6;
                Open("Rabaul", SideType.Japanese, "Ki61", "Ki61", "D3A", "D3A", "A6M", "G4M", "G4M", "G4M");
                Open("Kavieng", SideType.Japanese);
                Open("Port Moresby", SideType.US, "P40", "B25");
                GD.scenario.aiRebaseRate = 100;
                AirGame.Sail(3768, "Zuikaku");
                AirGame.Sail(4268, "Saratoga").Locate();
                DiceUtil.Seed(1942);

                PostActionSegment.AIRebase();
                PostActionSegment.AIASW();
                PostActionSegment.PlanSearchPatterns();
                PostActionSegment.AILongRangeCAP();
                PostActionSegment.AICAP();
                Assert.That(GD.GetForces().Has(force => force.taskForceName_Major > 0), Is.False, "no force is given a name by being told of");
                return DiceUtil.State!;
            }
            finally
            {
                DecisionLog.isOn = false;
            }
        }
    }
}
