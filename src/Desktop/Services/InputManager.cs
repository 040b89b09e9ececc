using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the player does with mouse, keys and fingers, as the map and its windows ask for it.</summary>
public static class InputManager
{
    /// <summary>What two fingers do to the zoom level, not to the picture: <see cref="ZoomOut"/> brings the map's camera down.</summary>
    public enum ZoomDirection
    {
        ZoomIn = 0,
        ZoomOut = 1,
        None = 2,
    }

    const float PinchPixels = 10;

    public const string HorizontalMove = "Keyboard Move Horizontally", VerticalMove = "Keyboard Move Vertically";

    public const Key
        keyShortcutZoomIn = Key.Plus, keyShortcutZoomOut = Key.Minus,
        keyShortcutZoomInAlt = Key.KeypadPlus, keyShortcutZoomOutAlt = Key.KeypadMinus,
        keyShortcutScreenshot = Key.F10, keyShortcutMyGamesRefresh = Key.F5,
        keyShortcutMoveMapLeft = Key.A, keyShortcutMoveMapRight = Key.D,
        keyShortcutMoveMapUp = Key.W, keyShortcutMoveMapDown = Key.S,
        keyShortcutMoveMapLeftAlt = Key.Left, keyShortcutMoveMapRightAlt = Key.Right,
        keyShortcutMoveMapUpAlt = Key.Up, keyShortcutMoveMapDownAlt = Key.Down,
        keyShortcutZoomMapPlus = Key.Plus, keyShortcutZoomMapMinus = Key.Minus,
        keyShortcutZoomMapPlusAlt = Key.KeypadPlus, keyShortcutZoomMapMinusAlt = Key.KeypadMinus,
        keyShortcutZoomMapPlusAlt2 = Key.Equals;

    /// <summary>The part of the way from the lowest to the highest zoom that a key goes in a second.</summary>
    public const float zoomKeySensibility = 1;

    static Input Input => Stage.Scene.Input;

    /// <summary>Lets the keys of the table drive the two axes that move the map.</summary>
    public static void MapAxes()
    {
        Input.MapAxis(HorizontalMove, [keyShortcutMoveMapLeft, keyShortcutMoveMapLeftAlt], [keyShortcutMoveMapRight, keyShortcutMoveMapRightAlt]);
        Input.MapAxis(VerticalMove, [keyShortcutMoveMapDown, keyShortcutMoveMapDownAlt], [keyShortcutMoveMapUp, keyShortcutMoveMapUpAlt]);
    }

    public static float GetAxis(string axisName) => Input.Axis(axisName);

    /// <summary>In pixels from the window's bottom left corner.</summary>
    public static Vector2 GetMousePosition() => Input.Position;

    public static bool GetMouseButton(int pos) => Input.Held(pos);

    public static bool GetMouseButtonDown(int pos) => Input.Pressed(pos);

    public static bool GetMouseButtonUp(int pos) => Input.Released(pos);

    /// <summary>Clicks the object as if the player had.</summary>
    public static void ActivateObject(Node clicked) => clicked.Get<IClick>()?.OnClick(new PointerEvent());

    /// <summary>Whether two fingers move apart or together fast enough to mean it.</summary>
    public static ZoomDirection GetTouchZoom()
    {
        if (Input.Touches is not [var first, var second]) return ZoomDirection.None;

        float now = Vector2.Distance(first.Position, second.Position);
        float before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);

        // Windows grow under spreading fingers, as the map does when its camera comes down.
        float change = GD.hud?.CurrentWindow() == null ? now - before : before - now;
        return change switch
        {
            > PinchPixels => ZoomDirection.ZoomOut,
            < -PinchPixels => ZoomDirection.ZoomIn,
            _ => ZoomDirection.None,
        };
    }
}
