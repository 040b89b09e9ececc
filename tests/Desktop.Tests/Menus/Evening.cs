using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The program as it starts: at its menu, without a window. A test fails when anything has thrown meanwhile.</summary>
sealed class Evening : IDisposable
{
    const int MostFrames = 10_000;

    public Evening()
    {
        LogUtil.InitLogs();
        if (FileManager.PathForUserData() is var settings && File.Exists(settings)) File.Delete(settings);

        // Before the hundredth game, a question would stand in the way.
        if (FileManager.PathForSaveDirectory(GameType.Solo) is var saves && Directory.Exists(saves)) Directory.Delete(saves, recursive: true);
        UD.shared = new UserData();
        Host = new(1600, 900);
        SceneServices.Open(Host.Scene);
        UD.shared.Load();
        Zorvik.Theatre.Build(Host.Scene);
        Hud = new Node("Frame", Host.Scene.Interface).Fill().Add(new HUDManager { BuildsWindowsLater = true });
        Hud.ShowMenu();
        Host.Run(2);
    }

    public HeadlessHost Host { get; }
    public HUDManager Hud { get; }

    static RuntimeGameEvent Runtime => GE.GetOrCreate<RuntimeGameEvent>();

    public bool IsAtMenu => Hud.CurrentWindow() is MainMenuViewController && !Runtime.gameBegan && !Runtime.gameEnded;

    public bool IsInGame => Runtime.gameBegan && Hud.CurrentWindow() is not LoadingScreenViewController;

    public void Click(Component on) => Click(on.Node.Bounds.Centre);

    public void Click(Vector2 point)
    {
        Host.PointerMoved(point);
        Host.PointerDown();
        Host.PointerUp();
        Host.Run(5);
    }

    /// <summary>Presses the first button with this text that a hand could reach.</summary>
    public void Press(string text) => Click(Host.Scene.Interface.All<Control>(inactive: false)
        .First(control => control.Node.All<TextLabel>().Any(label => label.Text == L.Str(text)) && IsReachable(control.Node)));

    bool IsReachable(Node node)
    {
        for (var at = Host.Scene.Input.At(node.Bounds.Centre); at != null; at = at.Parent)
            if (at == node) return true;
        return false;
    }

    public void Press(Key key)
    {
        Host.KeyDown(key);
        Host.KeyUp(key);
        Host.Run(2);
    }

    public void RunUntil(Func<bool> reached, string what)
    {
        for (int frame = 0; frame < MostFrames; frame++)
        {
            if (reached()) return;

            Host.Run();
        }
        Assert.Fail($"{what} never comes. {string.Join("\n", GameOnScreen.TakeFaults())}");
    }

    /// <summary>From the menu to where the player can act, by buttons alone.</summary>
    public void Begin(ScenarioTitle title, int side = 0)
    {
        Press("MainMenuViewController_NewGame");
        var entry = Host.Scene.Interface.All<UIScenarioEntry>(inactive: false).First(entry => entry.scenario!.title == title);
        entry.Node.FindUp<ScrollView>()!.Reveal(entry.Node);
        Host.Run(2);
        Click(entry);
        DiceUtil.Seed(1);
        Click(Host.Scene.Interface.All<UIButtonStartScenario>(inactive: false).ElementAt(side));
        RunUntil(() => IsInGame && GD.GameSequence().isPlayerActing, $"The player's first action in {title}");
    }

    /// <summary>Back to the menu, as the button in the game's menu does it.</summary>
    public void Leave()
    {
        Hud.QuitCurrentGame();
        RunUntil(() => IsAtMenu, "The menu");
    }

    public void Dispose()
    {
        Host.Scene.Interface.DestroyChildren();
        Host.Scene.World.DestroyChildren();
        Runtime.QuitCurrentGame();
        GE.Remove<ScenarioLoadEvent>();
        GD.shared.screen = new NoGameScreen();
        GD.Clear();
        PathUtil.DeleteDir(FileManager.PathForSaveDirectory(GameType.Solo)); // The hundredth would ask before it begins.
        UD.shared = new UserData();
        if (GameOnScreen.TakeFaults() is { Count: > 0 } faults) Assert.Fail(string.Join("\n", faults));
    }
}
