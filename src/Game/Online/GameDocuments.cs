namespace Zorvik;

/// <summary>All online games that this device has something to do with.</summary>
public static class GameDocuments
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(0.3);

    /// <summary>One that is refused goes out when the program runs again.</summary>
    static readonly TimeSpan patienceForMails = TimeSpan.FromSeconds(2);

    static Dictionary<string, GameDocument> documents = [];
    static string? folder;
    static Task reading = Task.CompletedTask;

    public static GameDocument Of(string gameName)
    {
        BeginInFolder();
        if (!documents.TryGetValue(gameName, out var document)) documents[gameName] = document = new GameDocument(gameName);
        return document;
    }

    /// <summary>The game is no more.</summary>
    public static void Forget(string gameName) => documents.Remove(gameName);

    /// <summary>
    /// Sends what waits, also from an earlier run. Before that, the server would tell of a state that the player has long
    /// left. Done when nothing waits any more, or nobody answers.
    /// </summary>
    public static async Task SendWhatWaits()
    {
        BeginInFolder();
        await reading;
        await Task.WhenAll(documents.Values.Where(document => document.HasDispatches).Select(document => document.Attempt()).ToList());
    }

    /// <summary>Goes on sending when the window has been closed. False when a phase still waits in the end.</summary>
    public static bool SendBeforeEnd(TimeSpan patience)
    {
        var left = documents.Values.Where(document => document.HasDispatches).ToList();
        if (left.Count == 0) return true;

        var loop = MainLoop.Begin();
        left.ForEach(document => document.BeginAnew());
        bool isSent = loop.Run(SendWhile(static document => document.HasDeeds), patience);
        if (isSent) loop.Run(SendWhile(static document => document.HasDispatches), patienceForMails);
        return isSent || !left.Exists(document => document.IsWaiting);

        async Task SendWhile(Predicate<GameDocument> isLeft)
        {
            while (left.Exists(isLeft))
            {
                await Task.WhenAll(left.Select(document => document.Attempt()));
                if (left.Exists(isLeft)) await Task.Delay(pause);
            }
            await Task.WhenAll(left.Select(document => document.Lies()));
        }
    }

    // Each folder is a device of its own.
    static void BeginInFolder()
    {
        string games = FileManager.PathForSaveDirectory(GameType.Online);
        if (games == folder) return;

        folder = games;
        documents = [];
        reading = ReadFolder(games);
    }

    static async Task ReadFolder(string games)
    {
        var (dispatches, mails) = await Task.Run(() =>
        {
            string[] names = Directory.Exists(games) ? [.. Directory.GetDirectories(games).Select(static folder => Path.GetFileName(folder))] : [];
            return (names.SelectMany(static name => Dispatches(name).Select(dispatch => (name, dispatch))).ToList(),
                names.Select(static name => (name, mail: Mailbag.Read(name))).Where(static found => found.mail != null).ToList());
        });

        // What another device has to tell isn't for this one.
        if (games != folder) return;

        foreach (var (gameName, dispatch) in dispatches) Of(gameName).Adopt(dispatch);
        foreach (var (gameName, mail) in mails) Of(gameName).Adopt(mail!);
    }

    static IEnumerable<Dispatch> Dispatches(string gameName)
    {
        foreach (var kind in Enum.GetValues<DispatchKind>())
        {
            string path = FileManager.PathForDispatch(gameName, kind.ToString());
            if (File.Exists(path) && Dispatch.Read(path) is { } dispatch && dispatch.Kind == kind) yield return dispatch;
        }
    }
}
