/*
 * Checks distances by air and by sea on the hex maps against a search of its own, against the way
 * back and against known numbers. Most tests build a map with HexGrid.BuildMap and ask it
 * directly, moving one-ship forces made by Forces. SetUp clears the game first, so only the map
 * and the kind of ship decide the answer. The later tests cover the stored sea distances: which
 * ones are kept, whether the embedded text equals a fresh computation, and whether the maps load
 * it.
 */
using Zorvik.SeaDistances;

namespace Zorvik.Tests;

public class DistanceTests
{
    /// <summary>
    /// The limit handed to the sea searches, which also comes back when no way is found, as in
    /// "3964=99". It has to stay above every real distance; the longest one expected here is 77.
    /// </summary>
    const int Bound = 99;

    /// <summary>
    /// The seed makes runs repeatable, but the tests share the sequence: a test run alone draws
    /// other hexes than it does after its neighbours.
    /// </summary>
    static readonly Random random = new(1942);

    /// <summary>
    /// Has to be static, since TestCaseSource reads it without the help of a fixture.
    /// </summary>
    static readonly MapType[] maps =
        [MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean];

    /// <summary>
    /// Forces and bases in play can lengthen a way by sea, so a game left over from another test
    /// would change the numbers.
    /// </summary>
    [SetUp]
    public void StartWithoutAGame() => GD.Clear();

    /// <summary>
    /// Draws by index, from 0 to hexCount - 1, and not by hex number, so land and coast turn up as
    /// well as sea.
    /// </summary>
    static HexCell AnyHex(HexGrid map) => map[random.Next(map.hexCount)]!;

    [TestCaseSource(nameof(maps))]
    public void AirDistanceIsTheShortestPath(MapType type)
    {
        var map = HexGrid.BuildMap(type)!;
        for (int sample = 0; sample < 50; sample++)
        {
            var start = AnyHex(map);
            // Steps are counted outwards from the start, one ring of neighbours after another, so
            // the first count a cell receives is its shortest.
            var steps = new Dictionary<HexCell, int> { [start] = 0 };
            var reached = new Queue<HexCell>(steps.Keys);
            while (reached.TryDequeue(out var cell))
            {
                // A cell's count is final once it is queued, so it can be compared as soon as it
                // is taken out.
                int distance = map.AirDistance(start.hexNumber, cell.hexNumber);
                if (distance != steps[cell]) Assert.Fail($"{start.hexNumber} to {cell.hexNumber}: {distance}, not {steps[cell]}");

                // OfType drops the nulls among the neighbours. TryAdd refuses a cell already
                // counted, so each cell is queued once and the loop ends.
                foreach (var neighbor in cell.GetNeighbors().OfType<HexCell>())
                    if (steps.TryAdd(neighbor, steps[cell] + 1)) reached.Enqueue(neighbor);
            }
            // Hexes the flood didn't reach would have gone unchecked, so it must have covered the
            // whole map.
            Assert.That(steps, Has.Count.EqualTo(map.hexCount));
        }
    }

    [Test]
    public void TheWayBySeaIsAsLongBack(
        [Values(MapType.SwPacific, MapType.Carolines, MapType.IndianOcean)] MapType type, [Values] bool isCarrier)
    {
        var map = HexGrid.BuildMap(type)!;
        bool hasRules = type == MapType.SwPacific;
        // Counts ways that exist but are longer than by air. Without one, the checks in the loop
        // would also pass if land were ignored or if every answer were Bound.
        int detours = 0;
        for (int sample = 0; sample < 200; sample++)
        {
            int here = AnyOpenSea(), there = AnyOpenSea();
            int way = Way(here, there);
            Assert.That(Way(there, here), Is.EqualTo(way), $"{here} and {there}");
            Assert.That(way, Is.GreaterThanOrEqualTo(map.AirDistance(here, there)));
            detours += way < Bound && way > map.AirDistance(here, there) ? 1 : 0;
        }
        Assert.That(detours, Is.Positive);

        int AnyOpenSea()
        {
            int hex;
            // Carriers draw again on a coast too, because they can't start from one and the way
            // back would then differ from the way there.
            do hex = AnyHex(map).hexNumber;
            while (map.IsGroundHex(hex) || isCarrier && map.IsCoastalHex(hex));
            return hex;
        }

        int Way(int from, int to)
        {
            // On SwPacific the answer may come from a rule for a great port, which needn't agree
            // with the search: 4560 to 3975 is 18 by rule and 19 when searched. There Way calls
            // the search itself, as only that is the same in both directions.
            if (!hasRules)
                return map.SeaDistance(isCarrier ? Forces.OfCarriers(from) : Forces.OfDestroyers(from), to, Bound);

            // The search writes into this dictionary: the start goes in as a key at Bound, and its
            // distance is read back from the same entry.
            var distances = new Dictionary<int, int> { [from] = Bound };
            map.SearchBySea(distances, to, Bound, from, isCarrier);
            return distances[from];
        }
    }

    // A destination, whether carriers sail, and the distance from each start. Where one start has no rule, all are searched.
    [TestCase(MapType.SwPacific, 3475, false, "2567=14 2964=14 3167=12 3273=4", TestName = "Lae")]
    [TestCase(MapType.SwPacific, 3475, true, "2567=12 3457=20 3357=18", TestName = "Lae, carriers")]
    [TestCase(MapType.SwPacific, 3975, false, "3967=21 4067=18 4560=18 2962=20 5436=47", TestName = "Port Moresby")]
    [TestCase(MapType.SwPacific, 3975, true, "4067=30 2962=38 4245=40 4377=5 5436=48", TestName = "Port Moresby, carriers")]
    [TestCase(MapType.SwPacific, 4465, false, "4465=0 4165=3 4560=7 4650=16", TestName = "Jomard Passage")]
    [TestCase(MapType.SwPacific, 4050, true, "2866=23 3167=27 2377=37 5534=24", TestName = "Guadalcanal, carriers")]
    [TestCase(MapType.SwPacific, 4051, false, "4068=19 4465=17 4650=6", TestName = "Tassafaronga")]
    [TestCase(MapType.SwPacific, 7037, true, "5534=20 2962=56 3167=55 7238=2", TestName = "Noumea, carriers")]
    [TestCase(MapType.SwPacific, 2865, false, "5436=43 4465=16 3967=11", TestName = "Rabaul")]
    [TestCase(MapType.SwPacific, 2865, true, "5436=43 3557=13 4146=26 4380=41", TestName = "Rabaul, carriers")]
    [TestCase(MapType.SwPacific, 3975, false, "4560=19 3964=99", TestName = "Port Moresby, searched because of Woodlark")]
    [TestCase(MapType.SwPacific, 6375, false, "6373=2 6372=3", TestName = "Townsville, searched")]
    [TestCase(MapType.Marshall, 2146, true, "4645=26 4050=20", TestName = "Wake, carriers")]
    [TestCase(MapType.Marshall, 8919, true, "6133=30 3025=59", TestName = "Funafuti, carriers")]
    [TestCase(MapType.Marshall, 4544, true, "5036=16 3946=8 4538=9 7225=36", TestName = "Kwajalein, carriers")]
    [TestCase(MapType.Marshall, 6432, true, "3946=30 6730=6", TestName = "Tarawa, carriers")]
    [TestCase(MapType.Marshall, 6432, false, "3946=27 6730=3", TestName = "Tarawa")]
    [TestCase(MapType.Midway, 2347, false, "2350=4 2250=3", TestName = "Midway")]
    [TestCase(MapType.Midway, 2348, true, "2350=2 2347=99", TestName = "Kure, carriers, searched")]
    public void GreatPortsAreReachedByTheTable(MapType type, int destination, bool isCarrier, string expected)
    {
        var map = HexGrid.BuildMap(type)!;
        // Hex numbers have four digits, so "2567=14" gives the start 2567; the distance is
        // compared only as text at the end.
        int[] hexes = [.. expected.Split(' ').Select(way => int.Parse(way[..4]))];
        var starts = new HexCellGroup(hexes.Select(hex => map.HexWithNumber(hex)!).ToList());
        // The force stands on the first start only. The others come from the group, and the force
        // tells what kind of ship sails.
        var force = isCarrier ? Forces.OfCarriers(hexes[0]) : Forces.OfDestroyers(hexes[0]);

        var distances = map.SeaDistance(starts, destination, Bound, force);
        // The text is joined in the order of the answer, so the distances must come back in the
        // order in which the starts were given.
        Assert.That(string.Join(' ', distances.Select(way => $"{way.Key}={way.Value}")), Is.EqualTo(expected));
    }

    [Test]
    public void ABoundAnswersForItselfAndBeyond()
    {
        var map = HexGrid.BuildMap(MapType.Carolines)!;

        // The true distance is 4. Bounds of 5 and 4 both give 4, but a bound of 2 gives 2, so an
        // answer equal to the bound may mean that the way is longer.
        Assert.That(map.SeaDistance(Forces.OfDestroyers(4050), 4054, 5), Is.EqualTo(4));
        Assert.That(map.SeaDistance(Forces.OfDestroyers(4050), 4054, 4), Is.EqualTo(4));
        Assert.That(map.SeaDistance(Forces.OfDestroyers(4050), 4054, 2), Is.EqualTo(2));
        Assert.That(map.SeaDistance(Forces.OfDestroyers(4050), 4050, 0), Is.EqualTo(0));
    }

    // A carrier may end its way in a harbour, but never starts from one.
    [Test]
    public void CarriersReachACoastAndDoNotLeaveIt()
    {
        var map = HexGrid.BuildMap(MapType.Carolines)!;

        Assert.That(map.SeaDistance(Forces.OfCarriers(4549), 4545, 9), Is.EqualTo(4));
        // The same two hexes the other way round: 9 is the bound, so no way was found.
        Assert.That(map.SeaDistance(Forces.OfCarriers(4545), 4549, 9), Is.EqualTo(9));
    }

    [Test]
    public void OnlyStrongerCarrierDistancesAreStored()
    {
        var map = HexGrid.BuildMap(MapType.Midway)!;
        // The 99 leaves no row. The carrier's 12 leaves none either, as it equals the plain
        // distance saved just before it; the 13 is longer and gets a CV row. The plain distance is
        // saved first, so there is something to compare with.
        map.SaveSeaDistance(99, MapType.Midway, 2347, 1040, false);
        map.SaveSeaDistance(12, MapType.Midway, 2347, 1041, false);
        map.SaveSeaDistance(12, MapType.Midway, 2347, 1041, true);
        map.SaveSeaDistance(13, MapType.Midway, 2347, 1041, true);

        Assert.That(map.SeaDistancesToString(), Is.EqualTo("""
            this._SeaDistanceCache["Midway -- 2347 -- 1041"] = 12;
            this._SeaDistanceCache["Midway -- 2347 -- 1041 -- CV"] = 13;
            """));
    }

    // The numbers come from elsewhere than the maps, so they tell of a slip in coasts, land or closed sides.
    [Test]
    public void StoredTablesMatchTheMaps()
    {
        var computed = SeaDistanceTable.ComputeAll();
        using var stored = new StreamReader(typeof(HexGrid).Assembly.GetManifestResourceStream("SeaDistances.txt")!);
        // The whole text is compared, so the order of the rows counts as well as their numbers.
        Assert.That(SeaDistanceTable.ToText(computed), Is.EqualTo(stored.ReadToEnd()), "run tools/SeaDistances");

        // These counts still fail when the stored text has been written anew from a faulty map,
        // which the comparison above can't notice. Each row gives destination, carrier, number of
        // entries, shortest and longest: 3956 for carriers has 663 entries from 3 to 42.
        var counts = computed.GroupBy(entry => (entry.Destination, entry.IsCarrier)).OrderBy(group => group.Key)
            .Select(group => (group.Key.Destination, group.Key.IsCarrier, group.Count(),
                group.Min(entry => entry.Distance), group.Max(entry => entry.Distance)));
        Assert.That(counts, Is.EqualTo(new[]
        {
            (3956, false, 2451, 0, 48), (3956, true, 663, 3, 42),
            (3975, false, 1797, 0, 54), (3975, true, 2243, 2, 77),
            (4545, false, 2451, 0, 49), (4545, true, 434, 4, 36),
            (5076, false, 2230, 0, 51), (5076, true, 155, 27, 52),
            (5436, false, 3053, 0, 52), (5436, true, 1050, 3, 53),
            (5933, false, 2956, 0, 52), (5933, true, 273, 6, 53),
            (6432, false, 2205, 0, 51), (6432, true, 597, 3, 41),
        }));
    }

    [TestCase(MapType.SwPacific, 11370, "SWPacific",
        "5436 -- 4416=25", "5436 -- 5436=0", "5436 -- 5437=2", "5436 -- 5943=10", "5933 -- 5943=10", "5933 -- 5436=5",
        "5933 -- 5436 -- CV=6", "5436 -- 5933=5", "3975 -- 4067=18", "3975 -- 4067 -- CV=30", "3975 -- 3876 -- CV=2",
        "3975 -- 2016 -- CV=77", "3975 -- 4748 -- CV=33")]
    [TestCase(MapType.Carolines, 11186, "MarshallCaroline",
        "5076 -- 5075=1", "5076 -- 5077=2", "5076 -- 4527=51", "5076 -- 7281=22", "5076 -- 4628=50", "5076 -- 4628 -- CV=52",
        "5076 -- 4551=27", "3956 -- 4057=2", "3956 -- 7225=48", "3956 -- 3341=18", "4545 -- 4544=2", "4545 -- 7181=49",
        "6432 -- 4545=24", "6432 -- 3066=51", "6432 -- 3025=34", "6432 -- 3025 -- CV=35", "6432 -- 6232 -- CV=4")]
    public void MapsBringTheirTables(MapType type, int count, string table, params string[] telling)
    {
        string[] entries = HexGrid.BuildMap(type)!.SeaDistancesToString().Split('\n');

        // The exact count catches lost or surplus rows that the few samples below would miss. For
        // the Carolines, 11186 is the sum of the eight counts for 3956, 4545, 5076 and 6432 in the
        // test above.
        Assert.That(entries, Has.Length.EqualTo(count));
        // Builds the full row from the short form: "5436 -- 4416=25" becomes
        // this._SeaDistanceCache["SWPacific -- 5436 -- 4416"] = 25;
        Assert.That(entries, Is.SupersetOf(telling.Select(row => row.Split('='))
            .Select(row => $"this._SeaDistanceCache[\"{table} -- {row[0]}\"] = {row[1]};")));
    }
}
