using System.Text.Json;
using static Zorvik.CloudUtil;
using static Zorvik.GameManagerReturnType;

namespace Zorvik;

/// <summary>The requests about online games. None throws: each tells how it ended.</summary>
public static class GameManager
{
    public const int OutdatedThresholdDays = 30;

    const int SecondsPerDay = 86_400;

    /// <summary>Nobody plays on a game that was written before. In seconds since 1970.</summary>
    public static long OutdatedThreshold => DateTimeOffset.UtcNow.ToUnixTimeSeconds() - OutdatedThresholdDays * SecondsPerDay;

    /// <summary>All but the saved game, which is nearly all of a document.</summary>
    static readonly string[] headerFields =
    [
        "lastUpdated", "lastReminder", "players", "playerIds", "activeSide", "scenarioTitle", "status", "day", "hour", "victoriusSide",
        "victoryLevel", "options", "optionsAtRandom", "emailMessageId",
    ];

    /// <summary>The running games in which this device's player is to play.</summary>
    public static List<OnlineGame> myTurnGames = [];

    public static List<OnlineGame> MyTurnGames() => myTurnGames;

    public static void SetMyTurnGames(List<OnlineGame> games) => myTurnGames = games;

    public static void AddMyTurnGame(OnlineGame game) => myTurnGames.Add(game);

    public static void RemoveMyTurnGame(OnlineGame game) => myTurnGames.Remove(game);

    public static void ClearMyTurnGames() => myTurnGames = [];

    // Addresses

    public const string CloudCollectionName = "/games", StatisticsCollectionName = "/stats", StatiticsDocumentName = "main";

    public static string CloudDataBaseURL => FireStoreDatabaseURL() + CloudCollectionName;

    public static string StatisticsCloudDataBaseURL => FireStoreDatabaseURL() + StatisticsCollectionName;

    static string Key => "?key=" + FireBaseProjectWebAPIKey();

    internal static string DocumentURL(string gameName) => $"{CloudDataBaseURL}/{Uri.EscapeDataString(gameName)}{Key}";

    // Single games

    public static async Task<(GameManagerReturnType type, OnlineGame? game)> CreateCloudGame(GameHeader header)
    {
        long begin = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var (type, game) = await Try("Error when creaitng new game", async () =>
            OnlineGame.FromDocument(await Send("CreateCloudGame", "POST", CloudDataBaseURL + Key, header.REST_POST_NewPayLoad(withHeaders: true))));

        // Maybe only the answer was lost, and the player would open a second one.
        if (type == ERROR) game = await FindOpened(begin);
        if (game == null) return (type, null);

        LogUtil.LogMessage("The game was successfully created in the database");
        UD.SetLastGame2P(game.header.gameName);
        return (OK, game);
    }

    /// <param name="since">By this device's clock, as the document has it.</param>
    static async Task<OnlineGame?> FindOpened(long since)
    {
        var (_, games) = await GetNewCloudGames();
        return games?.Find(game => game.header.lastUpdated >= since && game.header.GetCreatorPlayer()!.cloudID == UD.GetOnlineUser().cloudID
            && !UD.shared.onlineGameIDs.Contains(game.header.gameName));
    }

    public static async Task<(GameManagerReturnType type, OnlineGame? game)> GetCloudGame(string gameName)
    {
        // Such a name would ask for something else.
        if (gameName == "" || !gameName.All(char.IsAsciiLetterOrDigit)) return (GAME_NOTFOUND, null);

        var (type, game) = await Try("Error when reading game:" + gameName, async () =>
        {
            var answer = await Send("GetCloudGame", "GET", DocumentURL(gameName));
            return await Task.Run(() => OnlineGame.FromDocument(answer));
        });
        if (game != null) LogUtil.LogMessage("The game was successfully retieved from database");
        return (type, game);
    }

    public static Task<GameManagerReturnType> SaveCloudGameEmailMessageId(OnlineGame game) => Write(game.header, "email message Id",
        game.REST_PATCH_EmailMessageIdQueryParameters(), game.REST_PATCH_EmailMessageIdPayLoad(withHeaders: true),
        "The game email messgae id was successfully updated in the database", "Error when saving game mail message id" + game.emailMessageId);

    public static Task<GameManagerReturnType> SaveCloudGameReminder(OnlineGame game) => Write(game.header, "reminder",
        game.header.REST_PATCH_ReminderQueryParameters(), game.header.REST_PATCH_ReminderPayLoad(withHeaders: true),
        "The game reminders were successfully updated in the database", "Error when saving game reminder" + game.header.gameName);

    public static Task<GameManagerReturnType> SaveCloudGamePlayers(OnlineGame game) => game.header.players.Count == 0
        ? Task.FromResult(ERROR)
        : Write(game.header, "players",
            game.header.REST_PATCH_PlayersQueryParameters(), game.header.REST_PATCH_PlayersPayLoad(withHeaders: true),
            "The game players were successfully updated in the database", "Error when saving game players" + game.header.gameName);

    public static Task<GameManagerReturnType> SaveCloudGameOptions(GameHeader header) => Write(header, "options",
        header.REST_PATCH_OptionsQueryParameters(), header.REST_PATCH_OptionsPayLoad(withHeaders: true),
        "The game options were successfully updated in the database", "Error when saving game options" + header.gameName);

    /// <summary>Takes the second seat, unless the document has changed since it was read.</summary>
    public static async Task<(GameManagerReturnType type, OnlineGame? game)> TakeSeat(OnlineGame game) => await Try("Error when joining game:" + game.header.gameName, async () =>
    {
        string uri = $"{DocumentURL(game.header.gameName)}&{game.header.REST_PATCH_PlayersQueryParameters()}&currentDocument.updateTime={Uri.EscapeDataString(game.updateTime)}";
        return OnlineGame.FromDocument(await Send("SaveCloudGame players", "PATCH", uri, game.header.REST_PATCH_PlayersPayLoad(withHeaders: true)));
    });

    public static async Task<GameManagerReturnType> DeleteCloudGame(string gameName)
    {
        var type = await Try("Error when deleting a game:" + gameName, () => Send("DeleteCloudGame", "DELETE", DocumentURL(gameName)));
        if (type == OK) LogUtil.LogMessage("The game was successfully deleted from the database");
        return type;
    }

    static async Task<GameManagerReturnType> Write(GameHeader header, string what, string mask, string body, string success, string failure)
    {
        var type = await Try(failure, () => Send("SaveCloudGame " + what, "PATCH", $"{DocumentURL(header.gameName)}&{mask}", body));
        if (type == OK) LogUtil.LogMessage(success);
        return type;
    }

    // Lists

    /// <summary>The games that wait for a second player.</summary>
    public static async Task<(GameManagerReturnType type, List<OnlineGame>? games)> GetNewCloudGames()
    {
        var (type, games) = await Query("GetNewCloudGames", "Error when reading new games", $"{Filter("status", "EQUAL", "New")}, {Order("lastUpdated")}");
        games?.RemoveAll(game => game.header.GetCreatorPlayer() is not { cloudID: not "" });
        if (games != null) LogUtil.LogMessage("Games were successfully retieved from database");
        return (type, games);
    }

    /// <summary>
    /// The games in which a player has a seat, or one is kept for him: running ones first, without those that he has put
    /// away. They come without their saved games.
    /// </summary>
    /// <param name="except">The name of a game to leave out.</param>
    public static async Task<(GameManagerReturnType type, List<OnlineGame>? games)> GetMyCloudGames(string userCloudID, string? except)
    {
        var (type, games) = await Query("GetMyCloudGames", "Error when reading my games",
            $"{Select(headerFields)}, {Filter("playerIds", "ARRAY_CONTAINS", userCloudID)}, {Order("status", "lastUpdated")}");
        games?.RemoveAll(game => game.header.gameName == except || game.header.HasPlayerAchivedThisGame());
        if (games != null) LogUtil.LogMessage("My Games were successfully retieved from database");
        return (type, games);
    }

    public static async Task<(GameManagerReturnType type, List<OnlineGame>? games)> GetOutdatedCloudGames()
    {
        var (type, games) = await Query("GetNewCloudGames", "Error when reading outdated games", $"{Select(headerFields)}, {Filter("lastUpdated", "LESS_THAN", OutdatedThreshold)}");
        if (games != null) LogUtil.LogMessage("Games were successfully retieved from database");
        return (type, games);
    }

    static string Condition(string field, string op, object value) =>
        $"\"fieldFilter\": {{ \"field\": {{ \"fieldPath\": \"{field}\" }}, \"op\": \"{op}\", \"value\": {{ "
        + (value is string text ? $"\"stringValue\": \"{Escape(text)}\"" : $"\"integerValue\": \"{value}\"") + " } }";

    static string Filter(string field, string op, object value) => $"\"where\": {{ {Condition(field, op, value)} }}";

    static string Order(params string[] fields) =>
        $"\"orderBy\": [{string.Join(", ", fields.Select(field => $"{{ \"field\": {{ \"fieldPath\": \"{field}\" }}, \"direction\": \"DESCENDING\" }}"))}]";

    static string Select(params string[] fields) =>
        $"\"select\": {{ \"fields\": [{string.Join(", ", fields.Select(field => $"{{ \"fieldPath\": \"{field}\" }}"))}] }}";

    static async Task<(GameManagerReturnType type, List<OnlineGame>? games)> Query(string name, string failureText, string conditions) => await Try(failureText, async () =>
    {
        var answer = await Send(name, "POST", FireStoreQueryURL(),
            $"{{ \"structuredQuery\": {{ \"from\": [{{ \"collectionId\": \"games\", \"allDescendants\": false }}], {conditions} }} }}");
        return await Task.Run(() => answer.EnumerateArray().Where(entry => entry.TryGetProperty(FireStoreResponseJSON_Document, out _)).Select(Read).OfType<OnlineGame>().ToList());
    });

    // One document that nobody can read doesn't spoil the list.
    static OnlineGame? Read(JsonElement entry)
    {
        try
        {
            return OnlineGame.FromDocument(entry);
        }
        catch (Exception e)
        {
            LogUtil.LogMessage("A game is left out of the list: " + e.Message);
            return null;
        }
    }

    // Statistics

    public static async Task<(GameManagerReturnType type, OnlineGameStatisticsCache? cache)> ReadStatisticsCache()
    {
        var (cache, type) = await CloudUtil.Try("Error when reading stats:", async () =>
        {
            var answer = await Send("GetCloudGame", "GET", $"{StatisticsCloudDataBaseURL}/{StatiticsDocumentName}{Key}");
            return OnlineGameStatisticsCache.FromJSON(answer.GetProperty(FireStoreResponseJSON_Fields));
        }, failure => failure is RequestFailure { Status: 404 } ? CACHE_NOTFOUND : ErrorTypeFromException(failure));
        if (cache == null) return (type, null);

        LogUtil.LogMessage("Stats Cache was successfully retieved from database");
        return (cache.timestamp < OutdatedThreshold ? EXPIRED_CACHE : OK, cache);
    }

    public static async Task<(GameManagerReturnType type, OnlineGameStatistics? statistics)> GetStatistics()
    {
        string filters = $"\"where\": {{ \"compositeFilter\": {{ \"op\": \"AND\", \"filters\": "
            + $"[{{ {Condition("lastUpdated", "GREATER_THAN", OutdatedThreshold)} }}, {{ {Condition("status", "NOT_EQUAL", "Finished")} }}] }} }}";
        var (type, games) = await Query("GetStats", "Error when reading stats", $"{Select("status", "scenarioTitle", "players", "lastUpdated")}, {filters}");
        if (games == null) return (type, null);

        LogUtil.LogMessage("Stats were successfully retieved from database");
        var statistics = new OnlineGameStatistics();
        foreach (var game in games) statistics.AddGameHeader(game.header);
        return (OK, statistics);
    }

    public static async Task<GameManagerReturnType> SaveStatisticsCache(OnlineGameStatisticsCache cache)
    {
        var type = await Try("Error when caching stats:", () =>
            Send("SaveStatsCache", "PATCH", $"{StatisticsCloudDataBaseURL}/{StatiticsDocumentName}{Key}", cache.REST_POST_PayLoad(withHeaders: true)));
        if (type == OK) LogUtil.LogMessage("Stats was successfully cached in the database");
        return type;
    }

    // Sending, and what goes wrong

    // The log names no bodies: they hold addresses and whole games.
    static Task<JsonElement> Send(string name, string method, string uri, string body = "")
    {
        LogUtil.LogMessage($"{name} req={Web.Address(uri)}");
        return Request(method, uri, body, FirestoreAuthHeader());
    }

    static async Task<GameManagerReturnType> Try(string failureText, Func<Task<JsonElement>> request) =>
        (await Try<object>(failureText, async () => await request())).type;

    static async Task<(GameManagerReturnType type, T? result)> Try<T>(string failureText, Func<Task<T>> request) where T : class
    {
        var (result, type) = await CloudUtil.Try(failureText, request, ErrorTypeFromException);
        return (type, result);
    }

    public static GameManagerReturnType ErrorTypeFromException(Exception? error) => error is not RequestFailure { Status: > 0 } refusal ? ERROR : refusal.Status switch
    {
        403 => FORBIDDEN,
        401 => UNAUTHENTICATED,
        _ => ParseReturnType(refusal.Message),
    };

    public static GameManagerReturnType ParseReturnType(string message) => TypeNamedIn(message, ERROR);

    public static string ErrorMessage(GameManagerReturnType type) => CloudUtil.ErrorMessage(type, isUnknown: type is ERROR or USER_NOTRECORDED);
}
