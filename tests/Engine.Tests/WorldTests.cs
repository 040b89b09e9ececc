/*
 * Checks the way from window pixels to the plane of the world and back, and the batches that a
 * Painter makes of drawings on that plane. One host and one camera serve all tests, so a test that
 * turns the camera has to turn it back. Tests of drawing add a node with a Drawing, let a new
 * Painter draw the scene and examine the passes, batches and vertices of its Ground list. The last
 * pass holds what is shown, while earlier ones paint pictures that it needs.
 */
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Where the camera shows the places of the world, and what is drawn there.</summary>
public class WorldTests
{
    readonly HeadlessHost host = new(1600, 900);
    WorldCamera camera = null!;

    [OneTimeSetUp]
    public void LookDown()
    {
        var eye = new Node("Eye", host.Scene.World) { LocalPosition = new(300, 110, 200) };
        // The camera looks 70 degrees down from the level, so the upper part of the window shows
        // places farther north.
        eye.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(70));
        camera = eye.Add<WorldCamera>();
    }

    [Test]
    public void EastIsRightAndNorthIsUp()
    {
        // The middle of the window is taken to the plane and back, then compared with points one
        // unit east and north of it. X grows to the right and Y upwards, in the window too.
        var middle = camera.OnPlane(new(800, 450))!.Value;
        Vector3 seen = camera.ToScreen(middle), east = camera.ToScreen(middle + Vector3.UnitX), north = camera.ToScreen(middle + Vector3.UnitZ);

        Assert.That(new Vector2(seen.X, seen.Y), Is.EqualTo(new Vector2(800, 450)).Using<Vector2>(Near));
        Assert.That((east.X > seen.X + 5, north.Y > seen.Y + 5), Is.EqualTo((true, true)));
        Assert.That((MathF.Abs(east.Y - seen.Y) < 0.1f, MathF.Abs(north.X - seen.X) < 0.1f), Is.EqualTo((true, true)));
    }

    [TestCase(0, 0)]
    [TestCase(1600, 900)]
    [TestCase(123, 777)]
    public void FromTheWindowToThePlaneAndBack(float x, float y)
    {
        // Both the ground and a plane 12 units above it are tried, since the height changes where
        // a ray through the same pixel ends.
        foreach (float height in (float[])[0, 12])
        {
            var point = camera.OnPlane(new(x, y), height)!.Value;
            var back = camera.ToScreen(point);

            Assert.That(point.Y, Is.EqualTo(height).Within(0.01f));
            Assert.That(new Vector2(back.X, back.Y), Is.EqualTo(new Vector2(x, y)).Using<Vector2>(Near));
            // The negative inset widens the area by 0.1, because points from the window's corners
            // lie on its very edge and rounding could put them outside.
            Assert.That(camera.VisiblePlane.Inset(-0.1f).Contains(new(point.X, point.Z)), Is.True);
        }
    }

    [Test]
    public void AboveTheHorizonThereIsNoPlane()
    {
        var rotation = camera.Node.Rotation;
        // Without rotation the camera looks level, and the horizon crosses the middle at 450. A
        // ray through 800 rises and never meets the plane, one through 100 falls and does.
        camera.Node.Rotation = Quaternion.Identity;
        Assert.That((camera.OnPlane(new(800, 800)), camera.OnPlane(new(800, 100)) != null), Is.EqualTo(((Vector3?)null, true)));
        // The camera is shared, so the other tests need its old rotation.
        camera.Node.Rotation = rotation;
    }

    /// <summary>A mark drawn on the plane covers the pixel where the camera says that it lies.</summary>
    [Test, Drawn]
    public void MeshesAndMarksLieWhereTheCameraShowsThem()
    {
        var mark = new Rect(310, 240, 4, 4);
        // The same mark is drawn twice, once directly and once through a mesh, to show that both
        // ways end at the same pixel.
        using var mesh = new WorldMesh(painter => painter.Fill(mark, Vector4.One));
        new Node("Map", host.Scene.World).Add(new Drawing(painter =>
        {
            painter.Fill(mark, Vector4.One);
            painter.Draw(mesh);
        }));

        var list = new Painter().Draw(host.Scene, host.Size).Ground!;
        var batches = list.Passes[^1].Batches;
        Assert.That(batches, Has.Count.EqualTo(2));
        foreach (var batch in batches)
        {
            // A mesh has its vertices in a list of its own, while direct drawing puts them into
            // the list of the frame.
            var corner = (batch.Mesh?.List ?? list).VertexArray[0].Position;
            var seen = Vector4.Transform(new Vector4(corner, 1), batch.Projection!.Value);
            var expected = camera.ToScreen(new(mark.X, 0, mark.Y));
            // Dividing by W gives -1 to 1 across the window; adding one and halving makes that 0
            // to 1, and the size turns it into pixels.
            var pixel = (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2 * host.Size;
            Assert.That(pixel, Is.EqualTo(new Vector2(expected.X, expected.Y)).Using<Vector2>(Near));
        }
    }

    [Test]
    public void AMeshFadesWithItsNodeAndMayShowPaintedPictures()
    {
        var picture = Picture.Painted(600, 600, painter => painter.Fill(new(0, 0, 600, 600), Vector4.One));
        using var mesh = new WorldMesh(painter => painter.Draw(picture, new(300, 230, 9, 9)));
        var node = new Node("Chart", host.Scene.World) { Alpha = 0.5f };
        node.Add(new Drawing(painter =>
        {
            painter.Draw(mesh);
            painter.Fill(new(300, 230, 9, 9), Vector4.One);
        }));
        var list = new Painter().Draw(host.Scene, host.Size).Ground!;
        node.Destroy();

        var batches = list.Passes[^1].Batches;
        // The picture is painted in the first pass as one rectangle, two triangles with 6 indices.
        // Its target is then the texture of the mesh, so that pass has to come first.
        Assert.That((batches[0].Texture, list.Passes[0].IndexCount), Is.EqualTo((list.Passes[0].Target, 6)), "painted before the mesh is shown");
        // The mesh keeps its vertices and fades by the tint of its batch. The direct fill has the
        // alpha in its vertices: white × 0.5 is 0x80 in all four channels.
        Assert.That((batches[0].Tint.W, list.VertexArray[list.Passes[^1].IndexArray[0]].Colour), Is.EqualTo((0.5f, 0x80808080)));
    }

    [Test]
    public void OfALongMeshOnlyTheStretchInSightIsDrawn()
    {
        const int Marks = 10_000;
        using var mesh = new WorldMesh(painter =>
        {
            // Marks are laid down from west to east, one unit each, so the mark at x begins at
            // index x × 6; that at 300 begins at 1800.
            for (int x = 0; x < Marks; x++) painter.Fill(new(x, 240, 1, 1), Vector4.One);
        });
        var node = new Node("Row", host.Scene.World);
        node.Add(new Drawing(painter => painter.Draw(mesh)));
        var drawn = new Painter().Draw(host.Scene, host.Size).Ground!.Passes[^1].Batches.Single(batch => batch.Mesh == mesh);
        node.Destroy();

        const int IndicesOfMark = 6;
        float west = camera.VisiblePlane.X, east = camera.VisiblePlane.Right;
        Assert.That(drawn.FirstIndex, Is.LessThanOrEqualTo(west * IndicesOfMark));
        // The stretch may run past the edge of sight, as it need not be cut at a single mark, but
        // by less than 200 marks.
        Assert.That(drawn.FirstIndex + drawn.IndexCount, Is.GreaterThanOrEqualTo(400 * IndicesOfMark).And.LessThan((east + 200) * IndicesOfMark));
    }

    [Test, Drawn]
    public void MarksThatLieBesideEachOtherTakeOneCallForEachTexture()
    {
        Picture[] pictures = [.. Enumerable.Range(0, 2).Select(_ => Picture.FromPixels(600, 600, new byte[600 * 600 * 4]))];
        // An entry is the number of a picture and its count of marks. In strict order the
        // alternating pictures need five batches; a loose mesh may gather them into two, as the
        // marks do not overlap.
        Assert.That((Draw(isLoose: false), Draw(isLoose: true)), Is.EqualTo(("0-1, 1-1, 0-1, 1-1, 0-1", "0-3, 1-2")));

        string Draw(bool isLoose)
        {
            using var mesh = new WorldMesh(painter =>
            {
                for (int i = 0; i < 5; i++) painter.Draw(pictures[i % 2], new(290 + i, 240, 1, 1));
            }) { IsLoose = isLoose };
            var node = new Node("Marks", host.Scene.World);
            node.Add(new Drawing(painter => painter.Draw(mesh)));
            var drawing = new Painter();
            var batches = drawing.Draw(host.Scene, host.Size).Ground!.Passes[^1].Batches;
            node.Destroy();
            // The painter that drew the mesh is asked for each picture's texture, since the batch
            // knows only the texture. Six indices make one mark.
            return string.Join(", ", batches.Select(batch => $"{Array.FindIndex(pictures, picture => picture.Find(drawing)!.Value.Pixels == batch.Texture)}-{batch.IndexCount / 6}"));
        }
    }

    [Test]
    public void APictureCanBeSpreadOverTriangles()
    {
        var picture = Picture.FromPixels(8, 8, new byte[256]);
        var node = new Node("Arrow", host.Scene.World);
        node.Add(new Drawing(painter =>
        {
            painter.Draw(picture, new(0, 0, 10, 10));
            painter.Triangles(picture, [new(0, 0, 0), new(10, 0, 0), new(10, 0, 10)], [Vector4.One, Vector4.One, Vector4.One], [0, 1, 2],
                [new(0, 0), new(1, 0), new(1, 1)]);
        }));

        var vertices = new Painter().Draw(host.Scene, host.Size).Ground!.VertexArray;
        node.Destroy();
        // The rectangle has four vertices and the triangle follows with three. Given the same
        // corners and picture coordinates, they must equal the first three of the rectangle.
        Assert.That(vertices[4..7], Is.EqualTo(vertices[..3]));
    }

    /// <summary>It stays as a picture while something is dragged in front of it, and looks the same to the pixel.</summary>
    [Test, Drawn]
    public void AStillChartIsDrawnOnlyWhenItChanges()
    {
        var colour = new Vector4(0.9f, 0.4f, 0.1f, 0.7f);
        using var mesh = new WorldMesh(painter => painter.Fill(new(280, 220, 30, 30), Vector4.One, 10));
        var node = new Node("Chart", host.Scene.World);
        // The drawing reads colour anew whenever it is painted, so setting colour.X below is
        // enough to change the chart.
        node.Add(new Drawing(painter =>
        {
            painter.Draw(mesh);
            painter.Line(new(270, 210), new(320, 260), colour, 3);
        }));

        var painter = new Painter();
        string path = Path.GetTempFileName();
        var (first, firstCalls) = Save();
        var (still, stillCalls) = Save();
        var (kept, keptCalls) = Save();
        colour.X = 0;
        var (changed, changedCalls) = Save();
        node.Destroy();
        File.Delete(path);

        // Mesh and line take 2 calls. The second, unchanged frame takes 3, as it also makes the
        // picture that is kept; the third shows only that picture with 1, and the new colour
        // brings back 2.
        Assert.That((firstCalls, stillCalls, keptCalls, changedCalls), Is.EqualTo((2, 3, 1, 2)));
        // The saved files are compared byte by byte, so the kept picture may not differ from the
        // direct drawing in a single pixel.
        Assert.That((still.SequenceEqual(first), kept.SequenceEqual(first), changed.SequenceEqual(first)), Is.EqualTo((true, true, false)));

        (byte[] Picture, int Calls) Save()
        {
            int calls = 0;
            HiddenWindow.Run(renderer =>
            {
                renderer.Save(host.Scene, painter, path);
                calls = renderer.DrawCalls;
            });
            return (File.ReadAllBytes(path), calls);
        }
    }

    /// <summary>
    /// A tenth of a pixel is allowed for rounding on the way through the matrices.
    /// </summary>
    static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.1f;
}
