using System.Text.Json;
using static Zorvik.CloudUtil;

namespace Zorvik;

/// <summary>What travels between the two devices of a game: its header, and what else its document holds.</summary>
public class OnlineGame
{
    public GameHeader header = new();

    /// <summary>The saved game; null when the document has none.</summary>
    public string? data;

    /// <summary>What the waiting player has written to the other one.</summary>
    public string? tempMessages;

    /// <summary>The mail that waits to be sent, as the mail service knows it.</summary>
    public string? emailMessageId;

    /// <summary>When the document was written, in the server's words.</summary>
    public string updateTime = "";

    public string REST_PATCH_FullPayLoad(bool withHeaders) => FullPayLoad(header.REST_PATCH_FullPayLoad(false), data ?? "", withHeaders);

    /// <param name="headerFields">What the header's own payload says.</param>
    internal static string FullPayLoad(string headerFields, string data, bool withHeaders) =>
        REST_JSON_StartPayLoad(withHeaders) + headerFields + ", " + TextField("zdata", data) + ", " + TextField("tempMessages", "") + REST_JSON_EndPayLoad(withHeaders);

    /// <param name="clearsMessages">The saved game holds the messages that waited in the document.</param>
    public string REST_PATCH_FullQueryParameters(bool clearsMessages = true) =>
        (clearsMessages ? UpdateMask("zdata", "tempMessages") : UpdateMask("zdata")) + "&" + header.REST_PATCH_FullQueryParameters();

    public string REST_PATCH_TempMessagesPayLoad(bool withHeaders) =>
        REST_JSON_StartPayLoad(withHeaders) + TextField("tempMessages", tempMessages ?? "") + REST_JSON_EndPayLoad(withHeaders);

    public string REST_PATCH_TempMessagesQueryParameters() => UpdateMask("tempMessages");

    public string REST_PATCH_EmailMessageIdPayLoad(bool withHeaders) =>
        REST_JSON_StartPayLoad(withHeaders) + TextField("emailMessageId", emailMessageId ?? "") + REST_JSON_EndPayLoad(withHeaders);

    public string REST_PATCH_EmailMessageIdQueryParameters() => UpdateMask("emailMessageId");

    public static OnlineGame FromJSON(JsonElement fields)
    {
        if (fields.ValueKind != JsonValueKind.Object) return new OnlineGame();

        var header = GameHeader.FromJSON(fields);
        header.gameType = GameType.Online;
        return new OnlineGame
        {
            header = header,
            // Older documents call it "data".
            data = Kept(fields.TryGetProperty("zdata", out _) ? "zdata" : "data"),
            tempMessages = Kept("tempMessages"),
            emailMessageId = Kept("emailMessageId"),
        };

        // No text that says anything is shorter.
        string? Kept(string name) => FieldText(fields, name) is { Length: > 2 } text ? text : null;
    }

    /// <summary>The game of a document, as an answer or a query gives it.</summary>
    /// <exception cref="JsonException">It isn't one.</exception>
    internal static OnlineGame FromDocument(JsonElement answer)
    {
        var document = answer.TryGetProperty(FireStoreResponseJSON_Document, out var found) ? found : answer;
        var game = FromJSON(document.GetProperty(FireStoreResponseJSON_Fields));
        game.updateTime = document.GetProperty(FireStoreResponseJSON_UpdateTime).GetString() ?? "";

        // It becomes the name of a folder.
        string? id = GetDocumentID(answer);
        game.header.gameName = id != null && id.All(char.IsAsciiLetterOrDigit) ? id : throw new JsonException("The document of a game has no proper name.");
        return game;
    }
}
