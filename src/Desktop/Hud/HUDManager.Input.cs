using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the player may still do while the interface is blocked.</summary>
public enum HUDAuthorizationType
{
    TFMove = 0,
    MapSelector = 1,
}

// What the player's keys do when no control takes them, and when nothing does.
public sealed partial class HUDManager
{
    readonly HashSet<HUDAuthorizationType> _AuthorizedActions = [];
    float closedBySpaceAt = float.NegativeInfinity;

    /// <summary>While the game moves on, the player can only look.</summary>
    public bool isUIInteractionsBlocked { get; private set; }

    public void EnableUIInteractions(bool state)
    {
        isUIInteractionsBlocked = !state;
        _CommandPanel.EnableInteractions(state);
    }

    public void AddAuthorization(HUDAuthorizationType auth) => _AuthorizedActions.Add(auth);

    public void RemoveAuthorization(HUDAuthorizationType auth) => _AuthorizedActions.Remove(auth);

    public bool IsActionAuthorized(HUDAuthorizationType auth) => !isUIInteractionsBlocked || _AuthorizedActions.Contains(auth);

    /// <summary>The message that waits for an answer, in front of all else: here, or of a window that has its own.</summary>
    UIGameMessageBox? OpenMessage => Node.All<UIGameMessageBox>(inactive: false).LastOrDefault();

    void ReactToKeys()
    {
        var input = Scene.Input;
        if (input.Pressed(Key.Escape)) StepBack();
        else if (input.Pressed(Key.Enter) || input.Pressed(Key.KeypadEnter)) Agree();
        else if (input.Pressed(Key.Tab) && input.Focus == null)
        {
            if ((OpenMessage ?? CurrentSubWindow() ?? (Component?)CurrentWindow()) != null) input.FocusNext(input.Shift);
            else GD.mapView?.SelectNextMapPiece();
        }
        else if (input.Pressed(Key.F12) && OpenMessage == null) ShowFeedbackForml();
        else if (input.Pressed(Key.Space)) GoOn();
    }

    Node? Asking => (OpenMessage ?? (Component?)CurrentSubWindow())?.Node;

    /// <summary>Presses OK in whatever waits for an answer, or the only button that it has. Else a lesson goes on.</summary>
    void Agree()
    {
        var answer = Asking?.Find<UIButtonValidate>(inactive: false) ?? (UIButtonAnswer?)Asking?.Find<UIButtonCancel>(inactive: false);
        if (answer == null) GoOnInLesson();
        else if (answer.interactable) answer.OnAction();
    }

    /// <summary>Closes what has nothing but an OK button, or ends the phase. A thumb that presses again and again does neither by accident.</summary>
    void GoOn()
    {
        const float Pause = 0.5f;

        if (OpenMessage == null && CurrentSubWindow()?.AllowsKeyShortcuts() == false) return;

        if (Asking?.All<UIButtonAnswer>(inactive: false).ToList() is [var only])
        {
            if (Scene.Time - only.ShownAt < Pause) return;

            only.OnAction();
            closedBySpaceAt = Scene.Time;
        }
        else if (Scene.Time - closedBySpaceAt < Pause) closedBySpaceAt = Scene.Time;
        else if (OpenMessage == null) EndPhaseByKey();
    }

    /// <summary>Each press takes back one thing: what was opened last, or what the player is about to do.</summary>
    void StepBack()
    {
        if (Scene.Input.CancelDrags() || GD.mapView?.CancelDrag() == true || Scene.Input.Held() && CM.main is { isPanning: true }) return;

        if (OpenMessage is { } message)
        {
            message.OnEscape();
            return;
        }

        // There, only the steps of the lesson lead on. What lies over it can be closed.
        if (GE.GetOrCreate<TutorialGameEvent>().isActive)
        {
            if (CurrentSubWindow() is FeedbackFormWindow or CounterInfoWindow) CurrentSubWindow()!.OnCancel();
            return;
        }

        // Behind a window that hides the chart, nobody sees whether a notice is open.
        if (_InGameEvents.isVisible && CurrentWindow() is not { HidesChart: true }) HideHUDInGameEvents();
        else if (CurrentSubWindow() is { } subWindow) subWindow.OnCancel();
        else if (IsContextMenuVisible() || !_MapSelector.isVisible && CurrentWindow() == null && GD.mapView is { ShowsMoves: true }) ForgetHex();
        else if (_MapSelector.isVisible) _MapSelector.OnCancel();
        else if (CurrentWindow() is { } window) window.OnEscape();
        else OpenGameMenu();
    }

    /// <summary>With the marks of where its force may sail.</summary>
    void ForgetHex()
    {
        HideContextualMenu();
        GD.mapView?.ResetAllMoveHexes();
    }
}
