using System.Numerics;
using BenchmarkDotNet.Attributes;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;

/// <summary>
/// The window of air operations at Port Moresby, with a hundred air units in 26 stacks, down to the pixels. To open it and to choose another
/// base take at most 100 ms, and so does a drop until boxes and clocks show it. While something is dragged, a frame takes 35 ms.
/// Once a click on the map counts as a single one, the window with the hours of the strike comes in 100 ms, and after another choice of
/// waves or bases it follows in 60. Needs a screen.
/// </summary>
public class AirOpsScreenBenchmarks
{
    DrawnScreen screen = null!;
    MapPieceUIFixedAirBase[] bases = [];
    int frame;

    static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    [GlobalSetup]
    public void OpenWindow()
    {
        screen = new(new(ScenarioTitle.BismarckSea, SideType.US, 3, "2-1600"));
        Open();
        bases = [.. screen.Hud.Node.All<AirOperationAirBasesPanel>().First().Node.All<MapPieceUIFixedAirBase>()];
        ChooseAnotherBase();
        Choose("Port Moresby");
    }

    [Benchmark]
    public Color Open()
    {
        screen.Hud.HideCurrentWindow();
        screen.Hud.ShowWindow<AirOpViewController>();
        return screen.Frames(4);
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
        return screen.Frames(4);
    }

    [IterationSetup(Target = nameof(DragAlong))]
    public void Lift()
    {
        var counter = screen.Hud.Node.All<AirOperationHangarPanel>().First().scrollRect.ContentGetChild(0).Bounds.Centre;
        screen.Host.PointerMoved(counter);
        screen.Host.PointerDown();
        screen.Host.Run();
        screen.Host.PointerMoved(counter + new Vector2(0, 100));
        screen.Frames(3);
    }

    /// <summary>30 frames.</summary>
    [Benchmark]
    public Color DragAlong()
    {
        Color seen = default;
        for (int i = 0; i < 30; i++)
        {
            screen.Host.PointerMoved(new(400 + ++frame % 100 * 10, 300 + frame % 50 * 8));
            seen = screen.Frames(1);
        }
        return seen;
    }

    [IterationCleanup(Target = nameof(DragAlong))]
    public void LetGo()
    {
        screen.Host.Scene.Input.CancelDrags();
        screen.Host.PointerUp();
        screen.Frames(1);
    }

    // A strike on Gasmata

    AirOperationRaidTargetWindow TargetWindow => screen.Hud.GetSubWindow<AirOperationRaidTargetWindow>()!;

    AirOperationRaidTargetWindowReturnBaseChoose ReturnBase => TargetWindow.Node.Find<AirOperationRaidTargetWindowReturnBaseChoose>()!;

    [GlobalSetup(Target = nameof(PickTarget))]
    public void BeginToChoose()
    {
        OpenWindow();
        var airBase = AirOperations.selectedAirBase!;
        new AirUnitDrop(airBase, null, AirOpMissionType.HangarBox, AirOpMissionType.StrikeBox)
            .CarryOut(airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().GetAll(static unit => unit is Bomber { isOperative: true }));
        screen.Hud.Node.All<AirOperationRaidTargetButton>().First().OnAction();
        screen.Frames(4);
    }

    [IterationSetup(Target = nameof(PickTarget))]
    public void GoBackToTheMap()
    {
        if (TargetWindow.isVisible) TargetWindow.OnCancel();
        screen.Frames(4);
    }

    [Benchmark]
    public Color PickTarget()
    {
        var map = GD.mapView!;
        map.mapSelector.SetSelected(map.GetMapPiece((FixedAirBase)GD.AirBaseByName("Gasmata")!)!.Node);
        return screen.Frames(1);
    }

    [GlobalSetup(Targets = [nameof(ChooseOtherWaves), nameof(ChooseOtherBase)])]
    public void OpenTargetWindow()
    {
        BeginToChoose();
        PickTarget();
        ReturnBase.Node.Find<ToggleButton>()!.Value = true;
        screen.Frames(4);
    }

    [Benchmark]
    public Color ChooseOtherWaves()
    {
        TargetWindow.Node.Find<AirOperationRaidTargetWindowWaveChoice>()!.Node.Find<ToggleButton>()!.Value ^= true;
        return screen.Frames(1);
    }

    [Benchmark]
    public Color ChooseOtherBase()
    {
        ReturnBase.Choose(GD.AirBaseByName(TargetWindow.GetAirStrike().returnAirBase!.name == "Dobodura" ? "Port Moresby" : "Dobodura")!);
        return screen.Frames(1);
    }
}
