namespace Zorvik;

/// <summary>Opens a window and closes it again. It is there only when the window is.</summary>
public abstract class CommandPanelWindowButton<T> : CommandPanelButton where T : BaseViewController
{
    public override void UpdateView()
    {
        this.Show(GD.hud?.GetWindow<T>() != null);
        UpdateSelection();
    }

    public void UpdateSelection() => SetSelected(GD.hud?.CurrentWindow() is T);

    public override void OnLeftClick()
    {
        base.OnLeftClick();
        Toggle();
        UpdateView();
    }

    protected static void Toggle()
    {
        if (GD.hud is not { } hud || hud.GetWindow<T>() == null) return;

        if (hud.CurrentWindow() is not T)
        {
            hud.ShowWindow<T>();
            return;
        }

        hud.HideAllSubWindows();
        hud.HideCurrentWindow();
    }
}

/// <summary>The aircraft of all bases. It counts those that wait for a target: without one they never take off.</summary>
public sealed class CommandPanelAirOp : CommandPanelWindowButton<AirOpViewController>
{
    static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    protected override void OnCreate()
    {
        base.OnCreate();
        AirOperations.onPredictionUpdated += Recount;
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<AirOperationGameEvent>(out var airOperations)) airOperations.onPredictionUpdated -= Recount;
    }

    void Recount()
    {
        if (GE.GetOrCreate<RuntimeGameEvent>().gameBegan) UpdateView();
    }

    public override void UpdateView()
    {
        base.UpdateView();
        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        int waiting = GD.ReadOnlyMode() ? 0 : GD.AllActiveAirBases().Where(airBase => airBase.side == side).Sum(static airBase => airBase.CountUnitsWithoutTarget());
        SetNotificationColor(ImageUtil.mediumBlueColor.ToVector());
        SetNotificationTextColor(Colors.White);
        SetNotification(waiting);
        ShowNotification(waiting > 0);
        SetHint(waiting > 0 ? L.Str("CommandPanelAirOp_NoTarget", waiting) : "");
    }

    public override void OnLeftClick() => OpenWhereAircraftAreIdle(Toggle);

    internal static void OpenWhereAircraftAreIdle() => OpenWhereAircraftAreIdle(static () => GD.hud?.ShowWindow<AirOpViewController>());

    static void OpenWhereAircraftAreIdle(Action open)
    {
        var window = GD.hud?.GetWindow<AirOpViewController>();
        if (AirOperations.mode != AirOpModeType.Default)
        {
            AirOperations.SetMode(AirOpModeType.Default);
            AirOperations.ResetSelection();
            window?.FillAirBases();
        }

        open();
        if (window is { isVisible: true } && AirOpViewController.MayCommand) window.airBasePanel.LeadToIdleAircraft();
    }
}

/// <summary>The log, with the number of notices that the player hasn't read. Its tooltip tells what they are about.</summary>
public sealed class CommandPanelEvents : CommandPanelWindowButton<LogViewController>
{
    const int MostSubjects = 6, HighestNumber = 9;

    public override void UpdateView()
    {
        base.UpdateView();
        var unread = Unread();
        SetNotificationColor(Theme.Alarm);
        SetNotificationTextColor(Colors.White);
        ShowNotification(unread.Count > 0);
        SetNotificationText(unread.Count > HighestNumber ? $"{HighestNumber}+" : $"{unread.Count}");
        SetHint(string.Join('\n', Subjects(unread)));
    }

    /// <summary>What comes all day long would hide the rest.</summary>
    static List<LogEvent> Unread()
    {
        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        return GD.GetLogEvents().FindAll(entry => entry is { visibleInLog: true, isMajor: true, Weight: > NewsWeight.Everyday }
            && entry.ShouldBeReadBySide(side) && !entry.HasBeenDisplayedToSide(side));
    }

    /// <summary>What weighs most comes first, then the newest.</summary>
    static IEnumerable<string> Subjects(List<LogEvent> entries) => Enumerable.Reverse(entries).OrderByDescending(static entry => entry.Weight).GroupBy(static entry => entry.Headline())
        .Select(static subject => subject.Count() is > 1 and var count ? $"{subject.Key} x{count}" : subject.Key).Take(MostSubjects);
}

public sealed class CommandPanelObjectives : CommandPanelWindowButton<VictoryViewController>;

public sealed class CommandPanelRules : CommandPanelWindowButton<RulePageViewController>;

/// <summary>Opens the menu of the game, also while time passes. In a tutorial it leads out of it.</summary>
public sealed class CommandPanelOptions : CommandPanelButton
{
    public override void UpdateView()
    {
        UpdateSelection();

        // Until a save works again, what the player does may be lost.
        ShowNotification(GD.shared.isUnsaved);
        SetNotificationText("!");
    }

    public void UpdateSelection() => SetSelected(GD.hud?.CurrentSubWindow() is InGameMenuViewController);

    /// <summary>The menu can always be reached.</summary>
    public override void Enable(bool state) => base.Enable(true);

    public override void OnLeftClick()
    {
        base.OnLeftClick();
        if (GD.hud is not { } hud) return;

        if (hud.CurrentSubWindow() is InGameMenuViewController)
        {
            hud.HideAllSubWindows();
            return;
        }

        if (GD.scenario is not TutorialScenario) hud.HideCurrentWindow();
        hud.OpenGameMenu();
    }
}
