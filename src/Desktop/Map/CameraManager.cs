using Zorvik.Engine;

namespace Zorvik;

/// <summary>Knows the camera that looks at the map.</summary>
public sealed class CameraManager : MonoSingleton<CameraManager>
{
    MapCamera? camera;

    /// <summary>Null while the scene has none.</summary>
    public MapCamera? Main() => camera is { Destroyed: false } ? camera : camera = Stage.Scene.World.Find<MapCamera>();
}

/// <summary>Short road to the camera.</summary>
public static class CM
{
    public static MapCamera? main => CameraManager.Instance?.Main();

    /// <summary>Whether the pointer drags the map along. It doesn't while it drags a counter.</summary>
    public static void EnableCameraPointerDrag(bool state) => main?.SetUseMouseMove(state);

    public static void SetTarget(Node? target) => main?.SetTarget(target);
}
