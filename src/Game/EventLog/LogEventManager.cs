namespace Zorvik;

/// <summary>The event log of one game.</summary>
public class LogEventManager
{
    readonly List<LogEvent> _LogEvents = [];
    readonly List<LogEvent> _TempMessages = [];

    // The aircraft lost in this phase by cause: those that were, and those that the enemy believes to have destroyed.
    readonly Dictionary<string, AirUnitGroup> _LogAircraftLossesThisPhase = [], _LogObservedAircraftLossesThisPhase = [];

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

    public void AddTempMessage(MessageLogEvent? message, bool save)
    {
        if (message == null) return;

        message.isTemp = true;
        if (save) Stamp(message);
        _TempMessages.Add(message);
    }

    static void Stamp(LogEvent logEvent)
    {
        var clock = GD.GameSequence();
        logEvent.day = clock.day;
        logEvent.hour = clock.Hour();
    }

    public void AddLogAircraftLosses(string cause, AirUnitGroup group, bool observed)
    {
        var losses = observed ? _LogObservedAircraftLossesThisPhase : _LogAircraftLossesThisPhase;
        if (!losses.TryGetValue(cause, out var units)) losses[cause] = units = new AirUnitGroup();
        units.Add(group);
    }

    // Losses gather here until the log can tell of them.
    public void LogAircraftLosses(bool observed) { }
}
