namespace Zorvik;

/// <summary>The course of a game: its begin, its turns as they go by, and its end.</summary>
public sealed class RuntimeGameEvent : GameEvent
{
    public HandlerList? onBeginGame, onPauseGame, onEndGame, onNextSegment, onNextPhase, onPlayerPhase, onReadWriteError;

    /// <summary>A segment has thrown: the game stands still, and none of its later saves would be worth anything.</summary>
    public HandlerList? onGameStopped;

    /// <summary>Stays until the player has been told, also of an error that nobody was there to hear of.</summary>
    public bool hasReadWriteError { get; set; }

    int skippedHours;

    /// <summary>A game is being played.</summary>
    public bool gameBegan { get; private set; }

    public bool gameEnded { get; private set; }

    public int GetSkippedHours() => skippedHours;

    public void SetSkippedHours(int value) => skippedHours = value;

    public void SendNextSegment() => onNextSegment.Tell();

    public void SendNextPhase() => onNextPhase.Tell();

    /// <summary>A human player is to act.</summary>
    public void SendPlayerPhase() => onPlayerPhase.Tell();

    /// <summary>Starts the loaded game, then tells of it: who listens finds the sequence running.</summary>
    public void SendBeginGame()
    {
        LogUtil.LogMessage("Send Begin Game");
        gameBegan = true;
        if (GD.IsMultiPlayerGame()) GD.GameHeader()?.StartGame();
        GameData.Instance.OnBeginGame();
        onBeginGame.Tell();
    }

    public void SendPauseGame() => onPauseGame.Tell();

    public void SendEndGame()
    {
        // First, so that who listens still sees the game that has been played.
        onEndGame.Tell();

        gameBegan = false;
        gameEnded = true;
        if (GD.IsMultiPlayerGame()) GD.GameHeader()?.EndGame();
    }

    /// <summary>The player is back at the main menu.</summary>
    public void QuitCurrentGame()
    {
        LogUtil.LogMessage("Quit Current Game");
        gameBegan = false;
        gameEnded = false;
    }

    /// <summary>The system refused access to a file of the game or the player.</summary>
    public void SendReadWriteError()
    {
        LogUtil.LogMessage("SendReadWriteError", LogType.Error);
        hasReadWriteError = true;
        onReadWriteError.Tell();
    }
}
