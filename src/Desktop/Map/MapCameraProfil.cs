using Zorvik.Engine;

namespace Zorvik;

/// <summary>How a camera answers to the player: by which means, how fast, and how high it may go.</summary>
public sealed record MapCameraProfil
{
    /// <summary>A mouse, a keyboard and the edges of the screen.</summary>
    public static readonly MapCameraProfil Desktop = new()
    {
        profilName = "2D",
        useKeyboardMove = true,
        useKeyboardZoom = true,
        useMouseMove = true,
        useMouseZoom = true,
        useTouchZoom = true,
        useScreenEdge = true,
        screenEdgeSpeed = 70, // In the set-up, forces are carried across half a theatre.
        zoomPerspMax = 320, // In the Coral Sea, as much as lies between the carriers and Port Moresby.
        zoomPos = 0.28f,
        moveSpeedMax = 300,
        mouseZoomSensitivity = 18,
        angleZoomMin = 75,
    };

    /// <summary>Fingers only.</summary>
    public static readonly MapCameraProfil Mobile =
        Desktop with { profilName = "Mobile", useKeyboardMove = false, useKeyboardZoom = false, useScreenEdge = false };

    public string profilName = "";

    public bool useKeyboardMove, useKeyboardZoom, useMouseMove, useMouseZoom, useTouchZoom, useScreenEdge;

    /// <summary>Follows a target only until the camera looks at it.</summary>
    public bool centerOnTargetOnly;

    /// <summary>Units a second that the keys move the camera, at its lowest and at its highest.</summary>
    public float moveSpeedMin = 70, moveSpeedMax = 200;

    /// <summary>Units a second.</summary>
    public float followingSpeed = 5, screenEdgeSpeed = 25;

    /// <summary>The camera's lowest and highest place above the board, and how many degrees it looks down from there.</summary>
    public float zoomPerspMin = 50, zoomPerspMax = 200;
    public float angleZoomMin = 60, angleZoomMax = 90;

    /// <summary>How much of the way from the lowest to the highest place a second of input is worth.</summary>
    public float keyboardZoomSensitivity = 2, mouseZoomSensitivity = 25, touchZoomSensitivity = 10;

    /// <summary>The part of the way to its new height that the camera goes in a second.</summary>
    public float zoomSpeed = 2;

    /// <summary>Where the camera is to be: 0 at its lowest, 1 at its highest.</summary>
    public float zoomPos;

    /// <summary>How wide the edges are that scroll the map, in percent of the screen.</summary>
    public float screenEdgeSizePercent = 1;

    public string horizontalAxis_Keyboard = InputManager.HorizontalMove, verticalAxis_Keyboard = InputManager.VerticalMove;

    public Key
        kInputZoomIn = InputManager.keyShortcutZoomMapPlus, kInputZoomOut = InputManager.keyShortcutZoomMapMinus,
        kInputZoomInAlt = InputManager.keyShortcutZoomMapPlusAlt, kInputZoomOutAlt = InputManager.keyShortcutZoomMapMinusAlt,
        kInputZoomInAlt2 = InputManager.keyShortcutZoomMapPlusAlt2;
}
