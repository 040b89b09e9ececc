using System.Text.Json;
using static Zorvik.CloudUtil;
using static Zorvik.GameManagerReturnType;

namespace Zorvik;

/// <summary>
/// An online game as this device knows it from the server, and what it has yet to tell there. One dispatch is on its way
/// at a time; a newer one takes the place of one that waits. A mail about it follows.
/// </summary>
/// <remarks>
/// Each save builds upon the document that this device has read or written last. So it never replaces what the opponent,
/// or the same player on another device, has played since.
/// </remarks>
public sealed class GameDocument
{
    enum Fate
    {
        Arrived,

        /// <summary>The server hasn't answered. It may have carried it out all the same.</summary>
        Waits,

        /// <summary>The game went on without it.</summary>
        Outdated,

        /// <summary>Whoever opened the game has deleted it.</summary>
        Deleted,

        /// <summary>The opponent has given up meanwhile.</summary>
        Won,
        TryAgain,
    }

    const int MostAttempts = 5;

    /// <summary>The status of what is longer than the server's owner allows.</summary>
    const int TooLong = 413;

    static readonly TimeSpan delayToTell = TimeSpan.FromSeconds(15);

    readonly string gameName;
    readonly SortedDictionary<DispatchKind, Dispatch> waiting = [];

    readonly DispatchLine<Dispatch> line;
    readonly Mailbag mails;
    string updateTime = "";
    HashSet<string> known = [];

    // The document holds messages that the loaded game has taken in.
    bool hasReadMessages;

    // The creator hasn't heard yet that somebody has joined.
    bool isNewsToCreator;
    Task writing = Task.CompletedTask;

    public GameDocument(string gameName)
    {
        this.gameName = gameName;
        line = new(() => waiting.Values.FirstOrDefault(), Send);
        mails = new(gameName, work => InFolder(work));
    }

    /// <summary>From loading the game with the turn, or joining it, up to the save that hands the turn over.</summary>
    public bool MayWrite { get; private set; }

    public bool IsKnown => updateTime != "";

    /// <summary>The server has yet to hear what this device's player has done.</summary>
    public bool IsWaiting => waiting.ContainsKey(DispatchKind.Save) || waiting.ContainsKey(DispatchKind.Surrender);

    /// <summary>The player has played on since the server told of the game. Its answer may have been late.</summary>
    public bool IsAheadOf(OnlineGame told) => IsWaiting || string.CompareOrdinal(told.updateTime, updateTime) < 0;

    /// <summary>Whether the player who has signed in has something to tell.</summary>
    public bool HasDispatches => HasDeeds || mails.HasMail;

    /// <summary>The same, but for mails.</summary>
    public bool HasDeeds => waiting.Values.Any(IsOwn);

    static bool IsOwn(Dispatch dispatch) => Dispatch.IsFromHere(dispatch.Player);

    // What this device knows

    /// <summary>The game has been loaded from this document.</summary>
    public void Open(OnlineGame game)
    {
        Learn(game);
        hasReadMessages = game.tempMessages != null;
        isNewsToCreator = false;
        MayWrite = game.header.status == GameStatusType.Ongoing && game.header.IsPlayerActiveSide();

        // The opponent has played, and needn't hear any more that the game waits for him.
        if (MayWrite) mails.Empty();
    }

    /// <summary>The second seat is taken, and the game is about to be built on this device.</summary>
    public void Join(OnlineGame game)
    {
        Learn(game);
        isNewsToCreator = true;
        MayWrite = true;
    }

    public void Learn(OnlineGame game)
    {
        updateTime = game.updateTime;
        known = [Dispatch.DigestOf(game.data)];
    }

    // What it tells

    /// <param name="data">The saved game.</param>
    public Task<GameManagerReturnType> Save(GameHeader header, string data)
    {
        // The mask would name the players, and so take the game from both.
        if (header.players.Count == 0) return Task.FromResult(ERROR);

        bool handsOver = !header.IsPlayerActiveSide() || header.status == GameStatusType.Finished;
        var notice = handsOver ? MessagingManager.YourTurn(header) : isNewsToCreator ? MessagingManager.Joined(header) : null;
        isNewsToCreator = false;
        if (handsOver) EndTurn();

        var (dispatch, assemble) = NewSave(header, data, notice, handsOver);
        return Post(dispatch, assemble);
    }

    /// <summary>
    /// Lays the turn so far into the game's folder, should the program be killed: then the next run tells the server of it. Done when it lies
    /// there; null as long as it can't.
    /// </summary>
    public Task? Keep(GameHeader header, string data)
    {
        // What waits there already is newer than the server's game, and whoever has no turn has no orders either.
        if (!MayWrite || header.players.Count == 0 || waiting.ContainsKey(DispatchKind.Save)) return null;

        var (dispatch, assemble) = NewSave(header, data, isNewsToCreator ? MessagingManager.Joined(header) : null, handsOver: false);
        return InFolder(() =>
        {
            assemble();
            dispatch.Write(PathOf(DispatchKind.Save));
        });
    }

    (Dispatch dispatch, Action assemble) NewSave(GameHeader header, string data, Notice? notice, bool handsOver)
    {
        string fields = header.REST_PATCH_FullPayLoad(false);
        var dispatch = New(DispatchKind.Save, new OnlineGame { header = header }.REST_PATCH_FullQueryParameters(hasReadMessages), notice, handsOver);
        return (dispatch, () =>
        {
            dispatch.Digest = Dispatch.DigestOf(data);
            dispatch.Body = OnlineGame.FullPayLoad(fields, data, withHeaders: true);
        });
    }

    /// <summary>The list of games that wait for the player is as old as the last answer of the server.</summary>
    void EndTurn()
    {
        MayWrite = false;
        if (!waiting.ContainsKey(DispatchKind.Save)) InFolder(() => File.Delete(PathOf(DispatchKind.Save))); // The turn so far is over.
        if (GameManager.myTurnGames.RemoveAll(game => game.header.gameName == gameName) > 0) GE.GetOrCreate<GameGameEvent>().SendMyOnlineGmaesUpdated();
    }

    public Task<GameManagerReturnType> TellMessages(OnlineGame game)
    {
        var dispatch = New(DispatchKind.Messages, game.REST_PATCH_TempMessagesQueryParameters());
        Write(dispatch, game.tempMessages ?? "");
        return Post(dispatch);
    }

    static void Write(Dispatch dispatch, string messages)
    {
        dispatch.Messages = messages;
        dispatch.Body = new OnlineGame { tempMessages = messages }.REST_PATCH_TempMessagesPayLoad(withHeaders: true);
    }

    public Task<GameManagerReturnType> Surrender(GameHeader header, Notice? notice)
    {
        EndTurn();
        var dispatch = New(DispatchKind.Surrender, header.REST_PATCH_SurrenderQueryParameters(), notice);
        dispatch.Body = header.REST_PATCH_SurrenderPayLoad(withHeaders: true);
        return Post(dispatch);
    }

    /// <summary>By mail.</summary>
    public void Tell(Notice notice) => mails.Post(notice);

    Dispatch New(DispatchKind kind, string mask, Notice? notice = null, bool handsOver = false) => new()
    {
        Kind = kind,
        Player = UD.GetOnlineUser().cloudID,
        Mask = mask,
        UpdateTime = updateTime,
        Known = [.. known],
        Notice = notice,
        HandsOver = handsOver,
    };

    /// <param name="assemble">Takes its time, so it is done beside the main loop.</param>
    Task<GameManagerReturnType> Post(Dispatch dispatch, Action? assemble = null)
    {
        if (waiting.TryGetValue(dispatch.Kind, out var older)) older.Outcome.TrySetResult(OK);
        waiting[dispatch.Kind] = dispatch;
        dispatch.Lies = InFolder(() =>
        {
            assemble?.Invoke();
            dispatch.Write(PathOf(dispatch.Kind));
        });
        line.Persevere();
        if (dispatch.HandsOver) TellOfLongDelay(dispatch);
        return dispatch.Outcome.Task;
    }

    /// <summary>A dispatch of an earlier run. What this run has posted is newer.</summary>
    public void Adopt(Dispatch dispatch)
    {
        if (!waiting.TryAdd(dispatch.Kind, dispatch)) return;

        if (!IsKnown) (updateTime, known) = (dispatch.UpdateTime, [.. dispatch.Known]);
        if (!IsOwn(dispatch)) return;

        line.Persevere();
        if (dispatch.HandsOver) TellOfLongDelay(dispatch);
    }

    internal void Adopt(Mailbag.Mail mail) => mails.Adopt(mail);

    // The folder

    string PathOf(DispatchKind kind) => FileManager.PathForDispatch(gameName, kind.ToString());

    /// <summary>Does something in the game's folder, beside the main loop: one after the other, or something older could lie there in the end.</summary>
    public Task<T> InFolder<T>(Func<T> work)
    {
        var done = writing.ContinueWith(_ => work(), TaskScheduler.Default);
        writing = done;
        return done;
    }

    Task InFolder(Action work) => InFolder(() =>
    {
        try
        {
            work();
        }
        catch (Exception e) when (FileManager.IsRefusal(e))
        {
            LogUtil.LogMessage($"What {gameName} has yet to tell waits in memory only: {e.Message}", LogType.Error);
        }
        return true;
    });

    /// <summary>Done when the folder holds what waits now.</summary>
    public Task Lies() => writing;

    // The way to the server

    /// <summary>The main loop that the last attempts would come back to has ended.</summary>
    public void BeginAnew()
    {
        line.BeginAnew();
        mails.BeginAnew();
    }

    /// <summary>Tries to send everything now. Done when only a mail waits any more, or nobody answers.</summary>
    public Task Attempt()
    {
        mails.Persevere();
        return line.Attempt();
    }

    /// <summary>False when the dispatch still waits.</summary>
    async Task<bool> Send(Dispatch dispatch)
    {
        await dispatch.Lies;
        if (waiting.GetValueOrDefault(dispatch.Kind) != dispatch) return true;
        if (!IsOwn(dispatch)) return false;

        // Whatever becomes of the answer, the document may hold it from now on.
        if (dispatch.Kind == DispatchKind.Save) known.Add(dispatch.Digest);
        var fate = await Deliver(dispatch);
        if (fate == Fate.Waits) return false;

        Close(dispatch, fate);
        return true;
    }

    void Close(Dispatch dispatch, Fate fate)
    {
        if (fate == Fate.Outdated) Drop(dispatch, "OnlineGame_WentOn");
        if (fate == Fate.Deleted) Drop(dispatch, "OnlineGame_Deleted");

        // Whoever has ended his phase by now is offered to see the end of the game, and reads there how it came.
        if (fate == Fate.Won && MayWrite) Drop(dispatch, "OnlineGame_OpponentGaveUp", GD.GameHeader()?.GetFirstOpponent(null)?.name ?? "");
        if (fate == Fate.Arrived && dispatch.Notice is { } notice) Tell(notice);
        if (waiting.GetValueOrDefault(dispatch.Kind) == dispatch) Remove(dispatch.Kind);

        // The screens tell as long as it waits.
        if (dispatch.DelayTold is { } told) GE.GetOrCreate<MultiPlayerGameEvent>().TakeBack(told);
        if (dispatch.HandsOver) GE.GetOrCreate<GameGameEvent>().SendMyOnlineGmaesUpdated();
        if (fate == Fate.Won) GM.RefreshMyOnlineGames();
        dispatch.Outcome.TrySetResult(fate switch { Fate.Arrived => OK, Fate.Deleted => GAME_NOTFOUND, _ => GAME_STARTED });
    }

    void Remove(DispatchKind kind)
    {
        if (waiting.Remove(kind)) InFolder(() => File.Delete(PathOf(kind)));
    }

    void Drop(Dispatch dispatch, string notice, params string[] names)
    {
        LogUtil.LogMessage($"{dispatch.Kind} of {gameName} dropped: {L.Str(notice)}", LogType.Warning);
        if (dispatch.Kind != DispatchKind.Save) return;

        MayWrite = false;
        if (GD.GameHeader()?.gameName == gameName) GE.GetOrCreate<MultiPlayerGameEvent>().TellPlayer(notice, names);
    }

    async Task<Fate> Deliver(Dispatch dispatch)
    {
        await UM.Refresh();
        string time = updateTime;
        for (int i = 0; i < MostAttempts; i++)
        {
            string builtUpon = dispatch.Kind == DispatchKind.Surrender || time == "" ? "" : "&currentDocument.updateTime=" + Uri.EscapeDataString(time);
            try
            {
                var answer = await Request("PATCH", $"{GameManager.DocumentURL(gameName)}&{dispatch.Mask}{builtUpon}", dispatch.Body, FirestoreAuthHeader());
                string written = answer.GetProperty(FireStoreResponseJSON_UpdateTime).GetString()!;
                if (dispatch.Kind == DispatchKind.Save) Arrive(dispatch, written);
                else if (builtUpon != "" && time == updateTime) updateTime = written;
                return Fate.Arrived;
            }
            catch (RequestFailure refusal) when (refusal.Status == TooLong && dispatch.Kind == DispatchKind.Save)
            {
                LogUtil.LogMessage($"{gameName} waits until the server allows longer games.");
                TellOfDelay(dispatch, "OnlineGame_TooLong");
                return Fate.Waits;
            }
            catch (RequestFailure refusal) when (IsFinal(refusal))
            {
                // Somebody has written since. It may have been this device, whose answer was lost.
                var (fate, document) = await Judge(dispatch);
                if (fate != Fate.TryAgain) return fate;

                // Nobody else has written, so it is refused for what it says.
                if (builtUpon != "" && document!.updateTime == time) return Fate.Outdated;
                time = document!.updateTime;
            }
            catch (Exception e)
            {
                LogUtil.LogMessage($"{dispatch.Kind} of {gameName} waits: {e.Message}");
                return Fate.Waits;
            }
        }

        // The opponent sends one message after the other, and each changes the document. He will pause.
        return dispatch.Kind == DispatchKind.Surrender ? Fate.Outdated : Fate.Waits;
    }

    // Not those that a better line, a new token or a server at leisure will mend.
    static bool IsFinal(RequestFailure refusal) => refusal.Status is >= 400 and < 500 and not (401 or 408 or 429);

    void Arrive(Dispatch save, string written)
    {
        updateTime = written;
        known = [save.Digest];
        if (save.Mask.Contains("tempMessages")) hasReadMessages = false;
    }

    async Task<(Fate fate, OnlineGame? document)> Judge(Dispatch dispatch)
    {
        var (type, document) = await GameManager.GetCloudGame(gameName);
        if (document == null) return (type switch { GAME_NOTFOUND => Fate.Deleted, FORBIDDEN => Fate.Outdated, _ => Fate.Waits }, null);

        bool isFinished = document.header.status == GameStatusType.Finished;
        switch (dispatch.Kind)
        {
            case DispatchKind.Messages:
                Write(dispatch, LogEventManager.JoinMessages(document.tempMessages, dispatch.Messages));
                return (Fate.TryAgain, document);
            case DispatchKind.Surrender:
                return (isFinished ? Fate.Arrived : Fate.TryAgain, document);
        }

        string digest = await Task.Run(() => Dispatch.DigestOf(document.data));
        if (digest == dispatch.Digest)
        {
            Arrive(dispatch, document.updateTime);
            return (Fate.Arrived, document);
        }
        if (document.header.HasOpponentGivenUp) return (Fate.Won, document);
        if (isFinished || !known.Contains(digest)) return (Fate.Outdated, document);

        // The opponent may have written messages meanwhile, which this save doesn't hold.
        updateTime = document.updateTime;
        dispatch.Mask = dispatch.Mask.Replace(UpdateMask("tempMessages") + "&", "");
        return (Fate.TryAgain, document);
    }

    async void TellOfLongDelay(Dispatch dispatch)
    {
        await Task.Delay(delayToTell);
        if (waiting.GetValueOrDefault(dispatch.Kind) == dispatch) TellOfDelay(dispatch, "OnlineGame_HandOverWaits");
    }

    /// <summary>Once for each hand-over. What comes before it has time.</summary>
    static void TellOfDelay(Dispatch dispatch, string notice)
    {
        // Another device may have changed the password.
        if (!UM.DidLogguedBefore()) notice = "CloudError_TOKEN_EXPIRED";
        if (!dispatch.HandsOver || dispatch.DelayTold != null) return;

        dispatch.DelayTold = notice;
        GE.GetOrCreate<MultiPlayerGameEvent>().TellPlayer(notice);
    }
}
