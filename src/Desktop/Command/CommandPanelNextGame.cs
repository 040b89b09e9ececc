namespace Zorvik;

/// <summary>Another online game waits for the player, who has nothing to do in this one.</summary>
public sealed class CommandPanelNextGame : CommandPanelButton
{
    protected override void OnCreate()
    {
        base.OnCreate();
        this.Show(false);

        // Also while it is hidden, or it would never hear that it is wanted.
        var games = GE.GetOrCreate<GameGameEvent>();
        games.onMyOnlineGamesUpdated += UpdateView;
        games.onOpponentToPlay += UpdateView;
        games.onSurrender += UpdateView;
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame += UpdateView;
    }

    protected override void OnDestroy()
    {
        var games = GE.GetOrCreate<GameGameEvent>();
        games.onMyOnlineGamesUpdated -= UpdateView;
        games.onOpponentToPlay -= UpdateView;
        games.onSurrender -= UpdateView;
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame -= UpdateView;
    }

    public override void UpdateView()
    {
        bool wasShown = Node.Active;
        this.Show(IsWanted);
        if (!wasShown && Node.Active) SoundManager.Instance.PlayAudioClip("Morse2");
        SetEmphasize(true);
    }

    static bool IsWanted
    {
        get
        {
            var runtime = GE.GetOrCreate<RuntimeGameEvent>();
            if (!runtime.gameBegan && !runtime.gameEnded || !GD.IsMultiPlayerGame()) return false;
            if (!GD.GameSequence().GameEnds() && !GD.ReadOnlyMode()) return false;

            return GameManager.myTurnGames.Exists(game => game.header?.gameName != GD.GameHeader()?.gameName);
        }
    }

    public override void OnLeftClick()
    {
        base.OnLeftClick();
        GD.hud?.GoToNextGame();
    }
}
