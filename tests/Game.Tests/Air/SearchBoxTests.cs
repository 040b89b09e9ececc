namespace Zorvik.Tests;

public sealed class SearchBoxTests
{
    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        DiceUtil.Seed(1942);
    }

    [TearDown]
    public void Leave() => GD.Clear();

    /// <summary>Columns grow westward, rows southward.</summary>
    [TestCase(AirGame.Atoll, ExpectedResult = 0)]
    [TestCase(AirGame.Atoll - 3, ExpectedResult = 360)]
    [TestCase(AirGame.Atoll + 3, ExpectedResult = 180)]
    [TestCase(AirGame.Atoll - 400, ExpectedResult = 270)]
    [TestCase(AirGame.Atoll + 400, ExpectedResult = 90)]
    [TestCase(AirGame.Atoll + 400 - 2, ExpectedResult = 60)]
    [TestCase(AirGame.Atoll - 400 + 2, ExpectedResult = 240)]
    public int DegreesClockwiseFromEast(int hex) => AirGame.Midway.searchBox.AngleToSearchedHex(hex);

    [TestCase(60, DirectionType.E, "0 30 60 360")]
    [TestCase(120, DirectionType.NE, "0 30 60 300 330 360")]
    [TestCase(240, DirectionType.W, "0 30 60 180 210 240 270 300 330 360")]
    [TestCase(360, DirectionType.SW, "0 30 60 90 120 150 180 210 240 270 300 330 360")]
    public void ASectorHoldsItsDirections(int width, DirectionType start, string held)
    {
        var box = AirGame.Midway.searchBox;
        (box.arc, box.startDirection) = (SearchBox.ArcFromDegrees(width), start);
        var directions = Enumerable.Range(0, 13).Select(i => 30 * i)
            .Where(degrees => box.IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(degrees));
        Assert.That(string.Join(' ', directions), Is.EqualTo(held));
    }

    /// <summary>The eastern edge of the map is 7 hexes from Midway, so the scout may be beyond it.</summary>
    /// <summary>Half of their fuel takes them out. Without an order, those count who could get one.</summary>
    [TestCase("SBD", 32, ExpectedResult = 10)]
    [TestCase("SBD B17", 32, ExpectedResult = 24)]
    [TestCase("SBD B17", 32, "SBD", ExpectedResult = 10)]
    [TestCase("SBD B17", 8, ExpectedResult = 8)]
    [TestCase("", 32, ExpectedResult = 32)]
    public int ASearchReachesAsFarAsItsScouts(string types, int range, string ordered = "")
    {
        var midway = AirGame.Midway;
        midway.searchBox.maxRange = range;
        foreach (string type in types.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var unit = AirGame.Unit(type);
            if (type == ordered) unit.missionType = AirOpMissionType.SearchBox;
            midway.hangarBox.Add(unit);
        }
        return midway.searchBox.RangeOfScouts();
    }

    [TestCase(360, ExpectedResult = 51)]
    [TestCase(120, ExpectedResult = 12)]
    public int HexesWhereAScoutMayBe(int width)
    {
        var box = AirGame.Midway.searchBox;
        (box.arc, box.startDirection) = (SearchBox.ArcFromDegrees(width), DirectionType.NE);
        var scout = AirGame.Unit("PBY");
        (scout.timeAloft, scout.maxMissionRadius) = (10, box.maxRange);

        var hexes = box.PotentialHexesForSearchingAirUnit(scout);
        Assert.That(hexes.Select(hex => GD.map.AirDistance(AirGame.Atoll, hex)), Is.All.EqualTo(10));
        Assert.That(hexes, Is.Unique.And.All.Matches<int>(GD.map.IsHexOnMap));
        return hexes.Count;
    }

    [TestCase(20, 12, "joined a search from Midway")]
    [TestCase(5, 12, "still aloft")]
    [TestCase(20, 0, "still aloft")]
    [TestCase(20, 12, "still aloft", "SOC")] // an airfield is of no use to it
    public void ScoutsOfALostCarrierFlyOnToWhoeverSearchesThere(int range, int enduranceLeft, string end, string type = "SBD")
    {
        var airBase = AirGame.Sail(AirGame.Atoll + 8, "Yorktown").airBase;
        var refuge = AirGame.Midway;
        refuge.searchBox.maxRange = range;
        refuge.searchBox2.maxRange = 1;
        var patrol = AirGame.Unit(type);
        patrol.timeAloft = patrol.MissionEndurance() - enduranceLeft;
        airBase.aswBox.Add(patrol);

        airBase.aswBox.ReactionAfterSinkingOfCarrierairBase(takeSeaplanesIntoAccount: true);
        Assert.That(refuge.searchBox.Contains(patrol) ? "joined a search from Midway" : "still aloft", Is.EqualTo(end));
        Assert.That(airBase.aswBox.Contains(patrol), Is.Not.EqualTo(refuge.searchBox.Contains(patrol)));
    }

    /// <summary>Carriers would otherwise stand on the map without a word in the log.</summary>
    [TestCase(false, ExpectedResult = 1)]
    [TestCase(true, ExpectedResult = 0)]
    public int APlayerReadsOnceWhatHisStrikeMeetsOnItsWay(bool isKnownAlready)
    {
        var enemy = AirGame.Sail(AirGame.OpenSea, "Akagi", "Kaga", "Tone");
        enemy.RebuildIntelligenceHistoryAndUpdateDisplayedLevel();
        if (isKnownAlready)
        {
            enemy.Locate();
            Intelligence.ShowAtLeast(enemy, 4);
        }
        var strike = new AirStrike { side = SideType.US, startAirBase = AirGame.Midway, hexNumber = AirGame.OpenSea };
        strike.Add(AirGame.Unit("SBD"));

        Assert.That(SearchBox.DetectionOfNavalForcesByAirStrike(strike), Is.True);
        var entries = GD.GetLogEventsForSide(SideType.US).OfType<IntelligenceLogEvent>().ToList();
        Assert.That(entries, Is.All.Matches<IntelligenceLogEvent>(static entry => entry is { isMajor: true, autoOpenWhenMajor: true, detectingAirBaseName: "Midway" }));
        return entries.Count;
    }
}
