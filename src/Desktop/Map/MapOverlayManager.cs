using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The painted pictures under the hexes: water, land, and two layers of names.</summary>
public sealed class MapOverlayManager : Component
{
    readonly TileMemory memory = new();
    readonly Dictionary<OverlayType, MapOverlay> overlays = [];

    /// <summary>Whether the map has no empty places.</summary>
    public bool IsReady => overlays.Values.All(overlay => overlay.IsReady);

    public bool IsSettled => memory.IsSettled;

    /// <summary>What the pictures take on the graphics card, and what they may take; in bytes.</summary>
    public long UsedMemory => memory.Used;
    public const long MemoryBudget = TileMemory.Budget;

    protected override void OnCreate()
    {
        Add(OverlayType.BackgroundMap, order: -3, static () => Daylight.Now.Land);
        Add(OverlayType.WordingSmall, order: -1);

        // Seen from near, letters of that size say nothing.
        Add(OverlayType.WordingBig, order: -1, visibleFrom: 0.14f);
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

    /// <param name="tint">Only the ground has one. It also goes on beyond the map, while names end with it.</param>
    void Add(OverlayType type, int order, Func<Vector4>? tint = null, float visibleFrom = 0) =>
        overlays[type] = new Node(type.ToString(), Node) { Order = order }.Add(new MapOverlay
        {
            Memory = memory,
            IsEndless = tint != null,
            Tint = tint,
            _AlwaysVisible = visibleFrom == 0,
            _VisibleFrom = visibleFrom,
            _VisibleTo = 1,
        });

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
        UpdateNightDay();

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

    /// <summary>Takes the names in the ink that can be read on water and land.</summary>
    public void UpdateNightDay()
    {
        if (GD.scenario is null or { map: MapType.Undefined }) return;

        var map = GD.map;
        bool isNight = GD.GameSequence().IsNight();
        overlays[OverlayType.Water].SetSpriteMargin(map.mapOverlayMargin_Width, map.mapOverlayMargin_Height);
        overlays[OverlayType.WordingSmall].SetSprite(map.AssetBundlePath(), map.mapOverlaySpriteName_Names(big: false, isNight));
        overlays[OverlayType.WordingBig].SetSprite(map.AssetBundlePath(), map.mapOverlaySpriteName_Names(big: true, isNight));
    }
}
