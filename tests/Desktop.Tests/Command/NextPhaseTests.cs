using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class NextPhaseTests
{
    const int Frames = 30;

    /// <summary>A player who can't wait presses in each frame, whatever is going on.</summary>
    [TestCase(ScenarioTitle.RevengeRaids, null, "the begin")]
    [TestCase(ScenarioTitle.Midway, "2-0600", "advances")]
    [TestCase(ScenarioTitle.Guadalcanal, "1-2000", "his own battle")]
    [TestCase(ScenarioTitle.Midway, "2-0840", "a replay")]
    public void NoSegmentIsSkippedOrPlayedTwice(ScenarioTitle title, string? until, string during)
    {
        using var diary = new SegmentDiary();
        using var game = new GameOnScreen(title, until: until, meanwhile: during == "the begin" ? Hurry : null);
        switch (during)
        {
            case "his own battle":
                for (int phase = 0; !Attack(); phase++)
                {
                    Assert.That(phase, Is.LessThan(40), "nobody meets an enemy");
                    game.NextPhase();
                }
                break;
            case "a replay":
                GD.shared.currentBattleViewMode = Constants.BattleView_Mode_LogReview;
                var battle = GD.GetLogEvents().OfType<A2SBattleStartedLogEvent>().First(static battle => battle.UseActionButton());
                GD.SetCurrentA2SBattleMovie(battle.battleNumber, true);
                Assert.That(game.Hud.CurrentWindow(), Is.TypeOf<BattleViewController>());
                break;
        }

        for (int frame = 0; frame < 5 * Frames; frame++) Hurry(game);
        Assert.That(diary.Faults, Is.Empty);
        Assert.That(diary.Count, Is.GreaterThan(during == "a replay" ? 0 : 10));
    }

    /// <summary>A newcomer has read his briefing, and hasn't seen the map yet.</summary>
    [Test]
    public void TheBriefingLeadsToTheMapNotToTheNextPhase()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway);
        game.Host.Run();
        var briefing = game.Hud.CurrentWindow()!;
        Assert.That(briefing, Is.TypeOf<ScenarioInfoViewController>());
        string hour = GD.GameSequence().Hour();

        game.Press(Key.Space);
        Assert.That((game.Hud.CurrentWindow(), GD.GameSequence().Hour()), Is.EqualTo((briefing, hour)));
        Assert.That(game.Hud.Node.Find<CommandPanelNextPhase>()!.Node.Visible, Is.False);

        game.Click(briefing.Node.All<PushButton>(inactive: false).Single(static button => button.Look == ButtonLook.Accent));
        Assert.That((game.Hud.CurrentWindow(), GD.GameSequence().Hour()), Is.EqualTo(((BaseViewController?)null, hour)));
        Assert.That(game.Hud.Node.Find<CommandPanelNextPhase>()!.Node.Visible, Is.True);
    }

    [Test]
    public void APressBesideTheMenuOnlyClosesIt()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        game.Hud.OpenGameMenu();
        game.Host.Run(2);
        string hour = GD.GameSequence().Hour();
        game.Click(game.Hud.Node.Find<CommandPanelNextPhase>()!);
        Assert.That((game.Hud.CurrentSubWindow(), GD.GameSequence().Hour()), Is.EqualTo(((SubWindowViewController?)null, hour)));
    }

    /// <summary>With the question, the order would be lost.</summary>
    [TestCase(0)]
    [TestCase(1)]
    public void AQuestionStaysUntilItIsAnswered(int button)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        game.Hud.ShowSubWindow<AirOperationVariableUnitPayloadWindow>();
        game.Host.Run(2);
        string hour = GD.GameSequence().Hour();
        game.Click(game.Hud.Node.Find<CommandPanelNextPhase>()!.Node.Bounds.Centre, button);
        game.Host.Run(2);
        Assert.That((game.Hud.CurrentSubWindow(), GD.GameSequence().Hour()), Is.EqualTo((game.Hud.GetSubWindow<AirOperationVariableUnitPayloadWindow>(), hour)));
    }

    /// <summary>A thumb that lies on Space presses more than once.</summary>
    [TestCase("news", ExpectedResult = "open, closed, same phase, next phase")]
    [TestCase("report", ExpectedResult = "open, closed, same phase, next phase")]
    [TestCase("question", ExpectedResult = "open, open, same phase, same phase")]
    public string SpaceClosesWhatOnlyInformsAndEndsNoPhaseWithIt(string opened)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        double phase = GD.GameSequence().AbsoluteTurnPhase();
        if (opened == "report") game.Hud.ShowSubWindow<DamageReportWindow>();
        else game.Hud.ShowMessage("", "The fleet has sailed.", onCancel: opened == "question" ? static () => { } : null);
        game.Host.Run();

        return string.Join(", ", Press(0, IsOpen), Press(1, IsOpen), Press(0, Phase), Press(1, Phase));

        string Press(int secondsBefore, Func<string> tell)
        {
            game.Host.Run(TimeSpan.FromSeconds(secondsBefore));
            game.Press(Key.Space);
            game.Wait();
            return tell();
        }

        string IsOpen() => game.Hud.CurrentSubWindow() != null || game.Hud.Node.Find<UIGameMessageBox>(inactive: false) != null ? "open" : "closed";
        string Phase() => GD.GameSequence().AbsoluteTurnPhase() == phase ? "same phase" : "next phase";
    }

    /// <summary>Only the autopilot moves forces while hours pass.</summary>
    [Test]
    public void WhoLetsHoursPassIsToldWhichForcesStay()
    {
        using var game = new GameOnScreen(ScenarioTitle.Guadalcanal, until: "1-0820");
        var own = GD.GetNonSubmarineForces().Where(static force => force.MayBeMovedByPlayer()).ToList();
        foreach (var force in own) force.autopilotHexNumber = 0;
        Assert.That(Told(), Does.EndWith($": {own.Count}"));

        foreach (var force in own) force.autopilotHexNumber = 4050;
        Assert.That(Told(), Is.Null);

        string? Told()
        {
            game.Hud.ShowSubWindow<NextPhasePassWindow>();
            game.Host.Run();
            string? told = game.Hud.CurrentSubWindow()!.Node.All<TextLabel>(inactive: false).Select(static label => label.Text)
                .FirstOrDefault(static text => text.StartsWith(L.Str("NextPhasePassWindow_Idle", ""), StringComparison.Ordinal));
            game.Hud.HideAllSubWindows();
            return told;
        }
    }

    static void Hurry(GameOnScreen game)
    {
        game.Host.KeyDown(Key.Space);
        game.Host.Run();
        game.Host.KeyUp(Key.Space);
        game.Host.Run();
        if (game.Hud.CurrentWindow() is ScenarioInfoViewController) game.Press(Key.Escape);
        var next = game.Hud.Node.Find<CommandPanelNextPhase>()!;
        if (next.Node.Visible) game.Click(next);
    }

    /// <summary>Sails one of the player's forces into the enemy. False when nobody can.</summary>
    static bool Attack()
    {
        foreach (var force in GD.GetNonSubmarineForces())
        {
            if (force.side != GD.SidePlayedByHumanPlayerOnThisDevice() || !force.MayBeMovedByPlayer() || !force.MayMove()) continue;

            foreach (var (hex, status) in MoveManager.ReachableHexesByNavalMovement(force))
            {
                if (status != CellMoveStatusType.BattleOK || hex == force.hexNumber) continue;

                MoveManager.MoveOnMapByPlayer(force, hex);
                if (!GD.GameSequence().isPlayerActing) return true;
                break;
            }
        }
        return false;
    }

    /// <summary>Without orders, and always three hours at once: a notice that nobody clicks stops the player once, not at every phase.</summary>
    [TestCase(SideType.US)]
    [TestCase(SideType.Japanese)]
    public void OnlyNewsEndsAFastAdvance(SideType player)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, player);
        int commands = 0;
        for (; !GD.GameSequence().GameEnds(); commands++)
        {
            var known = GD.GetLogEvents().ToHashSet();
            double start = GD.GameSequence().AbsoluteTurnPhase();
            game.Hud.GoToNextPhase(3);
            game.Wait();

            var clock = GD.GameSequence();
            var news = GD.GetLogEvents().Where(entry => !known.Contains(entry));
            int phases = PhasesSince(start);
            if (phases < 9 && !clock.GameEnds() && !news.Any(static entry => entry is BattleStartedLogEvent))
                Assert.That(game.Hud.GetHUDInGameEvents().isVisible, Is.True, $"Nothing tells why the clock has stopped after {phases} phases at {clock.Hour()}.");
        }

        // Each unread notice once more, and there were three times as many.
        Assert.That(commands, Is.InRange(40, 110));

        static int PhasesSince(double start) =>
            GD.GameSequence().NumberOfPhasesBetweenAbsoluteTurnPhase1AbsoluteTurnPhase2(start, GD.GameSequence().AbsoluteTurnPhase());
    }
}

/// <summary>Notes which segments of the turn have run, and whether each has followed the one before.</summary>
sealed class SegmentDiary : IDisposable
{
    int last = -1;

    public SegmentDiary() => GE.GetOrCreate<RuntimeGameEvent>().onNextSegment += Note;

    public List<string> Faults { get; } = [];

    public int Count { get; private set; }

    public void Dispose() => GE.GetOrCreate<RuntimeGameEvent>().onNextSegment -= Note;

    void Note()
    {
        var clock = GD.GameSequence();
        int now = clock.segmentNumber;
        bool isNew = last < 0 || Count++ == 0;
        if (!isNew && now != (clock.isResumed ? last : Next(clock, last))) Faults.Add($"{now} after {last} at {clock.Hour()}");
        last = now;
    }

    static int Next(GameSequence clock, int number) => clock.segments.Keys.Order().FirstOrDefault(key => key > number, clock.segments.Keys.Min());
}
