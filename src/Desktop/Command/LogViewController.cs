using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>All that has happened, as the player's side knows it.</summary>
public sealed class LogViewController : BaseViewController
{
    PushButton _MessageButton = null!;
    LogItemsScroller _EventList = null!;

    protected override void OnCreate()
    {
        var board = this.Page("CommandPanelEvents", scrolls: false);
        var head = Node.Child("Head")!;
        _MessageButton = head.Put(new PushButton { Text = "Log_Title_Message" }, 320);
        _MessageButton.Node.Index = 1;
        _MessageButton.Clicked += WriteMessage;
        _EventList = new Node("Events", board) { Grow = 1 }.Add<LogItemsScroller>();
    }

    protected override void OnShow()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        if (!runtime.gameBegan && !runtime.gameEnded) return;

        _MessageButton.Show(GD.IsMultiPlayerGame());
        UpdateLogs();
        MarkLogAsRead();
    }

    public void UpdateLogs()
    {
        _EventList.Set(GD.GetLogEventsForSide(GD.SidePlayedByHumanPlayerOnThisDevice()));
        _EventList.UpdateDisplay();
    }

    /// <summary>Comes back to the row where the player has left it.</summary>
    public void GoOnReading()
    {
        var place = _EventList.Place;
        GD.hud?.ShowWindow(this);
        _EventList.Place = place;
    }

    public void MarkLogAsRead() => GD.logEventManager.MarkLogAsReadByActivePlayer();

    public void WriteMessage()
    {
        UISounds.Press();
        if (GD.hud?.GetSubWindow<MessageSubwindowViewController>() is not { } window) return;

        window.SetMode(MessageCommandType.LogToOpponent_Create);
        GD.hud?.ShowSubWindow(window);
    }
}

/// <summary>The events one below the other. Two fingers enlarge them.</summary>
public sealed class LogItemsScroller : Component
{
    const float minimumScale = 1, maximumScale = 1.9f, scaleIncrement = 0.15f;

    RowList itemScroller = null!;
    List<LogEvent> items = [];
    float scale = 1;

    protected override void OnCreate() => itemScroller = Node.Add(new RowList
    {
        RowHeight = EventLogViewEntity.Height,
        Make = static rows => PM.Get<EventLogViewEntity>(rows)!.Node,
        Fill = (row, index) => Fill(row.Get<EventLogViewEntity>()!, index),
    });

    void Fill(EventLogViewEntity row, int index)
    {
        row.Set(items[index]);
        row.SetPlace(begins: HourOf(index) != HourOf(index - 1), ends: HourOf(index) != HourOf(index + 1));
    }

    (int, string)? HourOf(int index) => items.ElementAtOrDefault(index) is { } entry ? (entry.day, entry.hour) : null;

    public void Set(List<LogEvent>? events) => items = WithScoutsTogether(WithSightingsTogether(WithLostScoutsOnce(events ?? [])));

    /// <summary>All that scouts learn of a force while they stay with it shares a row, which stands where they last learned something.</summary>
    static List<LogEvent> WithSightingsTogether(List<LogEvent> events)
    {
        var rows = new List<LogEvent>();
        var learned = new HashSet<LogEvent>();
        foreach (var entry in events.AsEnumerable().Reverse())
        {
            int known = entry is IntelligenceLogEvent more ? rows.FindLastIndex(row => row is IntelligenceLogEvent sighting && more.Continues(sighting)) : -1;
            if (known < 0) rows.Add(entry);
            else if (!learned.Contains(rows[known])) Learn(entry);
            else
            {
                var first = (IntelligenceLogEvent)rows[known];
                rows.RemoveAt(known);
                Learn(((IntelligenceLogEvent)entry).Since(first));
            }
        }
        rows.Reverse();
        return rows;

        void Learn(LogEvent more)
        {
            rows.Add(more);
            learned.Add(more);
        }
    }

    /// <summary>The row of an enemy scout tells that he was shot down. His loss only has one of its own when others fell like him.</summary>
    static List<LogEvent> WithLostScoutsOnce(List<LogEvent> events) => events.FindAll(entry =>
        entry is not AircraftLossLogEvent { cause: Constants.AircraftLossCause_FightersDuringAirSearch } loss || loss.units.count != events.OfType<EnemyScoutLogEvent>()
            .Count(scout => (scout.day, scout.hour) == (loss.day, loss.hour) && scout.IsShotDown && loss.units.All(unit => unit.side != scout.side)));

    /// <summary>There are more sightings by scouts than all else, so those of one phase share a row, and those of a day between which nothing else has happened.</summary>
    static List<LogEvent> WithScoutsTogether(List<LogEvent> events)
    {
        var rows = new List<LogEvent>();
        foreach (var entry in WithScoutsOfPhasesTogether(events))
        {
            if (entry is EnemyScoutLogEvent earlier && rows.LastOrDefault() is EnemyScoutLogEvent later && earlier.day == later.day)
                rows[^1] = EnemyScoutLogEvent.Together([.. later.Sightings, .. earlier.Sightings]);
            else rows.Add(entry);
        }
        return rows;
    }

    static IEnumerable<LogEvent> WithScoutsOfPhasesTogether(List<LogEvent> events)
    {
        var phases = events.OfType<EnemyScoutLogEvent>().Reverse().ToLookup(static scout => (scout.day, scout.hour));
        foreach (var entry in events)
        {
            if (entry is not EnemyScoutLogEvent scout) yield return entry;
            else if (phases[(scout.day, scout.hour)].ToList() is var sightings && sightings[^1] == scout) yield return EnemyScoutLogEvent.Together(sightings);
        }
    }

    /// <summary>Which part is seen: 1 the first entry, 0 the last one.</summary>
    internal float Place { get => itemScroller.View.Position.Y; set => itemScroller.View.Position = new(0, value); }

    /// <summary>Shows them from the first one on.</summary>
    public void UpdateDisplay()
    {
        itemScroller.Count = items.Count;
        Place = 1;
    }

    protected override void OnFrame()
    {
        float step = InputManager.GetTouchZoom() switch
        {
            InputManager.ZoomDirection.ZoomIn when scale < maximumScale => scaleIncrement,
            InputManager.ZoomDirection.ZoomOut when scale > minimumScale => -scaleIncrement,
            _ => 0,
        };
        if (step == 0) return;

        scale += step;
        itemScroller.View.Content.Scale = new(scale, scale, 1);
    }
}

/// <summary>A faint line below a row.</summary>
sealed class RowLine : Component, IDraw
{
    public void Draw(Painter painter) => Hairline.Draw(painter, Node, Scene.Theme.Edge with { W = 0.35f });
}
