namespace Zorvik;

/// <summary>How an operation on online games ended.</summary>
public enum GameManagerReturnType
{
    OK,
    GAME_NOTFOUND,
    GAME_STARTED,
    NOTLOGGUEDIN,
    UNAUTHENTICATED,
    OPERATION_NOT_ALLOWED,
    TOO_MANY_ATTEMPTS_TRY_LATER,
    INVALID_ID_TOKEN,
    CREDENTIAL_TOO_OLD_LOGIN_AGAIN,
    TOKEN_EXPIRED,
    USER_NOTRECORDED,
    FORBIDDEN,
    EXPIRED_CACHE,
    CACHE_NOTFOUND,
    ERROR,
    SERVER_BUSY,
    SERVER_FULL,
    TOO_MANY_GAMES,
}

// Each is called once for an operation, on the main loop.
public delegate void PostGameCallback(GameManagerReturnType returnType);
public delegate void GetGameCallback(GameManagerReturnType returnType, OnlineGame? game);
public delegate void GetGamesCallback(GameManagerReturnType returnType, List<OnlineGame>? games);
public delegate void GetStatisticsCallback(GameManagerReturnType returnType, OnlineGameStatistics? statistics);
public delegate void GetStatisticsCacheCallback(GameManagerReturnType returnType, OnlineGameStatisticsCache? cache);
public delegate void PostStatisticsCacheCallback(GameManagerReturnType returnType);
