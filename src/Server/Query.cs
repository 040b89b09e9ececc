using System.Globalization;
using System.Text.Json;

namespace Zorvik.Server;

/// <summary>A question for documents: which, in what order, and which of their fields.</summary>
sealed class Query
{
    sealed record Filter(string Field, string Operator, string Value);

    /// <summary>Filters, orders and fields. Each document is held against all of them.</summary>
    const int MostConditions = 40;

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
            if (query.TryGetProperty("select", out var select)) Selected = [.. select.GetProperty("fields").EnumerateArray().Select(field => field.GetProperty("fieldPath").GetString()!)];
        }
        catch (Exception e) when (e is KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException)
        {
            throw new Refusal(400, "The query can't be read.");
        }
        if (filters.Count + order.Count + Selected.Count > MostConditions) throw new Refusal(400, "The query is too long.");
    }

    public string Collection { get; }

    /// <summary>Empty for all fields.</summary>
    public List<string> Selected { get; } = [];

    public bool WantsAll => Collection == "games" && (Selected.Count == 0 || Selected.Contains(Document.SavedGame));

    /// <summary>Those on which the answer depends.</summary>
    public IEnumerable<string> Fields => filters.Select(filter => filter.Field).Concat(order.Select(entry => entry.Field));

    /// <summary>Where the texts begin, in the order of the alphabet, that can fit.</summary>
    public string Beginning(string field) =>
        filters.Find(filter => filter.Field == field && filter.Operator is "EQUAL" or "GREATER_THAN_OR_EQUAL") is { } filter ? Document.TextOf(filter.Value) ?? "" : "";

    /// <summary>Whether documents can fit in which the field has that text.</summary>
    public bool MayFind(string field, string text) =>
        filters.TrueForAll(filter => filter.Field != field || Fits(Document.Text(text), filter));

    static string Path(JsonElement element) => element.GetProperty("field").GetProperty("fieldPath").GetString()!;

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
        filters.Add(new(Path(one), one.GetProperty("op").GetString()!, value.GetRawText()));
    }

    public List<Document> Find(IEnumerable<Document> documents)
    {
        var found = documents.Where(document => filters.TrueForAll(filter => Fits(document, filter))).OrderBy(_ => 0);
        foreach (var (field, descending) in order)
        {
            var values = Comparer<Document>.Create((a, b) => Compare(a.Fields.GetValueOrDefault(field), b.Fields.GetValueOrDefault(field)));
            found = descending ? found.ThenByDescending(document => document, values) : found.ThenBy(document => document, values);
        }
        return [.. found];
    }

    /// <summary>Only the fields that were asked for.</summary>
    public Document Select(Document document) => Selected.Count == 0
        ? document
        : document with { Fields = document.Fields.Where(field => Selected.Contains(field.Key)).ToDictionary() };

    static bool Fits(Document document, Filter filter) => document.Fields.TryGetValue(filter.Field, out string? value) && Fits(value, filter);

    static bool Fits(string value, Filter filter)
    {
        if (filter.Operator == "ARRAY_CONTAINS") return Document.ListOf(value).Contains(Document.TextOf(filter.Value) ?? "");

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

    static int Compare(string? first, string? second, StringComparison letters = StringComparison.Ordinal) =>
        Key(first).CompareTo(Key(second)) is not 0 and var order ? order : string.Compare(TextIn(first), TextIn(second), letters);

    // Numbers come before texts. A nickname of digits is a text.
    static (bool isText, long number) Key(string? value) =>
        value?.Contains("integerValue") == true && long.TryParse(Document.TextOf(value), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number)
            ? (false, number)
            : (true, 0);

    static string? TextIn(string? value) => value == null ? null : Document.TextOf(value);
}
