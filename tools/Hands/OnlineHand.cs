using System.Diagnostics;
using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>Plays against somebody on another device. All that belongs to it is done by hand, too: account, game, and whose turn it is.</summary>
public sealed class OnlineHand(GameOnScreen game, int seed, string name) : PlayingHand(game, seed)
{
    /// <summary>The server has until then.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(5);

    /// <summary>Nobody asks more often whether the other one has played.</summary>
    static readonly TimeSpan betweenQuestions = TimeSpan.FromSeconds(0.5);

    const int MillisecondsOfFrame = 5;

    readonly Stopwatch sinceQuestion = Stopwatch.StartNew();

    /// <summary>Opens a game for anybody, and begins it once somebody has joined.</summary>
    public void Open(ScenarioTitle title)
    {
        PressText("MainMenuViewController_NewGame");
        Press(Hud.Node.All<UIScenarioEntry>(inactive: false).First(entry => entry.scenario!.title == title));
        PressText("UIButtonNew2POnlineGame");
        SignUp();
        WaitFor(() => Hud.CurrentSubWindow() is FindOpponentViewController, "The choice of an opponent");
        PressAccent();
        Press(Pick(Hud.Node.All<UIButtonStartScenario>(inactive: false).Where(button => button.startSide != SideType.Random).ToList())!);
        WaitFor(() => Games is [_], "The game among the waiting ones");

        PressText("LoadSavedGames_2PGames");
        Choose("LoadSavedGames_2PGames");
    }

    /// <summary>Joins whatever waits for an opponent.</summary>
    public void Join()
    {
        PressText("MainMenuViewController_SavedGames");
        PressText("LoadSavedGames_2PGamesWaitingForOpponent");
        SignUp();
        Choose("LoadSavedGames_2PGamesWaitingForOpponent");
    }

    List<UILoadGameEntity> Games => [.. Hud.Node.All<UILoadGameEntity>(inactive: false)];

    /// <summary>Looks into the list again until there is a game that can be played.</summary>
    void Choose(string list)
    {
        WaitFor(IsChosen, "A game to play");
        WaitFor(() => Hud.CurrentWindow() is not LoadingScreenViewController && GD.scenario != null, "The game");
        Wait();

        bool IsChosen()
        {
            if (Games.Find(line => line.SavedGame!.gameHeader is { } header && !line.SavedGame.ReadOnly() || line.SavedGame!.gameHeader!.MayBeJoinedOnThisDevice()) is { } line
                && line.Node.All<PushButton>(inactive: false).FirstOrDefault(button => button.Look == ButtonLook.Accent) is { } load) return Press(load);

            if (MayAskAgain)
            {
                PressText("LoadSavedGames_1PGames");
                PressText(list);
            }
            return false;
        }
    }

    bool MayAskAgain
    {
        get
        {
            if (sinceQuestion.Elapsed < betweenQuestions) return false;

            sinceQuestion.Restart();
            return true;
        }
    }

    void SignUp()
    {
        WaitFor(() => Hud.CurrentSubWindow() is LoginViewController, "The question for an account");
        var fields = Hud.CurrentSubWindow()!.Node.All<TextField>(inactive: false).ToList();
        string[] answers = [$"{name}@home.example", "nobody else's", name];
        for (int i = 0; i < answers.Length; i++)
        {
            Press(fields[i]);
            Game.Host.Typed(answers[i]);
            Game.Host.Run();
        }
        PressAccent();
        WaitFor(() => WordsOf(Hud.CurrentSubWindow()!).Contains(L.Str("Login_SignUpOK")), "The account");
        PressAccent();
    }

    /// <summary>What the window in front proposes.</summary>
    void PressAccent() => Press(Hud.CurrentSubWindow()!.Node.All<PushButton>(inactive: false).Last(button => button.Look == ButtonLook.Accent));

    void PressText(string key) => Press(Hud.CurrentWindow()!.Node.All<Control>(inactive: false).First(control => control is PushButton or ToggleButton && WordsOf(control) == L.Str(key)));

    /// <summary>What comes over the line takes time, not only frames.</summary>
    void WaitFor(Func<bool> isReached, string what)
    {
        for (var clock = Stopwatch.StartNew(); !isReached();)
        {
            if (clock.Elapsed > patience) throw new FaultException($"{what} never comes. {Front()} {string.Join("\n", GameOnScreen.TakeFaults())}");

            PassFrame();
        }
    }

    void PassFrame()
    {
        Game.Host.Run();
        Thread.Sleep(MillisecondsOfFrame);
    }

    /// <summary>The other one's phase lasts as long as he needs. Then a window offers to go on.</summary>
    protected override void Wait()
    {
        for (var clock = Stopwatch.StartNew(); !IsActing && !IsOver;)
        {
            if (clock.Elapsed > patience) throw new FaultException($"{Now}: the other one never ends his phase. {Front()}");

            if (Hud.CurrentWindow() is BattleViewController battle) Game.WatchBattle!(battle);
            else if (Hud.CurrentSubWindow() is YourTurnToPlaySubWindow)
            {
                PressAccent();
                WaitFor(static () => GD.hud?.CurrentSubWindow() is not YourTurnToPlaySubWindow, "The game as the other one has left it");
            }
            else if (GD.scenario != null && GD.ReadOnlyMode() && MayAskAgain) Press(Key.F5);
            else PassFrame();
        }
    }
}
