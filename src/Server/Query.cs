using System.Globalization;
using System.Text.Json;

namespace Zorvik.Server;

/// <summary>A question for documents: which, in what order, and which of their fields.</summary>
sealed class Query
{
    sealed record Filter(string Field, string Operator, Value Value);

    /// <summary>Each document is held against all of them. The game itself needs half as many.</summary>
    const int MostFilters = 5, MostOrders = 4, MostFields = 30;

    readonly List<Filter> filters = [];
    readonly List<(string Field, bool Descending)> order = [];

    public Query(JsonElement body)
    {
        try
        {
            var query = body.GetProperty("structuredQuery");
            Collection = query.GetProperty("from")[0].GetProperty("collectionId").GetString() ?? "";
            if (query.TryGetProperty("where", out var where)) ReadFilter(where);
            if (query.TryGetProperty("orderBy", out var orders))
                order = [.. orders.EnumerateArray().Select(entry => (Path(entry), entry.TryGetProperty("direction", out var direction) && direction.GetString() == "DESCENDING"))];
            if (query.TryGetProperty("select", out var select)) Selected = [.. select.GetProperty("fields").EnumerateArray().Select(NameOf)];
        }
        catch (Exception e) when (e is KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException)
        {
            throw new Refusal(400, "The query can't be read.");
        }
        if (filters.Count > MostFilters || order.Count > MostOrders || Selected.Count > MostFields) throw new Refusal(400, "The query is too long.");
    }

    public string Collection { get; }

    /// <summary>Empty for all fields.</summary>
    public List<string> Selected { get; } = [];

    public bool WantsAll => Collection == "games" && (Selected.Count == 0 || Selected.Contains(Document.SavedGame));

    /// <summary>Those on which the answer depends.</summary>
    public IEnumerable<string> Fields => filters.Select(filter => filter.Field).Concat(order.Select(entry => entry.Field));

    /// <summary>Where the texts begin, in the order of the alphabet, that can fit.</summary>
    public string Beginning(string field) =>
        filters.Find(filter => filter.Field == field && filter.Operator is "EQUAL" or "GREATER_THAN_OR_EQUAL") is { } filter ? filter.Value.Text ?? "" : "";

    /// <summary>Whether documents can fit in which the field has that text.</summary>
    public bool MayFind(string field, string text) =>
        filters.TrueForAll(filter => filter.Field != field || Fits(new Value(Document.Text(text)), filter));

    /// <summary>Then nobody else's can fit.</summary>
    public bool IsAboutGamesOf(string? player) => filters.Exists(filter => filter is { Field: "playerIds", Operator: "ARRAY_CONTAINS" } && filter.Value.Text == player);

    static string Path(JsonElement element) => NameOf(element.GetProperty("field"));

    static string NameOf(JsonElement field) => field.GetProperty("fieldPath").GetString() ?? throw new InvalidOperationException();

    void ReadFilter(JsonElement where)
    {
        if (where.TryGetProperty("compositeFilter", out var several))
        {
            foreach (var filter in several.GetProperty("filters").EnumerateArray()) ReadFilter(filter);
            return;
        }

        var one = where.GetProperty("fieldFilter");
        var value = one.GetProperty("value");
        if (!Server.Documents.IsValue(value)) throw new InvalidOperationException();
        filters.Add(new(Path(one), one.GetProperty("op").GetString()!, new Value(value.GetRawText())));
    }

    public List<Document> Find(IEnumerable<Document> documents)
    {
        // Each value is read once, and not whenever two documents are compared.
        var found = documents.Select(document => (document, values: Fields.Distinct().Where(document.Fields.ContainsKey).ToDictionary(name => name, name => new Value(document.Fields[name]))))
            .Where(entry => filters.TrueForAll(filter => entry.values.TryGetValue(filter.Field, out var value) && Fits(value, filter))).OrderBy(_ => 0);
        foreach (var (field, descending) in order)
        {
            var values = Comparer<Value?>.Create((a, b) => Compare(a, b));
            found = descending ? found.ThenByDescending(entry => entry.values.GetValueOrDefault(field), values) : found.ThenBy(entry => entry.values.GetValueOrDefault(field), values);
        }
        return [.. found.Select(entry => entry.document)];
    }

    /// <summary>Only the fields that were asked for.</summary>
    public Document Select(Document document) => Selected.Count == 0
        ? document
        : document with { Fields = document.Fields.Where(field => Selected.Contains(field.Key)).ToDictionary() };

    static bool Fits(Value value, Filter filter)
    {
        if (filter.Operator == "ARRAY_CONTAINS") return value.List.Contains(filter.Value.Text ?? "");

        // Who looks for a player needn't know where he writes capitals.
        var letters = filter is { Field: "name", Operator: not "EQUAL" } ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal;
        int order = Compare(value, filter.Value, letters);
        return filter.Operator switch
        {
            "EQUAL" => order == 0,
            "NOT_EQUAL" => order != 0,
            "LESS_THAN" => order < 0,
            "GREATER_THAN" => order > 0,
            "GREATER_THAN_OR_EQUAL" => order >= 0,
            _ => throw new Refusal(400, $"There is no operator {filter.Operator}."),
        };
    }

    static int Compare(Value? first, Value? second, StringComparison letters = StringComparison.Ordinal) =>
        KeyOf(first).CompareTo(KeyOf(second)) is not 0 and var order ? order : string.Compare(first?.Text, second?.Text, letters);

    // Numbers come before texts. A nickname of digits is a text.
    static (bool isText, long number) KeyOf(Value? value) => value?.Number is { } number ? (false, number) : (true, 0);

    /// <summary>What a field holds, ready to be compared.</summary>
    sealed class Value(string json)
    {
        public string? Text { get; } = Document.TextOf(json);

        public long? Number { get; } =
            json.Contains("integerValue") && long.TryParse(Document.TextOf(json), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : null;

        public List<string> List => field ??= Document.ListOf(json);
    }
}
