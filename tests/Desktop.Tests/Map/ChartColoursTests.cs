using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class ChartColoursTests
{
    [TearDown]
    public void CloseTheatre() => Theatre.Close();

    [TestCase(MapType.SwPacific)]
    [TestCase(MapType.Midway)]
    [TestCase(MapType.IndianOcean)]
    public void DuskFallsWhenAircraftCanNoLongerStart(MapType type)
    {
        _ = new Theatre(type);
        var clock = GD.GameSequence();
        var airfield = GD.ActiveLandAirBases().First();
        var seen = new List<Vector4>();
        for (clock.turn = clock.FirstDayTurn(); clock.turn <= clock.FirstNightTurn(); clock.turn++)
            for (int phase = 1; phase <= clock.PhasesPerTurn(); phase++)
            {
                clock.segmentNumber = phase * clock.SegmentPerPhase();
                bool mayStart = airfield.ReasonNotToInitMissionsOnThisAirBase(null) == null;
                var wanted = clock.IsNight() ? ImageUtil.waterNightBlueColor : mayStart ? ImageUtil.waterDayColor : ImageUtil.waterDuskColor;
                Assert.That(Daylight.Now.Water, Is.EqualTo(wanted.ToVector()), GameSequence.HourFromTurnPhase(clock.turn, phase));
                seen.Add(Daylight.Now.Water);
            }
        Assert.That(seen.Count(water => water == ImageUtil.waterDuskColor.ToVector()), Is.EqualTo(2), "phases of 20 minutes");
    }

    /// <summary>Around a hole, a cape and a hex that stands alone; and where lines of others run beside it, a line keeps farther inside.</summary>
    [TestCase(0.6f, 0.6f)]
    [TestCase(0.6f, 1.9f)]
    public void TheLineAroundARegionIsWholeAndInsideIt(float depth, float otherDepth)
    {
        _ = new Theatre(MapType.SwPacific);
        var cells = Enumerable.Range(0, GD.map.hexCount).Select(static index => GD.map[index]!).ToList();
        int[] hexes = [.. GD.map.HexWithNumber(4045)!.GetNeighbors().Select(static cell => cell!.hexNumber), 4047, 4048, 3940];
        var region = new HexRegion(hexes);
        var lines = region.Edge.Select(side => region.Line(side, other => other.Side % 2 == 0 ? depth : otherDepth)).ToList();
        Assert.That(lines, Has.Count.EqualTo(region.Edge.Count()).And.Count.GreaterThan(20));
        foreach (var (from, to) in lines)
        {
            Assert.That(lines.Count(next => Vector2.Distance(next.From, to) < 0.01f), Is.EqualTo(1), $"goes on at {to}");
            Assert.That(hexes, Does.Contain(cells.MinBy(cell => Vector2.Distance(cell.position, (from + to) / 2))!.hexNumber));
        }
    }
}
