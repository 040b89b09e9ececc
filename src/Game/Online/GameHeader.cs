using System.Globalization;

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

    /// <summary>The players keep the sides they have.</summary>
    public static GameHeader BuildGameHeader(Player player1, Player player2, Scenario scenario, GameType gameType) => new()
    {
        players = [player1, player2],
        activeSide = scenario.Side(0),
        scenarioTitle = scenario.title,
        gameName = $"{scenario.title}-{DateTime.Now.ToString("yyyyMMdd HHmmss", CultureInfo.InvariantCulture)}",
        lastUpdated = Now,
        gameType = gameType,
    };

    /// <summary>The header of a copy of the game, with the same players. It has no name until the copy is stored.</summary>
    public GameHeader Clone()
    {
        var copy = (GameHeader)MemberwiseClone();
        copy.gameName = "";
        copy.lastUpdated = Now;
        copy.lastReminder = 0;
        return copy;
    }

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>A finished game stays finished, however often it is looked at.</summary>
    public void StartGame()
    {
        if (status == GameStatusType.New) status = GameStatusType.Ongoing;
    }

    public void EndGame() => status = GameStatusType.Finished;

    /// <summary>This device's player gives up.</summary>
    public void Surrender()
    {
        status = GameStatusType.Finished;
        victoriusSide = (GetFirstOpponent(null) ?? players[0]).side;
        victoryLevel = Constants.Victory_Surrender;
    }

    /// <summary>Without another turn, this device's player has won.</summary>
    public bool HasOpponentGivenUp => status == GameStatusType.Finished && victoryLevel == Constants.Victory_Surrender
        && victoriusSide == SideOfThePlayerOnThisDevice() && GetFirstOpponent(null) != null;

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

    /// <summary>Who has no identifier is nobody: not the player on this device, and not the one on a free seat.</summary>
    public Player? GetPlayerByCloudID(string cloudID) => cloudID == "" ? null : players.Find(player => player.cloudID == cloudID);

    /// <summary>The first player other than the given one, or other than this device's when none is given.</summary>
    public Player? GetFirstOpponent(Player? myPlayer)
    {
        myPlayer ??= PlayerOnThisDevice();
        if (myPlayer == null) return null;
        return gameType switch
        {
            GameType.PBEM => Filed(players.Find(player => player.email != myPlayer.email)),
            GameType.Online => players.Find(player => player.cloudID != myPlayer.cloudID),
            _ => null,
        };
    }

    public bool IsPlayerActiveSide() => SideOfThePlayerOnThisDevice() == activeSide;

    /// <summary>Whether this device's player has put the game away.</summary>
    public bool HasPlayerAchivedThisGame() => GetPlayerByCloudID(UD.GetOnlineUser().cloudID) is { archived: true };

    public bool MayDelete()
    {
        if (gameType == GameType.PBEM) return true;
        return status == GameStatusType.New ? IsPlayerPartOfThisGame() || IsCreatedOnThisDevice()
            : players.Count > 0 && players.TrueForAll(player => player.archived);
    }

    public bool MayArchive() => status == GameStatusType.Finished || MayDelete();

    public bool MayBeJoinedOnThisDevice() => status == GameStatusType.New && gameType == GameType.Online && !IsCreatedOnThisDevice();

    bool IsCreatedOnThisDevice() => GetCreatorPlayer() is { cloudID: not "" } creator && creator.cloudID == UD.GetOnlineUser().cloudID;

    /// <summary>Gives the creator a side and the opponent the other. A draw can wait until the game begins.</summary>
    public void AssignSideToPlayers(Scenario scenario, SideType side, bool resolveRandomSides)
    {
        if (GetCreatorPlayer() is not { } creator) return;

        bool isDrawn = side is SideType.Both or SideType.Random;
        if (isDrawn && resolveRandomSides) side = scenario.Sides()[DiceUtil.DX(scenario.Sides().Count) - 1];
        creator.side = side;
        if (GetFirstOpponent(creator) is { } opponent) opponent.side = isDrawn && !resolveRandomSides ? side : Side.Opposite(side);
    }

    /// <summary>The address book knows everybody whom one plays by e-mail, maybe under a better name.</summary>
    static Player? Filed(Player? opponent)
    {
        if (opponent == null) return null;

        UD.AddPlayer(opponent);
        if (UD.shared.GetPlayer(opponent.email) is { user.name: not "" } known) opponent.user.name = known.user.name;
        return opponent;
    }

    /// <summary>The names of the options, without the mark of those still to be confirmed.</summary>
    public List<string> GetOptionNames() =>
        [.. options.Split(Constants.Separator).Select(option => option.Split(Constants.OptionToBeConfirmed)[0]).Where(name => name != "")];
}
