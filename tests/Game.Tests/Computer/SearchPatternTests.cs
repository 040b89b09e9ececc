using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Where the computer's scouts look for the enemy: the Japanese on Midway, the US at sea around them.</summary>
public sealed class SearchPatternTests
{
    static int From(DirectionType direction, int distance) =>
        GD.map.HexFromHexDirectionDistance(AirGame.Atoll, direction, distance, mayGoOffMap: false);

    [SetUp]
    public void BeginGame()
    {
        DiceUtil.Seed(1942);
        AirGame.Begin();
        AirGame.Midway.side = SideType.Japanese;
        AirGame.Midway.searchBox.arc = AirGame.Midway.searchBox2.arc = 6;
    }

    static Force Seen(string label, DirectionType direction, int distance, params string[] ships)
    {
        var force = AirGame.Sail(From(direction, distance), ships);
        force.displayedIntelligence = label;
        force.UpdateLastKnownPositionandDirection();

        // Nobody has noticed that it has left since.
        force.hexNumber = AirGame.OpenSea;
        return force;
    }

    // A wider sector pays when it also holds the hexes to which the enemy may have moved.
    [TestCase("nobody", ExpectedResult = "240 degrees from SW")]
    [TestCase("somebody who was never seen", ExpectedResult = "240 degrees from SW")]
    [TestCase("carriers in the east", ExpectedResult = "120 degrees from NE")]
    [TestCase("carriers in the east, transports in the west", ExpectedResult = "120 degrees from NE")]
    [TestCase("cruisers in the north-east, destroyers in the south-east", ExpectedResult = "120 degrees from NW")]
    public string ScoutsLookWhereTheEnemyWasSeen(string who)
    {
        if (who.Contains("carriers in the east")) Seen(L1_Carrier, DirectionType.E, 10, "Enterprise", "Portland");
        if (who.Contains("transports in the west")) Seen(L1_Transport, DirectionType.W, 6, "Alhena");
        if (who.Contains("cruisers")) Seen(L3_LargeCA, DirectionType.NE, 8, "Astoria", "Minneapolis");
        if (who.Contains("destroyers")) Seen(L3_SmallDD, DirectionType.SE, 8, "Hammann");
        if (who.Contains("never")) AirGame.Sail(From(DirectionType.E, 10), "Enterprise");

        PostActionSegment.PlanSearchPatterns();

        var search = AirGame.Midway.searchBox;
        return $"{search.ArcInDegrees()} degrees from {search.startDirection}";
    }

    [Test]
    public void OnlyUnwatchedCarriersAreSoughtAtOnce()
    {
        var search = AirGame.Midway.searchBox;
        Seen(L1_Surface, DirectionType.E, 6, "Hammann");
        PostActionSegment.PlanSearchPatterns();
        Assert.That(search.immediateSearchRequired, Is.False);

        Seen(L1_Carrier, DirectionType.W, 6, "Enterprise");
        PostActionSegment.PlanSearchPatterns();
        Assert.That(search.immediateSearchRequired);

        search.immediateSearchRequired = false;
        var scout = AirGame.Unit("H8K");
        scout.missionType = AirOpMissionType.SearchBox;
        AirGame.Midway.hangarBox.Add(scout);
        PostActionSegment.PlanSearchPatterns();
        Assert.That(search.immediateSearchRequired, Is.False);
    }
}
