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
public partial class GameHeader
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

    /// <summary>In seconds since 1970; 0 for never.</summary>
    public long lastUpdated, lastReminder;

    public void StartGame() => status = GameStatusType.Ongoing;

    public void EndGame() => status = GameStatusType.Finished;

    public bool IsMultiPlayerGame()
    {
        if (gameType == GameType.Online) return true;
        return gameType != GameType.Solo && players.Count >= 2 && players.TrueForAll(player => player.email != "");
    }

    /// <summary>Null when nobody in this game plays on this device.</summary>
    public Player? PlayerOnThisDevice() => gameType switch
    {
        GameType.PBEM => GetPlayerByEmail(UD.shared.email),
        GameType.Online => GetPlayerByCloudID(UD.GetOnlineUser().cloudID),
        _ => null,
    };

    public SideType SideOfThePlayerOnThisDevice() => PlayerOnThisDevice()?.side ?? SideType.None;

    public bool IsPlayerPartOfThisGame() => SideOfThePlayerOnThisDevice() != SideType.None;

    public Player? GetCreatorPlayer() => players.FirstOrDefault();

    public Player? GetPlayerByEmail(string email) => players.Find(player => player.email == email);

    public Player? GetPlayerByCloudID(string cloudID) => players.Find(player => player.cloudID == cloudID);

    /// <summary>The first player other than the given one, or other than this device's when none is given.</summary>
    public Player? GetFirstOpponent(Player? myPlayer)
    {
        myPlayer ??= PlayerOnThisDevice();
        if (myPlayer == null) return null;
        return gameType switch
        {
            GameType.PBEM => players.Find(player => player.email != myPlayer.email),
            GameType.Online => players.Find(player => player.cloudID != myPlayer.cloudID),
            _ => null,
        };
    }

    /// <summary>The names of the options, without the mark of those still to be confirmed.</summary>
    public List<string> GetOptionNames() =>
        [.. options.Split(Constants.Separator).Select(option => option.Split(Constants.OptionToBeConfirmed)[0]).Where(name => name != "")];
}
