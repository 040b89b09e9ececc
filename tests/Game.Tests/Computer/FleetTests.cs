using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Where the computer steers its fleets, and what it may know when it does.</summary>
public sealed class FleetTests
{
    [SetUp]
    public void Roll() => DiceUtil.Seed(1942);

    [TearDown]
    public void Leave()
    {
        DecisionLog.isOn = false;
        DiceUtil.Seed(1942);
        ScenarioGame.Leave();
    }

    /// <summary>Seen long ago, it is far from all scouts now: where it stands makes no difference to the computer.</summary>
    [TestCase]
    [TestCase(ScenarioOption_AdvancedFogOfWar)]
    public void AnUnseenFleetChangesNoOrder(params string[] options)
    {
        string orders = OrdersWhileEnemiesAreAt(1048);
        Assert.That(orders, Does.Contain("carriers").And.Contain("search").And.Contain("strike"));
        Assert.That(OrdersWhileEnemiesAreAt(3455), Is.EqualTo(orders));

        string OrdersWhileEnemiesAreAt(int hex)
        {
            DiceUtil.Seed(1942);
            ScenarioGame.Begin(ScenarioTitle.Midway, SideType.Japanese, options);
            var clock = GD.GameSequence();
            clock.Run();
            while (SegmentScheduler.Step()) { }

            clock.turn = 8;
            foreach (var force in GD.GetForces().Side(SideType.US))
            {
                force.hexNumber = force.previousHexNumber = hex;
                (force.lastKnownHex, force.displayedIntelligence) = (2744, L1_Carrier);
            }
            DecisionLog.isOn = true;
            int firstEntry = LogUtil.Instance.EntriesFrom(0).Count;
            clock.StartScheduling();
            clock.Run();
            while (SegmentScheduler.Step()) { }
            return string.Join('\n', LogUtil.Instance.EntriesFrom(firstEntry).Select(entry => entry.condition).Where(line => line.Contains("->")));
        }
    }

    /// <summary>
    /// From every third hex of the five maps that has a way out. Damaged Japanese gather at their port, if it lies on the map.
    /// </summary>
    [Test]
    public void RetiringForcesLeaveTheMap(
        [Values(MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean)] MapType map,
        [Values("Akagi", "Kagero", "Yorktown", "Hammann")] string ship)
    {
        GD.NewGame(new EmptyScenario(map, days: 9));
        GD.GameSequence().turn = 8;
        GD.GameSequence().segmentNumber = 100;
        GD.map.cloudHexes = null;
        var stranded = new List<int>();
        var homeward = new HashSet<int>();
        for (int i = 0; GD.map[i] is { } cell; i += 3)
        {
            if (homeward.Contains(cell.hexNumber)) continue;

            var force = AirGame.Sail(cell.hexNumber, ship);
            force.isRetiring = true;
            var way = new List<int>();
            while (GD.map.StepsToRetreatEdge(force, force.hexNumber) != null && way.Count < 150 && !IsHome(force))
            {
                way.Add(force.hexNumber);
                force.hasMoved = false;
                force.Move();
            }
            if (way.Count == 0 || IsHome(force)) homeward.UnionWith(way);
            else stranded.Add(cell.hexNumber);
            GD.RemoveForceFromPlay(force);
        }
        Assert.That(stranded, Is.Empty);
        Assert.That(homeward, Is.Not.Empty);

        bool IsHome(Force force) => force.hasBeenRemovedFromPlay || force.refuelingTurns > 0 || homeward.Contains(force.hexNumber);
    }

    [TestCase(false, ExpectedResult = true)]
    [TestCase(true, ExpectedResult = false)]
    public bool TransportsStayToUnloadUntilTheFleetIsBeaten(bool isBeaten)
    {
        AirGame.Begin();
        var convoy = AirGame.Sail(AirGame.Atoll, "Brazil Maru");
        var beach = convoy.objective = GD.map.GetObjective("Midway")!;
        (beach.isActive, beach.side) = (true, SideType.Japanese);
        convoy.readyToUnload = true;
        GD.scenario.fleetRetires[SideType.Japanese] = isBeaten;

        convoy.Move();
        return convoy.hexNumber == AirGame.Atoll;
    }

    /// <summary>With two computers nobody is a player's, and still everybody knows who the enemy is.</summary>
    [Test]
    public void TwoComputersFindEachOther()
    {
        var attacked = new HashSet<string>();
        var covered = new HashSet<string>();
        for (int seed = 1; seed <= 40; seed++)
        {
            AirGame.Begin();
            GD.scenario.aiSide = SideType.Both;
            Seen(From(DirectionType.W, 5), "Aiyo Maru", "Brazil Maru");
            Seen(From(DirectionType.E, 5), "Zeilin");
            var akagi = Seen(From(DirectionType.NE, 8), "Akagi");
            var gunShips = Seen(From(DirectionType.NE, 6), "Washington", "South Dakota", "Astoria", "Portland", "Minneapolis", "Hammann");
            for (int i = 0; i < 8; i++)
            {
                AirGame.Midway.hangarBox.Add(AirGame.Unit("SBD"));
                AirGame.Midway.capBox.Add(AirGame.Unit("F4F"));
                akagi[0]!.hangarBox.Add(AirGame.Unit("B5N"));
                akagi.airBase.capBox.Add(AirGame.Unit("A6M"));
            }
            DiceUtil.Seed(seed);

            foreach (var airBase in new AirBase[] { AirGame.Midway, akagi.airBase })
            {
                if (AirStrike.CheckAirStrikeFromMandaotyrTarget(airBase, null)?.targetAirBase is not CarrierAirBase ships) continue;

                Assert.That(ships.side, Is.Not.EqualTo(airBase.side));
                attacked.Add(ships.Force()![0]!.name);
            }
            PostActionSegment.AILongRangeCAP();
            covered.UnionWith(GD.GetAirStrikes().Values.Select(patrol => ((CarrierAirBase)patrol.targetAirBase!).Force()![0]!.name));

            akagi.AICarrierMovement();
            Assert.That(GD.map.AirDistance(akagi.hexNumber, gunShips.hexNumber), Is.GreaterThan(1));
        }
        Assert.That(attacked, Is.SupersetOf(new[] { "Aiyo Maru", "Washington" }));
        Assert.That(covered, Is.EqualTo(new[] { "Zeilin" }), "by the fighters of Midway");
    }

    /// <summary>A battle fleet by day, six hexes off the atoll that it is to take. The first reason to sail counts.</summary>
    [TestCase("", ExpectedResult = "Midway")]
    [TestCase("transports 6 hexes off", ExpectedResult = "pursues Zeilin")]
    [TestCase("transports 6 hexes off, after a battle", ExpectedResult = "Midway")]
    [TestCase("a submarine 6 hexes off", ExpectedResult = "Midway")]
    [TestCase("own carriers, cruisers near them", ExpectedResult = "covers Akagi")]
    [TestCase("own carriers", ExpectedResult = "Midway")]
    [TestCase("a convoy of its own", ExpectedResult = "escorts Aiyo Maru")]
    [TestCase("the airfield in ruins next to it", ExpectedResult = "shells Midway")]
    [TestCase("the airfield in ruins", ExpectedResult = "Midway")]
    public string GunShipsSailWhereTheyAreNeeded(string situation)
    {
        AirGame.Begin();
        int here = From(DirectionType.W, situation.Contains("next to it") ? 1 : 6), there = From(DirectionType.W, 12);
        var fleet = AirGame.Sail(here, "Haruna", "Kongo", "Chikuma", "Tone", "Kagero", "Kuroshio");
        fleet.objective = GD.map.GetObjective("Midway");
        if (situation.Contains("transports")) Seen(there, "Zeilin", "Neville");
        if (situation.Contains("after a battle")) fleet.surfaceBattleExhaust = 1;
        if (situation.Contains("submarine")) Submarine.BuildForce<Gato>(true, there)!.UpdateLastKnownPositionandDirection();
        if (situation.Contains("own carriers")) AirGame.Sail(From(DirectionType.W, 9), "Akagi");
        if (situation.Contains("cruisers")) Seen(there, "Helena", "Boise", "Phoenix");
        if (situation.Contains("convoy")) fleet.EscortForceNumber(AirGame.Sail(there, "Aiyo Maru").number);
        if (situation.Contains("ruins")) AirGame.Midway.damage = 99;

        DecisionLog.isOn = true;
        fleet.AISurfaceMovement();
        string decision = LogUtil.Instance.EntriesFrom(0).Last(entry => entry.condition.Contains("gun ships")).condition;
        string reason = decision.Split(": ")[1].Split(" ->")[0];
        return GD.GetForces().Aggregate(reason, (text, force) => text.Replace(DecisionLog.NameOf(force), force[0]!.name));
    }

    static int From(DirectionType direction, int distance) =>
        GD.map.HexFromHexDirectionDistance(AirGame.Atoll, direction, distance, mayGoOffMap: false);

    static Force Seen(int hex, params string[] ships)
    {
        var force = AirGame.Sail(hex, ships);
        force.UpdateLastKnownPositionandDirection();
        force.displayedIntelligence = L4;
        return force;
    }
}
