using System.Globalization;
using System.Net;
using System.Net.Mail;
using static Zorvik.CloudUtil;

namespace Zorvik;

/// <summary>The requests to the mail service.</summary>
public static class MessagingManager
{
    /// <summary>Who is at his device sees the turn before the mail comes.</summary>
    public const int EMAIL_DELAY_MINUTES = 30;

    const int RelayPort = 587;

    static string Address => MailURL() + "/v3/smtp/email";

    // What an opponent is told

    /// <summary>Null when the game has no opponent who could read it.</summary>
    internal static Notice? YourTurn(GameHeader header) => ToOpponent(header, null);

    internal static Notice? Joined(GameHeader header) => ToOpponent(header, L.Str("OnlineGame_Joined"));

    internal static Notice? ToOpponent(GameHeader header, string? message) =>
        header.GetFirstOpponent(null) is { cloudID: not "" } opponent ? About(header, opponent.email, message) : null;

    internal static Notice About(GameHeader header, string receiver, string? message) =>
        new(receiver, SubjectAbout(header), message ?? L.Str("OnlineGame_YourTurnToPlay"));

    public static string SubjectAbout(GameHeader header) =>
        $"Quorvane{(VersionManager.IsBetaVersion() ? " (BETA)" : "")} - {header.scenarioTitle} - {UD.GetOnlineUser().DisplayName()}";

    /// <summary>Not answered means that it can be tried again.</summary>
    internal static async Task<(string? messageId, MessageManagerReturnType type, bool isAnswered)> Send(Notice notice, string gameName)
    {
        bool isAnswered = true;
        var (messageId, type) = await SendSimpleEmail_ByAPI(EmailSender(), EmailSenderName(), notice.Receiver, notice.Subject, notice.Text,
            failure => isAnswered = failure is RequestFailure { Status: >= 400 and < 500 and not 401 }, gameName);
        LogUtil.LogMessage("SendGameDataToOpponent_Online, email message id = " + messageId);
        return (messageId, type, isAnswered);
    }

    // Requests

    /// <param name="gameName">Two friends may play several games of one scenario. The mail service has to know which it is about.</param>
    public static async Task<(string? messageId, MessageManagerReturnType type)> SendSimpleEmail_ByAPI(
        string senderAddress, string senderName, string receiverAddress, string subject, string textBody, Action<Exception>? failed = null, string? gameName = null)
    {
        string due = DateTime.UtcNow.AddMinutes(EMAIL_DELAY_MINUTES).ToString("yyyy-MM-ddTHH:mm:ss.FFFFFFFZ", CultureInfo.InvariantCulture);
        string body = $"{{ \"to\": [{{ \"email\": \"{Escape(receiverAddress)}\" }}], "
            + $"\"sender\": {{ \"name\": \"{Escape(senderName)}\", \"email\": \"{Escape(senderAddress)}\" }}, "
            + $"\"subject\": \"{Escape(subject)}\", \"textContent\": \"{Escape(textBody)}\", \"scheduledAt\": \"{due}\""
            + (gameName == null ? " }" : $", \"tags\": [\"{Escape(gameName)}\"] }}");
        try
        {
            LogUtil.LogMessage("Send email=" + Address);
            var answer = await Request("POST", Address, body, BrevoAuthHeader());
            LogUtil.LogMessage("Email was succesfully sent");
            return answer.TryGetProperty(BrevoResponseJSON_MessageID, out var id) && id.GetString() is { Length: > 0 } messageId
                ? (messageId, MessageManagerReturnType.OK)
                : (null, MessageManagerReturnType.ERROR);
        }
        catch (Exception e)
        {
            var type = ErrorTypeFromException(e);
            LogUtil.LogMessage("Error while sending an email:");
            LogUtil.LogException(e);
            LogUtil.LogMessage(type.ToString());
            failed?.Invoke(e);
            return (null, type);
        }
    }

    public static async Task CancelMessage(string messageId)
    {
        string address = $"{Address}/{Uri.EscapeDataString(messageId)}";
        LogUtil.LogMessage("Cancel email=" + address);
        var answer = await Web.Send("DELETE", address, headers: BrevoAuthHeader());
        if (answer.Status == 204) LogUtil.LogMessage("Email was succesfully cancelled 204");
        else if (answer.IsOk) LogUtil.LogMessage("Email cancelled ? status code = " + answer.Status);
        else LogUtil.LogMessage($"Error when cancelling an email: {messageId}, {ErrorTypeFromException(new RequestFailure(answer.Status, ""))}");
    }

    /// <summary>Sends at once, past the mail service. The caller waits for it.</summary>
    public static void SendSimpleEmail_BySMTP(string senderAddress, string senderName, string receiverAddress, string subject, string textBody)
    {
        LogUtil.LogMessage("Sending email using SMTP...");
        try
        {
            using var client = new SmtpClient(SMTPHost(), RelayPort) { EnableSsl = true, Credentials = new NetworkCredential(SMTPUserName(), SMTPUserPassword()) };
            using var mail = new MailMessage(new MailAddress(senderAddress, senderName), new MailAddress(receiverAddress))
            {
                Subject = subject,
                Body = textBody,
                IsBodyHtml = true,
            };
            client.Send(mail);
            LogUtil.LogMessage("The email was sent successfully.");
        }
        catch (Exception e) when (e is SmtpException or FormatException or ArgumentException or InvalidOperationException)
        {
            LogUtil.LogMessage("The email was not sent.");
            LogUtil.LogMessage("Error message: " + e.Message);
        }
    }

    public static MessageManagerReturnType ErrorTypeFromException(Exception? error) => (error as RequestFailure)?.Status switch
    {
        201 or 202 => MessageManagerReturnType.OK,
        204 => MessageManagerReturnType.MESSAGE_CANCELLED,
        404 => MessageManagerReturnType.MESSAGE_NOTFOUND,
        _ => MessageManagerReturnType.ERROR,
    };

    public static string ErrorMessage(MessageManagerReturnType type) => L.Str("CloudError_" + type);
}
