namespace Zorvik.Tests;

public class TheatreMapTests
{
    static readonly MapType[] maps =
        [MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean];

    /// <summary>How many entries each of a map's lists has, with repetitions and hexes beyond the edge.</summary>
    public sealed record Inventory(
        MapType Map, int Offset, int Width, int Height, int Objectives, int LandBases, int SeaPlaneBases,
        int ClosedSides, int Coasts, int Land, int SeaPlaneSpots, int USCoastWatchers, int JapaneseCoastWatchers,
        int AllHexes, string SeaAreas);

    static readonly Inventory[] inventories =
    [
        new(MapType.SwPacific, 2016, 65, 53, 17, 25, 15, 238, 339, 321, 5, 56, 25, 3445,
            "1:202 2:1176 3:61 4:262 5:1112 6:978"),
        new(MapType.Midway, 1040, 32, 25, 1, 1, 2, 0, 5, 0, 1, 0, 0, 800, "3:216 2:119 1:465"),
        new(MapType.Marshall, 1018, 50, 81, 5, 11, 8, 0, 99, 0, 0, 0, 30, 4814, "1:1150 2:1474 3:668 4:758"),
        new(MapType.Carolines, 3025, 57, 43, 3, 10, 8, 20, 99, 0, 0, 0, 0, 2451, "5:1032 2:1474 3:668 4:878"),
        new(MapType.IndianOcean, 3014, 71, 48, 3, 7, 4, 20, 66, 521, 0, 0, 0, 3744, "1:912 2:461 3:1304 4:732"),
    ];

    [TestCaseSource(nameof(inventories))]
    public void MapsHoldWhatTheyState(Inventory stated)
    {
        var map = HexGrid.BuildMap(stated.Map)!;
        // In the order in which clouds and winds go through them.
        map.DetermineWindDirection();
        var seaAreas = map.windDirection.Keys.Select(area => $"{area}:{map.GetSeaAreaHexes(area)!.Count}");

        Assert.That(new Inventory(
            map.mapType, map.hexOffset, map.numberOfHexesInWidth, map.numberOfHexesInHeight,
            map.GetObjectives()!.Count, map.GetLandAirBases().Count, map.GetSeaPlaneBases().Count,
            map.GetProhibitedHexSides()?.Length ?? 0, map.GetCoastalHexes().Length, map.GetGroundHexes()?.Length ?? 0,
            map.GetSeaPlaneSpotHexes().Length, map.GetCoastWatcherHexes(SideType.US).Length,
            map.GetCoastWatcherHexes(SideType.Japanese).Length, map.AllOnMapNavalHexes().Count,
            string.Join(' ', seaAreas)), Is.EqualTo(stated));
    }

    [TestCaseSource(nameof(maps))]
    public void NeighboursKnowEachOtherAndTheirClosedSides(MapType type)
    {
        var map = HexGrid.BuildMap(type)!;
        for (int index = 0; index < map.hexCount; index++)
        {
            var cell = map[index]!;
            Assert.That(map.HexWithNumber(cell.hexNumber), Is.SameAs(cell));
            for (var side = HexDirection.NE; side < HexDirection.None; side++)
            {
                var direction = Enum.Parse<DirectionType>($"{side}");
                int next = map.DestinationHexMovingFrom(direction, cell.hexNumber);
                var neighbor = cell.GetNeighbor(side);
                Assert.That(neighbor, Is.SameAs(map.HexWithNumber(next)), $"{cell.hexNumber} {side}");
                if (neighbor == null) continue;

                bool isClosed = map.IsHexsideProhibited(cell.hexNumber, next);
                Assert.That(neighbor.GetNeighbor(side.Opposite()), Is.SameAs(cell));
                Assert.That(cell.IsProhibited(neighbor), Is.EqualTo(isClosed), $"{cell.hexNumber}-{next}");
                Assert.That(neighbor.IsProhibited(cell), Is.EqualTo(isClosed), $"{next}-{cell.hexNumber}");
                Assert.That(map.DirectionFromAnd(cell.hexNumber, next), Is.EqualTo(direction));
            }
        }
    }

    [Test]
    public void AClosedSideIsFoundAsWrittenAndDrawnAsWrittenLast()
    {
        var map = HexGrid.BuildMap(MapType.SwPacific)!;
        map.AddProhibitedHexsides(["", "4925", null!]);

        Assert.That(map.GetProhibitedHexSides(), Has.Length.EqualTo(238));
        Assert.That(map.GetProhibitedHexSide(3168, 3169)!.visibleOnMap, Is.False);
        Assert.That(map.GetProhibitedHexSide(3169, 3168), Is.Null);
        Assert.That(map.IsHexsideProhibited(3169, 3168));
    }

    [Test]
    public void NothingLiesOffTheMap([ValueSource(nameof(maps))] MapType type, [Values(0, -1, 99, 9999, int.MinValue)] int hex)
    {
        var map = HexGrid.BuildMap(type)!;

        Assert.That(map.HexWithNumber(hex), Is.Null);
        Assert.That(map.IsHexOnMap(hex), Is.False);
        Assert.That(map.AdjacentHexes(hex), Is.Empty);
        Assert.That(map.AdjacentSeaHexes(hex, Forces.OfCarriers(hex), true), Is.Empty);
        Assert.That(map.IsGroundHex(hex) || map.IsCoastalHex(hex) || map.IsBorderHex(hex) || map.HexIsAtSea(hex), Is.False);
        Assert.That(map.CenterPointFromHexNumber(hex), Is.EqualTo(System.Numerics.Vector2.Zero));
        Assert.That(map.WindDirectionAtHex(hex), Is.EqualTo(DirectionType.None));
        Assert.That(map.WeatherAtHex(hex, false), Is.EqualTo(WeatherType.Cloud), "no neighbour has a clear sky");

        int start = map.hexOffset;
        Assert.That(map.SeaDistance(Forces.OfCarriers(hex), start, 5), Is.EqualTo(-1));
        Assert.That(map.SeaDistance(Forces.OfCarriers(start), hex, 5), Is.EqualTo(5));
        Assert.That(map.AirDistance(new HexCellGroup(map.HexWithNumber(start)!), hex, 5)[start], Is.EqualTo(5));
    }

    [Test]
    public void UnknownNamesAndTheatresAnswerNull()
    {
        var map = HexGrid.BuildMap(MapType.Midway)!;

        Assert.That(HexGrid.BuildMap(MapType.Undefined), Is.Null);
        Assert.That(HexGrid.BuildMap((MapType)99), Is.Null);
        Assert.That(map.GetFixedAirBase("Atlantis"), Is.Null);
        Assert.That(map.GetObjective("Atlantis"), Is.Null);
        Assert.That(map.GetSeaAreaHexes("9"), Is.Null);
    }

    // Dice draw from these lists by position, so their order counts too.
    [TestCase(MapType.Midway, SubPatrolArea.Midway_Center, 266, 1353, 1343)]
    [TestCase(MapType.Midway, SubPatrolArea.Midway_East, 247, 3168, 1356)]
    [TestCase(MapType.SwPacific, SubPatrolArea.SWPacific_CoralSea, 70, 5175, 4573)]
    [TestCase(MapType.SwPacific, SubPatrolArea.SWPacific_Lae, 41, 2972, 3773)]
    [TestCase(MapType.IndianOcean, SubPatrolArea.IndianOcean_Ceylon, 182, 4352, 5959)]
    public void SubmarinesPatrolZones(MapType type, SubPatrolArea area, int hexes, int first, int last)
    {
        var zone = HexGrid.BuildMap(type)!.SubPatrolHexes(area);

        Assert.That(new[] { zone.Count, zone[0], zone[^1] }, Is.EqualTo(new[] { hexes, first, last }));
    }
}
