using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The scenarios. Whoever presses a side's button begins the one that is chosen.</summary>
public sealed class HistoricalScenariosViewController : BaseViewController
{
    const float ListWidth = 524;

    readonly HashSet<Scenario> seen = [];

    Node list = null!, commands = null!;
    UIScenarioInfos infos = null!;
    UIButtonStartScenario[] startButtons = [];
    PushButton options = null!, modules = null!;
    UIButtonNew2POnlineGame online = null!;
    AccountPanel account = null!;
    TextLabel choice = null!;
    bool isNewcomer;

    /// <summary>The scenario shown in the panel.</summary>
    public Scenario? SelectedScenario { get; private set; }

    public HistoricalScenariosViewController() => hideCommandPanel = true;

    protected override void OnCreate()
    {
        var page = this.Page("MainMenuViewController_NewGame", scrolls: false);
        var columns = new Node("Columns", page) { Grow = 1 };
        columns.Add(new Row { Spacing = 28, Stretch = true });
        list = new Node("Scenarios", columns) { Size = new(ListWidth, 0) }.Add(new ScrollView { HasBar = true }).Content;
        list.Add(new Column { Padding = new(0, 0, 24, 0), Stretch = true });
        WriteScenario(new Node("Scenario", columns) { Grow = 1 });
    }

    void WriteScenario(Node panel)
    {
        panel.Add(new Backdrop { Shadow = 16 });
        panel.Add(new Column { Padding = new(2, 2, 2, 2), Stretch = true });
        infos = UIScenarioInfos.In(panel);

        commands = new Node("Commands", panel) { Size = new(0, 132) };
        commands.Add(new Row { Padding = new(46, 0, 46, 0), Spacing = 20, Align = new(0, 0.5f) });
        startButtons = [.. Enumerable.Range(0, 3).Select(_ => UIButtonStartScenario.In(commands))];
        new Node("Gap", commands) { Grow = 4 };

        var further = new Node("Further", commands) { Size = new(228, 132) };
        further.Add(new Column { Spacing = 6, Stretch = true, Align = new(0, 1) });
        options = Add("ScenarioInfoCommandType_Options", DisplayOptions);
        modules = Add("ScenarioInfoCommandType_Modules", DisplayModules);
        online = PM.Get<UIButtonNew2POnlineGame>(further)!;

        var foot = new Node("Foot", panel) { Size = new(0, 76) };
        foot.Add(new Row { Padding = new(46, 0, 46, 0), Spacing = 10, Align = new(0, 0.5f) });
        choice = foot.Put(new TextLabel { Size = 18, Align = new(0, 0.5f), Colour = Scene.Theme.FaintInk }, 240, 52);
        account = new Node("Account", foot) { Grow = 1, Size = new(0, 44) }.Add(new AccountPanel { IsOnline = () => Game.GameType() == GameType.Online });

        PushButton Add(string text, Action action)
        {
            var button = further.Put(new PushButton { Text = text }, height: 40);
            button.Clicked += () =>
            {
                UISounds.Press();
                action();
            };
            return button;
        }
    }

    static MultiPlayerGameEvent Game => GE.GetOrCreate<MultiPlayerGameEvent>();

    protected override void OnShow()
    {
        Game.onMultiPlayerActivated += Activate2P;
        Game.onMultiPlayerDeActivated += DeActivate2P;
        Game.onOpponentSelected += WriteChoice;
        Game.onTooManyOnlineGamesStarted += OnlineGamesLimitReached;
        GE.GetOrCreate<UserGameEvent>().onLogout += DeActivate2P;
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += WriteChoice;
        WriteChoice();
    }

    protected override void OnHide()
    {
        Game.onMultiPlayerActivated -= Activate2P;
        Game.onMultiPlayerDeActivated -= DeActivate2P;
        Game.onOpponentSelected -= WriteChoice;
        Game.onTooManyOnlineGamesStarted -= OnlineGamesLimitReached;
        GE.GetOrCreate<UserGameEvent>().onLogout -= DeActivate2P;
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged -= WriteChoice;
    }

    void Activate2P()
    {
        if (UM.IsLogguedIn()) ChooseOpponent();
        else AccountPanel.GotoLogin(ChooseOpponent, StayAlone);
        account.UpdateView();
    }

    static void StayAlone(string problem)
    {
        Game.ActivateMultiPlayer(false, PBEM: false);
        GD.hud?.ShowMessage("", problem);
    }

    /// <summary>Signing in has only delayed it.</summary>
    void ChooseOpponent()
    {
        if (!isVisible || Game.GameType() != GameType.Online) return;

        ShowLessons(false);
        account.UpdateView();
        GD.hud?.ShowSubWindow<FindOpponentViewController>();
    }

    /// <summary>The hint for newcomers takes the room in which others see their account.</summary>
    void ShowLessons(bool state)
    {
        isNewcomer = state;
        account.Node.Active = !state;
        (choice.Node.Grow, choice.Node.Fit) = state ? (1, Fit.None) : (0, Fit.Width);
        WriteChoice();
    }

    void WriteChoice()
    {
        string choose = L.Str("HistoricalScenariosViewController_Choose");
        choice.Text = isNewcomer ? L.Sentences(choose, L.Str("HistoricalScenariosViewController_Lessons"))
            : Game.selectedOpponent is not { } opponent ? choose
            : $"{L.Str("Explained", L.Str("UIButtonNew2POnlineGame"), RichText.Escape(opponent.user.DisplayName()))}\n{choose}";
    }

    void DeActivate2P()
    {
        account.UpdateView();
        Game.ResetSelectedOpponent();
        WriteChoice();
    }

    static void OnlineGamesLimitReached() => GD.hud?.ShowMessage("", L.Str("OnlineGame_TooManyGames"));

    public override void InitData() => SelectedScenario = null;

    public override void Show(bool state)
    {
        bool appears = state && !isVisible;
        base.Show(state);
        if (!appears) return;

        ShowLessons(!FileManager.HasSoloGames && !UD.LastGameWas2P());

        // A game is online only when the player says so on this very visit.
        GE.GetOrCreate<MultiPlayerGameEvent>().ResetGameHeader();

        // The player may have chosen another language.
        foreach (var entry in list.All<UIScenarioEntry>()) entry.Set(entry.scenario!);

        // Who comes back finds his scenario as he left it, with its options.
        if (SelectedScenario is { } scenario && GE.Get<ScenarioLoadEvent>()?.scenario == scenario)
        {
            foreach (var entry in list.All<UIScenarioEntry>()) entry.Set(entry.scenario!);
            OnScenarioSelected(scenario);
        }
        else FillList();
    }

    /// <summary>Another online game with somebody. He may choose another battle than the last.</summary>
    public void PlayOnlineAgainst(Player opponent, ScenarioTitle last)
    {
        if (list.All<UIScenarioEntry>().FirstOrDefault(entry => entry.scenario?.title == last) is { } same) OnScenarioSelected(same.scenario!);
        online.Node.Find<ToggleButton>()!.Value = true;
        if (Game.gameHeader != null) GD.hud?.GetSubWindow<FindOpponentViewController>()?.Offer(opponent);
    }

    /// <summary>Makes all lines anew: the scenario of a game that has been played isn't fit to begin another one.</summary>
    public void FillList()
    {
        var chosen = SelectedScenario?.title ?? GE.Get<ScenarioLoadEvent>() switch
        {
            { savedGameSummary: null, scenario.title: var title } => title,
            _ => ScenarioTitle.None,
        };
        list.DestroyChildren();
        seen.Clear();
        var scenarios = GD.shared.Scenarios().Select(scenario => Scenario.BuildScenario(scenario.title)!).ToList();
        foreach (var scenario in scenarios)
        {
            var entry = PM.Get<UIScenarioEntry>(list)!;
            entry.Set(scenario);
            entry.onSelected = OnScenarioSelected;
        }
        OnScenarioSelected(scenarios.Find(scenario => scenario.title == chosen) ?? scenarios[0]);
    }

    void OnScenarioSelected(Scenario scenario)
    {
        SelectedScenario = scenario;
        foreach (var entry in list.All<UIScenarioEntry>()) entry.SetSelected(entry.scenario == scenario);
        infos.Set(scenario);
        GE.GetOrCreate<MultiPlayerGameEvent>().selectedScenario = scenario;
        // Once: an option that he has dropped since stays away.
        RecordSelectedScenario(loadOptionsPreferences: seen.Add(scenario));
        UpdateButtons();
    }

    /// <summary>Makes the chosen scenario the request that the loading screen will carry out.</summary>
    public void RecordSelectedScenario(bool loadOptionsPreferences)
    {
        if (SelectedScenario is not { } scenario) return;

        GE.Replace(new ScenarioLoadEvent(scenario, loadOptionsPreferences));
        foreach (var module in Scenario.AvailableFeatureModules())
        {
            // The player may have changed them for another scenario.
            if (module.SelectedBydefault()) scenario.options.TryAdd(module.name, module);
            else scenario.options.Remove(module.name);
        }
    }

    public void UpdateButtons()
    {
        if (SelectedScenario is not { } scenario) return;

        SideType[] sides = [scenario.Side(0), scenario.Side(1), SideType.Random];
        for (int i = 0; i < sides.Length; i++)
        {
            startButtons[i].SetStartSide(sides[i]);
            startButtons[i].Show(scenario.MayPlayerPicksSide(sides[i]));
        }

        bool isTutorial = scenario is TutorialScenario;
        options.Show(!isTutorial && scenario.AreOptionsAvailableForThisScenario() && GD.hud?.GetSubWindow<ScenarioOptionViewController>() != null);
        modules.Show(!isTutorial && Scenario.AvailableFeatureModules().Count > 0 && GD.hud?.GetSubWindow<ScenarioModuleViewController>() != null);
        online.Show(!isTutorial && GD.hud?.GetSubWindow<FindOpponentViewController>() != null);
    }

    static void DisplayOptions() => GD.hud?.ShowSubWindow<ScenarioOptionViewController>();

    static void DisplayModules() => GD.hud?.ShowSubWindow<ScenarioModuleViewController>();

    public override void OnEscape()
    {
        UISounds.Press();
        GD.hud?.ShowWindow<MainMenuViewController>();
    }

    public override bool AllowsKeyShortcuts() => false;
}
