namespace Zorvik;

/// <summary>
/// The game that the menus prepare: its type and scenario. Header and opponent are those of
/// <see cref="MultiPlayerGameEvent"/>, so that both always tell the same.
/// </summary>
public sealed class GameGameEvent : GameEvent
{
    public HandlerList? onScenarioSelected, onGameTypeSelected, onMyOnlineGamesUpdated;

    // One list each, whichever of the two events somebody has joined

    public HandlerList? onMultiPlayerActivated
    {
        get => TwoPlayerGame.onMultiPlayerActivated;
        set => TwoPlayerGame.onMultiPlayerActivated = value;
    }

    public HandlerList? onMultiPlayerDeActivated
    {
        get => TwoPlayerGame.onMultiPlayerDeActivated;
        set => TwoPlayerGame.onMultiPlayerDeActivated = value;
    }

    public HandlerList? onOpponentToPlay
    {
        get => TwoPlayerGame.onOpponentToPlay;
        set => TwoPlayerGame.onOpponentToPlay = value;
    }

    public HandlerList? onOpponentSelected
    {
        get => TwoPlayerGame.onOpponentSelected;
        set => TwoPlayerGame.onOpponentSelected = value;
    }

    public HandlerList? onSurrender
    {
        get => TwoPlayerGame.onSurrender;
        set => TwoPlayerGame.onSurrender = value;
    }

    public HandlerList? onTooManyOnlineGamesStarted
    {
        get => TwoPlayerGame.onTooManyOnlineGamesStarted;
        set => TwoPlayerGame.onTooManyOnlineGamesStarted = value;
    }

    public Scenario? selectedScenario;
    public GameType type = Zorvik.GameType.Undefined;

    static MultiPlayerGameEvent TwoPlayerGame => GE.GetOrCreate<MultiPlayerGameEvent>();

    public GameHeader? gameHeader => TwoPlayerGame.gameHeader;

    public Player? selectedOpponent => TwoPlayerGame.selectedOpponent;

    public void SetGameHeader(GameHeader? header) => TwoPlayerGame.SetGameHeader(header);

    public void ResetGameHeader() => TwoPlayerGame.ResetGameHeader();

    public void ResetSelectedOpponent() => SelectOpponent(null);

    public void SelectOpponent(Player? player)
    {
        TwoPlayerGame.SetOpponent(player);
        onOpponentSelected.Tell();
    }

    /// <summary>The type of the header's game, else the chosen one, else that of the game being played.</summary>
    public GameType GameType()
    {
        if (gameHeader is { gameType: not Zorvik.GameType.Undefined }) return gameHeader.gameType;
        if (type != Zorvik.GameType.Undefined) return type;
        return GD.scenario?.gameType ?? Zorvik.GameType.Undefined;
    }

    public void SetGameType(GameType type, bool notify)
    {
        this.type = type;
        if (type != Zorvik.GameType.Online) ResetGameHeader();
        if (notify) onGameTypeSelected.Tell();
    }

    public void ActivateMultiPlayer(bool state)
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

    public void SelectScenario(Scenario? scenario)
    {
        selectedScenario = scenario;
        onScenarioSelected.Tell();
    }

    public void SendMyOnlineGmaesUpdated() => onMyOnlineGamesUpdated.Tell();

    public SideType SidePlayedByHumanPlayerOnThisDevice()
    {
        if (gameHeader == null) return SideType.None;

        var player = gameHeader.gameType == Zorvik.GameType.Online ? gameHeader.PlayerOnThisDevice() : null;
        return player?.side ?? gameHeader.activeSide;
    }

    public string? OpponentEmail() => TwoPlayerGame.OpponentEmail();

    public void OpponentToPlay() => TwoPlayerGame.OpponentToPlay();

    public void OnLineGamesLimitReached() => onTooManyOnlineGamesStarted.Tell();

    public void EndOnlineGame(bool surrender) => TwoPlayerGame.EndOnlineGame(surrender, SurrenderEntry);

    static LogEvent SurrenderEntry(SideType side)
    {
        var entry = new SurrenderLogEvent { side = SideType.Both, surrenderedSide = side };
        entry.ThisHasJustBeenReadByThisSide(side);
        return entry;
    }

    // Only the scenario: by the time the bus is reset, the next game's header may already be set.
    public override void Reset() => selectedScenario = null;
}
