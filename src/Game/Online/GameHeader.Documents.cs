using System.Globalization;
using System.Text.Json;
using System.Xml;
using static Zorvik.CloudUtil;

namespace Zorvik;

// The header as the fields of the game's document on the server. Each write names the fields that it replaces.
partial class GameHeader
{
    /// <summary>Stands behind the identifier of a player who has put the game away, so that it isn't found for him any more.</summary>
    const string PutAway = "*";

    static string Frame(bool withHeaders, IEnumerable<string> fields) =>
        REST_JSON_StartPayLoad(withHeaders) + string.Join(", ", fields) + REST_JSON_EndPayLoad(withHeaders);

    public string REST_POST_NewPayLoad(bool withHeaders) => Frame(withHeaders, NewFields());

    public string REST_PATCH_FullPayLoad(bool withHeaders) => Frame(withHeaders,
    [
        .. NewFields(),
        NumberField("day", day),
        TextField("hour", hour),
        TextField("victoriusSide", victoriusSide.ToString()),
        TextField("victoryLevel", victoryLevel ?? ""),
    ]);

    public string REST_PATCH_FullQueryParameters() => UpdateMask(
        "lastUpdated", "players", "playerIds", "activeSide", "scenarioTitle", "status", "day", "hour", "victoriusSide", "victoryLevel", "options", "optionsAtRandom");

    public string REST_PATCH_ReminderPayLoad(bool withHeaders) => Frame(withHeaders, [NumberField("lastReminder", Now)]);

    public string REST_PATCH_ReminderQueryParameters() => UpdateMask("lastReminder");

    public string REST_PATCH_PlayersPayLoad(bool withHeaders) => Frame(withHeaders, PlayersFields());

    public string REST_PATCH_PlayersQueryParameters() => UpdateMask("players", "playerIds");

    public string REST_PATCH_OptionsPayLoad(bool withHeaders) => Frame(withHeaders, OptionsFields());

    public string REST_PATCH_OptionsQueryParameters() => UpdateMask("options", "optionsAtRandom");

    public string REST_PATCH_SurrenderPayLoad(bool withHeaders) => Frame(withHeaders,
    [
        TextField("status", status.ToString()),
        TextField("victoriusSide", victoriusSide.ToString()),
        TextField("victoryLevel", victoryLevel ?? ""),
    ]);

    public string REST_PATCH_SurrenderQueryParameters() => UpdateMask("status", "victoriusSide", "victoryLevel");

    IEnumerable<string> NewFields() =>
    [
        TextField("scenarioTitle", scenarioTitle.ToString()),
        TextField("activeSide", activeSide.ToString()),
        TextField("status", status.ToString()),
        NumberField("lastUpdated", Now),
        .. OptionsFields(),
        .. PlayersFields(),
    ];

    IEnumerable<string> OptionsFields()
    {
        if (options != "") yield return TextField("options", options);
        if (optionsAtRandom) yield return "\"optionsAtRandom\": { \"booleanValue\": true}";
    }

    IEnumerable<string> PlayersFields()
    {
        if (players.Count == 0) yield break;

        UpdatePlayerCacheOnThisDevice();
        yield return TextField("players", PlayersXML());
        var ids = players.Select(player => $"{{\"stringValue\" : \"{Escape(player.cloudID)}{(player.archived ? PutAway : "")}\"}}");
        yield return $"\"playerIds\": {{ \"arrayValue\": {{ \"values\": [{string.Join(',', ids)}]}}}}";
    }

    // Reading

    /// <summary>A field that is missing or can't be understood reads as in a new header; unreadable times spoil all of it.</summary>
    public static GameHeader FromJSON(JsonElement fields)
    {
        var header = new GameHeader();
        if (fields.ValueKind != JsonValueKind.Object) return header;

        header.activeSide = XmlExtensions.MemberNamed(FieldText(fields, "activeSide"), SideType.None);
        header.victoriusSide = XmlExtensions.MemberNamed(FieldText(fields, "victoriusSide"), SideType.None);
        if (Has("scenarioTitle")) header.scenarioTitle = ScenarioXMLParser.TitleOf(FieldText(fields, "scenarioTitle"));
        if (Has("day")) header.day = FieldNumber(fields, "day");
        if (Has("hour")) header.hour = FieldText(fields, "hour");
        if (Has("victoryLevel")) header.victoryLevel = FieldText(fields, "victoryLevel");
        if (Has("status")) header.status = XmlExtensions.MemberNamed(FieldText(fields, "status"), GameStatusType.Finished);
        header.options = FieldText(fields, "options");
        header.optionsAtRandom = FieldText(fields, "optionsAtRandom").ToBoolean();
        header.lastUpdated = Time("lastUpdated");
        header.lastReminder = Time("lastReminder");
        if (Has("players")) header.players = ReadPlayers(FieldText(fields, "players"));
        return header;

        bool Has(string name) => fields.TryGetProperty(name, out _);

        long Time(string name) => Has(name) ? long.Parse(FieldText(fields, name), CultureInfo.InvariantCulture) : 0;
    }

    static List<Player> ReadPlayers(string xml)
    {
        try
        {
            var readers = new PlayersXMLParser();
            readers.Parse(XMLParser.RootOf(new StringReader(xml)));
            return readers.players;
        }
        catch (XmlException e)
        {
            LogUtil.LogMessage("Error while parsing GameHeader");
            LogUtil.LogException(e);
            return [];
        }
    }
}
