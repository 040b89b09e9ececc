using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The painted pictures under the hexes, water and land.</summary>
public sealed class MapOverlayManager : Component
{
    readonly TileMemory memory = new();
    readonly Dictionary<OverlayType, MapOverlay> overlays = [];

    /// <summary>Whether the map has no empty places.</summary>
    public bool IsReady => overlays.Values.All(overlay => overlay.IsReady);

    public bool IsSettled => memory.IsSettled;

    /// <summary>What the pictures take on the graphics card, and what they may take as long as no more is in sight; in bytes.</summary>
    public long UsedMemory => memory.Used;
    public const long MemoryBudget = TileMemory.Budget;

    protected override void OnCreate()
    {
        Add(OverlayType.BackgroundMap, order: -3, static () => Daylight.Now.Land);
        Add(OverlayType.Water, order: -4, static () => Daylight.Now.Water);
    }

    protected override void OnFirstFrame()
    {
        if (CM.main is not { } camera) return;

        camera.onCameraZoom += OnCameraZoom;
        OnCameraZoom(camera.Zoom);
    }

    protected override void OnFrame() => memory.NextFrame();

    protected override void OnDestroy()
    {
        if (CM.main is { } camera) camera.onCameraZoom -= OnCameraZoom;
        overlays.Clear();
    }

    void Add(OverlayType type, int order, Func<Vector4> tint) =>
        overlays[type] = new Node(type.ToString(), Node) { Order = order }.Add(new MapOverlay { Memory = memory, IsEndless = true, Tint = tint });

    void OnCameraZoom(float zoom)
    {
        foreach (var overlay in overlays.Values) overlay.UpdateOverlay(zoom);
    }

    /// <summary>Shows the pictures of the game's map.</summary>
    public void UpdateMap()
    {
        if (GD.scenario is null or { map: MapType.Undefined }) return;

        var map = GD.map;
        Node.LocalPosition = map.mapOverlayLocalPosition;
        // Pictures have a width and a height; those that lie on the board extend along x and z.
        Node.Scale = new(map.mapOverlayLocalScale.X, map.mapOverlayLocalScale.Z, map.mapOverlayLocalScale.Y);

        Clear();
        Show(OverlayType.BackgroundMap, map.mapOverlaySpriteName_Map);
        Show(OverlayType.Water, map.mapOverlaySpriteName_Water);
        overlays[OverlayType.Water].SetSpriteMargin(map.mapOverlayMargin_Width, map.mapOverlayMargin_Height);

        void Show(OverlayType type, string picture)
        {
            overlays[type].SetSprite(map.AssetBundlePath(), picture);
            overlays[type].Prepare();
        }
    }

    public void Clear()
    {
        foreach (var overlay in overlays.Values) overlay.Release();
    }
}
