/*
 * Checks how the map turns points into hexes and finds routes, lines and areas. All of it works on
 * hex numbers: the first two digits are the row, growing southwards, and the last two the column,
 * growing westwards, so 4547 and 4548 both touch 4648 from the north.
 */
using System.Numerics;

namespace Zorvik.Tests;

public class GeometryTests
{
    readonly HexGrid map = HexGrid.BuildMap(MapType.SwPacific)!;

    [Test]
    public void TheHexAtItsCentreIsFound(
        [Values(MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean)] MapType type)
    {
        // Hides the field of the same name, so that each map is tested and not just SwPacific.
        var map = HexGrid.BuildMap(type)!;
        var missed = Enumerable.Range(0, map.hexCount).Select(index => map[index]!.hexNumber)
            .Where(hex => map.HexNumberFromPoint(map.CenterPointFromHexNumber(hex)) != hex);

        Assert.That(missed, Is.Empty);
    }

    // East and north of the centre of 4648.
    [TestCase(7, 6.5f, 4547)]
    [TestCase(-7, 6.5f, 4548)]
    [TestCase(2, 6, 4648)]
    [TestCase(0, 9, 4548, Description = "The tip belongs to the row to its north.")]
    public void ShouldersBelongToTheNeighbours(float east, float north, int expected) =>
        Assert.That(map.HexNumberFromPoint(map.CenterPointFromHexNumber(4648) + new Vector2(east, north)), Is.EqualTo(expected));

    [TestCase(4648, 4648, new[] { 4648 })]
    [TestCase(4648, 4547, new[] { 4648, 4547 })]
    [TestCase(4648, 4652, new[] { 4648, 4649, 4650, 4651, 4652 })]
    public void RoutesCrossTheHexesBetween(int from, int to, int[] route) =>
        Assert.That(map.HexesByAirBetweenAnde(from, to), Is.EqualTo(route));

    [Test]
    public void LinesAndZonesEndAtTheEdge()
    {
        // The last argument decides whether the line may enter column 15. With false it ends at
        // 2016 although 5 steps were asked for, and a move from 2016 stays where it is.
        Assert.That(map.HexesFromHexDirectionNumberOfHex(2018, DirectionType.E, 5, false), Is.EqualTo(new[] { 2017, 2016 }));
        Assert.That(map.HexesFromHexDirectionNumberOfHex(2018, DirectionType.E, 3, true), Is.EqualTo(new[] { 2017, 2016, 2015 }));
        Assert.That(map.HexFromHexDirectionDistance(2016, DirectionType.E, 3, false), Is.EqualTo(2016));
        // Three steps to the east make four columns, but 2 is the number of rows.
        Assert.That(map.Rectangle(4030, 3, 2), Is.EqualTo(new[] { 4030, 4029, 4028, 4027, 3930, 3929, 3928, 3927 }));
        Assert.That(map.ParallepipedRectangle(4030, DirectionType.W, DirectionType.E, 0, 2), Is.Empty);
        Assert.That(map.ParallepipedRectangle(4030, DirectionType.W, DirectionType.E, 1, 1), Is.EqualTo(new[] { 4031, 4030, 4030, 4029 }));
        Assert.That(map.NavalHexesWithinRangeFrom(0, 0, 4030), Is.EqualTo(new[] { 4030 }));
        Assert.That(map.NavalHexesWithinRangeFrom(0, 0, 5914), Is.Empty, "land, and off the map");
    }
}
