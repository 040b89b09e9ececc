using System.Text.Json;

namespace Zorvik;

/// <summary>
/// Where the game finds its server, as <c>assets/Online.json</c> tells it for each edition. All is empty as shipped: the
/// player names a server with <c>--server</c>.
/// </summary>
public sealed record OnlineSettings
{
    // Names of hosts, or whole addresses
    public string IdentityAddress { get; init; } = "";
    public string TokenAddress { get; init; } = "";
    public string DocumentAddress { get; init; } = "";
    public string RealtimeAddress { get; init; } = "";
    public string MailAddress { get; init; } = "";

    public string Project { get; init; } = "quorvane";
    public string RealtimeInstance { get; init; } = "quorvane";

    /// <summary>Tells the server which program asks; its own server doesn't mind.</summary>
    public string Key { get; init; } = "";

    /// <summary>Empty where the mail service knows the players by their accounts.</summary>
    public string MailKey { get; init; } = "";
    public string MailSender { get; init; } = "";
    public string MailSenderName { get; init; } = "";

    // For mails that go out without the mail service
    public string RelayHost { get; init; } = "";
    public string RelayUser { get; init; } = "";
    public string RelayPassword { get; init; } = "";

    static readonly Lazy<Dictionary<string, OnlineSettings>> editions = new(Read);

    public static OnlineSettings Of(bool beta) => editions.Value.GetValueOrDefault(beta ? "beta" : "production") ?? new();

    static Dictionary<string, OnlineSettings> Read()
    {
        string path = PathUtil.Combine(PathUtil.StreamingAssetsPath(), "Online.json");
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, OnlineSettings>>(File.ReadAllText(path), JsonSerializerOptions.Web) ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            LogUtil.LogMessage($"{path} can't be read, only a server named by the player is known: {e.Message}");
            return [];
        }
    }
}
