using System.Text.Json;

namespace Zorvik.Server;

static class JsonExtensions
{
    /// <summary>Null for anything else, and for half a character: whoever looked through the documents later would stumble over it.</summary>
    public static string? AsText(this JsonElement value)
    {
        try
        {
            return value.ValueKind == JsonValueKind.String ? value.GetString() : null;
        }
        catch (InvalidOperationException)
        {
            return null;
        }
    }
}
