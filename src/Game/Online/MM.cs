namespace Zorvik;

public enum MessageManagerReturnType
{
    OK,
    MESSAGE_CANCELLED,
    MESSAGE_NOTFOUND,
    ERROR,
}

public delegate void SendEmailCallback(string? messageId, MessageManagerReturnType returnType);

/// <summary>The mail service, which tells an opponent that it is their turn.</summary>
public static class MM
{
    public static void SendSimpleEmail(
        string senderAddress, string senderName, string receiverAddress, string subject, string textBody, SendEmailCallback callback) =>
        UM.Report(Task.FromResult(MessageManagerReturnType.ERROR), type => callback(null, type));

    public static void SendGameDataToOpponentByEmail(string? email, string? message) { }

    /// <summary>Withdraws a mail that has not gone out yet.</summary>
    public static void CancelMessage(string? messageId) { }
}
