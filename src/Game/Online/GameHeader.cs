namespace Zorvik;

public enum GameType
{
    Solo,
    PBEM,
    Online,
    OnlineWaitingForOpponent,
    Undefined,
}

public enum GameStatusType
{
    New,
    Ongoing,
    Finished,
}

/// <summary>The frame of a two-player game: who plays, whose turn it is, how it ended.</summary>
public class GameHeader
{
    public GameType gameType = GameType.Online;
    public string gameName = "";
    public ScenarioTitle scenarioTitle;
    public string options = "";
    public bool optionsAtRandom;

    /// <summary>The side whose device plays now.</summary>
    public SideType activeSide;
    public List<Player> players = [];
    public GameStatusType status = GameStatusType.New;
    public SideType victoriusSide;

    /// <summary>"Victory_Surrender" when a player gave up.</summary>
    public string? victoryLevel;
    public int day = 1;
    public string hour = "00:00";

    public void StartGame() => status = GameStatusType.Ongoing;

    public void EndGame() => status = GameStatusType.Finished;

    public bool IsMultiPlayerGame()
    {
        if (gameType == GameType.Online) return true;
        return gameType != GameType.Solo && players.Count >= 2 && players.TrueForAll(player => player.email != "");
    }

    /// <summary>None when nobody in this game plays on this device.</summary>
    public SideType SideOfThePlayerOnThisDevice()
    {
        var player = gameType == GameType.PBEM ? GetPlayerByEmail(UD.shared.email) : GetPlayerByCloudID(UD.GetOnlineUser().cloudID);
        return player?.side ?? SideType.None;
    }

    public Player? GetPlayerByEmail(string email) => players.Find(player => player.email == email);

    public Player? GetPlayerByCloudID(string cloudID) => players.Find(player => player.cloudID == cloudID);
}
