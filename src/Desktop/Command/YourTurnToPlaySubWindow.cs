namespace Zorvik;

/// <summary>The opponent of this online game has played, and offers to go on with it.</summary>
public sealed class YourTurnToPlaySubWindow : SubWindowViewController
{
    protected override void OnCreate()
    {
        this.Dialogue("YourTurnToPlaySubWindow", 560).Write("OnlineGame_YourTurnToPlay");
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
        if (!IsMyTurn)
        {
            Hide();
            return;
        }

        // Who is writing goes on writing. The list comes again.
        if (GD.hud?.CurrentSubWindow() is { } open && open != this && !open.AllowsKeyShortcuts()) return;

        if (!isVisible) SoundManager.Instance.PlayAudioClip("Morse1");
        GD.hud?.ShowSubWindow(this);
    }

    static bool IsMyTurn
    {
        get
        {
            var runtime = GE.GetOrCreate<RuntimeGameEvent>();
            if (!runtime.gameBegan && !runtime.gameEnded || GD.GameHeader() is not { } header) return false;

            var player = header.SideOfThePlayerOnThisDevice();
            return GameManager.MyTurnGames().Exists(game => game.header is { } waiting && waiting.gameName == header.gameName && waiting.activeSide == player);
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
