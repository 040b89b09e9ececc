namespace Zorvik;

/// <summary>The two-player game being set up or played: its header and the chosen opponent.</summary>
public sealed class MultiPlayerGameEvent : GameEvent
{
    public HandlerList? onMultiPlayerActivated, onMultiPlayerDeActivated, onMultiPlayerCreated, onPBEMActivated,
        onPBEMDeActivated, onOpponentToPlay, onOpponentSelected, onSurrender, onTooManyOnlineGamesStarted, onNotice, onNoticeOutdated;

    /// <summary>Kept for the screens.</summary>
    public Scenario? selectedScenario;

    public GameHeader? gameHeader { get; private set; }

    public Player? selectedOpponent { get; private set; }

    /// <summary>What the player must know of the online game: the key of a text.</summary>
    public string notice { get; private set; } = "";

    /// <summary>Whom that text names.</summary>
    public string[] noticeNames { get; private set; } = [];

    public void SetGameHeader(GameHeader? header) => gameHeader = header;

    public void ResetGameHeader() => gameHeader = null;

    public void ResetSelectedOpponent() => selectedOpponent = null;

    public void SelectOpponent(Player? player)
    {
        SetOpponent(player);
        onOpponentSelected.Tell();
    }

    internal void SetOpponent(Player? player) => selectedOpponent = player;

    public GameType GameType() => gameHeader?.gameType ?? Zorvik.GameType.Solo;

    public void ActivateMultiPlayer(bool state, bool PBEM)
    {
        if (PBEM) ActivateByEmail(state);
        else ActivateOnline(state);
    }

    void ActivateByEmail(bool state)
    {
        if (state)
        {
            onPBEMActivated.Tell();
            return;
        }

        onPBEMDeActivated.Tell();
        if (GameType() == Zorvik.GameType.PBEM) ResetGameHeader();
    }

    void ActivateOnline(bool state)
    {
        if (state)
        {
            ResetSelectedOpponent();
            onMultiPlayerActivated.Tell();
            return;
        }

        onMultiPlayerDeActivated.Tell();
        if (GameType() == Zorvik.GameType.Online) SetAsSolo();
    }

    public void SetAsSolo()
    {
        ResetGameHeader();
        ResetSelectedOpponent();
    }

    /// <summary>The game stands: its options become the ones that the player prefers for the scenario.</summary>
    public void CreateMultiPlayer()
    {
        onMultiPlayerCreated.Tell();
        if (gameHeader is { optionsAtRandom: false })
            UD.RecordOptionsPreferences(gameHeader.scenarioTitle, gameHeader.GetOptionNames());
    }

    /// <summary>Who is none of the players sees the game as the side that is to play.</summary>
    public SideType SidePlayedByHumanPlayerOnThisDevice() =>
        gameHeader == null ? SideType.None : gameHeader.PlayerOnThisDevice()?.side ?? gameHeader.activeSide;

    /// <summary>Empty without a two-player game; null when the game has no opponent yet.</summary>
    public string? OpponentEmail() => gameHeader == null ? "" : gameHeader.GetFirstOpponent(null)?.email;

    /// <summary>The turn has gone to the other device. The mail follows once the server has the game.</summary>
    public void OpponentToPlay() => onOpponentToPlay.Tell();

    public void TellPlayer(string key, params string[] names)
    {
        (notice, noticeNames) = (key, names);
        onNotice.Tell();
    }

    /// <summary>What the player was told last isn't so any more, if it was this.</summary>
    public void TakeBack(string key)
    {
        if (notice == key) onNoticeOutdated.Tell();
    }

    public void OnLineGamesLimitReached() => onTooManyOnlineGamesStarted.Tell();

    /// <summary>Ends the two-player game, either by its result or because this device's player gives up.</summary>
    public void EndOnlineGame(bool surrender) => EndOnlineGame(surrender, SurrenderMessage);

    static LogEvent SurrenderMessage(SideType side)
    {
        var entry = new MessageLogEvent { sendingSide = side, side = SideType.Both, isSurrender = true };
        entry.ThisHasJustBeenReadByThisSide(side);
        return entry;
    }

    internal void EndOnlineGame(bool surrender, Func<SideType, LogEvent> surrenderEntry)
    {
        LogUtil.LogMessage("end of the game");
        var header = gameHeader ?? throw new InvalidOperationException("There is no two-player game to end.");
        if (surrender)
        {
            Surrender(header, surrenderEntry);
            onSurrender.Tell();
        }
        else
        {
            header.status = GameStatusType.Finished;
            header.victoriusSide = GD.scenario.VictoriusSide();
            header.victoryLevel = GD.scenario.Result();
        }
        GD.Save();
    }

    static void Surrender(GameHeader header, Func<SideType, LogEvent> surrenderEntry)
    {
        header.Surrender();
        var entry = surrenderEntry(GD.SidePlayedByHumanPlayerOnThisDevice());

        // Nobody saves the game any more, so the last word travels beside it.
        if (entry is MessageLogEvent message) GD.AddTempMessage(message);
        else GD.AddLogEvent(entry);
        if (header.gameType == Zorvik.GameType.Online) GM.SurrenderCloudGame(header, type => LogUtil.LogMessage("Surrender=" + type));
    }
}
