using Zorvik.Engine;

namespace Zorvik;

/// <summary>The briefing: what the scenario is about and what it asks of the player.</summary>
public sealed class ScenarioInfoViewController : BaseViewController
{
    const float Margin = 72, TextWidth = 860, ButtonHeight = 66;

    readonly Dictionary<ScenarioInfoCommandType, ScenarioInfoCommand> commands = [];
    ScenarioInfoInfoPanel infoPanel = null!;
    ScenarioInfoHistoryPanel historyPanel = null!;
    ScenarioInfoReinforcementPanel reinforcementPanel = null!;
    Scenery picture = null!;
    TextLabel date = null!, title = null!, summary = null!;
    Node tabs = null!;
    PushButton map = null!;
    bool hasTaught;

    public ScenarioInfoCommandType Mode { get; private set; }

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Colour = Scene.Theme.Room, Edge = default, Radius = 0 });
        picture = new Node("Scene", Node).Fill(SideWash.Dark / 3, 0, 0, 0).Add(new Scenery(PathData.HistoryBundleName) { Ground = Scene.Theme.Room });
        new Node("Wash", Node).Fill().Add<SideWash>();

        var page = new Node("Page", Node) { AnchorMin = new(0), AnchorMax = new(0, 1), Pivot = new(0, 0.5f), Size = new(TextWidth, -112), Offset = new(Margin, 0) };
        page.Add(new Column { Stretch = true, Spacing = 10 });
        date = page.Write("", 22);
        date.Colour = Scene.Theme.AccentLit;
        title = page.Write("", 76);
        (title.IsHeading, title.Colour) = (true, Scene.Theme.Ink);
        summary = page.Write("", 26);
        new Node("Gap", page) { Size = new(0, 18) };
        tabs = page.TabRow();
        AddTab(ScenarioInfoCommandType.Info);
        AddTab(ScenarioInfoCommandType.HistoricalNotes);
        AddTab(ScenarioInfoCommandType.Reinforcement);
        var panels = new Node("Panels", page) { Grow = 1 };
        infoPanel = new Node("Info", panels).Fill().Add<ScenarioInfoInfoPanel>();
        historyPanel = new Node("History", panels).Fill().Add<ScenarioInfoHistoryPanel>();
        reinforcementPanel = new Node("Reinforcement", panels).Fill().Add<ScenarioInfoReinforcementPanel>();
        new Node("Gap", page) { Size = new(0, 14) };
        var choices = page.Line(ButtonHeight);
        AddButton(choices, ScenarioInfoCommandType.Options);
        AddButton(choices, ScenarioInfoCommandType.Modules);
        map = choices.Put(new PushButton { Text = "ScenarioInfoMap", Look = ButtonLook.Accent }, 330, ButtonHeight);
        map.Clicked += map.Node.Add<ScenarioInfoMap>().GotoMap;

        void AddTab(ScenarioInfoCommandType type) => commands[type] = tabs.Tab($"ScenarioInfoCommandType_{type}").Add(new ScenarioInfoCommand { type = type });

        void AddButton(Node line, ScenarioInfoCommandType type)
        {
            var toggle = line.Put(new ToggleButton { Text = $"ScenarioInfoCommandType_{type}", IsPlate = true, IsQuiet = true }, 248, ButtonHeight);
            commands[type] = toggle.Node.Add(new ScenarioInfoCommand { type = type });
        }
    }

    public override void InitData()
    {
        Mode = ScenarioInfoCommandType.Info;
        hasTaught = false;
    }

    protected override void OnShow()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        if (!runtime.gameBegan && !runtime.gameEnded) return;

        UpdateView();
        InitTutorial();
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<TutorialGameEvent>(out var tutorial)) tutorial.onEnd -= ReactToEndTutorial;
    }

    /// <summary>Who knows what he is up to places his forces.</summary>
    public override void OnEscape()
    {
        base.OnEscape();
        if (GD.GameSequence() is { isPlayerActing: true } clock && !clock.SetUpDone()) GD.hud?.ShowSubWindow<SetUpWindow>();
    }

    /// <summary>A lesson begins with its briefing, once in a game.</summary>
    void InitTutorial()
    {
        var tutorial = GE.GetOrCreate<TutorialGameEvent>();
        if (hasTaught || tutorial.didStart || GD.scenario is not TutorialScenario lesson) return;

        hasTaught = true;
        tutorial.SetScenario(lesson);
        lesson.LoadTutorialSteps();
        tutorial.onEnd += ReactToEndTutorial;
        LockBottomMenu(false);
        tutorial.Start();
    }

    void ReactToEndTutorial()
    {
        GE.GetOrCreate<TutorialGameEvent>().onEnd -= ReactToEndTutorial;
        LockBottomMenu(true);
    }

    /// <param name="state">Whether the player can use the briefing's buttons. During the lesson, only its steps lead on.</param>
    void LockBottomMenu(bool state)
    {
        foreach (var command in commands.Values) command.EnableInteractions(state);
        Node.Find<ScenarioInfoMap>()!.EnableInteractions(state);
    }

    public void SetMode(ScenarioInfoCommandType mode)
    {
        switch (mode)
        {
            case ScenarioInfoCommandType.Options: GD.hud?.ShowSubWindow<ScenarioOptionViewController>(); break;
            case ScenarioInfoCommandType.Modules: GD.hud?.ShowSubWindow<ScenarioModuleViewController>(); break;
            default: Mode = mode; break;
        }

        UpdateView();
    }

    public override void UpdateView()
    {
        if (GD.scenario is not { } scenario) return;

        (date.Text, title.Text, summary.Text) = (L.Name((scenario as HistoricalScenario)?.date), Scenario.DisplayTitle(scenario.title), L.Str(scenario.summary));
        date.Show(date.Text != "");
        summary.Show(scenario is not TutorialScenario); // It stands where he has chosen the lesson.
        picture.Title = scenario.imageName;
        infoPanel.Show(Mode == ScenarioInfoCommandType.Info);
        historyPanel.Show(Mode == ScenarioInfoCommandType.HistoricalNotes);
        reinforcementPanel.Show(Mode == ScenarioInfoCommandType.Reinforcement);
        UpdateButtons(scenario);
    }

    void UpdateButtons(Scenario scenario)
    {
        bool isTutorial = scenario is TutorialScenario;
        tabs.Active = !isTutorial;
        commands[ScenarioInfoCommandType.HistoricalNotes].Show(!isTutorial);
        commands[ScenarioInfoCommandType.Reinforcement].Show(ScenarioInfoReinforcementPanel.IsAnyExpected(scenario));
        commands[ScenarioInfoCommandType.Options].Show(!isTutorial && scenario.AreOptionsAvailableForThisScenario() && GD.hud?.GetSubWindow<ScenarioOptionViewController>() != null);
        commands[ScenarioInfoCommandType.Modules].Show(!isTutorial && Scenario.AvailableFeatureModules().Count > 0 && GD.hud?.GetSubWindow<ScenarioModuleViewController>() != null);
        foreach (var (type, command) in commands) command.SetSelected(type == Mode);
        map.Text = L.Str(CommandPanelMap.Moves.ToPlace > 0 ? "ScenarioInfoSetUp" : "ScenarioInfoMap");

        // Once all have come, nothing is left to be read there.
        if (Mode == ScenarioInfoCommandType.Reinforcement && !ScenarioInfoReinforcementPanel.IsAnyExpected(scenario)) SetMode(ScenarioInfoCommandType.Info);
    }
}

/// <summary>Dark on the left, where the words stand, and clear on the right.</summary>
sealed class SideWash : Component, IDraw
{
    /// <summary>In design units: as far as nothing is seen below it, and where all is.</summary>
    internal const float Dark = 720, Clear = 1194;

    readonly SideFade fade = new();

    protected override void OnHide() => fade.Dispose();

    public void Draw(Painter painter)
    {
        var (area, unit, room) = (Node.Rect, Scene.Scale, Scene.Theme.Room);
        float dark = MathF.Round(Dark * unit);
        painter.Fill(area with { Width = dark }, room);
        fade.Draw(painter, area with { X = area.X + dark, Width = (Clear - Dark) * unit }, room);
    }
}
