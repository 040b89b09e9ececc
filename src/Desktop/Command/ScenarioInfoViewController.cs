using Zorvik.Engine;

namespace Zorvik;

/// <summary>The briefing: what the scenario is about and what it asks of the player.</summary>
public sealed class ScenarioInfoViewController : BaseViewController
{
    const float PictureWidth = 620;

    readonly Dictionary<ScenarioInfoCommandType, ScenarioInfoCommand> commands = [];
    ScenarioInfoInfoPanel infoPanel = null!;
    ScenarioInfoHistoryPanel historyPanel = null!;
    ScenarioInfoReinforcementPanel reinforcementPanel = null!;
    Scenery picture = null!;
    bool hasTaught;

    public ScenarioInfoCommandType Mode { get; private set; }

    protected override void OnCreate()
    {
        var board = this.Page(" ", scrolls: false);
        var halves = new Node("Halves", board) { Grow = 1 };
        halves.Add(new Row { Spacing = 32, Stretch = true, Align = new(0, 1) });

        var texts = new Node("Texts", halves) { Grow = 1 };
        texts.Add(new Column { Stretch = true });
        var tabs = texts.TabRow();
        AddTab(ScenarioInfoCommandType.Info);
        AddTab(ScenarioInfoCommandType.HistoricalNotes);
        AddTab(ScenarioInfoCommandType.Reinforcement);
        var panels = new Node("Panels", texts) { Grow = 1 };
        infoPanel = new Node("Info", panels).Fill().Add<ScenarioInfoInfoPanel>();
        historyPanel = new Node("History", panels).Fill().Add<ScenarioInfoHistoryPanel>();
        reinforcementPanel = new Node("Reinforcement", panels).Fill().Add<ScenarioInfoReinforcementPanel>();

        var side = new Node("Side", halves) { Size = new(PictureWidth, 0) };
        side.Add(new Column { Spacing = 16, Stretch = true });
        var frame = new Node("Picture", side) { Size = new(0, PictureWidth * 9 / 16) };
        frame.Add(new Backdrop());
        picture = new Node("Scene", frame).Fill(2, 2, 2, 2).Add(new Scenery(PathData.HistoryBundleName));
        new Node("Room", side) { Grow = 1 };
        var choices = side.Line(48);
        AddButton(choices, ScenarioInfoCommandType.Options);
        AddButton(choices, ScenarioInfoCommandType.Modules);
        var map = new Node("Map", side) { Size = new(0, 60) }.Add(new PushButton { Text = "ScenarioInfoMap" });
        map.Clicked += map.Node.Add<ScenarioInfoMap>().GotoMap;

        void AddTab(ScenarioInfoCommandType type) => commands[type] = tabs.Tab($"ScenarioInfoCommandType_{type}").Add(new ScenarioInfoCommand { type = type });

        void AddButton(Node line, ScenarioInfoCommandType type)
        {
            var toggle = line.Put(new ToggleButton { Text = $"ScenarioInfoCommandType_{type}", IsPlate = true, IsQuiet = true }, height: 48);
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

        Node.Child("Head")!.Find<TextLabel>()!.Text = Title(scenario);
        picture.Title = scenario.imageName;
        infoPanel.Show(Mode == ScenarioInfoCommandType.Info);
        historyPanel.Show(Mode == ScenarioInfoCommandType.HistoricalNotes);
        reinforcementPanel.Show(Mode == ScenarioInfoCommandType.Reinforcement);
        UpdateButtons(scenario);
    }

    string Title(Scenario scenario) => Mode switch
    {
        ScenarioInfoCommandType.Info => $"{L.Str("Scenario_Info_Title")} - {Scenario.DisplayTitle(scenario.title)}",
        ScenarioInfoCommandType.HistoricalNotes => L.Str("Scenario_Info_History") + (scenario is HistoricalScenario { date: { } date } ? $" - {date}" : ""),
        ScenarioInfoCommandType.Reinforcement => L.Str("Scenario_Info_Reinforcement"),
        _ => "",
    };

    void UpdateButtons(Scenario scenario)
    {
        bool isTutorial = scenario is TutorialScenario;
        commands[ScenarioInfoCommandType.HistoricalNotes].Show(!isTutorial);
        commands[ScenarioInfoCommandType.Reinforcement].Show(ScenarioInfoReinforcementPanel.IsAnyExpected(scenario));
        commands[ScenarioInfoCommandType.Options].Show(!isTutorial && scenario.AreOptionsAvailableForThisScenario() && GD.hud?.GetSubWindow<ScenarioOptionViewController>() != null);
        commands[ScenarioInfoCommandType.Modules].Show(!isTutorial && Scenario.AvailableFeatureModules().Count > 0 && GD.hud?.GetSubWindow<ScenarioModuleViewController>() != null);
        foreach (var (type, command) in commands) command.SetSelected(type == Mode);
    }
}
