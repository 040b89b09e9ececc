namespace Zorvik;

public enum MessageManagerReturnType
{
    OK,
    MESSAGE_CANCELLED,
    MESSAGE_NOTFOUND,
    ERROR,
}

public delegate void SendEmailCallback(string? messageId, MessageManagerReturnType returnType);

/// <summary>The mail service, which tells an opponent that it is their turn. The mails go out half an hour later.</summary>
public static class MM
{
    public static void SendSimpleEmail(
        string senderAddress, string senderName, string receiverAddress, string subject, string textBody, SendEmailCallback callback) =>
        UM.Report(MessagingManager.SendSimpleEmail_ByAPI(senderAddress, senderName, receiverAddress, subject, textBody), result => callback(result.messageId, result.type));

    /// <summary>About the game that is being played. Without a message, that it is the opponent's turn.</summary>
    public static void SendGameDataToOpponentByEmail(string? email, string? message)
    {
        if (email != null && GD.GameHeader() is { gameType: GameType.Online } header)
            GameDocuments.Of(header.gameName).Tell(MessagingManager.About(header, email, message));
    }

    /// <summary>Withdraws a mail that has not gone out yet.</summary>
    public static void CancelMessage(string? messageId)
    {
        if (!string.IsNullOrEmpty(messageId)) _ = MessagingManager.CancelMessage(messageId);
    }
}
