namespace Zorvik;

/// <summary>
/// What the opponent of a game is yet to read by mail. It is one notice, as an older one would tell of what is past. The server may
/// refuse mails for an hour, and nothing else waits for them.
/// </summary>
sealed class Mailbag
{
    /// <param name="Player">The account that sends it. On this device somebody else may sign in meanwhile.</param>
    public sealed record Mail(string Player, Notice Notice);

    const string FileOfMail = "Mail";

    readonly string gameName;
    readonly Action<Action> inFolder;
    readonly DispatchLine<Mail> line;
    Mail? waiting;

    /// <param name="inFolder">Does something in the game's folder, beside the main loop and in this order.</param>
    public Mailbag(string gameName, Action<Action> inFolder)
    {
        (this.gameName, this.inFolder) = (gameName, inFolder);
        line = new(() => waiting, Send);
    }

    static string PathOf(string gameName) => FileManager.PathForDispatch(gameName, FileOfMail);

    /// <summary>Whether the player who has signed in has something to tell.</summary>
    public bool HasMail => waiting != null && Dispatch.IsFromHere(waiting.Player);

    public void Post(Notice notice)
    {
        var mail = new Mail(UD.GetOnlineUser().cloudID, notice);
        waiting = mail;
        inFolder(() => Dispatch.Write(PathOf(gameName), mail, ""));
        line.Persevere();
    }

    /// <summary>The mail of an earlier run; null for none.</summary>
    public static Mail? Read(string gameName) => File.Exists(PathOf(gameName)) ? Dispatch.Read<Mail>(PathOf(gameName)).head : null;

    /// <summary>What this run has posted is newer.</summary>
    public void Adopt(Mail mail)
    {
        waiting ??= mail;
        if (HasMail) line.Persevere();
    }

    /// <summary>The opponent knows it all.</summary>
    public void Empty()
    {
        if (waiting == null) return;

        waiting = null;
        inFolder(() => File.Delete(PathOf(gameName)));
    }

    public void BeginAnew() => line.BeginAnew();

    public void Persevere() => line.Persevere();

    /// <summary>False when it can be tried again.</summary>
    async Task<bool> Send(Mail mail)
    {
        if (!HasMail) return false;

        await UM.Refresh();
        var (id, _, isAnswered) = await MessagingManager.Send(mail.Notice, gameName);
        if (!isAnswered) return false;

        await GameManager.SaveCloudGameEmailMessageId(new OnlineGame { header = new GameHeader { gameName = gameName }, emailMessageId = id });
        if (waiting == mail) Empty();
        return true;
    }
}
