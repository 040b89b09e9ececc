using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework.Graphics;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;
using GameWindow = Engine.GameWindow;

/// <summary>
/// The largest battles of a hundred games on the screen, down to the pixels. To open one and to go on to its next step take at most 100 ms,
/// also the first time. A frame amid the stage in which most moves takes at most 40 ms. Needs a screen.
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

    readonly HeadlessHost host = new(1600, 900);
    readonly Painter painter = new();
    readonly Color[] pixel = new Color[1];
    GameWindow window = null!;
    Renderer renderer = null!;
    RenderTarget2D target = null!;
    HUDManager hud = null!;
    BattleViewController view = null!;
    BattleAnimationManager animations = null!;

    [Params(Fight.AircraftAgainstShips, Fight.AircraftAgainstBase, Fight.ShipsByNight)]
    public Fight Of;

    [GlobalSetup]
    public void Play()
    {
        PathUtil.SetMyDocuments(Directory.CreateTempSubdirectory("Quorvane").FullName);
        window = new("Benchmark", 64, 64) { Ticked = _ => { }, Drawn = () => false };
        window.FrameRate = 60;
        window.RunOneFrame();
        target = new(window.GraphicsDevice, 1600, 900);
        renderer = new(window.GraphicsDevice);
        Picture.DecodesAhead = true;

        SceneServices.Open(host.Scene);
        Theatre.Build(host.Scene);
        hud = new Node("Frame", host.Scene.Interface).Fill().Add<HUDManager>();
        var game = Of switch
        {
            Fight.AircraftAgainstShips => new OpenedGame(ScenarioTitle.BombingOfRabaul, SideType.US, 4, "1-1340"),
            Fight.AircraftAgainstBase => new OpenedGame(ScenarioTitle.BombingOfRabaul, SideType.US, 1, "1-1700"),
            _ => new OpenedGame(ScenarioTitle.SantaCruz, SideType.US, 1, "1-2040"),
        };
        game.Request();
        OpenedGame.Load();
        while (!GD.GameSequence().isPlayerActing) host.Run();
        view = hud.GetWindow<BattleViewController>()!;
        animations = view.Node.Find<BattleAnimationManager>()!;
        Frames(30);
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
        hud.HideAllWindows();
        BattleViewController.ReplayNewest();
        return Whole();
    }

    [IterationSetup(Target = nameof(GoOn))]
    public void PlayLastStage()
    {
        Open();
        while (!IsLastStage || !animations.AnimationInProgress) Press();
        Frames(1);
    }

    bool IsLastStage => view.step is Constants.A2S_Step_Bombing or Constants.Surface_Step_Gun;

    /// <summary>Cuts a stage short, and shows what has come of it.</summary>
    [Benchmark]
    public Color GoOn()
    {
        Press();
        return Whole();
    }

    [IterationSetup(Target = nameof(Frame))]
    public void Begin() => PlayLastStage();

    [Benchmark(OperationsPerInvoke = FramesOfAStage)]
    public Color Frame() => Frames(FramesOfAStage);

    void Press() => view.OnChangeSegment();

    /// <summary>New counters are painted over several frames, and the sea comes when its picture is decoded.</summary>
    Color Whole()
    {
        do Frames(3);
        while (painter.IsWaiting);
        return pixel[0];
    }

    Color Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            host.Run();
            renderer.Show(painter.Draw(host.Scene, host.Size), target);
            target.GetData(0, new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), pixel, 0, 1); // Waits until all is drawn.
        }
        return pixel[0];
    }
}
