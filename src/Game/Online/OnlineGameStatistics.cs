namespace Zorvik;

/// <summary>How busy online play is, counted from the headers of its games.</summary>
public class OnlineGameStatistics
{
    public List<string> activePlayersIds = [];
    public int newGames, ongoingGames;
    public Dictionary<ScenarioTitle, int> playedScenarios = [];

    /// <summary>The most played first.</summary>
    public List<ScenarioTitle> orderedPlayedScenarios = [];
    public List<GameHeader> headers = [];
}

/// <summary>The same numbers as the server keeps them for everybody.</summary>
public class OnlineGameStatisticsCache
{
    /// <summary>When they were counted, in seconds since 1970.</summary>
    public long timestamp;
    public int players, newGames, ongoingGames;
    public string scenarios = "";
    public Dictionary<ScenarioTitle, int> playedScenarios = [];

    /// <summary>The most played first.</summary>
    public List<ScenarioTitle> orderedPlayedScenarios = [];
}
