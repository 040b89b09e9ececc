using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>A game on the map with the frame of all screens around it, without a window.</summary>
sealed class ChartGame
{
    public ChartGame(ScenarioTitle title, SideType human, int seed = 1942)
    {
        Host = new(1600, 900) { FrameRate = 60 };
        Stage.Open(Host.Scene);
        new Node("Services", Host.Scene.World).Add<SegmentRunner>();
        new Node("Sounds", Host.Scene.World).Add<SoundManager>();
        new Node("Camera", Host.Scene.World).Add<MapCamera>();
        new Node("Map", Host.Scene.World).Add<HexGridView>();
        new Node("Frame", Host.Scene.Interface).Fill().Add<HUDManager>();

        DiceUtil.Seed(seed);
        GD.shared.screen = new GameScreen();
        var scenario = Scenario.BuildScenario(title)!;
        scenario.aiSide = Side.Opposite(human);
        GE.Remove<ScenarioLoadEvent>();
        GE.Add(new ScenarioLoadEvent(scenario, false));
        GD.NewGame(scenario);
        while (!Map.hexCellsCreated) Host.Run();
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        while (!GD.GameSequence().isPlayerActing) Host.Run();
        Host.Run();
    }

    /// <summary>Leaves no game behind for the next test.</summary>
    public static void Close()
    {
        GE.GetOrCreate<RuntimeGameEvent>().QuitCurrentGame();
        GD.shared.screen = new NoGameScreen();
        GD.shared.InitGameData();
    }

    public HeadlessHost Host { get; }
    public HexGridView Map => GD.mapView!;

    /// <summary>Ends the player's phase and waits for his next one.</summary>
    public void NextPhase()
    {
        GD.hud!.GoToNextPhase();
        do Host.Run();
        while (!GD.GameSequence().isPlayerActing && !GD.GameSequence().GameEnds());
        Host.Run();
    }
}
