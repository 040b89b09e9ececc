using System.Numerics;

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
