using System.Globalization;
using System.Text.Json;
using static Zorvik.CloudUtil;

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

    public void AddGameHeader(GameHeader header) => headers.Add(header);

    public void InitResults()
    {
        activePlayersIds = [];
        newGames = ongoingGames = 0;
        playedScenarios = [];
        orderedPlayedScenarios = [];
    }

    public void ComputeDataSynthesis()
    {
        InitResults();
        newGames = headers.Count(header => header.status == GameStatusType.New);
        ongoingGames = headers.Count(header => header.status == GameStatusType.Ongoing);
        activePlayersIds = [.. headers.SelectMany(header => header.players.Take(2)).Select(player => player.cloudID).Distinct()];
        foreach (var header in headers) playedScenarios[header.scenarioTitle] = playedScenarios.GetValueOrDefault(header.scenarioTitle) + 1;
        orderedPlayedScenarios = MostPlayedFirst(playedScenarios);
    }

    internal static List<ScenarioTitle> MostPlayedFirst(Dictionary<ScenarioTitle, int> scenarios) =>
        [.. scenarios.OrderByDescending(entry => entry.Value).ThenBy(entry => entry.Key.ToString(), StringComparer.InvariantCulture).Select(entry => entry.Key)];

    public OnlineGameStatisticsCache ToCache() => new()
    {
        timestamp = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
        players = activePlayersIds.Count,
        newGames = newGames,
        ongoingGames = ongoingGames,
        scenarios = string.Concat(playedScenarios.Select(entry => entry.Key + Constants.Separator + entry.Value.ToString(CultureInfo.InvariantCulture) + Constants.Separator2)),
        playedScenarios = playedScenarios,
        orderedPlayedScenarios = orderedPlayedScenarios,
    };
}

/// <summary>The same numbers as the server keeps them for everybody.</summary>
public class OnlineGameStatisticsCache
{
    /// <summary>When they were counted, in seconds since 1970.</summary>
    public long timestamp;
    public int players, newGames, ongoingGames;

    /// <summary>Such as "CoralSea -- 3 ; Midway -- 1 ; ".</summary>
    public string scenarios = "";
    public Dictionary<ScenarioTitle, int> playedScenarios = [];

    /// <summary>The most played first.</summary>
    public List<ScenarioTitle> orderedPlayedScenarios = [];

    public void ComputeDataSynthesis()
    {
        playedScenarios = [];
        foreach (string entry in scenarios.Split(Constants.Separator2))
        {
            if (entry.Split(Constants.Separator) is [var title, var count, ..])
                playedScenarios[XmlExtensions.MemberNamed(title, ScenarioTitle.None)] = count.ToInt();
        }
        orderedPlayedScenarios = OnlineGameStatistics.MostPlayedFirst(playedScenarios);
    }

    public string REST_POST_PayLoad(bool withHeaders) => REST_JSON_StartPayLoad(withHeaders)
        + string.Join(", ", TextField("scenarios", scenarios), NumberField("players", players), NumberField("newGames", newGames),
            NumberField("ongoingGames", ongoingGames), NumberField("timestamp", DateTimeOffset.UtcNow.ToUnixTimeSeconds()))
        + REST_JSON_EndPayLoad(withHeaders);

    public static OnlineGameStatisticsCache FromJSON(JsonElement fields) => new()
    {
        scenarios = FieldText(fields, "scenarios"),
        timestamp = long.TryParse(FieldText(fields, "timestamp"), CultureInfo.InvariantCulture, out long time) ? time : 0,
        players = FieldNumber(fields, "players"),
        newGames = FieldNumber(fields, "newGames"),
        ongoingGames = FieldNumber(fields, "ongoingGames"),
    };
}
