namespace Zorvik;

/// <summary>The two-player game being set up or played: its header and the chosen opponent.</summary>
public sealed class MultiPlayerGameEvent : GameEvent
{
    public HandlerList? onMultiPlayerActivated, onMultiPlayerDeActivated, onMultiPlayerCreated, onPBEMActivated,
        onPBEMDeActivated, onOpponentToPlay, onOpponentSelected, onSurrender, onTooManyOnlineGamesStarted;

    /// <summary>Kept for the screens.</summary>
    public Scenario? selectedScenario;

    public GameHeader? gameHeader { get; private set; }

    public Player? selectedOpponent { get; private set; }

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

    /// <summary>Hands the turn over, and asks the mail service to tell the opponent.</summary>
    public void OpponentToPlay()
    {
        onOpponentToPlay.Tell();
        MM.SendGameDataToOpponentByEmail(OpponentEmail(), null);
    }

    public void OnLineGamesLimitReached() => onTooManyOnlineGamesStarted.Tell();

    /// <summary>Ends the two-player game, either by its result or because this device's player gives up.</summary>
    public void EndOnlineGame(bool surrender) => EndOnlineGame(surrender, SurrenderMessage, onSurrender);

    static LogEvent SurrenderMessage(string message, SideType side)
    {
        var entry = new MessageLogEvent { sendingSide = side, side = SideType.Both };
        entry.SetMessage(message);
        entry.ThisHasJustBeenReadByThisSide(side);
        return entry;
    }

    internal void EndOnlineGame(bool surrender, Func<string, SideType, LogEvent> surrenderEntry, HandlerList? onSurrender)
    {
        LogUtil.LogMessage("end of the game");
        var header = gameHeader ?? throw new InvalidOperationException("There is no two-player game to end.");
        header.status = GameStatusType.Finished;
        if (surrender)
        {
            RecordSurrender(header, surrenderEntry);
            onSurrender.Tell();
        }
        else
        {
            header.victoriusSide = GD.scenario.VictoriusSide();
            header.victoryLevel = GD.scenario.Result();
        }
        GD.Save();
    }

    void RecordSurrender(GameHeader header, Func<string, SideType, LogEvent> surrenderEntry)
    {
        header.victoriusSide = (header.GetFirstOpponent(null) ?? header.players[0]).side;
        header.victoryLevel = Constants.Victory_Surrender;

        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        string message = L.Str(Side.TranslationKey_The(side)) + L.Str("Log_Surrender");
        GD.AddLogEvent(surrenderEntry(message, side));
        MM.SendGameDataToOpponentByEmail(OpponentEmail(), message);
    }
}
