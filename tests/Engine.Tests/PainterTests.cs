using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What the painter makes of a tree: where shapes lie, what is cut off, what fades as one.</summary>
public class PainterTests
{
    static readonly Vector4 red = new(1, 0, 0, 1);

    HeadlessHost host = null!;
    Painter painter = null!;

    [SetUp]
    public void OpenWindow() => (host, painter) = (new(1920, 1080), new());

    [Test]
    public void ShapesCountFromTheBottomLeftAndEndAtTheClip()
    {
        var panel = Place(100, 100, 200, 200);
        panel.Clips = true;
        panel.Add(Fill(new(50, 250, 100, 100)));
        Assert.That(Covered(host), Is.EqualTo(new Rect(50, 250, 100, 100)), "a node's own drawing isn't cut");

        panel.Get<Drawing>()!.Remove();
        new Node("Child", panel).Add(Fill(new(50, 250, 100, 100)));
        Assert.That(Covered(host), Is.EqualTo(new Rect(100, 250, 50, 50)));

        panel.Offset = new(1000, 1000);
        Assert.That(Covered(host), Is.EqualTo(default(Rect)));
    }

    [Test]
    public void ANodeTurnsAboutItsPivotCounterClockwise()
    {
        var node = Place(100, 100, 200, 100);
        node.Angle = 90;
        node.Add(Fill(new(100, 100, 200, 100)));
        Assert.That(Covered(host), Is.EqualTo(new Rect(0, 100, 100, 200)));
    }

    // The picture's upper right corner tells how it lies.
    [TestCase(40, 0, ExpectedResult = "140 120")]
    [TestCase(40, 90, ExpectedResult = "110 130")]
    [TestCase(40, -90, ExpectedResult = "130 90")]
    [TestCase(-40, 0, ExpectedResult = "100 120")]
    [TestCase(-40, 90, ExpectedResult = "110 90", Description = "what is turned has been in the mirror before")]
    public string APictureTurnsAboutTheMiddleOfItsArea(float width, float angle)
    {
        var picture = Picture.FromPixels(8, 8, new byte[256]);
        var area = new Rect(width < 0 ? 140 : 100, 100, width, 20);
        var drawing = Place(0, 0, 10, 10).Add(Turned());
        string onWindow = UpperRight();

        drawing.Remove();
        new Node("Camera", host.Scene.World) { LocalPosition = new(100, 100, 0) }.Add<WorldCamera>();
        new Node("Chart", host.Scene.World).Add(Turned());
        Assert.That(UpperRight(), Is.EqualTo(onWindow), "in the world, too");
        return onWindow;

        Drawing Turned() => new(painter => painter.Draw(picture, area, red, angle: angle));

        string UpperRight()
        {
            var frame = painter.Draw(host.Scene, host.Size);
            var list = frame.Ground ?? frame;
            var corner = list.VertexArray[..list.VertexCount].MaxBy(corner => corner.Texture.X - corner.Texture.Y).Position;
            return $"{corner.X:0} {corner.Y + corner.Z:0}";
        }
    }

    /// <summary>What overlaps in a group must not show through when the group fades, and fire in it doesn't make it shine.</summary>
    [Test]
    public void AGroupFadesAsOnePicture()
    {
        var group = Place(100, 100, 200, 200);
        group.Alpha = 0.5f;
        group.Add(Fill(new(100, 100, 200, 200)));
        new Node("Child", group).Add(new Drawing(painter =>
        {
            painter.IsLight = true;
            painter.Fill(new(150, 150, 50, 50), red);
        }));

        var list = painter.Draw(host.Scene, host.Size);
        Assert.That(list.Passes, Has.Count.EqualTo(2));
        Assert.That((list.Passes[0].Target, list.Passes[0].IndexCount), Is.EqualTo((list.Passes[1].Batches[0].Texture, 12)));
        Assert.That(list.Passes[1].IndexCount, Is.EqualTo(6));
        Assert.That(list.VertexArray[list.Passes[1].IndexArray[0]].Colour, Is.EqualTo(0x80808080));
    }

    [Test]
    public void PaintedCountersShareTextures()
    {
        var badge = Picture.Painted(100, 100, painter => painter.Fill(new(0, 0, 100, 100), red));
        Place(0, 0, 100, 100).Add(new Drawing(painter => painter.Draw(badge, new(0, 0, 100, 100))));
        var counters = Enumerable.Range(0, 200).Select(_ => Picture.Painted(100, 100, painter => painter.Draw(badge, new(20, 20, 60, 60)))).ToList();
        Place(0, 0, 1920, 1080).Add(new Drawing(painter =>
        {
            for (int i = 0; i < counters.Count; i++) painter.Draw(counters[i], new(i % 19 * 100, i / 19 * 98, 98, 98));
        }));

        var list = painter.Draw(host.Scene, host.Size);
        Assert.That(list.Passes.Where(pass => pass.Batches.Exists(batch => batch.Texture == pass.Target)), Is.Empty, "none shows what it is painted on");
        Assert.That(list.Passes, Has.Count.LessThan(10));

        list = painter.Draw(host.Scene, host.Size);
        Assert.That((list.Passes.Count, list.Passes[0].Batches.Count), Is.LessThanOrEqualTo((1, 20)));

        counters[7].Repaint();
        list = painter.Draw(host.Scene, host.Size);
        var corners = list.Passes[0].IndexArray[..list.Passes[0].IndexCount].Select(index => list.VertexArray[index].Position).ToList();
        var painted = new Vector2(corners.Max(corner => corner.X) - corners.Min(corner => corner.X), corners.Max(corner => corner.Y) - corners.Min(corner => corner.Y));
        Assert.That((list.Passes.Count, painted), Is.EqualTo((2, new Vector2(100 + 2 * Sheets.Margin))), "its neighbours stay as they are");
    }

    /// <summary>After a battle letters come where aircraft were, and the other way round.</summary>
    [Test]
    public void ASheetHasRoomAgainForAnySize()
    {
        var sheets = new Sheets();
        for (int game = 0; game < 3; game++)
            foreach (int side in (int[])[16, 240, 100])
            {
                var slots = Enumerable.Range(0, 1800 * 1800 / (side + 16) / (side + 16)).Select(_ => sheets.Add(side, side, new uint[side * side]).Slot).ToList();
                Assert.That(slots.All(slot => slot.Pixels == sheets.First), $"{slots.Count} pictures of {side} pixels");
                Assert.That(slots.DistinctBy(slot => (slot.X, slot.Y)).Count(), Is.EqualTo(slots.Count));
                slots.ForEach(sheets.Remove);
            }
    }

    [Test]
    public void ATurnedMaskLeavesNothingBesideIt()
    {
        var node = Place(400, 400, 200, 200);
        node.Angle = 45;
        node.Add(new Mask { Picture = Picture.FromPixels(8, 8, new byte[256]) });
        new Node("Child", node).Add(Fill(new(0, 0, 1000, 1000)));

        var list = painter.Draw(host.Scene, host.Size);
        var mask = list.Passes[0].Batches.Single(batch => batch.Blending == Blending.Mask);
        var corners = list.Passes[0].IndexArray[mask.FirstIndex..(mask.FirstIndex + mask.IndexCount)].Select(index => list.VertexArray[index].Position);
        float covered = corners.Chunk(3).Sum(three => Vector3.Cross(three[1] - three[0], three[2] - three[0]).Length() / 2);
        Assert.That(covered, Is.EqualTo(200 * 200 * 2).Within(2000), "the whole box around it");
    }

    [Test]
    public void AWideGroupFitsIntoItsPictureBesideANarrowOne()
    {
        foreach (float width in (float[])[100, 1500])
        {
            var group = Place(0, width, width, 100);
            group.Alpha = 0.5f;
            group.Add(Fill(new(0, width, width, 100)));
        }

        var list = painter.Draw(host.Scene, host.Size);
        foreach (var pass in list.Passes.SkipLast(1))
            Assert.That(pass.IndexArray[..pass.IndexCount].Max(index => list.VertexArray[index].Position.X), Is.LessThanOrEqualTo(pass.Target!.Width));
    }

    [Test]
    public void TheLargestCircleOfTheLargestWindowIsDrawn()
    {
        host = new(7680, 4320);
        Place(0, 0, 10, 10).Add(new Drawing(painter => painter.Fill(new(0, 0, 4000, 4000), red, 2000)));
        Assert.That(Covered(host), Is.EqualTo(new Rect(0, 0, 4000, 4000)));
    }

    /// <summary>Between pixels, the graphics card mixes a texture's neighbours.</summary>
    [Test]
    public void AnEnlargedLetterShowsNothingOfItsNeighbours()
    {
        var node = Place(100, 100, 400, 100);
        node.Angle = 10;
        node.Add(new Drawing(painter => painter.Write(new TextBlock("4071", new(Typefaces.Text, 24)), new(100, 100), red)));

        var list = painter.Draw(host.Scene, host.Size);
        var letters = list.VertexArray[..list.VertexCount].Chunk(4).Select(corners =>
        {
            Vector2 low = corners.Select(corner => corner.Texture).Aggregate(Vector2.Min), high = corners.Select(corner => corner.Texture).Aggregate(Vector2.Max);
            float side = list.Passes[0].Batches[0].Texture.Width;
            return new Rect(low * side, (high - low) * side).Inset(-0.49f);
        }).ToList();
        Assert.That(letters, Has.Count.EqualTo(4));
        for (int i = 0; i < letters.Count; i++) Assert.That(letters[..i].Exists(letters[i].Overlaps), Is.False);
    }

    /// <summary>Else it would be drawn again for nothing, or a change would stay unseen.</summary>
    [Test]
    public void AFrameIsNewOnlyWhenItLooksDifferent()
    {
        var shown = new ShownFrame();
        var node = Place(100, 100, 200, 200);
        var picture = Picture.FromPixels(8, 8, new byte[256]);
        node.Add(new Drawing(painter => painter.Draw(picture, node.Rect)));
        Assert.That((IsNew(), IsNew()), Is.EqualTo((true, false)));

        node.Offset = new(100, 101);
        Assert.That((IsNew(), IsNew()), Is.EqualTo((true, false)), "it has moved");

        node.Alpha = 0.5f;
        Assert.That((IsNew(), IsNew()), Is.EqualTo((true, false)), "it has faded");

        picture.Dispose();
        picture = Picture.FromPixels(8, 8, [.. Enumerable.Repeat((byte)255, 256)]);
        Assert.That((IsNew(), IsNew()), Is.EqualTo((true, false)), "another picture has taken the place of the first");

        painter.Sheets.Add(8, 8, new uint[64]);
        Assert.That(IsNew(), Is.False, "a picture that isn't in sight has come to the same sheet");

        shown.Forget();
        Assert.That(IsNew(), Is.True);

        bool IsNew()
        {
            var list = painter.Draw(host.Scene, host.Size);
            if (shown.Equals(list)) return false;

            shown.Keep(list);
            foreach (var batch in list.Passes.SelectMany(pass => pass.Batches)) batch.Texture.Parts.Clear();
            return true;
        }
    }

    [Test]
    public void AFaultInOneDrawingIsReportedOnceAndSparesTheOthers()
    {
        int heard = 0;
        void Hear(string text, string stack, LogKind kind) => heard++;
        EngineLog.Written += Hear;
        Place(0, 0, 10, 10).Add(new Drawing(_ => throw new InvalidOperationException("broken")));
        Place(0, 0, 10, 10).Add(Fill(new(0, 0, 10, 10)));
        for (int i = 0; i < 3; i++) Assert.That(Covered(host), Is.EqualTo(new Rect(0, 0, 10, 10)));
        EngineLog.Written -= Hear;
        Assert.That(heard, Is.EqualTo(1));
    }

    Node Place(float x, float y, float width, float height) =>
        new Node("", host.Scene.Interface).Dock(Vector2.Zero, new(width, height), new(x, y));

    static Drawing Fill(Rect area) => new(painter => painter.Fill(area, red));

    /// <summary>The rectangle around all that is drawn in the window.</summary>
    Rect Covered(HeadlessHost host)
    {
        var list = painter.Draw(host.Scene, host.Size);
        if (list.VertexCount == 0) return default;

        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var vertex in list.VertexArray.AsSpan(0, list.VertexCount))
        {
            var point = new Vector2(MathF.Round(vertex.Position.X, 2), MathF.Round(vertex.Position.Y, 2));
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        }

        return new(low, high - low);
    }
}
