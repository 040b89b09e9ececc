using System.Text.Json;

namespace Zorvik.Server;

static class JsonExtensions
{
    /// <summary>Null for anything else.</summary>
    public static string? AsText(this JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString() : null;
}
