using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

public enum MainMenuModeType
{
    Home,
    Feedback,
    Credits,
}

/// <summary>The first screen, to which every game returns.</summary>
public sealed class MainMenuViewController : BaseViewController
{
    const float Left = 76, Width = 408, EntryHeight = 65;

    MainMenu start = null!;
    Node home = null!, feedback = null!, credits = null!;
    PushButton newGame = null!, savedGames = null!;

    public MainMenuModeType mode { get; private set; }

    public MainMenuViewController() => hideCommandPanel = true;

    protected override void OnCreate()
    {
        start = Node.Add<MainMenu>();
        new Node("Background", Node).Fill().Add(new Scenery { Title = "Main_Menu_Background" });
        new Node("Dusk", Node).Fill().Add<EveningShade>();
        new Node("Title", Node).Dock(new(0, 1), new(720, 180), new(Left - 16, -84)).Add(new Scenery { Title = "Main_Menu_Title" });
        WriteHome();
        feedback = Panel<FeedbackView>(560);
        credits = Panel<CreditsView>(860);
        SetMode(MainMenuModeType.Home);
        new Node("Version", Node).Dock(new(1, 0), new(200, 24), new(-32, 24))
            .Add(new TextLabel { Text = VersionManager.AppVersionVariant(useSuffix: true), Size = 17, Align = new(1, 0.5f), Colour = Scene.Theme.FaintInk, Plain = true });
    }

    void WriteHome()
    {
        home = new Node("Home", Node).Dock(new(0, 1), new(Width, 0), new(Left, -384));
        home.Fit = Fit.Height;
        home.Add(new Column { Spacing = 10, Stretch = true });
        newGame = Add("MainMenuViewController_NewGame", GoToNewGame);
        savedGames = Add("MainMenuViewController_SavedGames", GoToSavedGames);
        if (Exists<RulePageViewController>()) Add("MainMenuRulesButton", GoToRules).Node.Child("Line")!.Add<MainMenuRulesButton>();
        if (Exists<SettingsViewController>()) Add("Settings", GoToSettings);
        Add("MainMenuViewController_Feedback", () => SetMode(MainMenuModeType.Feedback));
        Add("MainMenuViewController_Credits", () => SetMode(MainMenuModeType.Credits));
        Add("UIButtonQuit", Quit);
    }

    /// <summary>What stands in place of the home page until the player goes back.</summary>
    Node Panel<T>(float width) where T : Component, new()
    {
        var panel = new Node(typeof(T).Name, Node).Dock(new(0, 1), new(width, 0), new(Left, -300));
        panel.Fit = Fit.Height;
        panel.Add(new Backdrop { Shadow = 24 });
        panel.Add(new Column { Padding = new(28, 28, 28, 28), Spacing = 20, Stretch = true });
        new Node("Content", panel) { Fit = Fit.Height }.Add<T>();
        var back = panel.Put(new PushButton { Text = "MainMenuViewController_Back" }, height: 52);
        back.Node.Add(new UILocalizedText { key = back.Text });
        back.Clicked += OnEscape;
        return panel;
    }

    static bool Exists<T>() => Array.Exists(ScreenTemplate.Windows, template => template.Class == typeof(T));

    PushButton Add(string text, Action action)
    {
        var button = home.Put(new PushButton { Look = ButtonLook.Bare }, height: EntryHeight);
        var line = new Node("Line", button.Node).Fill(28, 0, 28, 0);
        line.Add(new Row { Spacing = 16, Align = new(0, 0.5f) });
        new Node("Text", line) { Fit = Fit.Both }.Add(new TextLabel { Text = text, Size = 32, Face = Typefaces.Title, Align = new(0, 0.5f), MaxLines = 1 });
        button.Clicked += () =>
        {
            UISounds.Press();
            action();
        };
        return button;
    }

    /// <summary>Back at the menu, no game is under way any more.</summary>
    public override void Show(bool state)
    {
        bool appears = state && !isVisible;
        base.Show(state);
        if (!appears) return;

        start.Begin();
        UpdateView();
    }

    public void GoToNewGame() => GD.hud?.ShowWindow<HistoricalScenariosViewController>();

    public void GoToSavedGames() => GD.hud?.ShowWindow<LoadSavedGameViewController>();

    public void GoToSettings() => GD.hud?.ShowWindow<SettingsViewController>();

    public void GoToRules() => GD.hud?.ShowWindow<RulePageViewController>();

    public void Quit() => Scene.Host.Close();

    public void SetMode(MainMenuModeType mode)
    {
        this.mode = mode;
        UpdateView();
    }

    public override void UpdateView()
    {
        home.Active = mode == MainMenuModeType.Home;
        feedback.Active = mode == MainMenuModeType.Feedback;
        credits.Active = mode == MainMenuModeType.Credits;

        // Who comes back looks for his game first.
        bool hasGames = FileManager.HasSoloGames || UD.LastGameWas2P();
        newGame.Look = hasGames ? ButtonLook.Bare : ButtonLook.Accent;
        savedGames.Look = hasGames ? ButtonLook.Accent : ButtonLook.Bare;
    }

    /// <summary>Nothing lies behind it.</summary>
    public override void OnEscape()
    {
        UISounds.Press();
        SetMode(MainMenuModeType.Home);
    }

    public override bool AllowsKeyShortcuts() => false;
}

/// <summary>Darkens the left of the scene, where the words stand.</summary>
sealed class EveningShade : Component, IDraw
{
    const float Share = 0.2f;

    public void Draw(Painter painter)
    {
        var area = Node.Rect;
        float width = area.Width * Share;
        painter.Shadow(new(area.X - width, area.Y - width, 2 * width, area.Height + 2 * width), Scene.Theme.Room with { W = 0.82f }, width);
    }
}
