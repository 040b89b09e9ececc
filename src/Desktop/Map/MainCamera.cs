using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A free camera on a pivot, for scenes without a game: it zooms between two places, and can be locked onto something.</summary>
public sealed class MainCamera : Component
{
    const float LockSeconds = 1.5f, SamePlace = 1e-10f, CloseEnough = 0.1f;

    readonly bool[] isPositionLocked = new bool[2];
    readonly Vector3 mapBoundaries = new(10_000, 1, 10_000);
    WorldCamera gameCamera = null!;
    float originFieldOfView, zoomHeightRange, currentZoom = 0.5f, currentRealZoom = 0.5f;
    bool isCurrentZoomAltered;
    Vector3 dragInputDelta, dragTargetPosition;

    /// <summary>Carries the camera, and is moved by drags.</summary>
    public required Node cameraPivot { get; init; }

    /// <summary>Where the camera is, below the pivot, at the zoom 0 and at 1.</summary>
    public required Node cameraZoomLow { get; init; }
    public required Node cameraZoomHigh { get; init; }

    /// <summary>Of the way to the wanted zoom, in each frame: at least so many hundredths of a unit, or of the way.</summary>
    public float speedZoomSlowMoveTowards { get; init; } = 6;
    public float speedZoomFastLerp { get; init; } = 3;

    /// <summary>In seconds.</summary>
    public float introZoomDuration { get; init; } = 1;
    public float animationDuration { get; init; } = 0.4f;

    public float dragSpeed { get; init; } = 6;
    public float dragArrowKeysSpeed { get; init; } = 4;
    public float dragMouseBorderSpeed { get; init; } = 4;

    /// <summary>In pixels.</summary>
    public float dragMouseBorderSize { get; init; } = 14;

    /// <summary>Degrees for each unit that the pivot stands to the east.</summary>
    public float dragRotationStrength { get; init; } = 0.004f;

    bool IsLocked => isPositionLocked[0] || isPositionLocked[1];

    protected override void OnFirstFrame()
    {
        gameCamera = Node.Get<WorldCamera>() ?? Node.Add<WorldCamera>();
        InputManager.MapAxes();
        dragTargetPosition = cameraPivot.Position;
        originFieldOfView = gameCamera.FieldOfView;
        zoomHeightRange = Vector3.Distance(cameraZoomLow.LocalPosition, cameraZoomHigh.LocalPosition);
        Node.LocalPosition = Vector3.Lerp(cameraZoomLow.LocalPosition, cameraZoomHigh.LocalPosition, currentZoom);
        Animate(currentZoom, 1, introZoomDuration, zoom => currentZoom = zoom, Ease.OutQuad);
    }

    protected override void OnFrame()
    {
        if (IsLocked) return;

        var before = GetScreenProjectionOnMap(InputManager.GetMousePosition());
        Zoom();
        KeepUnderPointer(before);
        Drag();
    }

    /// <summary>0 at its lowest, 1 at its highest.</summary>
    public float GetZoomDelta() => currentRealZoom;

    public void SetZoomDelta(float zoomDelta)
    {
        if (IsLocked) return;

        isCurrentZoomAltered = true;
        currentZoom = Math.Clamp(currentZoom - zoomDelta, 0, 1);
    }

    /// <summary>Drags the map by a way on the screen that ends at this point.</summary>
    public void SetDragDelta(Vector2 dragPosition, Vector2 dragDelta)
    {
        if (!IsLocked) dragInputDelta = GetScreenProjectionOnMap(dragPosition - dragDelta) - GetScreenProjectionOnMap(dragPosition);
    }

    /// <summary>The point of the ground that is seen there; (0, 0, 0) where only sky is.</summary>
    public Vector3 GetScreenProjectionOnMap(Vector2 screenPoint) => gameCamera.OnPlane(screenPoint) ?? Vector3.Zero;

    /// <summary>Leads the camera to a place and keeps it there until that lock is opened.</summary>
    /// <param name="fieldOfView">In degrees; 0 for the usual one.</param>
    public void LockCamera(int lockPosition, Node target, float fieldOfView)
    {
        isPositionLocked[lockPosition] = true;
        Scene.Kill(Node);
        Vector3 from = Node.Position, to = target.Position;
        Quaternion turn = Node.Rotation, end = target.Rotation;
        Scene.Animate(0, 1, LockSeconds, way =>
        {
            Node.Position = Vector3.Lerp(from, to, way);
            Node.Rotation = Quaternion.Slerp(turn, end, way);
        }, Ease.OutQuad).As(Node);
        LookWith(fieldOfView > 0 ? fieldOfView : originFieldOfView);
    }

    public void UnlockCamera(int lockPosition)
    {
        Scene.Kill(Node);
        LookWith(originFieldOfView);
        isPositionLocked[lockPosition] = false;
    }

    void LookWith(float fieldOfView) =>
        Scene.Animate(gameCamera.FieldOfView, fieldOfView, LockSeconds, angle => gameCamera.FieldOfView = angle, Ease.OutQuad).As(Node);

    /// <summary>Whether a point is on the window, or at most a pixel beside it.</summary>
    public bool IsPointInScreenBounds(Vector2 point) => new Rect(Vector2.Zero, Scene.Host.Size).Inset(-1).Contains(point);

    /// <summary>Flies until a point of the ground is in the middle.</summary>
    public void MoveTo(Vector3 movePosition, Action? then = null)
    {
        var start = dragTargetPosition;
        var way = (movePosition - GetScreenProjectionOnMap(Scene.Host.Size / 2)) with { Y = 0 };
        Animate(0, 1, animationDuration, share => dragTargetPosition = start + way * share, Ease.InOutCubic).Then(() => then?.Invoke());
    }

    public void LookAt(Vector3 worldPos, bool withAnim)
    {
        var view = Matrix4x4.CreateLookAtLeftHanded(Node.Position, worldPos, Vector3.UnitY);
        Matrix4x4.Invert(view, out var turned);
        Quaternion start = Node.Rotation, end = Quaternion.CreateFromRotationMatrix(turned);
        if (withAnim) Animate(0, 1, animationDuration, way => Node.Rotation = Quaternion.Slerp(start, end, way));
        else Node.Rotation = end;
    }

    void Zoom()
    {
        var input = Scene.Input;
        bool isIn = input.Held(InputManager.keyShortcutZoomIn) || input.Held(InputManager.keyShortcutZoomInAlt);
        bool isOut = input.Held(InputManager.keyShortcutZoomOut) || input.Held(InputManager.keyShortcutZoomOutAlt);
        if (isIn || isOut) currentZoom = Math.Clamp(currentZoom + (isIn ? -1 : 1) * InputManager.zoomKeySensibility * Scene.Delta, 0, 1);

        // Far away it hurries, and near its end it doesn't crawl.
        Vector3 low = cameraZoomLow.LocalPosition, here = Node.LocalPosition;
        var way = Vector3.Lerp(low, cameraZoomHigh.LocalPosition, currentZoom * currentZoom) - here;
        if (way.Length() > 0)
        {
            float step = MathF.Max(MathF.Min(way.Length(), speedZoomSlowMoveTowards * 0.01f), way.Length() * speedZoomFastLerp * 0.01f);
            Node.LocalPosition = here + Vector3.Normalize(way) * step;
        }

        currentRealZoom = Vector3.Distance(Node.LocalPosition, low) / zoomHeightRange;
    }

    /// <summary>While it zooms, the point under the pointer stays there.</summary>
    void KeepUnderPointer(Vector3 before)
    {
        if (!isCurrentZoomAltered) return;

        var way = before - GetScreenProjectionOnMap(InputManager.GetMousePosition());
        cameraPivot.Position += way;
        dragTargetPosition += way;
        isCurrentZoomAltered = way.LengthSquared() >= SamePlace;
    }

    void Drag()
    {
        const float Farthest = 100, Least = 10;
        var middle = GetScreenProjectionOnMap(Scene.Host.Size / 2) + dragInputDelta;
        var beyond = new Vector3(Beyond(middle.X, mapBoundaries.X), 0, Beyond(middle.Z, mapBoundaries.Z));
        if (dragInputDelta != Vector3.Zero)
        {
            float limit = MathF.Max(Farthest - beyond.Length(), Least), length = dragInputDelta.Length();
            dragTargetPosition += dragInputDelta * MathF.Min(1, limit / length);
            dragInputDelta = Vector3.Zero;
        }
        else
        {
            dragTargetPosition += ByKeysOrEdges();
        }

        float share = Math.Clamp(Scene.Delta * dragSpeed, 0, 1);
        dragTargetPosition -= beyond * share;
        if (Vector3.Distance(cameraPivot.Position, dragTargetPosition) > CloseEnough)
            cameraPivot.Position = Vector3.Lerp(cameraPivot.Position, dragTargetPosition, share);
        cameraPivot.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(-dragRotationStrength * cameraPivot.Position.X));

        static float Beyond(float at, float boundary) => MathF.CopySign(MathF.Max(MathF.Abs(at) - boundary, 0), at);
    }

    Vector3 ByKeysOrEdges()
    {
        var keys = new Vector3(InputManager.GetAxis(InputManager.HorizontalMove), 0, InputManager.GetAxis(InputManager.VerticalMove));
        if (keys != Vector3.Zero) return keys * Scene.Delta * dragArrowKeysSpeed * MathF.Max(currentZoom, 0.4f);

        Vector2 pointer = InputManager.GetMousePosition(), size = Scene.Host.Size;
        if (!Scene.Input.Inside || !IsPointInScreenBounds(pointer)) return Vector3.Zero;

        var border = new Vector3(AtEdge(pointer.X, size.X), 0, AtEdge(pointer.Y, size.Y));
        return border / MathF.Max(1, border.Length()) * dragMouseBorderSpeed * MathF.Max(currentZoom, 0.3f);

        float AtEdge(float at, float length) =>
            at > length - dragMouseBorderSize ? 1 - (length - at) / dragMouseBorderSize : at < dragMouseBorderSize ? at / dragMouseBorderSize - 1 : 0;
    }
}
