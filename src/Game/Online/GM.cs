using static Zorvik.GameManagerReturnType;

namespace Zorvik;

/// <summary>The online games. Each operation returns at once and reports in a later frame.</summary>
public static class GM
{
    public static void CreateCloudGame(GameHeader header, PostGameCallback callback) => Later(callback);

    public static void GetCloudGame(string gameName, GetGameCallback callback) => Later(type => callback(type, null));

    public static void LoadSavedGame(GameHeader header, GetGameCallback callback) => Later(type => callback(type, null));

    public static void JoinCloudGame(GameHeader header, PostGameCallback callback) => Later(callback);

    public static void GetNewCloudGames(GetGamesCallback callback) => Later(type => callback(type, null));

    public static void GetMyCloudGames(string userCloudID, string? except, GetGamesCallback callback) => Later(type => callback(type, null));

    /// <summary>Looks in which games it is the player's turn, but for the excluded one.</summary>
    public static void RefreshMyOnlineGames(string? except = null) { }

    public static void SaveCloudGame(OnlineGame game, PostGameCallback callback) => Later(callback);

    public static void SaveCloudGameTempMessages(OnlineGame game, PostGameCallback callback) => Later(callback);

    public static void SaveCloudGameEmailMessageId(string? messageId, PostGameCallback callback) => Later(callback);

    public static void DeleteCloudGameEmailMessageId(OnlineGame game, PostGameCallback callback) => Later(callback);

    public static void SaveCloudGameReminder(OnlineGame game, PostGameCallback callback) => Later(callback);

    public static void SaveCloudGamePlayers(OnlineGame game, PostGameCallback callback) => Later(callback);

    /// <summary>Writes the options of a game that waits for an opponent, and nothing else.</summary>
    public static void SaveCloudGameOptions(GameHeader header, PostGameCallback callback) => Later(callback);

    /// <summary>Gives a game up that isn't being played on this device, and tells the opponent.</summary>
    public static void SurrenderCloudGame(GameHeader header, PostGameCallback callback) => Later(callback);

    /// <param name="copy">With a cloned header.</param>
    public static void DuplicateCloudGame(OnlineGame copy, PostGameCallback callback) => Later(callback);

    public static void DeleteCloudGame(string gameName, PostGameCallback callback) => Later(callback);

    public static void DeleteAllMyCloudGames(string userCloudID, PostGameCallback callback) => Later(callback);

    internal static Task<GameManagerReturnType> DeleteAllGamesOf(string userCloudID) => Task.FromResult(ERROR);

    public static void DeleteOutdatedCloudGames() { }

    public static void GetStatistics(GetStatisticsCacheCallback callback) => Later(type => callback(type, null));

    public static string ErrorMessage(GameManagerReturnType type) => L.Str("CloudError_" + type);

    static void Later(PostGameCallback callback) => UM.Report(Task.FromResult(ERROR), type => callback(type));
}

/// <summary>The requests about online games.</summary>
public static class GameManager
{
    /// <summary>The running games in which this device's player is to play.</summary>
    public static List<OnlineGame> myTurnGames = [];

    public static List<OnlineGame> MyTurnGames() => myTurnGames;

    public static void SetMyTurnGames(List<OnlineGame> games) => myTurnGames = games;

    public static void AddMyTurnGame(OnlineGame game) => myTurnGames.Add(game);

    public static void RemoveMyTurnGame(OnlineGame game) => myTurnGames.Remove(game);

    public static void ClearMyTurnGames() => myTurnGames = [];

    public static int OutdatedThresholdDays => 30;
}
