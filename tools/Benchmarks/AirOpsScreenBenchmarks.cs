using System.Numerics;
using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework.Graphics;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;
using GameWindow = Engine.GameWindow;

/// <summary>
/// The window of air operations at Port Moresby, with a hundred air units in 26 stacks, down to the pixels. To open it and to choose another
/// base take at most 100 ms, and so does a drop until boxes and clocks show it. While something is dragged, a frame takes 35 ms. Needs a screen.
/// </summary>
public class AirOpsScreenBenchmarks
{
    readonly HeadlessHost host = new(1600, 900);
    readonly Painter painter = new();
    readonly Color[] pixel = new Color[1];
    GameWindow window = null!;
    Renderer renderer = null!;
    RenderTarget2D target = null!;
    HUDManager hud = null!;
    MapPieceUIFixedAirBase[] bases = [];
    int frame;

    static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    [GlobalSetup]
    public void OpenWindow()
    {
        PathUtil.SetMyDocuments(Directory.CreateTempSubdirectory("Quorvane").FullName);
        window = new("Benchmark", 64, 64) { Ticked = _ => { }, Drawn = () => false };
        window.FrameRate = 60;
        window.RunOneFrame();
        target = new(window.GraphicsDevice, 1600, 900);
        renderer = new(window.GraphicsDevice);

        SceneServices.Open(host.Scene);
        Theatre.Build(host.Scene);
        hud = new Node("Frame", host.Scene.Interface).Fill().Add<HUDManager>();
        new OpenedGame(ScenarioTitle.BismarckSea, SideType.US, 3, "2-1600").Request();
        OpenedGame.Load();
        while (!GD.GameSequence().isPlayerActing) host.Run();
        Open();
        bases = [.. hud.Node.All<AirOperationAirBasesPanel>().First().Node.All<MapPieceUIFixedAirBase>()];
        ChooseAnotherBase();
        Choose("Port Moresby");
    }

    [Benchmark]
    public Color Open()
    {
        hud.HideCurrentWindow();
        hud.ShowWindow<AirOpViewController>();
        return Frames(4);
    }

    [Benchmark]
    public Color ChooseAnotherBase()
    {
        Choose("Cairns");
        return Choose("Port Moresby");
    }

    Color Choose(string name)
    {
        AirOperations.SetAirBase(Array.Find(bases, counter => counter.Get()?.name == name));
        return Frames(4);
    }

    [IterationSetup(Target = nameof(DragAlong))]
    public void Lift()
    {
        var counter = hud.Node.All<AirOperationHangarPanel>().First().scrollRect.ContentGetChild(0).Bounds.Centre;
        host.PointerMoved(counter);
        host.PointerDown();
        host.Run();
        host.PointerMoved(counter + new Vector2(0, 100));
        Frames(3);
    }

    /// <summary>30 frames.</summary>
    [Benchmark]
    public Color DragAlong()
    {
        for (int i = 0; i < 30; i++)
        {
            host.PointerMoved(new(400 + ++frame % 100 * 10, 300 + frame % 50 * 8));
            Frames(1);
        }
        return pixel[0];
    }

    [IterationCleanup(Target = nameof(DragAlong))]
    public void LetGo()
    {
        host.Scene.Input.CancelDrags();
        host.PointerUp();
        Frames(1);
    }

    /// <summary>New counters are painted over several frames.</summary>
    Color Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            host.Run();
            renderer.Show(painter.Draw(host.Scene, host.Size), target);
        }
        target.GetData(0, new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), pixel, 0, 1); // Waits until all is drawn.
        return pixel[0];
    }
}
