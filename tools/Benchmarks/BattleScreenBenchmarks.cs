using System.Diagnostics;
using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;

/// <summary>
/// Some of the largest battles that computers fight. To open one and to go on to its next step take at most 100 ms, also the first time.
/// A frame amid the stage in which most moves takes at most 40 ms.
/// </summary>
public class BattleScreenBenchmarks
{
    const int FramesOfAStage = 60;

    public enum Fight
    {
        AircraftAgainstShips,
        AircraftAgainstBase,
        ShipsByNight,
    }

    DrawnScreen screen = null!;
    BattleViewController view = null!;
    BattleAnimationManager animations = null!;

    [Params(Fight.AircraftAgainstShips, Fight.AircraftAgainstBase, Fight.ShipsByNight)]
    public Fight Of;

    [GlobalSetup]
    public void Play()
    {
        screen = new(Of switch
        {
            Fight.AircraftAgainstShips => new(ScenarioTitle.BombingOfRabaul, SideType.US, 4, "1-1340"),
            Fight.AircraftAgainstBase => new(ScenarioTitle.BombingOfRabaul, SideType.US, 1, "1-1700"),
            _ => new(ScenarioTitle.SantaCruz, SideType.US, 1, "1-2040"),
        });
        view = screen.Hud.GetWindow<BattleViewController>()!;
        animations = view.Node.Find<BattleAnimationManager>()!;
        Tell("first opening", Open);
        PlayLastStage();
        Tell("first step", GoOn);
    }

    static void Tell(string what, Func<Color> act)
    {
        var clock = Stopwatch.StartNew();
        act();
        Console.WriteLine($"// {what}: {clock.ElapsedMilliseconds} ms");
    }

    [Benchmark]
    public Color Open()
    {
        screen.Hud.HideAllWindows();
        BattleViewController.ReplayNewest();
        return screen.Whole();
    }

    [IterationSetup(Targets = [nameof(GoOn), nameof(Frame)])]
    public void PlayLastStage()
    {
        Open();
        while (!IsLastStage || !animations.AnimationInProgress) view.OnChangeSegment();
        screen.Frames(1);
    }

    bool IsLastStage => view.step is Constants.A2S_Step_Bombing or Constants.Surface_Step_Gun;

    /// <summary>Cuts a stage short, and shows what has come of it.</summary>
    [Benchmark]
    public Color GoOn()
    {
        view.OnChangeSegment();
        return screen.Whole();
    }

    [Benchmark(OperationsPerInvoke = FramesOfAStage)]
    public Color Frame() => screen.Frames(FramesOfAStage);
}
