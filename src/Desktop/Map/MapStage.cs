using Zorvik.Engine;

namespace Zorvik;

/// <summary>Sets up what the map needs in the world: the board's view and the camera above it.</summary>
public static class MapStage
{
    public static HexGridView Build(Scene scene)
    {
        new Node("Map camera", scene.World).Add<MapCamera>();
        return new Node("Map", scene.World).Add<HexGridView>();
    }
}
