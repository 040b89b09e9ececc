using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Begins the chosen scenario on one side, or on a side that is drawn.</summary>
public sealed class UIButtonStartScenario : Component
{
    PictureView picture = null!;
    TextLabel text = null!;

    // The game that is on its way to the server. Pressed twice, the button would open two.
    static GameHeader? announced;

    public SideType startSide { get; private set; }

    internal static UIButtonStartScenario In(Node line)
    {
        var button = line.Put(new PushButton(), 184, 128);
        button.Node.Grow = 1;
        var made = button.Node.Add<UIButtonStartScenario>();
        made.picture = new Node("Flag", button.Node).Dock(new(0.5f, 1), new(102, 68), new(0, -14)).Add<PictureView>();
        made.text = new Node("Side", button.Node).Dock(new(0.5f, 0), new(180, 32), new(0, 10)).Add(new TextLabel { Size = 21, Align = new(0.5f), MaxLines = 1 });
        button.Clicked += made.OnStart;
        return made;
    }

    public void SetStartSide(SideType side)
    {
        startSide = side;
        var scenario = GE.Get<ScenarioLoadEvent>()?.scenario;
        picture.Picture = AM.LoadEmblem(Side.FlagImageName(side, scenario));
        text.Text = L.Str(side switch
        {
            SideType.Both or SideType.Random => "UIButtonStartScenario_Random",
            SideType.US when scenario?.MainNationType(side) == NationType.CW => "UIButtonStartScenario_Allies",
            _ => $"UIButtonStartScenario_{side}",
        });
    }

    void OnStart()
    {
        var game = GE.GetOrCreate<GameGameEvent>();
        if (announced != null && announced == game.gameHeader) return;

        UISounds.Press();
        Node.FindUp<HistoricalScenariosViewController>()?.RecordSelectedScenario(loadOptionsPreferences: false);
        if (GE.Get<ScenarioLoadEvent>()?.scenario is not { } scenario) return;

        if (game.selectedScenario is TutorialScenario) game.SetAsSolo();
        var header = game.gameHeader is { gameType: GameType.Online } online ? online : null;
        header?.optionsAtRandom = scenario.optionsAtRandom;
        DrawOptions(scenario);
        AddModules(scenario, isTwoPlayerGame: header != null);
        if (header != null) Prepare(header, scenario, game.selectedOpponent);

        scenario.gameType = game.GameType();
        AssignSides(header, scenario);
        LaunchGame(header);
    }

    static void DrawOptions(Scenario scenario)
    {
        if (!scenario.optionsAtRandom) return;

        scenario.options = [];
        foreach (var (name, option) in scenario.AvailableOptions())
            if (!option.isFeature && DiceUtil.DX(2) == 1) scenario.options.Add(name, option);
    }

    /// <summary>The opponent answers for his own device. Where there is none, nobody could agree.</summary>
    static void AddModules(Scenario scenario, bool isTwoPlayerGame)
    {
        foreach (var module in Scenario.AvailableFeatureModules())
            if (module.SelectedBydefault()) scenario.options.TryAdd(module.name, module);
        foreach (var option in scenario.options.Values) option.toBeConfirmed = isTwoPlayerGame && option.isFeature;
    }

    /// <summary>The scenario may have been changed after the player chose to play online.</summary>
    static void Prepare(GameHeader header, Scenario scenario, Player? opponent)
    {
        header.scenarioTitle = scenario.title;
        header.activeSide = scenario.Side(0);
        header.options = scenario.OptionsToString();
        if (opponent != null) header.players[1] = new() { user = opponent.user };
    }

    void AssignSides(GameHeader? header, Scenario scenario)
    {
        if (header != null)
        {
            header.AssignSideToPlayers(scenario, startSide, resolveRandomSides: false);
            return;
        }

        var sides = scenario.Sides();
        var side = startSide is SideType.Both or SideType.Random ? sides[DiceUtil.DX(sides.Count) - 1] : startSide;
        scenario.aiSide = Side.Opposite(side);
    }

    void LaunchGame(GameHeader? header)
    {
        if (header == null)
        {
            if (GE.Get<ScenarioLoadEvent>()?.scenario is TutorialScenario) Load();
            else FullSaves.AskThen(Load);
        }
        else if (UM.IsLogguedIn())
        {
            announced = header;
            GM.CreateCloudGame(header, AfterGameCreate);
        }
        else Report(GameManagerReturnType.NOTLOGGUEDIN);
    }

    static void Load()
    {
        GE.GetOrCreate<ScenarioLoadEvent>().SendLoadingMap();
        GD.hud?.ShowWindow<LoadingScreenViewController>();
    }

    /// <summary>The game waits for an opponent; there is nothing to play yet.</summary>
    void AfterGameCreate(GameManagerReturnType returnType)
    {
        announced = null;
        if (returnType != GameManagerReturnType.OK)
        {
            Report(returnType);
            return;
        }

        SoundManager.Instance.PlayAudioClip("Teletype1");
        GD.hud?.ShowWindow<LoadSavedGameViewController>();
        GD.hud?.GetWindow<LoadSavedGameViewController>()?.SetMode(GameType.OnlineWaitingForOpponent);
    }

    static void Report(GameManagerReturnType error) => GD.hud?.ShowMessage(L.Str("OnlineGame_NewGame_Error"), GM.ErrorMessage(error));
}
