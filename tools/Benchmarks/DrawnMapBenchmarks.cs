using System.Diagnostics;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework.Graphics;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

using GameWindow = Engine.GameWindow;

/// <summary>
/// What it costs to draw the map with its weather, wind and grid, at three heights of the camera. One picture over the whole
/// window is the measure: water, land, names and marks cost about a layer each, so a frame may take four times as long, with
/// at most 100 draw calls. Needs a screen.
/// </summary>
public class DrawnMapBenchmarks
{
    const int MostDrawCalls = 100;

    readonly HeadlessHost host = new(1600, 900), bare = new(1600, 900);
    readonly Painter painter = new(), barePainter = new();
    readonly Microsoft.Xna.Framework.Color[] pixel = new Microsoft.Xna.Framework.Color[1];
    GameWindow window = null!;
    Renderer renderer = null!;
    RenderTarget2D target = null!;
    Node dragged = null!;

    [Params(50, 110, 320)]
    public float Height;

    [GlobalSetup]
    public void OpenMap()
    {
        Picture.DecodesAhead = true;
        window = new("Benchmark", 64, 64) { Ticked = _ => { }, Drawn = () => false };
        window.FrameRate = 60;
        window.RunOneFrame();
        target = new(window.GraphicsDevice, (int)host.Size.X, (int)host.Size.Y);
        renderer = new(window.GraphicsDevice);

        bare.Scene.Interface.Add(new PictureView { Picture = Picture.FromPixels(1024, 1024, [.. Enumerable.Repeat((byte)128, 1024 * 1024 * 4)]) });
        bare.Run();

        TemporaryFolder.Use();
        SceneServices.Start(host.Scene);
        var screen = new Node("Theatre", host.Scene.Interface).Fill().Add(new TheatreScreen(new(MapType.SwPacific, Hex: 4050, Height, Seed: 1)));
        for (var clock = Stopwatch.StartNew(); !screen.IsReady;)
        {
            if (clock.Elapsed > TimeSpan.FromMinutes(2)) throw new TimeoutException("The map doesn't get ready.");

            Map();
            Thread.Sleep(5);
        }

        dragged = new("Dragged", host.Scene.Interface) { Size = new(100) };
        dragged.Add<Backdrop>();
        Map();
        if (renderer.DrawCalls > MostDrawCalls) throw new InvalidOperationException($"The map takes {renderer.DrawCalls} draw calls.");
        Console.WriteLine($"// {renderer.DrawCalls} draw calls");
    }

    [Benchmark(Baseline = true)]
    public object OnePicture() => Draw(bare, barePainter);

    [Benchmark]
    public object Map()
    {
        renderer.ShowAgain();
        return Draw(host, painter);
    }

    /// <summary>Something moves in front of the map, which stays as it is: it costs no more than the one picture that was kept of it.</summary>
    [Benchmark]
    public object Drag()
    {
        dragged.Offset = new(dragged.Offset.X % 500 + 1, 0);
        return Draw(host, painter);
    }

    /// <summary>From corner to corner in three seconds. The pictures keep to their memory, but for what is in sight, and there is
    /// one wherever one looks.</summary>
    [Benchmark]
    public void Flight()
    {
        const int Frames = 90;
        var pictures = host.Scene.World.Find<MapOverlayManager>()!;
        for (int frame = 0; frame <= Frames; frame++)
        {
            CM.main!.CenterOn(GD.map[(GD.map.hexCount - 1) * frame / Frames]!.view!);
            Map();
            if (!pictures.IsReady) throw new InvalidOperationException("The map has a hole.");
            if (pictures.UsedMemory > MapOverlayManager.MemoryBudget * 3 / 2) throw new InvalidOperationException($"The map takes {pictures.UsedMemory >> 20} MB.");
        }
    }

    object Draw(HeadlessHost shown, Painter drawn)
    {
        shown.Run();
        renderer.Show(drawn.Draw(shown.Scene, shown.Size), target);

        // Waits until all is drawn: reading a pixel needs it.
        target.GetData(0, new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), pixel, 0, 1);
        return pixel;
    }
}

/// <summary>
/// How long the largest map takes from its board to the last mark on it: at most 3 seconds, and no frame over 100 ms. It is
/// drawn as in play, but nothing is sent to a graphics card.
/// </summary>
public class MapOpeningBenchmarks
{
    readonly HeadlessHost host = new(1600, 900);
    readonly Painter painter = new();
    double longestFrame;

    [GlobalSetup]
    public void Start()
    {
        TemporaryFolder.Use();
        SceneServices.Start(host.Scene);
    }

    [Benchmark]
    public void Marshall()
    {
        var screen = new Node("Theatre", host.Scene.Interface).Fill().Add(new TheatreScreen(new(MapType.Marshall, Seed: 1)));
        longestFrame = 0;
        for (bool stands = false; !stands;)
        {
            stands = GD.mapView!.IsReady;
            var clock = Stopwatch.StartNew();
            host.Run();
            painter.Draw(host.Scene, host.Size);
            longestFrame = Math.Max(longestFrame, clock.Elapsed.TotalMilliseconds);
        }

        screen.Node.Destroy();
    }

    [GlobalCleanup]
    public void Tell() => Console.WriteLine($"// longest frame of the last opening: {longestFrame:f0} ms");
}
