using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// A window: a screen of the program. <see cref="HUDManager"/> shows one at a time. It builds its content in
/// <see cref="Component.OnCreate"/>, and its class stands in the table of windows of its room.
/// </summary>
public abstract class BaseViewController : Component
{
    /// <summary>Whether it covers the whole screen. Else it stands beside the command panel.</summary>
    public bool hideCommandPanel;

    public virtual bool isVisible => Node.Active;

    /// <summary>A game begins.</summary>
    public virtual void InitData() { }

    public virtual void Show(bool state)
    {
        if (state == isVisible) return;

        if (state)
        {
            if (hideCommandPanel) GD.hud?.HideCommandPanel();
            else GD.hud?.ShowCommandPanel();
            Node.Active = true;
            AdjustAnchorsToLeftMenu();
            GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase += UpdateView;
        }
        else
        {
            Node.Active = false;
            if (GE.TryGet<RuntimeGameEvent>(out var runtime)) runtime.onPlayerPhase -= UpdateView;
        }
    }

    public virtual void Show() => Show(true);

    public virtual void Hide() => Show(false);

    /// <summary>The player's next phase begins, and the window is open.</summary>
    public virtual void UpdateView() { }

    public virtual bool HideAtStart() => true;

    public virtual bool MayEscape() => true;

    public virtual void OnEscape()
    {
        if (MayEscape()) GD.hud?.HideCurrentWindow();
    }

    /// <summary>Whether nothing of the map can be seen behind it. Asked in each frame.</summary>
    public virtual bool HidesChart => true;

    /// <summary>Whether keys such as the one that ends the phase act while it is open.</summary>
    public virtual bool AllowsKeyShortcuts() => true;

    /// <summary>Whether a press beside a sub-window closes that one, as over the map. Over a form, what was typed would be lost.</summary>
    public virtual bool ClosesSubWindowsOnPress => false;

    public virtual void AdjustAnchorsToLeftMenu()
    {
        if (!hideCommandPanel && GD.hud is { } hud) Node.AnchorMin = Node.AnchorMin with { X = hud.CommandPanelWidth / Scene.Host.Size.X };
    }
}
