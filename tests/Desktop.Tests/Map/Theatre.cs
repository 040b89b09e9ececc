using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>A theatre to look at, without a window. The weather is the same every time.</summary>
sealed class Theatre
{
    static readonly List<Scene> open = [];

    public Theatre(MapType type, float frameRate = 60, bool isNight = false)
    {
        Host = new(1600, 900) { FrameRate = frameRate };
        open.Add(Host.Scene);
        Stage.Open(Host.Scene);
        new Node("Sounds", Host.Scene.World).Add<SoundManager>();
        new Node("Camera", Host.Scene.World).Add<MapCamera>();
        new Node("Map", Host.Scene.World).Add<HexGridView>();

        DiceUtil.Seed(1942);
        GD.shared.screen = new GameScreen();
        GD.NewGame(new TheatrePreview(type, isNight));
        while (!Map.hexCellsCreated) Host.Run();
    }

    /// <summary>Leaves neither a game behind for the next test, nor anybody who would hear of it.</summary>
    public static void Close()
    {
        foreach (var scene in open)
        {
            scene.Interface.DestroyChildren();
            scene.World.DestroyChildren();
        }
        open.Clear();
        GD.shared.screen = new NoGameScreen();
        GD.shared.InitGameData();
    }

    public HeadlessHost Host { get; }
    public HexGridView Map => GD.mapView!;
    public MapCamera Camera => CM.main!;
}
