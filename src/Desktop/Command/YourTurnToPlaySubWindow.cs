using Zorvik.Engine;

namespace Zorvik;

/// <summary>The opponent of this online game has played, and offers to go on with it.</summary>
public sealed class YourTurnToPlaySubWindow : SubWindowViewController
{
    TextLabel text = null!;

    protected override void OnCreate()
    {
        text = this.Dialogue("YourTurnToPlaySubWindow", 560).Write("OnlineGame_YourTurnToPlay");
        this.Answers("YourTurnToPlaySubWindow_Load", "MessageBox_Cancel");
        GE.GetOrCreate<GameGameEvent>().onMyOnlineGamesUpdated += MyTurn;
    }

    protected override void OnDestroy()
    {
        GE.GetOrCreate<GameGameEvent>().onMyOnlineGamesUpdated -= MyTurn;
        base.OnDestroy();
    }

    /// <summary>The list of the player's games has come from the server.</summary>
    public void MyTurn()
    {
        if (Waiting is not { } header)
        {
            Hide();
            return;
        }

        // Who is writing goes on writing. The list comes again.
        if (GD.hud?.CurrentSubWindow() is { } open && open != this && !open.AllowsKeyShortcuts()) return;

        text.Text = L.Str(header.status == GameStatusType.Finished ? "OnlineGame_Over" : "OnlineGame_YourTurnToPlay");
        if (!isVisible) SoundManager.Instance.PlayAudioClip("Morse1");
        GD.hud?.ShowSubWindow(this);
    }

    /// <summary>The present game as it stands on the server, when the player can go on there or see its end.</summary>
    static GameHeader? Waiting
    {
        get
        {
            var runtime = GE.GetOrCreate<RuntimeGameEvent>();
            if (!runtime.gameBegan && !runtime.gameEnded || GD.GameHeader() is not { } header) return null;

            var player = header.SideOfThePlayerOnThisDevice();
            return GameManager.MyTurnGames().Select(game => game.header)
                .FirstOrDefault(waiting => waiting?.gameName == header.gameName && (waiting.activeSide == player || waiting.status == GameStatusType.Finished));
        }
    }

    public override void OnConfirm()
    {
        UISounds.Press();
        Hide();
        GD.hud?.LoadSameGame();
    }

    public override void OnCancel()
    {
        UISounds.Click();
        Hide();
    }
}
