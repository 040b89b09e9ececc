/*
 * Checks the map's answers that depend on forces, airfields and the time of the game: who is
 * nearest, how ways by sea bend around enemies, and where forces arrive or leave. SetUp starts an
 * empty game on the Carolines with a US computer side, and tests that need these surroundings ask
 * GD.map. Forces come from the Forces helper and count as being on the board only after InPlay.
 * The tests on arrivals and edges build maps of their own instead.
 */
namespace Zorvik.Tests;

/// <summary>What the board answers about forces in play.</summary>
public class ForcesOnTheBoardTests
{
    [SetUp]
    public void StartGame()
    {
        // Cleared first, so that nothing of an earlier game remains when the new scenario is set.
        GD.Clear();
        GD.shared.scenario = new EmptyScenario(MapType.Carolines) { aiSide = SideType.US };
    }

    [TearDown]
    public void LeaveTheGame() => GD.Clear();

    static Force InPlay(Force force)
    {
        // Putting the force into its hex is only half of it: its last known hex is then set to the
        // same place, so that what is known of it agrees with where it stands.
        GD.SetNewForceInPlayInHex(force, force.hexNumber);
        force.lastKnownHex = force.hexNumber;
        return force;
    }

    [Test]
    public void TheNearestEnemyComesFirstThenTheNearestFriend()
    {
        var force = InPlay(Forces.OfDestroyers(5050));
        // The pair holds the enemy first, then the friend. With nobody else about, both are 5.
        Assert.That(GD.map.FindClosestVisibleEnenyAndFriendlyForcesAround(force), Is.EqualTo(new[] { 5, 5 }));

        // The farther friend comes first, so the nearer one has to replace it: 2 hexes, then 1.
        InPlay(Forces.OfDestroyers(5052));
        InPlay(Forces.OfDestroyers(5051));
        Assert.That(GD.map.FindClosestVisibleEnenyAndFriendlyForcesAround(force), Is.EqualTo(new[] { 5, 1 }));

        InPlay(Forces.With<Fletcher>(5047, SideType.US));
        Assert.That(GD.map.FindClosestVisibleEnenyAndFriendlyForcesAround(force), Is.EqualTo(new[] { 3, 1 }));

        // An enemy in the very same hex counts as 2, not 0.
        InPlay(Forces.With<Fletcher>(5050, SideType.US));
        Assert.That(GD.map.FindClosestVisibleEnenyAndFriendlyForcesAround(force), Is.EqualTo(new[] { 2, 1 }), "in the same hex");
        Assert.That(force.hexNumber, Is.EqualTo(5050));
    }

    [TestCase(1, "West")]
    [TestCase(2, "East")]
    public void TheNearestAirfieldIsOneToFlyFrom(int roll, string expected)
    {
        // Only two fields are in the running, both 3 hexes away, and the die chooses: 1 for West,
        // 2 for East. Cratered has no runway, Hostile is Japanese, Far is 9 hexes off, and
        // Abandoned lies right below but is inactive.
        AddAirfield("Cratered", SideType.US, runways: 0, 5051);
        AddAirfield("Hostile", SideType.Japanese, runways: 1, 5051);
        AddAirfield("Far", SideType.US, runways: 1, 5059);
        AddAirfield("East", SideType.US, runways: 1, 5047);
        AddAirfield("West", SideType.US, runways: 1, 5053);
        AddAirfield("Abandoned", SideType.US, runways: 1, 5050);
        // AddAirfield makes each field active, so this one has to be closed afterwards.
        GD.map.GetLandAirBase("Abandoned")!.isActive = false;

        using (new ScriptedDice(roll))
            Assert.That(GD.map.ClosestOperativeAirfieldByAirForSide(5050, SideType.US)?.name, Is.EqualTo(expected));
        Assert.That(GD.map.ClosestOperativeAirfieldByAirForSide(5050, SideType.None), Is.Null);

        static void AddAirfield(string name, SideType side, int runways, int hex)
        {
            GD.map.SetLBAWithNameShortNameSideRunwaysHexNumberType(name, name, side, runways, hex, "");
            GD.map.GetLandAirBase(name)!.isActive = true;
        }
    }

    [Test]
    public void SubmarinesKeepAwayFromHostileBases()
    {
        var ponape = GD.map.GetLandAirBase("Ponape")!;
        ponape.isActive = true;
        ponape.side = SideType.Japanese;

        // Both sail between the same hexes, 4 apart. The submarine needs 5 because it goes around
        // the active Japanese base, while the destroyer sails straight on.
        Assert.That(GD.map.SeaDistance(Forces.With<Gato>(5162, SideType.US), 5166, 9), Is.EqualTo(5));
        Assert.That(GD.map.SeaDistance(Forces.With<Fletcher>(5162, SideType.US), 5166, 9), Is.EqualTo(4));
    }

    [Test]
    public void AForceThatCannotFightSailsAroundTheEnemyItKnowsOf()
    {
        // Stands in the middle of the straight way from 5050 to 5054, so avoiding it costs one
        // hex.
        var enemy = InPlay(Forces.With<Fletcher>(5052, SideType.US));
        var force = InPlay(Forces.OfDestroyers(5050));
        force.surfaceBattleExhaust = 1;
        Assert.That(GD.map.SeaDistance(force, 5054, 9), Is.EqualTo(4), "not located");

        // The enemy counts as located once it has both this intelligence and a sighting in the
        // present phase. Before that the tired force sails straight through in 4.
        enemy.displayedIntelligence = "L1 Surface";
        enemy.lastKnownHexAbsoluteTurnPhase = GD.GameSequence().AbsoluteTurnPhase();
        Assert.That(GD.map.SeaDistance(force, 5054, 9), Is.EqualTo(5));

        // Once it can fight again, the force no longer goes around, though the enemy is still
        // located.
        force.surfaceBattleExhaust = 0;
        Assert.That(GD.map.SeaDistance(force, 5054, 9), Is.EqualTo(4));
    }

    [TestCase("Lae", false, "Late 43", new[] { 2866 }, 1)]
    [TestCase("Guadalcanal", false, "43", new[] { 2865, 2170, 2247 }, 3)]
    [TestCase("Port Moresby", true, "Jan-Jul 42", new[] { 3565, 3462, 3647 }, 3)]
    [TestCase("Port Moresby", false, "Jan-Jul 42", new[] { 3565, 3462 }, 3)]
    [TestCase("Espiritu Santo", true, "Jan-Jul 42", new[] { 2865 }, 0)]
    [TestCase("Guadalcanal", false, "Oct-Dec 42", new[] { 3458, 3959, 2951, 3242 }, 3)]
    public void JapaneseForcesArriveByObjectiveAndPeriod(string objective, bool isCarrier, string period, int[] around, int range)
    {
        GD.shared.scenario = new EmptyScenario(MapType.SwPacific);
        GD.scenario.SetTimePeriod(period);
        var map = HexGrid.BuildMap(MapType.SwPacific)!;
        var force = isCarrier ? Forces.OfCarriers(1000) : Forces.OfDestroyers(1000);
        force.objective = map.GetObjective(objective);

        // Arrivals are random, so 200 are drawn. They are checked both ways: each lies within
        // range of one of the places, and each place is used at least once, so a place that is
        // never chosen fails too.
        var arrivals = Enumerable.Range(0, 200).Select(_ => map.NewForceRandomArrivalHex(force)).ToList();
        Assert.That(arrivals, Has.All.Matches<int>(hex => around.Any(place => map.AirDistance(hex, place) <= range)));
        Assert.That(around, Has.All.Matches<int>(place => arrivals.Exists(hex => map.AirDistance(hex, place) <= range)));
        // Carriers must also keep off the coast, except with range 0, where the arrival has to be
        // the named hex itself.
        Assert.That(arrivals, Has.None.Matches<int>(hex => map.IsGroundHex(hex) || isCarrier && range > 0 && map.IsCoastalHex(hex)));
    }

    [Test]
    public void OnlyTheJapaneseArriveOffMidwayAndFromTheWest()
    {
        var map = HexGrid.BuildMap(MapType.Midway)!;
        Assert.That(map.NewForceRandomArrivalHex(Forces.With<Fletcher>(1000, SideType.US)), Is.Zero);

        // Columns grow towards the west, so an arrival to the west of 2347 has a column above 47.
        int arrival = map.NewForceRandomArrivalHex(Forces.OfCarriers(1000));
        Assert.That(map.IsHexOnMap(arrival));
        Assert.That(map.AirDistance(arrival, 2347), Is.InRange(27, 30));
        Assert.That(map.ColumnFromHex(arrival), Is.GreaterThan(47));
    }

    // Sailing over the northern, southern, eastern and western edge; -1 where no force leaves.
    [TestCase(MapType.SwPacific, 2864, true, new[] { 13, 45, -1, -1 })]
    [TestCase(MapType.SwPacific, 4560, false, new[] { 26, 36, -1, -1 })]
    [TestCase(MapType.SwPacific, 3965, false, new[] { 20, 34, -1, -1 })]
    [TestCase(MapType.SwPacific, 5534, true, new[] { 36, 24, -1, -1 })]
    [TestCase(MapType.Carolines, 4057, false, new[] { -1, -1, 33, 26 })]
    [TestCase(MapType.Midway, 2347, false, new[] { -1, -1, 8, 26 })]
    [TestCase(MapType.IndianOcean, 5050, false, new[] { -1, -1, -1, -1 })]
    public void ForcesLeaveOverTheirEdges(MapType type, int hex, bool isCarrier, int[] edges)
    {
        var map = HexGrid.BuildMap(type)!;
        var force = isCarrier ? Forces.OfCarriers(hex) : Forces.OfDestroyers(hex);

        // Each map has its own pair of edges: from 4057 on the Carolines it is 33 to the east and
        // 26 to the west, with -1 for north and south, and the Indian Ocean has none at all.
        Assert.That(new[]
        {
            map.SeaDistanceToNorthEdgeFrom(force), map.SeaDistanceToSouthEdgeFrom(force),
            map.SeaDistanceToEasternEdgeFrom(force), map.SeaDistanceToWesternEdgeFrom(force),
        }, Is.EqualTo(edges));
    }
}
