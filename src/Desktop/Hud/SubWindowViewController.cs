using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// A sub-window: a panel over the map or over a window, which asks for a decision or tells more about something. It builds its
/// content in <see cref="Component.OnCreate"/>, and its class stands in the table of windows of its room. Its opener finds it by its
/// class, fills it, and shows it through <see cref="HUDManager"/>.
/// </summary>
public abstract class SubWindowViewController : Component
{
    /// <summary>What its opener wants done when the player confirms or cancels.</summary>
    public Action? onValidate, onCancel;

    /// <summary>False until the end of its first activation, which comes with its building.</summary>
    protected bool hasBeenInitialized { get; private set; }

    public virtual bool isVisible => Node.Active;

    protected sealed override void OnShow()
    {
        if (Node.Find<UIButtonValidate>() is { } validate) validate.onPointerClick ??= OnConfirm;
        if (Node.Find<UIButtonCancel>() is { } cancel) cancel.onPointerClick ??= OnCancel;
        OnEnableView();
        hasBeenInitialized = true;
    }

    protected override void OnDestroy() => onValidate = onCancel = null;

    /// <summary>Each time it opens.</summary>
    protected virtual void OnEnableView() { }

    /// <summary>Puts its texts together anew, as when the player reads in another language from now on.</summary>
    public virtual void UpdateView() { }

    public virtual void Show()
    {
        if (isVisible) return;

        TM.Hide();
        Node.Active = true;
        GE.GetOrCreate<HUDGameEvent>().SendShowOrHideSubView();
    }

    public virtual void Hide()
    {
        if (!isVisible) return;

        Node.Active = false;
        GE.GetOrCreate<HUDGameEvent>().SendShowOrHideSubView();
    }

    // The callbacks read what was chosen, so the sub-window closes after them.

    public virtual void OnConfirm()
    {
        Callback.Run(onValidate);
        OnClose();
    }

    public virtual void OnCancel()
    {
        Callback.Run(onCancel);
        OnClose();
    }

    /// <summary>Closes it without a decision.</summary>
    public virtual void OnClose() => Hide();

    /// <summary>Whether keys such as the one that ends the phase act while it is open.</summary>
    public virtual bool AllowsKeyShortcuts() => true;

    public virtual void Log(string text) => Debugger.Log(text);

    /// <summary>The map leaves alone what the player does there.</summary>
    public bool IsMousePositionInRect() => isVisible && Node.Contains(InputManager.GetMousePosition());
}

static class Callback
{
    /// <summary>Runs what somebody else wants done. A mistake in it goes to the log and keeps no window open.</summary>
    public static void Run(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            LogUtil.LogException(e);
        }
    }
}
