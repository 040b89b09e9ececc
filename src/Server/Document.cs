using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Zorvik.Server;

/// <summary>A document as the database holds it: each field is a JSON object with one member, named after its type.</summary>
public sealed record Document(string Collection, string Id, long Created, long Updated, Dictionary<string, string> Fields)
{
    /// <summary>The saved game. Who only looks for a document does without it.</summary>
    public const string LongField = "zdata";

    public string UpdateTime => Time(Updated);

    /// <summary>The value of a text or a number; null for a field that isn't there.</summary>
    public string? this[string field] => Fields.TryGetValue(field, out string? value) ? TextOf(value) : null;

    public List<string> List(string field) => Fields.TryGetValue(field, out string? value) ? ListOf(value) : [];

    public static string? TextOf(string value)
    {
        using var json = JsonDocument.Parse(value);
        var content = json.RootElement.EnumerateObject().First().Value;
        return content.ValueKind == JsonValueKind.String ? content.GetString() : content.ToString();
    }

    static List<string> ListOf(string value)
    {
        using var json = JsonDocument.Parse(value);
        return json.RootElement.TryGetProperty("arrayValue", out var array) && array.TryGetProperty("values", out var values)
            ? [.. values.EnumerateArray().Select(entry => entry.EnumerateObject().First().Value.GetString() ?? "")]
            : [];
    }

    public static string Text(string text) => JsonSerializer.Serialize(new { stringValue = text });

    // Seven digits: two writes within a microsecond must still differ.
    static string Time(long ticks) => new DateTime(ticks, DateTimeKind.Utc).ToString("yyyy-MM-ddTHH:mm:ss.fffffffZ", CultureInfo.InvariantCulture);

    /// <param name="path">What leads to the collections, in the words of whoever asks.</param>
    public string ToJson(string path)
    {
        var json = new StringBuilder($"{{\"name\":{JsonSerializer.Serialize($"{path}/{Collection}/{Id}")},\"fields\":{{");
        json.AppendJoin(',', Fields.Select(field => $"\"{field.Key}\":{field.Value}"));
        return json.Append($"}},\"createTime\":\"{Time(Created)}\",\"updateTime\":\"{UpdateTime}\"}}").ToString();
    }
}

/// <summary>Documents in the database.</summary>
static class DocumentExtensions
{
    /// <summary>The document, or null.</summary>
    public static Document? Find(this Transaction transaction, string collection, string id, bool withLongField = true) =>
        transaction.Documents(collection, withLongField, id).FirstOrDefault();

    /// <summary>All documents of a collection, or the one with that id.</summary>
    public static List<Document> Documents(this Transaction transaction, string collection, bool withLongField, string? id = null)
    {
        string condition = id == null ? "collection = ?1" : "collection = ?1 AND id = ?2";
        object?[] values = id == null ? [collection] : [collection, id];
        var found = transaction.Read($"SELECT id, created, updated FROM documents WHERE {condition}",
            row => new Document(collection, row.GetString(0), row.GetInt64(1), row.GetInt64(2), []), values);

        var byId = found.ToDictionary(document => document.Id);
        string fields = withLongField ? condition : $"{condition} AND name <> '{Document.LongField}'";
        foreach (var (owner, name, value) in transaction.Read($"SELECT id, name, value FROM fields WHERE {fields}",
            row => (row.GetString(0), row.GetString(1), row.GetString(2)), values))
        {
            byId[owner].Fields[name] = value;
        }
        return found;
    }

    public static Document Create(this Transaction transaction, string collection, string id, Dictionary<string, string> fields)
    {
        long now = DateTime.UtcNow.Ticks;
        transaction.Write("INSERT INTO documents VALUES (?1, ?2, ?3, ?3)", collection, id, now);
        foreach (var (name, value) in fields) transaction.Write("INSERT INTO fields VALUES (?1, ?2, ?3, ?4)", collection, id, name, value);
        return new Document(collection, id, now, now, fields);
    }

    /// <summary>Replaces the named fields; those without a value go.</summary>
    public static Document Update(this Transaction transaction, Document document, IEnumerable<string> names, Dictionary<string, string> values)
    {
        foreach (string name in names)
        {
            if (values.TryGetValue(name, out string? value))
            {
                transaction.Write("INSERT OR REPLACE INTO fields VALUES (?1, ?2, ?3, ?4)", document.Collection, document.Id, name, value);
                document.Fields[name] = value;
            }
            else
            {
                transaction.Write("DELETE FROM fields WHERE collection = ?1 AND id = ?2 AND name = ?3", document.Collection, document.Id, name);
                document.Fields.Remove(name);
            }
        }

        // Clocks go back now and then. A document's never does.
        long now = Math.Max(DateTime.UtcNow.Ticks, document.Updated + 1);
        transaction.Write("UPDATE documents SET updated = ?3 WHERE collection = ?1 AND id = ?2", document.Collection, document.Id, now);
        return document with { Updated = now };
    }

    public static void Delete(this Transaction transaction, string collection, string id) =>
        transaction.Write("DELETE FROM documents WHERE collection = ?1 AND id = ?2", collection, id);
}
