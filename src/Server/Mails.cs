using System.Globalization;
using System.Text.Json;
using MailKit;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Zorvik.Server;

/// <summary>
/// The mails that wait until they are due. They go out from the server's own address, or, without a relay, become files.
/// </summary>
public sealed class Mails(Store store, ServerSettings settings) : BackgroundService
{
    const int LongestSubject = 200, LongestText = 1000;

    /// <summary>In a mail to strangers. In characters.</summary>
    const int LongestName = 40;

    /// <summary>A relay speaks TLS there from the first word on.</summary>
    const int PortWithTls = 465;

    static readonly TimeSpan pause = TimeSpan.FromSeconds(30), pauseOfRefused = TimeSpan.FromMinutes(15);

    readonly SemaphoreSlim news = new(0);

    sealed record Mail(long Number, string Receiver, string Subject, string Text);

    /// <summary>Somebody writes to a player with whom he has a game.</summary>
    /// <returns>The mail's identifier, by which it can be withdrawn.</returns>
    public string Accept(string? token, JsonElement body)
    {
        string receiver, subject, text;
        DateTimeOffset due;
        try
        {
            receiver = body.GetProperty("to")[0].GetProperty("email").GetString() ?? "";
            subject = body.GetProperty("subject").GetString() ?? "";
            text = body.GetProperty("textContent").GetString() ?? "";
            due = body.TryGetProperty("scheduledAt", out var time)
                ? DateTimeOffset.Parse(time.GetString() ?? "", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal)
                : DateTimeOffset.UtcNow;
        }
        catch (Exception e) when (e is KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException or FormatException)
        {
            throw new Refusal(400, "The mail can't be read.");
        }
        if (subject.Length > LongestSubject || text.Length > LongestText) throw new Refusal(400, "The mail is too long.");

        string id = store.Do(transaction =>
        {
            var sender = Accounts.Asking(transaction, token);
            var account = Receiver(transaction, receiver);
            var games = sender.Player == null || account?.Player == null ? [] : transaction.GamesOf(sender.Player);
            if (!games.Exists(game => new GameSeats(game).MayWrite(sender.Player!, account!.Player!)))
                (subject, text) = Invitation(transaction, sender, games.Find(game => MayInvite(transaction, game, sender, account!)));

            // One about the same is enough: the sender may have lost the answer, or played on meanwhile.
            bool isNew = transaction.Write("DELETE FROM mails WHERE sender = ?1 AND receiver = ?2 AND subject = ?3", sender.Number, account!.Email, subject) == 0;
            if (isNew && !transaction.Count($"mails of {sender.Number}", settings.Limits.MailsPerHour, Attempts.Hour)) throw Refusal.Busy();
            return Add(transaction, sender, account.Email, subject, text, due);
        });
        SendSoon();
        return id;
    }

    /// <summary>Once for each game, and soon after it was opened.</summary>
    static bool MayInvite(Transaction transaction, Document game, Account sender, Account receiver) =>
        new GameSeats(game).IsKeptFor(receiver.Player!) && game.Created > (DateTime.UtcNow - Attempts.Day).Ticks
        && transaction.Count("invitation to " + game.Id, 1, Attempts.Day);

    /// <summary>To somebody who hasn't agreed to hear from the sender. So the words are the server's, and names tell nothing but names.</summary>
    (string subject, string text) Invitation(Transaction transaction, Account sender, Document? game)
    {
        if (game == null) throw Refusal.Forbidden("Mails go to players of a common game, and once to somebody for whom a seat is kept.");
        if (!transaction.Count($"invitations of {sender.Number}", settings.Limits.InvitationsPerHour, Attempts.Hour)) throw Refusal.Busy();

        string scenario = Name(game["scenarioTitle"]), player = Name(transaction.Find("users", sender.Player!)?["name"]);
        return ($"Quorvane - {scenario} - {player}",
            $"{player} invites you to an online game, {scenario}. You find it in Quorvane among the games that wait for an opponent.");
    }

    static string Name(string? text) => string.Concat((text ?? "").Where(letter => char.IsLetterOrDigit(letter) || letter == ' ').Take(LongestName));

    static Account? Receiver(Transaction transaction, string address) => address.EndsWith("@player")
        ? Accounts.FindPlayer(transaction, address[..^"@player".Length])
        : Accounts.Find(transaction, address);

    public string Add(Transaction transaction, Account? sender, string receiver, string subject, string text, DateTimeOffset due)
    {
        transaction.Write("INSERT INTO mails (sender, receiver, subject, text, due) VALUES (?1, ?2, ?3, ?4, ?5)",
            sender?.Number, receiver, subject, text, due.ToUnixTimeSeconds());
        return $"<{transaction.Number("SELECT last_insert_rowid()")}@local>";
    }

    /// <summary>A mail that has gone out is no longer there.</summary>
    public void Withdraw(string? token, string id) => store.Do(transaction =>
    {
        var sender = Accounts.Asking(transaction, token);
        if (transaction.Write("DELETE FROM mails WHERE number = ?1 AND sender = ?2", id.Trim('<', '>').Split('@')[0], sender.Number) == 0)
            throw Refusal.Missing("There is no such mail.");
    });

    public void SendSoon() => news.Release();

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        while (!stoppingToken.IsCancellationRequested)
        {
            try
            {
                await SendWhatIsDue(stoppingToken);
                await news.WaitAsync(pause, stoppingToken);
            }
            catch (OperationCanceledException) when (stoppingToken.IsCancellationRequested)
            {
                return;
            }
            catch (Exception e)
            {
                // Whatever a relay does, the games go on: what escapes from here would close the server.
                Console.Error.WriteLine($"Mails wait, the next attempt is in {pause.TotalSeconds} seconds: {e.Message}");
                await Task.Delay(pause, stoppingToken).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            }
        }
    }

    async Task SendWhatIsDue(CancellationToken stopping)
    {
        var due = store.Do(transaction => transaction.Read("SELECT number, receiver, subject, text FROM mails WHERE due <= ?1 ORDER BY due",
            row => new Mail(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3)), DateTimeOffset.UtcNow.ToUnixTimeSeconds()));
        var sender = new MailboxAddress("Quorvane", settings.Relay.Sender);
        foreach (var mail in due)
        {
            try
            {
                await Send(mail, sender, stopping);
                store.Do(transaction => transaction.Write("DELETE FROM mails WHERE number = ?1", mail.Number));
            }
            catch (Exception e) when (e is ParseException or SmtpCommandException { ErrorCode: SmtpErrorCode.RecipientNotAccepted })
            {
                // One address that doesn't exist mustn't keep the mails of all others.
                bool isHopeless = e is not SmtpCommandException { StatusCode: < SmtpStatusCode.CommandUnrecognized };
                Console.Error.WriteLine($"The receiver of a mail is refused, it {(isHopeless ? "is dropped" : "waits")}: {e.Message}");
                store.Do(transaction => isHopeless
                    ? transaction.Write("DELETE FROM mails WHERE number = ?1", mail.Number)
                    : transaction.Write("UPDATE mails SET due = ?2 WHERE number = ?1", mail.Number, DateTimeOffset.UtcNow.Add(pauseOfRefused).ToUnixTimeSeconds()));
            }
        }
    }

    async Task Send(Mail mail, MailboxAddress sender, CancellationToken stopping)
    {
        using var message = new MimeMessage();
        message.From.Add(sender);
        message.To.Add(new MailboxAddress("", mail.Receiver));
        message.Subject = string.Concat(mail.Subject.Where(letter => !char.IsControl(letter)));
        message.Body = new TextPart("plain") { Text = mail.Text };
        if (settings.Relay.Host == "") await Write(mail, message, stopping);
        else await Send(message, stopping);
    }

    async Task Write(Mail mail, MimeMessage message, CancellationToken stopping)
    {
        string folder = ServerSettings.PrivateFolder(Path.Combine(settings.Folder, "mails"));
        string path = Path.Combine(folder, $"{mail.Number}.eml");

        // Whoever looks there finds whole mails only.
        await message.WriteToAsync(path + ".unfinished", stopping);
        File.Move(path + ".unfinished", path, overwrite: true);
    }

    async Task Send(MimeMessage message, CancellationToken stopping)
    {
        var relay = settings.Relay;
        using var client = new SmtpClient();

        // A password is only told where nobody can read along.
        var security = relay.User == "" || relay.Port == PortWithTls ? SecureSocketOptions.Auto : SecureSocketOptions.StartTls;
        await client.ConnectAsync(relay.Host, relay.Port, security, stopping);
        if (relay.User != "") await client.AuthenticateAsync(relay.User, relay.Password, stopping);
        await client.SendAsync(message, stopping);
        await client.DisconnectAsync(true, stopping);
    }
}
