using Zorvik.Engine;

namespace Zorvik;

/// <summary>An event of the log, in the log's own rows as in a notice.</summary>
public sealed class EventLogViewEntity : Component
{
    public const float Height = 100;

    const float Inside = Height - 8, Line = 30, TextWidth = 620;

    /// <summary>Between two forces there is room for the arrows of their courses.</summary>
    const float BesideCourses = 26;

    readonly List<Node> counters = [];

    IEventLogComponent[] _Components = [];
    EventLogMessageComponent message = null!;
    EventLogMessagePlusComponent more = null!;
    Node texts = null!;
    LogEvent? _LogEvent;
    bool isNotice;

    internal static void Furnish(EventLogViewEntity row)
    {
        row.Node.Add(new Row { Padding = new(4, 0, 8, 0), Spacing = 14, Align = new(0, 0.5f) });
        EventLogHourComponent.Furnish(row.Node.Put(new EventLogHourComponent(), 104, Inside));
        EventLogIconComponent.Furnish(row.Node.Put(new EventLogIconComponent(), 92, 44));
        EventLogFocusComponent.Furnish(row.Node.Put(new EventLogFocusComponent(), 92, 84));
        row.texts = new Node("Texts", row.Node) { Grow = 1, Size = new(0, Inside) };
        row.texts.Add(new Column { Stretch = true, Align = new(0, 0.5f) });
        row.message = row.AddText<EventLogMessageComponent>();
        row.AddText<EventLogMessageFullComponent>();
        row.more = row.AddText<EventLogMessagePlusComponent>();
        row.AddCounters<EventLogAirUnitComponent>();
        row.AddCounters<EventLogAirUnitGroupComponent>();
        row.AddCounters<EventLogForceComponent>();
        row.AddCounters<EventLogForcePostComponent>();
        row.AddCounters<EventLogLABComponent>();
        row.AddCounters<EventLogLABToFromComponent>();
        row.AddCounters<EventLogForceToFromComponent>(BesideCourses);
        row.AddCounters<EventLogShipComponent>();
        row._Components = [.. row.Node.All<IEventLogComponent>()];
    }

    T AddText<T>() where T : EventLogMessageComponent, new()
    {
        var cell = new Node(typeof(T).Name, texts) { Size = new(0, Inside) }.Add<T>();
        EventLogMessageComponent.Furnish(cell);
        return cell;
    }

    void AddCounters<T>(float spacing = 8) where T : EventLogCounterCell, new()
    {
        var cell = new Node(typeof(T).Name, Node) { Fit = Fit.Both };
        cell.Add(new Row { Spacing = spacing, Align = new(0, 0.5f) });
        cell.Add<T>();
        counters.Add(cell);
    }

    protected override void OnShow() => GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += UpdateWording;

    protected override void OnHide() => GE.GetOrCreate<OptionGameEvent>().onLanguageChanged -= UpdateWording;

    void UpdateWording() => Set(_LogEvent);

    public void Set(LogEvent? logEvent)
    {
        _LogEvent = logEvent;
        foreach (var cell in _Components) cell.Set(logEvent);

        // Two texts share the height.
        bool hasMore = more.Node.Active;
        message.Node.Size = new(0, hasMore ? Line : Inside);
        more.Node.Size = new(0, 2 * Line);

        // Counters stand under each other, close to the texts. Behind a text that ends in "from" stands what completes it.
        bool goesOn = logEvent is USWarningLogEvent { detectingForce: not null } or USWarningLogEvent { detectingLandAirBase: not null };
        bool hasCounters = counters.Exists(static cell => cell.Active);
        texts.Grow = goesOn || hasCounters && !isNotice && message.Width < 3 * TextWidth ? 0 : 1;
        texts.Size = new(goesOn ? message.Width : texts.Grow == 0 ? TextWidth : 0, Inside);
    }

    /// <summary>For a notice, whose head tells when it was.</summary>
    internal void LeaveOutTheHour()
    {
        isNotice = true;
        _Components = [.. _Components.Where(static cell => cell is not (EventLogHourComponent or EventLogIconComponent))];
        Node.Find<EventLogHourComponent>()!.Show(false);
        Node.Find<EventLogIconComponent>()!.Show(false);
        Node.Get<Row>()!.Padding = new(0, 0, 8, 0);
    }
}
