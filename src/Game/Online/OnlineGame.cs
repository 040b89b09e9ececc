namespace Zorvik;

/// <summary>What travels between the two devices of a game: its header, and what else a document holds.</summary>
public partial class OnlineGame
{
    public GameHeader header = new();

    /// <summary>The saved game; null when the document has none.</summary>
    public string? data;

    /// <summary>What the waiting player has written to the other one.</summary>
    public string? tempMessages;

    /// <summary>The mail that waits to be sent, as the mail service knows it.</summary>
    public string? emailMessageId;
}
