using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// By keys, at the edges of the screen, and by dragging with the pointer or two fingers.
public sealed partial class MapCamera
{
    /// <summary>How far the pointer must go on the map before it drags it, in world units.</summary>
    const float PanningThreshold = 1;

    /// <summary>How long the map counts as dragged after it has come to rest, in seconds.</summary>
    const float PanningEndLimit = 0.2f;

    /// <summary>How long a dragged counter must stay at the left edge before the map scrolls, in seconds.</summary>
    const float LeftEdgeDelay = 0.2f;

    const float SamePlace = 1e-10f;

    Rect rightEdge, upperEdge, lowerEdge;

    /// <summary>Beside the command panel, which hides while a counter is dragged.</summary>
    Rect LeftEdge => new(GD.hud?.IsCommandPanelVisible() == true ? PanelWidth : 0, 0, rightEdge.Width, screen.Y);

    /// <summary>The pointer has been inside since the edges last changed or a drag led it there: before that, it may lie on one by
    /// accident.</summary>
    bool edgesAreArmed;
    float leftEdgeReached;

    /// <summary>Where the pointer took hold of the map, or where it was in the last step of the drag; null when it holds something
    /// else.</summary>
    Vector2? anchor;
    bool dragsMap;
    float? panningEnd;

    /// <summary>The point of the map between the two fingers of a pinch; null without one.</summary>
    Vector3? pinched;

    /// <summary>Whether the pointer drags the map. Clicks and tooltips wait meanwhile.</summary>
    public bool isPanning { get; private set; }

    public bool IsTouchZooming() => pinched != null;

    public void StartPanning() => isPanning = true;

    /// <summary>Ends it a moment later, so that the release of the button isn't taken for a click.</summary>
    public void StopPanning()
    {
        if (!isPanning) return;

        panningEnd ??= Scene.Time;
        if (Scene.Time - panningEnd < PanningEndLimit) return;

        panningEnd = null;
        isPanning = false;
    }

    /// <summary>How much of the window the command panel takes on its left, in pixels.</summary>
    static float PanelWidth => GD.hud?.CommandPanelWidth ?? 0;

    static float MapSelectorReach => GD.hud?.MapSelectorReach ?? 0;

    /// <summary>Finds the edges of the screen that scroll the map.</summary>
    public void UpdateMapFrame()
    {
        screen = Scene.Host.Size;
        edgesAreArmed = false;
        float width = profil.screenEdgeSizePercent * screen.X * 0.01f, height = profil.screenEdgeSizePercent * screen.Y * 0.02f;
        rightEdge = new(screen.X - width, 0, width, screen.Y);
        lowerEdge = new(0, 0, screen.X, height);
        upperEdge = new(0, screen.Y - height, screen.X, height);
    }

    void Move(bool isAddressed)
    {
        if (profil.useKeyboardMove && (isAddressed || HearsKeys)) MoveByKeys();
        if (!isAddressed) return;

        Drag();

        // A map that is being dragged would slip away from under the pointer. The menu of a hex lies at an edge.
        if (profil.useScreenEdge && Scene.Input.Inside && !dragsMap && GD.hud?.IsMousePositionInContextMenu(false) != true) MoveAtEdges();
    }

    void MoveByKeys()
    {
        var way = new Vector3(InputManager.GetAxis(profil.horizontalAxis_Keyboard), 0, InputManager.GetAxis(profil.verticalAxis_Keyboard));
        Move(way, float.Lerp(profil.moveSpeedMin, profil.moveSpeedMax, ZoomLevel));
    }

    void MoveAtEdges()
    {
        var pointer = InputManager.GetMousePosition();
        int x = edgesAreArmed && LeftEdge.Contains(pointer) && HasStayedAtLeftEdge() ? -1 : rightEdge.Contains(pointer) ? 1 : 0;
        int z = upperEdge.Contains(pointer) ? 1 : lowerEdge.Contains(pointer) ? -1 : 0;
        if (!edgesAreArmed || !LeftEdge.Contains(pointer)) leftEdgeReached = Scene.Time;

        if (edgesAreArmed) Move(new(x, 0, z), profil.screenEdgeSpeed);
        else edgesAreArmed = x == 0 && z == 0 && !LeftEdge.Contains(pointer);
    }

    bool HasStayedAtLeftEdge() =>
        Scene.Time - leftEdgeReached >= (GD.mapView?.IsMovingMapPiece() == true ? LeftEdgeDelay : 0);

    void Move(Vector3 way, float speed)
    {
        if (way.LengthSquared() < SamePlace) return;

        var before = Position;
        Fly(way * speed * Scene.Delta);

        // Where the map ends, the pointer may rest at the edge of the screen, and the menu of a hex there stays open.
        if (Position != before) onCameraMove?.Invoke();
    }

    /// <summary>The point of the map that was taken hold of stays under the pointer.</summary>
    void Drag()
    {
        var pointer = InputManager.GetMousePosition();
        bool isHeld = profil.useMouseMove && InputManager.GetMouseButton(0);
        dragsMap &= isHeld;
        if (!dragsMap) StopPanning();

        // One of two fingers may stay and drag on from where it is.
        if (Scene.Input.Touches.Count > 1) anchor = pointer;
        if (!isHeld || !IsOnScreen(pointer) || anchor is not { } before || Vector2.DistanceSquared(pointer, before) < SamePlace) return;

        var way = OnMap(before) - OnMap(pointer);
        if (!dragsMap && MathF.Abs(way.X) < PanningThreshold && MathF.Abs(way.Z) < PanningThreshold) return;

        dragsMap = isPanning = true;
        edgesAreArmed = false;
        panningEnd = null;
        anchor = pointer;
        Fly(way);
    }

    /// <summary>Keeps the point between two fingers where it is while they zoom.</summary>
    void FollowFingers()
    {
        if (InputManager.GetTouchZoom() == InputManager.ZoomDirection.None)
        {
            StopTouchZooming();
            if (InputManager.GetMouseButtonDown(0)) (anchor, dragsMap) = (Scene.Input.OverInterface ? null : InputManager.GetMousePosition(), false);
            return;
        }

        var point = OnMap((Scene.Input.Touches[0].Position + Scene.Input.Touches[1].Position) / 2);
        pinched ??= point;
        Fly(pinched.Value - point);
    }

    /// <summary>The player's fingers have led the view elsewhere, so it follows nobody any more.</summary>
    void StopTouchZooming()
    {
        if (pinched == null) return;

        pinched = null;
        ResetTarget();
    }

    Vector3 OnMap(Vector2 point) => GD.mapView?.HitPointFromScreenHit(point) ?? Vector3.Zero;

    bool IsOnScreen(Vector2 point) => point.X >= 0 && point.X <= screen.X && point.Y >= 0 && point.Y <= screen.Y;
}
