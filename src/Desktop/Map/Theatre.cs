using Zorvik.Engine;

namespace Zorvik;

/// <summary>The chart and the camera over it. They outlive a game and stay empty until one begins.</summary>
public static class Theatre
{
    public static Node Build(Scene scene)
    {
        var theatre = new Node("Theatre", scene.World);
        new Node("Camera", theatre).Add<MapCamera>();
        new Node("Map", theatre).Add<HexGridView>();
        GD.shared.screen = new GameScreen();
        return theatre;
    }
}
