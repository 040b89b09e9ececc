using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Zorvik;

/// <summary>What a dispatch tells of a game. They go out in this order.</summary>
public enum DispatchKind
{
    /// <summary>The whole game, after a phase.</summary>
    Save,

    /// <summary>What the waiting player writes to the other one.</summary>
    Messages,
    Surrender,
}

/// <summary>
/// Something about an online game that waits until the server has accepted it. It lies in the game's folder, so that
/// neither a bad line nor the end of the program loses it.
/// </summary>
public sealed class Dispatch
{
    public DispatchKind Kind { get; init; }

    /// <summary>The account that sends it. On this device somebody else may sign in meanwhile.</summary>
    public string Player { get; init; } = "";

    /// <summary>The query that names the fields to replace.</summary>
    public string Mask { get; set; } = "";

    /// <summary>The document's time that a save builds upon.</summary>
    public string UpdateTime { get; init; } = "";

    /// <summary>The digests of the saved games that this device has read or sent until then.</summary>
    public List<string> Known { get; init; } = [];

    /// <summary>That of the saved game in here.</summary>
    public string Digest { get; set; } = "";

    /// <summary>The messages in here, as the game keeps them.</summary>
    public string Messages { get; set; } = "";

    /// <summary>For the opponent, once the server has accepted this.</summary>
    public Notice? Notice { get; init; }

    /// <summary>Whether the turn goes to the opponent with it.</summary>
    public bool HandsOver { get; init; }

    [JsonIgnore]
    public string Body { get; set; } = "";

    /// <summary>The notice by which the player knows that the opponent has to wait for it; null before that.</summary>
    [JsonIgnore]
    public string? DelayTold { get; set; }

    /// <summary>Done when it lies in the game's folder, or can't.</summary>
    [JsonIgnore]
    public Task Lies { get; set; } = Task.CompletedTask;

    [JsonIgnore]
    public TaskCompletionSource<GameManagerReturnType> Outcome { get; } = new();

    /// <summary>Tells saved games apart.</summary>
    public static string DigestOf(string? data) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(data ?? "")));

    /// <summary>Whether it is for the player who has signed in to tell.</summary>
    public static bool IsFromHere(string player) => UM.DidLogguedBefore() && player == UD.GetOnlineUser().cloudID;

    // The body stands in a line of its own: it is long, and JSON already.

    public void Write(string path) => Write(path, this, Body);

    public static void Write<T>(string path, T head, string body) => FileManager.Write(path, Encoding.UTF8.GetBytes(JsonSerializer.Serialize(head) + "\n" + body));

    // What is never null here may be so in a damaged file.
    static readonly JsonSerializerOptions strict = new() { RespectNullableAnnotations = true };

    /// <summary>Null for a damaged one.</summary>
    public static Dispatch? Read(string path)
    {
        var (dispatch, body) = Read<Dispatch>(path);
        dispatch?.Body = body;
        return dispatch;
    }

    public static (T? head, string body) Read<T>(string path) where T : class
    {
        try
        {
            string text = FileManager.ReadGame(path);
            int end = text.IndexOf('\n');
            return (JsonSerializer.Deserialize<T>(end < 0 ? text : text[..end], strict), text[(end + 1)..]);
        }
        catch (Exception e) when (FileManager.IsRefusal(e) || e is JsonException or System.Xml.XmlException)
        {
            LogUtil.LogMessage($"{path} can't be read, what it told stays unsaid: {e.Message}");
            return (null, "");
        }
    }
}

/// <summary>A mail to an opponent.</summary>
public sealed record Notice(string Receiver, string Subject, string Text);
