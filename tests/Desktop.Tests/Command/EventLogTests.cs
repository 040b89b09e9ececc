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

    /// <summary>Ships fight on after they were hit, bases after they have warned, and the end shows all of the enemy. The log tells what was.</summary>
    [Test]
    public void RowsTellTheSameAfterALoadAndAfterTheEnd()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-1000");
        for (int phase = 0; phase < 18; phase++) game.NextPhase();
        var rows = Rows();
        Assert.That(rows, Has.Some.Contains("Hit by").And.Some.Contains("in sight"));

        GD.Save();
        Assert.That(GD.LoadGame(GD.shared.saveSlot1P), Is.True);
        Assert.That(Rows(), Is.EqualTo(rows));

        (GD.GameSequence().day, GD.GameSequence().turn) = (GD.scenario.numberOfDays, GD.GameSequence().FirstNightTurn() + 1);
        Assert.That(GD.GameSequence().GameEnds(), Is.True);
        Assert.That(Rows(), Is.EqualTo(rows));

        List<string> Rows()
        {
            var row = PM.Get<EventLogViewEntity>(game.Hud.Node)!;
            return GD.GetLogEventsForSide(SideType.US).ConvertAll(entry =>
            {
                row.Set(entry);
                return $"{entry.hour} {Seen(row)}";
            });
        }
    }

    /// <summary>On a day of searches, other news would be lost among them.</summary>
    [Test]
    public void SightingsByScoutsShareARow()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0500");
        foreach (var (force, scout) in new[] { ("Midway", "H6K"), ("TF 16", "H6K"), ("TF 17", "E13A") })
        {
            var unit = force == "TF 17" ? AirUnit.BuildAirUnitDamaged(scout) : AirUnit.BuildAirUnit(scout);
            GD.AddLogEvent(new EnemyScoutLogEvent { side = SideType.US, detectingAirBaseTFName = force, airUnit = unit });
            if (force == "Midway") GD.GetLogEvents()[^1].hour = "04:20";
        }
        GD.AddLogEvent(new ScoutHitLogEvent { side = SideType.US, scout = AirUnit.BuildAirUnitDamaged("PBY"), boundFor = "Midway" });
        game.Hud.ShowWindow<LogViewController>();
        game.Host.Run(2);

        var rows = game.Hud.CurrentWindow()!.Node.All<EventLogViewEntity>(inactive: false).Select(Seen).ToList();
        Assert.That(rows, Has.One.Matches("aircraft H6K.*aircraft E13A.*Seen by enemy scouts: TF 16, TF 17 · 04:20 Midway\nYour fighters drove a scout off"));
        Assert.That(rows, Has.One.Matches("aircraft PBY.*Damaged while searching"), "the player's own");
    }

    /// <summary>Else the player counts two. An own scout that has fallen, too, isn't forgotten.</summary>
    [Test]
    public void AnEnemyScoutIsShotDownInOneRow([Values("", Constants.ScenarioOption_AdvancedFogOfWar)] string options)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, options: options);
        var scout = ShootDown("H6K");
        GD.AddLogEvent(new EnemyScoutLogEvent { side = SideType.US, detectingAirBaseTFName = "TF 17", airUnit = EnemyScoutLogEvent.Seen(scout) });
        Assert.That(Rows(), Is.EqualTo((string[])["Seen by an enemy scout: TF 17\nYour fighters shot down 1 scout."]));

        ShootDown("PBY");
        Assert.That(Rows(), Has.Count.EqualTo(2).And.Some.EqualTo("Shot down while searching"));

        static AirUnit ShootDown(string type)
        {
            var scout = AirUnit.BuildAirUnit(type)!;
            foreach (bool observed in (bool[])[false, true]) scout.ShootDown(Constants.AircraftLossCause_FightersDuringAirSearch, observed);
            return scout;
        }

        List<string> Rows()
        {
            GD.UpdateLogAircraftLosses();
            game.Hud.ShowWindow<LogViewController>();
            game.Host.Run(2);
            var texts = game.Hud.CurrentWindow()!.Node.All<EventLogMessageFullComponent>(inactive: false).Select(static text => text.Node.Find<TextLabel>()!.Text);
            List<string> rows = [.. texts.Where(static text => text.Contains("hot down"))];
            game.Hud.HideAllWindows();
            return rows;
        }
    }

    /// <summary>Scouts that stay with a force know it better from hour to hour. All that shares a row, which leaves the sighting as it was.</summary>
    [Test]
    public void AForceThatIsWatchedHasTwoRows()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0500");
        var force = GD.GetForces().First(static force => force.side == SideType.Japanese && force.IsCarrier());
        int rows = Rows().Count;
        Tell(null, Constants.L1_Carrier, 2252);
        Tell(Constants.L1_Carrier, Constants.L2_2_3Carrier, 2251);
        Tell(Constants.L2_2_3Carrier, Constants.L3_2CV, 2250);
        Assert.That(Rows(), Has.Count.EqualTo(rows + 2).And.One.Matches("sighted.*2252").And.One.Matches(" CV\\(.* 2 CV \\+9.*2250"));

        Tell(Constants.L1_Carrier, Constants.L2_2_3Carrier, 2231);
        Assert.That(Rows(), Has.Count.EqualTo(rows + 3), "another one, far off");

        void Tell(string? known, string seen, int hex) => GD.AddLogEvent(new IntelligenceLogEvent
        {
            side = SideType.US, effect = Constants.Intelligence_Gain, hexNumber = hex, isMajor = known == null,
            detectedForceBefore = known == null ? null : As(known), detectedForceAfter = As(seen),
        });

        Force As(string label)
        {
            force.displayedIntelligence = label;
            return force.CloneForLog();
        }

        List<string> Rows()
        {
            game.Hud.ShowWindow<LogViewController>();
            game.Host.Run(2);
            var seen = game.Hud.CurrentWindow()!.Node.All<EventLogViewEntity>(inactive: false).Select(Seen).ToList();
            game.Hud.HideAllWindows();
            return seen;
        }
    }

    /// <summary>Whoever watches a battle again goes on where he was: at its row, or on the map when a notice has led there.</summary>
    [Test]
    public void AReplayLeadsBackToWhereItBegan()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-1800");
        var log = game.Hud.GetWindow<LogViewController>()!;
        game.Hud.ShowWindow(log);
        game.Host.Run(2);
        var list = log.Node.Find<RowList>()!;
        list.Reveal(GD.GetLogEventsForSide(SideType.US).FindLastIndex(static entry => entry is A2SBattleStartedLogEvent && entry.UseActionButton()));
        game.Host.Run(2);
        float place = list.View.Position.Y;
        Assert.That(place, Is.LessThan(0.9f));
        Replay(log.Node.All<EventLogFocusComponent>(inactive: false).Last());
        Assert.That((game.Hud.CurrentWindow(), list.View.Position.Y), Is.EqualTo((log, place)));

        game.Hud.HideAllWindows();
        var notice = game.Hud.Node.Find<UIInGameEventWindow>()!;
        notice.Set(GD.GetLogEvents().OfType<A2SBattleStartedLogEvent>().Last());
        game.Host.Run(2);
        Replay(notice.Node.Find<EventLogFocusComponent>()!);
        Assert.That(game.Hud.CurrentWindow(), Is.Null);

        void Replay(Component button)
        {
            game.Click(button);
            game.Press(Key.Escape);
        }
    }

    [Test]
    public void NewsOfAircraftThatNeedAnOrderLeadsToThem()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0840");
        var notice = game.Hud.Node.Find<UIInGameEventWindow>()!;
        foreach (string place in new[] { "TG 16.2", "Midway" })
        {
            notice.Set(new AdviceLogEvent(SideType.US, "Tip_PatrolSpent") { units = 4, place = place });
            game.Host.Run(2);
            game.Click(notice.Node.Find<EventLogFocusComponent>()!);
            Assert.That(game.Hud.CurrentWindow(), Is.TypeOf<AirOpViewController>());
            Assert.That(GE.GetOrCreate<AirOperationGameEvent>().selectedAirBase!.NameInLog, Is.EqualTo(place));
            game.Hud.HideAllWindows();
        }
    }

    /// <summary>After a day of searches the number would say nothing if each report counted.</summary>
    [Test]
    public void TheLogCountsTheNoticesThatNobodyHasRead()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        var button = game.Hud.Node.Find<CommandPanelEvents>()!;
        GD.logEventManager.MarkLogAsReadByActivePlayer();
        LogEvent[] news =
        [
            new AirfieldNeutralizedLogEvent { lba = GD.LandAirBaseByName("Midway") },
            new TipLogEvent(SideType.US, "Tip_Nightfall") { isMajor = true },
            new IntelligenceLogEvent { side = SideType.US, effect = Constants.Intelligence_Gain },
            new EnemyScoutLogEvent { side = SideType.US, isMajor = true },
            new SurfaceBattleOutcomeLogEvent { hexNumber = 2049, outcome = "SurfaceBattle_Outcome_Log_Damage", victoriousSide = SideType.Japanese, isMajor = true },
            new SurfaceBattleOutcomeLogEvent { hexNumber = 2049, outcome = "SurfaceBattle_Outcome_Log_Damage", victoriousSide = SideType.Japanese, isMajor = true },
        ];
        foreach (var entry in news) GD.AddLogEvent(entry);
        GD.logEventManager.LeaveNotices(SideType.US);
        game.Hud.UpdateView();
        Assert.That(Hint(), Is.EqualTo("Midway is taken\nJapanese victory in hex 2049 x2"));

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
        MapPieceUIForce counter => $"force {counter.Entity?.number} {Printed(counter.components)}",
        MapPieceUIShip { Entity: { } ship } => $"ship {ship.name} {(ship.IsObservedAsSunk() ? "sunk" : "afloat")} {Printed(((MapPieceUIShip)part).components)}",
        MapPieceUIAirUnit counter => $"aircraft {counter.Entity?.name} {Printed(counter.components)}",
        MapPieceUIAirUnitGroup counter => $"{counter.Entity?.count} aircraft {counter.Entity?.First()?.name}",
        MapPieceUIFixedAirBase counter => $"base {counter.Entity?.name} {Printed(counter.components)}",
        _ => null,
    }).OfType<string>());

    static string Printed(IReadOnlyList<MapPieceComponent> fields) => string.Join(' ', fields.Where(static field => field.isVisible).Select(static field => field switch
    {
        MapPieceComponentBackground background => background.Colour.ToString(),
        MapPieceComponentMoveStatus band => band.Colour.ToString(),
        MapPieceComponentNameCount name => $"{name.Centered}{name.ForceName}{name.Counts} {name.Colour}",
        MapPieceComponentText text => text.Text,
        MapPieceComponentStamps ships => string.Join('+', ships.Pictures),
        _ => null,
    }));
}
