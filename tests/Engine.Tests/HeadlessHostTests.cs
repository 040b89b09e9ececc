using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What a scene without a window shows to those who ask.</summary>
[Drawn]
public class HeadlessHostTests
{
    readonly HeadlessHost host = new(200, 100);

    [Test]
    public void APictureShowsWhatNobodyHasSeenAndNoTimePasses()
    {
        var decoded = new TaskCompletionSource();
        var photo = Picture.FromPixels(10, 10, () =>
        {
            decoded.Task.Wait();
            return [.. Enumerable.Repeat(new byte[] { 0, 0, 255, 255 }, 100).SelectMany(colour => colour)];
        }, waits: false);
        var counter = Picture.Painted(50, 50, painter => painter.Fill(new(0, 0, 50, 50), new(1, 0, 0, 1)));
        new Node("", host.Scene.Interface).Add(new Drawing(painter =>
        {
            painter.Draw(counter, new(0, 0, 50, 50));
            painter.Draw(photo, new(100, 50, 100, 50));
        }));
        host.Run();
        host.Paint();

        _ = Task.Delay(50).ContinueWith(_ => decoded.SetResult());
        string path = Path.GetTempFileName();
        host.SavePicture(path);
        var saved = Picture.Load(path)!;
        var patch = saved.Find(new Painter())!.Value;
        File.Delete(path);

        const uint Red = 0xff0000ff, Blue = 0xffff0000, Black = 0xff000000;
        Assert.That((saved.Size, host.Scene.Frame), Is.EqualTo((host.Size, 1)));
        Assert.That((At(25, 25), At(75, 25), At(150, 75)), Is.EqualTo((Red, Black, Blue)));

        uint At(float x, float y) => PixelAt(patch, new Vector2(x, y) / saved.Size);
    }

    /// <summary>The graphics card belongs to another thread.</summary>
    [Test]
    public void APictureThatWasSavedCanBeGivenBack()
    {
        var panel = Picture.Painted(600, 600, painter => painter.Fill(new(0, 0, 600, 600), new(1, 0, 0, 1)));
        var node = new Node("", host.Scene.Interface);
        node.Add(new Drawing(painter => painter.Draw(panel, new(0, 0, 50, 50))));
        string path = Path.GetTempFileName();
        host.SavePicture(path);
        File.Delete(path);
        node.Destroy();

        Assert.That(Task.Run(panel.Dispose).Wait(TimeSpan.FromMinutes(1)));
    }

    /// <summary>A smaller picture in the place of a larger one has a clear edge.</summary>
    [Test]
    public void NothingOfAnOldPictureShinesIn()
    {
        var scene = new HeadlessHost(200, 100);
        Picture old = Filled(60, new(1, 0, 0, 1)), counter = old;
        new Node("", scene.Scene.Interface).Add(new Drawing(painter => painter.Draw(counter, new(0, 0, 100, 100))));
        scene.Run();
        Save();

        old.Dispose();
        counter = Filled(50, new(0, 0, 1, 1));
        var saved = Save();
        var patch = saved.Find(new Painter())!.Value;
        Assert.That(PixelAt(patch, new(99.5f / 200, 0.5f)) & 0xff, Is.Zero);

        Picture Filled(int side, Vector4 colour) => Picture.Painted(side, side, painter => painter.Fill(new(0, 0, side, side), colour));

        Picture Save()
        {
            string path = Path.GetTempFileName();
            scene.SavePicture(path);
            var picture = Picture.Load(path)!;
            picture.Find(new Painter());
            File.Delete(path);
            return picture;
        }
    }

    /// <summary>The graphics card keeps the triangles of the world apart from those of the interface, and here there are none of these.</summary>
    [Test]
    public void AWorldWithNothingInFrontOfItStaysWhole()
    {
        var host = new HeadlessHost(200, 100);
        new Node("Camera", host.Scene.World) { Position = new(0, 100, 0), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2) }.Add<WorldCamera>();
        Picture[] tiles = [Tile(), Tile()];
        new Node("Map", host.Scene.World).Add(new Drawing(painter =>
        {
            painter.Draw(tiles[0], new(-100, -60, 100, 120));
            painter.Draw(tiles[1], new(0, -60, 100, 120));
        }));
        host.Run();

        for (int i = 0; i < 3; i++)
        {
            string path = Path.GetTempFileName();
            host.SavePicture(path);
            var saved = Picture.Load(path)!;
            var patch = saved.Find(new Painter())!.Value;
            Assert.That((PixelAt(patch, new(0.4f, 0.5f)), PixelAt(patch, new(0.6f, 0.5f))), Is.EqualTo((uint.MaxValue, uint.MaxValue)), $"picture {i}");
            File.Delete(path);
        }

        static Picture Tile() => Picture.FromPixels(300, 300, [.. Enumerable.Repeat(byte.MaxValue, 300 * 300 * 4)]);
    }

    /// <summary>What a small picture shows there, as a fraction from its bottom left.</summary>
    static uint PixelAt(Patch patch, Vector2 fraction)
    {
        var place = patch.At(fraction) * patch.Pixels.Width;
        int x = (int)place.X, y = (int)place.Y;
        var part = patch.Pixels.Parts.Values.First(part => x >= part.Left && x < part.Left + part.Width && y >= part.Top && y < part.Top + part.Height);
        return part.Pixels[(y - part.Top) * part.Width + x - part.Left];
    }
}
