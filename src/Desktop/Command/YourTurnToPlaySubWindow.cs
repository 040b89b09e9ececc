using Zorvik.Engine;

namespace Zorvik;

/// <summary>The opponent of this online game has played, and offers to go on with it.</summary>
public sealed class YourTurnToPlaySubWindow : SubWindowViewController
{
    /// <summary>In seconds. No other way leads to the game as it stands now, so who has said no is asked again later.</summary>
    const float UntilAskedAgain = 300;

    TextLabel title = null!, text = null!;
    UILocalizedText goOn = null!;
    float silentUntil;

    protected override void OnCreate()
    {
        text = this.Dialogue("YourTurnToPlaySubWindow", 560).Write("OnlineGame_YourTurnToPlay");
        title = Node.Child("Head")!.Find<TextLabel>()!;
        this.Answers("YourTurnToPlaySubWindow_Load", "MessageBox_Cancel");
        goOn = Node.Find<UIButtonValidate>()!.Node.Get<UILocalizedText>()!;
        GE.GetOrCreate<GameGameEvent>().onMyOnlineGamesUpdated += MyTurn;
    }

    protected override void OnDestroy()
    {
        GE.GetOrCreate<GameGameEvent>().onMyOnlineGamesUpdated -= MyTurn;
        base.OnDestroy();
    }

    /// <summary>Offers to go on with the present game, if the last list of the player's games says that he can.</summary>
    public void MyTurn()
    {
        if (Waiting is not { } header)
        {
            Remind();
            Hide();
            return;
        }

        bool isOver = header.status == GameStatusType.Finished;
        goOn.key = isOver ? "YourTurnToPlaySubWindow_See" : "YourTurnToPlaySubWindow_Load";
        title.Text = L.Str(isOver ? "YourTurnToPlaySubWindow_Over" : "YourTurnToPlaySubWindow");
        text.Text = header.HasOpponentGivenUp ? L.Str("OnlineGame_OpponentGaveUp", RichText.Escape(header.GetFirstOpponent(null)!.name)) : L.Str(isOver ? "OnlineGame_Over" : "OnlineGame_YourTurnToPlay");
        if (isVisible || Scene.Time < silentUntil || IsPlayerBusy) return;

        silentUntil = Scene.Time + UntilAskedAgain;
        SoundManager.Instance.PlayAudioClip("Morse1");
        GD.hud?.ShowSubWindow(this);
    }

    /// <summary>The player wants to know now.</summary>
    public void Remind() => silentUntil = 0;

    /// <summary>Who reads, writes or watches a battle goes on with it first.</summary>
    static bool IsPlayerBusy => GD.hud is { } hud && (hud.CurrentWindow() != null || hud.CurrentSubWindow() is { } open && !open.AllowsKeyShortcuts());

    /// <summary>The present game as it stands on the server, when the player can go on there or see its end.</summary>
    internal static GameHeader? Waiting
    {
        get
        {
            var runtime = GE.GetOrCreate<RuntimeGameEvent>();
            if (!runtime.gameBegan && !runtime.gameEnded || GD.GameHeader() is not { status: not GameStatusType.Finished } header || !GD.ReadOnlyMode()) return null;

            var player = header.SideOfThePlayerOnThisDevice();
            return GameManager.MyTurnGames().Select(game => game.header)
                .FirstOrDefault(waiting => waiting?.gameName == header.gameName && (waiting.activeSide == player || waiting.status == GameStatusType.Finished));
        }
    }

    /// <summary>It stays until the game is there to be loaded.</summary>
    public override void OnConfirm()
    {
        UISounds.Press();
        GD.hud?.LoadSameGame();
    }

    public override void OnCancel()
    {
        UISounds.Click();
        Hide();
    }
}
