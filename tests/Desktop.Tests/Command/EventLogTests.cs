using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class EventLogTests
{
    /// <summary>Rows are used again for other entries. Each must look as if it had been made for this one.</summary>
    [Test]
    public void RecycledRowsShowOnlyTheirEntry()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-1800");
        var player = GD.SidePlayedByHumanPlayerOnThisDevice();
        var message = new MessageLogEvent { sendingSide = player };
        message.SetMessage("<b>\"Sail\"</b>\n<size=90>at dawn</size>");
        GD.AddLogEvent(message);
        var entries = GD.GetLogEventsForSide(player);
        Assert.That(entries.Select(static entry => entry.GetType()).Distinct().Count(), Is.AtLeast(8));

        var used = PM.Get<EventLogViewEntity>(game.Hud.Node)!;
        foreach (var entry in entries)
        {
            var fresh = PM.Get<EventLogViewEntity>(game.Hud.Node)!;
            fresh.Set(entry);
            used.Set(entry);
            Assert.That(Seen(used), Is.EqualTo(Seen(fresh)), entry.GetType().Name);
            if (entry == message) Assert.That(Seen(used), Does.Contain(RichText.Escape(message.Message())), "shown as typed");
            fresh.Node.Destroy();
        }
    }

    /// <summary>A battle that was only just avoided would hide behind the same number as a tip.</summary>
    [Test]
    public void TheTooltipOfTheLogTellsWhatIsNewInIt()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        var button = game.Hud.Node.Find<CommandPanelEvents>()!;
        GD.logEventManager.MarkLogAsReadByActivePlayer();
        foreach (var entry in (LogEvent[])[new TipLogEvent(SideType.US, "Tip_CAP"), new TipLogEvent(SideType.US, "Tip_Search"), new SurfaceBattleAvoidedLogEvent { side = SideType.US }])
            GD.AddLogEvent(entry);
        game.Hud.UpdateView();
        Assert.That(Hint(), Is.EqualTo($"{L.Str("Log_SurfaceBattleAvoided")}\n{L.Str("Log_Tips")} x2"));

        game.Hud.ShowWindow<LogViewController>();
        game.Host.Run(2);
        Assert.That(Hint(), Is.Null, "all has been read");

        string? Hint() => button.Node.Get<UITooltipComponent>()!.entries!.Find(static entry => entry.identifier == 1).text;
    }

    /// <summary>All that a row shows, from left to right.</summary>
    static string Seen(EventLogViewEntity row) => string.Join("; ", row.Node.All<Component>(inactive: false).Select(static part => part switch
    {
        TextLabel label => label.Text,
        PictureView { Picture: { } picture } => $"picture {picture.GetHashCode()}",
        MapPieceUIForce counter => $"force {counter.Entity?.number}",
        MapPieceUIShip counter => $"ship {counter.Entity?.name}",
        MapPieceUIAirUnit counter => $"aircraft {counter.Entity?.name}",
        MapPieceUIAirUnitGroup counter => $"{counter.Entity?.count} aircraft {counter.Entity?.First()?.name}",
        MapPieceUIFixedAirBase counter => $"base {counter.Entity?.name}",
        _ => null,
    }).OfType<string>());
}
