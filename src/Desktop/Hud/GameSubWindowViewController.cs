using Zorvik.Engine;

namespace Zorvik;

/// <summary>Holds all sub-windows and shows one of them.</summary>
public sealed class GameSubWindowViewController : Component
{
    SubWindowViewController[] _Views = [];
    SubWindowViewController? modal;

    /// <summary>Lies behind a modal sub-window, and keeps the player's hands from the rest.</summary>
    public Node? _ModalPanel;

    public int count => _Views.Length;

    protected override void OnCreate() => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView += UpdateModalPanel;

    protected override void OnDestroy() => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView -= UpdateModalPanel;

    /// <summary>A sub-window has been built. It waits out of sight.</summary>
    public void Add(SubWindowViewController view)
    {
        _Views = [.. _Views, view];
        view.Hide();
    }

    public void GetViews() => _Views = [.. Node.All<SubWindowViewController>()];

    public SubWindowViewController? Item(int index) => _Views.ElementAtOrDefault(index);

    public void Clear() => _Views = [];

    public void Show(SubWindowViewController? view, bool modal)
    {
        if (view == null) return;

        HideAllBut(view);
        view.Show();
        if (modal) this.modal = view;
        UpdateModalPanel();
    }

    /// <summary>Without a sub-window of exactly this class, it only hides what was open.</summary>
    public void Show<T>(Action? onValidate, Action? onCancel, bool modal) where T : SubWindowViewController
    {
        if (Get<T>() is not { } view)
        {
            HideAll();
            return;
        }

        (view.onValidate, view.onCancel) = (onValidate, onCancel);
        Show(view, modal);
    }

    /// <summary>The one of exactly this class.</summary>
    public T? Get<T>() where T : SubWindowViewController
    {
        if (count == 0) GetViews();
        return Array.Find(_Views, static view => view.GetType() == typeof(T)) as T;
    }

    public bool IsCurrent<T>() where T : SubWindowViewController => Current()?.GetType() == typeof(T);

    public SubWindowViewController? Current() => Array.Find(_Views, static view => view.isVisible);

    public void HideCurrent() => Current()?.Hide();

    public void HideAll() => HideAllBut(null);

    void HideAllBut(SubWindowViewController? shown)
    {
        foreach (var view in _Views)
            if (view != shown && view.isVisible) view.Hide();
    }

    /// <summary>The panel goes with its sub-window, also when that closes by itself.</summary>
    void UpdateModalPanel()
    {
        if (modal is not { isVisible: true }) modal = null;
        _ModalPanel?.Active = modal != null;
    }
}

/// <summary>Keeps the player's hands from what lies behind a modal sub-window. A window is dimmed there, the map is not: the counter that
/// the sub-window is about stands on it.</summary>
sealed class ModalPanel : Component, IDraw, IPress, IRelease
{
    const float Shade = 0.5f;

    /// <summary>The sub-window in which the player has pressed something since it opened.</summary>
    SubWindowViewController? used;

    protected override void OnShow() => used = null;

    protected override void OnFrame()
    {
        if (Scene.Input.Pressed() && GD.hud?.CurrentSubWindow() is { } open && open.IsMousePositionInRect()) used = open;
    }

    public void Draw(Painter painter)
    {
        if (GD.hud?.CurrentWindow() != null) painter.Fill(Node.Rect, Scene.Theme.Room with { W = Shade });
    }

    public void OnPress(PointerEvent e) { }

    /// <summary>Not when it is pressed: the map behind it would take the same press for its own, and lift a force.</summary>
    public void OnRelease(PointerEvent e)
    {
        if (GD.hud is not { } hud || hud.CurrentWindow() is not (null or { ClosesSubWindowsOnPress: true })) return;

        // What he has chosen there, only its buttons confirm or drop.
        if (hud.CurrentSubWindow() is { } open && open == used && open.Node.Find<UIButtonValidate>(inactive: false) != null) return;

        if (hud.CurrentSubWindow() is CounterInfoWindow explanation) explanation.OnCancel();
        else hud.HideAllSubWindows();
    }
}
