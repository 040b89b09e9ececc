using Zorvik.Engine;

namespace Zorvik;

// Windows fill the screen, or what the command panel leaves of it. Sub-windows lie over them, or over the map.
public sealed partial class HUDManager
{
    static RuntimeGameEvent Runtime => GE.GetOrCreate<RuntimeGameEvent>();

    static HUDGameEvent Changes => GE.GetOrCreate<HUDGameEvent>();

    public BaseViewController? CurrentWindow() => _ViewsController.Current();

    /// <summary>The window of exactly this class.</summary>
    public T? GetWindow<T>() where T : BaseViewController
    {
        Build<T>();
        return _ViewsController.Get<T>();
    }

    public void ShowWindow(BaseViewController view)
    {
        GD.mapView?.mapSelector.Stop(); // Nobody can choose what the window covers.
        HideAllSubWindows();
        HideContextualMenu();
        _ViewsController.Show(view);
        UpdateView();
        Changes.SendShowOrHideView();
    }

    /// <summary>Shows every window that is a T, in place of all others.</summary>
    public void ShowWindow<T>() where T : BaseViewController
    {
        GD.mapView?.mapSelector.Stop();
        Build<T>();
        HideAllSubWindows();
        _ViewsController.Show<T>();
        HideContextualMenu();
        UpdateView();
        Changes.SendShowOrHideView();
    }

    /// <summary>The player reports a fault, from wherever he is.</summary>
    public void ShowFeedbackForml() => ShowSubWindow<FeedbackFormWindow>();

    /// <summary>Back to the map, with the command panel beside it, or to nothing while no game is played.</summary>
    public void HideCurrentWindow()
    {
        _ViewsController.HideCurrent();
        _InGameEvents.CloseOutdated();
        UpdateView();
        if (Runtime.gameBegan || Runtime.gameEnded) ShowCommandPanel();
        Changes.SendShowOrHideView();
    }

    public void HideAllWindows()
    {
        _ViewsController.HideAll();
        UpdateView();
        Changes.SendShowOrHideView();
    }

    public SubWindowViewController? CurrentSubWindow() => _SubWindowViewsController.Current();

    /// <summary>The sub-window of exactly this class, for its opener to fill.</summary>
    public T? GetSubWindow<T>() where T : SubWindowViewController
    {
        Build<T>();
        return _SubWindowViewsController.Get<T>();
    }

    /// <summary>It keeps the callbacks of its last opening.</summary>
    public void ShowSubWindow(SubWindowViewController view, bool modal = true)
    {
        _SubWindowViewsController.Show(view, modal);
        TM.Hide();
        HideContextualMenu();
        Changes.SendShowOrHideSubView();
    }

    /// <param name="onValidate">Runs when the player confirms, while the sub-window is still there to be read.</param>
    /// <param name="onCancel">Runs when he cancels, likewise. When it closes for another reason, neither does.</param>
    /// <param name="modal">Whether all behind it waits.</param>
    public void ShowSubWindow<T>(Action? onValidate = null, Action? onCancel = null, bool modal = true) where T : SubWindowViewController
    {
        Build<T>();
        _SubWindowViewsController.Show<T>(onValidate, onCancel, modal);
        TM.Hide();
        HideContextualMenu();
        Changes.SendShowOrHideSubView();
    }

    /// <summary>The program begins.</summary>
    /// <param name="over">What to open over the menu; null for nothing.</param>
    public void ShowMenu(ScreenTemplate? over = null)
    {
        ShowWindow<MainMenuViewController>();
        if (over != null) ShowSample(over);
    }

    /// <summary>Shows the window or sub-window that was made from this template, with its sample.</summary>
    public void ShowSample(ScreenTemplate template)
    {
        Build(template);
        var shown = Node.All<Component>().First(component => component.GetType() == template.Class);
        template.Sample?.Invoke(shown);
        if (shown is SubWindowViewController subWindow) ShowSubWindow(subWindow);
        else ShowWindow((BaseViewController)shown);
    }

    public void HideCurrentSubWindow()
    {
        _SubWindowViewsController.HideCurrent();
        Changes.SendShowOrHideSubView();
    }

    public void HideAllSubWindows()
    {
        _SubWindowViewsController.HideAll();
        Changes.SendShowOrHideSubView();
    }

    /// <summary>Asks or tells something before anything else goes on. Without an action to cancel there is nothing to choose.</summary>
    public void ShowMessage(string? title, string message, Action? onValidate = null, Action? onCancel = null,
        UIGameMessageBox.GameMessageBoxIconType icon = UIGameMessageBox.GameMessageBoxIconType.None) =>
        _GameMessageBox.Show(title, message, onValidate, onCancel, icon);

    public void ShowCommandPanel() => _CommandPanel.Show();

    public void HideCommandPanel() => _CommandPanel.Hide();

    public bool IsCommandPanelVisible() => _CommandPanel.isVisible;

    /// <summary>In pixels, also while it is hidden.</summary>
    public float CommandPanelWidth => _CommandPanel.Width;

    /// <summary>The command panel tells what has changed.</summary>
    public void UpdateView()
    {
        if ((Runtime.gameBegan || Runtime.gameEnded) && GD.scenario != null) _CommandPanel.UpdateView2();
    }

    /// <summary>The player has chosen another language. Single texts follow by themselves; who puts texts together does so again.</summary>
    void SpeakAnew()
    {
        TM.Hide();
        HideContextualMenu();
        foreach (var tooltip in Node.All<TooltipComponent>()) tooltip.UpdateWording();
        if (CurrentWindow() is { } open)
        {
            open.Hide();
            open.Show();
        }
        CurrentSubWindow()?.UpdateView();
        if (GD.scenario != null) _CommandPanel.UpdateView2();
        _InGameEvents.SpeakAnew();
        GD.mapView?.NoteAll();
    }

    // What lies over the map

    /// <param name="allowSelection">Whether the player may pick one of several pieces. Otherwise he only looks.</param>
    public void ShowContextualMenu(HexCellView hexView, bool allowSelection)
    {
        TM.Hide();
        _ContextMenu.Show(hexView, allowSelection);
    }

    public void HideContextualMenu() => _ContextMenu.Hide();

    /// <summary>The hex whose menu is open; null without one.</summary>
    public HexCellView? OpenedHex => _ContextMenu.isVisible ? _ContextMenu.SelectedHexCell : null;

    public bool IsContextMenuVisible() => _ContextMenu.isVisible;

    public void RefreshContextalMenuAir() => _ContextMenu.RefreshDetailsAir();

    public void RefreshContextalMenuSea() => _ContextMenu.RefreshDetailsSea();

    public bool IsMousePositionInContextMenu(bool log) => _ContextMenu.IsMousePositionInContextMenu(log);

    /// <summary>How much of the window's upper edge the request for a target takes, in pixels.</summary>
    internal float MapSelectorReach => _MapSelector.Reach;

    public void ShowMapSelector(bool state)
    {
        if (state) _MapSelector.Open();
        else _MapSelector.Close();
    }

    /// <summary>The player has picked something, and here is why it can't be the target that he is asked for; null if it can.</summary>
    public void TellWhyNot(string? reason)
    {
        string asked = GD.mapView?.mapSelector.messageHUD ?? "";
        _MapSelector.Set(reason == null ? asked : L.Sentences(reason, asked.Replace($"\n{reason}", ""))); // It may have been said before.
    }

    public HUDInGameEvents GetHUDInGameEvents() => _InGameEvents;

    public void HideHUDInGameEvents() => _InGameEvents.CloseCurrentWindow();
}
