using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class PickingTests
{
    [TearDown]
    public void CloseTheatre() => Theatre.Close();

    [TestCase(MapType.Midway)]
    [TestCase(MapType.Marshall)]
    public void TheHexUnderThePointerIsTheOneThatIsDrawnThere(MapType type)
    {
        var theatre = new Theatre(type);
        var board = GD.map;
        var wrong = new List<string>();
        int seen = 0;
        foreach (float height in (float[])[50, 80, 110, 200, 320])
            foreach (int middle in (int[])[0, board.hexCount / 2, board.hexCount - 1])
            {
                theatre.Camera.SetHeight(height);
                theatre.Camera.CenterOn(board[middle]!.view!);
                for (int i = 0; i < board.hexCount; i++) Check(board[i]!, height);
            }

        Assert.That(wrong, Is.Empty);
        Assert.That(seen, Is.GreaterThan(5000));

        void Check(HexCell cell, float height)
        {
            var centre = cell.view!.position;
            foreach (var corner in HexMetrics.corners.Append(Vector3.Zero))
            {
                var point = theatre.Camera.camera.ToScreen(centre + corner / 2);
                if (point.X < 0 || point.Y < 0 || point.X > theatre.Host.Size.X || point.Y > theatre.Host.Size.Y) continue;

                seen++;
                int found = theatre.Map.HexNumberCorrespondingToScreenPoint(new(point.X, point.Y));
                if (found != cell.hexNumber) wrong.Add($"{cell.hexNumber} from {height}, towards {corner}: {found}");
            }
        }
    }

    /// <summary>The whole map: from close by, from where all numbers can be read, and from where counters reach beyond their hexes.</summary>
    [TestCase(ScenarioTitle.SantaCruz)]
    [TestCase(ScenarioTitle.Midway)]
    [TestCase(ScenarioTitle.Essex)]
    [TestCase(ScenarioTitle.Hailstone)]
    [TestCase(ScenarioTitle.IndianOcean)]
    public void WhoPointsAtANumberOrACounterMeansItsHex(ScenarioTitle title)
    {
        using var game = new GameOnScreen(title, until: "1-1000");
        game.Host.Run(TimeSpan.FromSeconds(1));
        var window = new Rect(default, game.Host.Size);
        List<MapPiece> pieces = [.. game.Host.Scene.World.All<MapPiece>(inactive: false).Where(static piece => piece.Node.Alpha > 0)];
        var wrong = new List<string>();
        foreach (float height in (float[])[50, 150, 320])
        {
            int numbers = 0, counters = 0;
            CM.main!.SetHeight(height);
            var left = Enumerable.Range(0, GD.map.hexCount).Select(static i => GD.map[i]!.view!).ToHashSet();
            while (left.FirstOrDefault() is { } next)
            {
                CM.main.CenterOn(next);
                game.Host.Run();
                var seen = pieces.ConvertAll(static piece => (Hex: piece.HexCellView()!, Place: piece.Seen.Inset(-3))); // Who points at its edge may mean either.
                foreach (var view in left.Where(view => view == next || window.Contains(OnScreen(view, default))).ToList())
                {
                    left.Remove(view);
                    foreach (var point in Figures(view).Where(point => !seen.Exists(counter => counter.Hex != view && counter.Place.Contains(point)))) Check(view, point, "number", ref numbers);
                    if (view.GetTop() is { } top) foreach (var point in Corners(top)) Check(view, point, "counter", ref counters);
                }
            }

            Assert.That(numbers, Is.GreaterThan(5 * GD.map.hexCount), $"points on numbers from {height}");
            Assert.That(counters, Is.GreaterThan(15), $"points on counters from {height}");

            void Check(HexCellView view, Vector2 point, string what, ref int count)
            {
                if (!window.Contains(point)) return;

                count++;
                if (GD.mapView!.ViewAt(point) is var found && found != view) wrong.Add($"{what} of {view.hexNumber} from {height}: {found?.hexNumber}");
            }
        }

        Assert.That(wrong, Is.Empty, $"{wrong.Count}");
    }

    /// <summary>The upper and lower ends of the four figures.</summary>
    static IEnumerable<Vector2> Figures(HexCellView view) =>
        from aside in (float[])[-3.2f, -1, 1, 3.2f]
        from north in (float[])[6, 8.1f]
        select OnScreen(view, new(aside, 0, north));

    /// <summary>That of aircraft is round.</summary>
    static IEnumerable<Vector2> Corners(MapPiece counter) =>
        from edge in (float[])[counter is MapPieceAirStrike ? 0.17f : 0.03f]
        from x in (float[])[edge, 1 - edge]
        from y in (float[])[edge, 1 - edge]
        select counter.Seen.At(new(x, y));

    static Vector2 OnScreen(HexCellView view, Vector3 aside) => CM.main!.camera.ToScreen(view.position + aside) is var point ? new(point.X, point.Y) : default;

    [Test]
    public void EastIsOnTheRightAndNorthAtTheTop()
    {
        var theatre = new Theatre(MapType.Midway);
        var middle = GD.map.HexWithNumber(2350)!;
        theatre.Camera.CenterOn(middle.view!);
        Vector3 here = OnScreen(middle), east = OnScreen(middle.GetNeighbor(HexDirection.E)!), north = OnScreen(middle.GetNeighbor(HexDirection.NE)!);
        Assert.That(east.X, Is.GreaterThan(here.X + 50));
        Assert.That(north.Y, Is.GreaterThan(here.Y + 50));
        Assert.That(GD.map.HexNumberAtTheScreenCenter(), Is.EqualTo(2350));

        Vector3 OnScreen(HexCell cell) => theatre.Camera.camera.ToScreen(cell.mapPosition);
    }
}
