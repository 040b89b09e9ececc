using System.Numerics;
using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework.Graphics;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;
using GameWindow = Engine.GameWindow;

/// <summary>
/// The window of air operations at Port Moresby, with a hundred air units in 26 stacks, down to the pixels. To open it and to choose another
/// base take at most 100 ms, and so does a drop until boxes and clocks show it. While something is dragged, a frame takes 35 ms.
/// Once a click on the map counts as a single one, the window with the hours of the strike comes in 100 ms, and after another choice of
/// waves or bases it follows in 60. Needs a screen.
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

    // A strike on Gasmata

    AirOperationRaidTargetWindow TargetWindow => hud.GetSubWindow<AirOperationRaidTargetWindow>()!;

    AirOperationRaidTargetWindowReturnBaseChoose ReturnBase => TargetWindow.Node.Find<AirOperationRaidTargetWindowReturnBaseChoose>()!;

    [GlobalSetup(Target = nameof(PickTarget))]
    public void BeginToChoose()
    {
        OpenWindow();
        var airBase = AirOperations.selectedAirBase!;
        new AirUnitDrop(airBase, null, AirOpMissionType.HangarBox, AirOpMissionType.StrikeBox)
            .CarryOut(airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().GetAll(static unit => unit is Bomber { isOperative: true }));
        hud.Node.All<AirOperationRaidTargetButton>().First().OnAction();
        Frames(4);
    }

    [IterationSetup(Target = nameof(PickTarget))]
    public void GoBackToTheMap()
    {
        if (TargetWindow.isVisible) TargetWindow.OnCancel();
        Frames(4);
    }

    [Benchmark]
    public Color PickTarget()
    {
        var map = GD.mapView!;
        map.mapSelector.SetSelected(map.GetMapPiece((FixedAirBase)GD.AirBaseByName("Gasmata")!)!.Node);
        return Frames(1);
    }

    [GlobalSetup(Targets = [nameof(ChooseOtherWaves), nameof(ChooseOtherBase)])]
    public void OpenTargetWindow()
    {
        BeginToChoose();
        PickTarget();
        ReturnBase.Node.Find<ToggleButton>()!.Value = true;
        Frames(4);
    }

    [Benchmark]
    public Color ChooseOtherWaves()
    {
        TargetWindow.Node.Find<AirOperationRaidTargetWindowWaveChoice>()!.Node.Find<ToggleButton>()!.Value ^= true;
        return Frames(1);
    }

    [Benchmark]
    public Color ChooseOtherBase()
    {
        ReturnBase.Choose(GD.AirBaseByName(TargetWindow.GetAirStrike().returnAirBase!.name == "Dobodura" ? "Port Moresby" : "Dobodura")!);
        return Frames(1);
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
