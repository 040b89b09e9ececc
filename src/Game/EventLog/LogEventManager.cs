using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The event log of one game.</summary>
public partial class LogEventManager
{
    readonly List<LogEvent> _LogEvents = [];
    readonly List<LogEvent> _TempMessages = [];

    // The aircraft lost in this phase by cause, and by the deck or field that they didn't reach: those that were, and those that the enemy
    // believes to have destroyed.
    readonly Dictionary<(string Cause, string BoundFor), AirUnitGroup> _LogAircraftLossesThisPhase = [], _LogObservedAircraftLossesThisPhase = [];

    public int count => _LogEvents.Count;

    public LogEvent? this[int index] => index >= 0 && index < count ? _LogEvents[index] : null;

    /// <summary>All entries, oldest first, then the messages that wait for the opponent.</summary>
    public List<LogEvent> Get() => [.. _LogEvents, .. _TempMessages];

    /// <summary>Adds an entry. With <paramref name="save"/> it gets the game's day and hour.</summary>
    public void Add(LogEvent? logEvent, bool save)
    {
        if (logEvent == null) return;
        if (save) Stamp(logEvent);
        _LogEvents.Add(logEvent);
    }

    /// <summary>The newest entry of a kind that fits; null for none.</summary>
    public T? Last<T>(Predicate<T> fits) where T : LogEvent => _LogEvents.FindLast(entry => entry is T known && fits(known)) as T;

    /// <summary>Whether an entry is at most so many phases old, this one included. None isn't.</summary>
    public static bool IsFromLast(int phases, LogEvent? entry)
    {
        var clock = GD.GameSequence();
        return entry != null && Enumerable.Range(0, phases).Any(phase => clock.Ago(phase) == (entry.day, entry.hour));
    }

    /// <summary>Takes back what this phase's log says of something, since a better entry follows. Null for nothing.</summary>
    public T? TakeReport<T>(Predicate<T> fits) where T : LogEvent
    {
        var report = Last<T>(entry => (entry.day, entry.hour) == GD.GameSequence().Now && fits(entry));
        if (report != null) _LogEvents.Remove(report);
        return report;
    }

    public void AddTempMessage(MessageLogEvent? message, bool save)
    {
        if (message == null) return;

        message.isTemp = true;
        if (save) Stamp(message);
        _TempMessages.Add(message);
        if (save) TellTempMessages();
    }

    /// <summary>Puts the messages that wait for the opponent of an online game where he finds them.</summary>
    public void TellTempMessages()
    {
        if (GD.GameHeader() is not { gameType: GameType.Online } header) return;

        GM.SaveCloudGameTempMessages(new OnlineGame { header = header, tempMessages = TempMessgesToXML() }, type =>
        {
            if (type != GameManagerReturnType.OK) LogUtil.LogMessage("Error while saving Online game temp messages :" + type);
        });
    }

    static void Stamp(LogEvent logEvent)
    {
        (logEvent.day, logEvent.hour) = GD.GameSequence().Now;
        logEvent.RememberPlace();
    }

    public void AddLogAircraftLosses(string cause, AirUnitGroup group, bool observed, string? boundFor = null)
    {
        var losses = Losses(observed);
        if (!losses.TryGetValue((cause, boundFor ?? ""), out var units)) losses[(cause, boundFor ?? "")] = units = new AirUnitGroup();
        // Copies: a wreck is carried along by its strike for a while, and the unit that the enemy believes lost flies on.
        foreach (var unit in group) units.Add(observed ? AsBelievedLost(unit) : AirUnit.BuildAirUnitWithAirUnit(unit));
    }

    static AirUnit? AsBelievedLost(AirUnit unit)
    {
        var copy = AirUnit.BuildObservedAirUnitWithAirUnit(unit);
        copy?.ShootDownWithoutRecordingLoss();
        return copy;
    }

    /// <summary>Makes entries of the losses gathered since the last phase.</summary>
    public void LogAircraftLosses(bool observed)
    {
        foreach (var logEvent in RecentAircraftLossesLogEvents(observed)) Add(logEvent, save: true);
        Losses(observed).Clear();
    }

    Dictionary<(string Cause, string BoundFor), AirUnitGroup> Losses(bool observed) =>
        observed ? _LogObservedAircraftLossesThisPhase : _LogAircraftLossesThisPhase;

    static readonly HashSet<string> crashes =
        [AircraftLossCause_Landing, AircraftLossCause_LandingFuel, AircraftLossCause_LandingNight, AircraftLossCause_LandingRunway, AircraftLossCause_Fuel, AircraftLossCause_NoWhereToRebase];

    static readonly HashSet<string> avoidable = [AircraftLossCause_LandingFuel, AircraftLossCause_Fuel, AircraftLossCause_NoWhereToRebase];

    // Mishaps that the enemy had no hand in, or can't see.
    static readonly HashSet<string> ownCauses =
        [.. crashes, AircraftLossCause_CarrierSunk, AircraftLossCause_HitOnCarrier, AircraftLossCause_Bombardment, AircraftLossCause_AirfieldNautralized];

    /// <summary>
    /// Each side reads of its own losses and, in the fog, of those that it believes to have caused. Without fog both read
    /// the same of every fight. All crashes of a phase are one entry. It is news when there are several, or other orders
    /// would have saved them.
    /// </summary>
    public List<AircraftLossLogEvent> RecentAircraftLossesLogEvents(bool observed)
    {
        bool isFoggy = GD.scenario.AdvancedFogOfWarInUse();
        var entries = new List<AircraftLossLogEvent>();
        foreach (var ((cause, boundFor), units) in Losses(observed))
        {
            bool isOwnCause = ownCauses.Contains(cause);
            if (observed && (isOwnCause || !isFoggy)) continue;

            if (!isFoggy && !isOwnCause)
            {
                entries.Add(new AircraftLossLogEvent { cause = cause, units = units });
                continue;
            }
            foreach (var side in GD.scenario.Sides())
            {
                if (units.GetAll(unit => unit.side == side) is not { count: > 0 } lost) continue;

                bool isCrash = crashes.Contains(cause);
                if (isCrash && entries.Find(entry => entry.side == side && crashes.Contains(entry.cause!.Split(Separator)[0])) is { } others)
                {
                    others.cause = Joined(others.cause, cause);
                    others.boundFor = Joined(others.boundFor, boundFor);
                    others.units.Add(lost);
                    others.isMajor = true;
                }
                else entries.Add(new AircraftLossLogEvent { side = observed ? Side.Opposite(side) : side, cause = cause, boundFor = boundFor, units = lost, isMajor = isCrash && lost.count > 1 || avoidable.Contains(cause) });
            }
        }
        return entries;
    }

    static string Joined(string? known, string another) =>
        string.Join(Separator, (known ?? "").Split(Separator).Append(another).Where(static text => text != "").Distinct());

    // Readers

    public bool AtLeastOneMajorEventToDisplayToside(SideType side) => _LogEvents.Exists(logEvent => logEvent.IsNewsFor(side) && logEvent.CallFor(side) >= NewsCall.StopsTime);

    /// <summary>Whoever goes on without opening the notices on show has seen enough of them. In the log they still are news.</summary>
    public void LeaveNotices(SideType side)
    {
        foreach (var logEvent in _LogEvents)
            if (logEvent.IsNewsFor(side)) logEvent.LeaveNotice(side);
    }

    public void MarkLogAsReadByActivePlayer()
    {
        var player = GD.SidePlayedByHumanPlayerOnThisDevice();
        foreach (var logEvent in GD.GetLogEventsForSide(player))
            if (!logEvent.HasBeenDisplayedToSide(player)) logEvent.ThisHasJustBeenReadByThisSide(player);
    }

    /// <summary>Forgets the oldest entries.</summary>
    public void Pruin(int nbLogsToRemove) => _LogEvents.RemoveRange(0, Math.Clamp(nbLogsToRemove, 0, count));
}
