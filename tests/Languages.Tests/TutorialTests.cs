using System.Reflection;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The two lessons, played with mouse and keys.</summary>
public sealed class TutorialTests
{
    const int StepsOfSearch = 21, StepsOfStrike = 13;

    [Test]
    public void WhoDoesWhatIsSaidReachesTheEnd([Values(ScenarioTitle.Tutorial_Search, ScenarioTitle.Tutorial_CarrierBattle)] ScenarioTitle lesson, [Range(1, 10)] int seed)
    {
        using var evening = new Evening();
        if (seed % 2 == 0) evening.Host.Resize(1280, 720);
        var pupil = new Pupil(evening) { UsesKeys = seed % 3 == 0 };
        pupil.Begin(lesson, seed);
        List<int> steps = [];
        for (; pupil.IsTaught; pupil.DoWhatIsSaid())
            if (steps.LastOrDefault() != pupil.Step) steps.Add(pupil.Step);
            else Assert.That(pupil.Step, Is.EqualTo(8).And.Matches<int>(_ => lesson == ScenarioTitle.Tutorial_CarrierBattle), "More than was said had to be done.");

        Assert.That(steps, Is.EqualTo(Enumerable.Range(1, lesson == ScenarioTitle.Tutorial_Search ? StepsOfSearch : StepsOfStrike)));
        Assert.That(evening.Hud.isUIInteractionsBlocked, Is.False);
    }

    /// <summary>He does something else first, at every step. Afterwards, what is said still leads on.</summary>
    [Test]
    public void NoStepIsADeadEnd([Values(ScenarioTitle.Tutorial_Search, ScenarioTitle.Tutorial_CarrierBattle)] ScenarioTitle lesson,
        [Values("closes the window", "drags everything back", "takes another base", "cancels", "presses Escape and Space")] string mischief)
    {
        using var evening = new Evening();
        var pupil = new Pupil(evening);
        pupil.Begin(lesson);
        for (int last = 0, actions = 0; pupil.IsTaught; actions++)
        {
            if (pupil.Step != last)
            {
                (last, actions) = (pupil.Step, 0);
                string hour = GD.GameSequence().Hour();
                Do(mischief, evening);
                Assert.That(GD.GameSequence().Hour(), Is.EqualTo(hour), $"Time passes at step {last}.");
            }
            Assert.That(actions, Is.LessThan(6), $"Step {pupil.Step} doesn't end.");
            if (pupil.IsTaught) pupil.DoWhatIsSaid();
        }
    }

    static void Do(string mischief, Evening evening)
    {
        var hud = evening.Hud;
        var airOps = hud.CurrentWindow() as AirOpViewController;
        switch (mischief)
        {
            case "closes the window":
                if (hud.CurrentWindow() is { } window && window.Node.Visible) window.OnEscape();
                break;
            case "drags everything back":
                if (airOps?.selectedAirBase is not { } airBase) break;

                foreach (var mission in (AirOpMissionType[])[AirOpMissionType.SearchBox, AirOpMissionType.SearchBox2, AirOpMissionType.StrikeBox, AirOpMissionType.StrikeBox2])
                    if (airBase.RemainingUnitsOnTheGroundWithMissionNumber(mission) is { count: > 0 } units)
                        new AirUnitDrop(airBase, airOps.selectedCarrier, mission, AirOpMissionType.HangarBox, fromTransit: true).CarryOut(units);
                airOps.UpdateBoxes();
                break;
            case "takes another base":
                if (airOps?.airBasePanel.Node.All<MapPieceUI<Ship>>(inactive: false).Cast<Component>().Concat(airOps.airBasePanel.Node.All<MapPieceUIFixedAirBase>(inactive: false))
                    .LastOrDefault() is { } other && hud.CurrentSubWindow() == null) evening.Click(other);
                break;
            case "cancels":
                if (hud.CurrentSubWindow() is { } asking) asking.OnCancel();
                else if (GD.mapView!.mapSelector.running) hud.Node.Find<HUDMapSelector>()!.OnCancel();
                break;
            default:
                evening.Press(Key.Escape);
                evening.Press(Key.Space);
                break;
        }
        evening.Host.Run(3);
    }

    /// <summary>What explains the counter doesn't stay in front of the next step.</summary>
    [Test]
    public void TheFirstEnemyCanBeExplained()
    {
        using var evening = new Evening();
        var pupil = new Pupil(evening);
        pupil.Begin(ScenarioTitle.Tutorial_Search);
        pupil.PlayTo(15);
        pupil.AskAboutEnemy();
        Assert.That(evening.Hud.CurrentSubWindow(), Is.InstanceOf<SubWindowForceInfo>());

        pupil.DoWhatIsSaid();
        Assert.That(pupil.Step, Is.EqualTo(16));
        Assert.That(evening.Hud.CurrentSubWindow(), Is.Null);
        LeaveByTheMenuButton(evening);
    }

    /// <summary>The tooltip of each counter invites him to ask, and only one of the two ways back from a target can be used.</summary>
    [Test]
    public void WhatLiesOverTheScreenIsSeen()
    {
        using var evening = new Evening();
        var pupil = new Pupil(evening);
        pupil.Begin(ScenarioTitle.Tutorial_CarrierBattle);
        pupil.PlayTo(9);
        Assert.That(evening.Hud.Node.Find<HUDMapSelector>()!.Node.Find<PushButton>()!.Enabled, Is.False);

        pupil.PlayTo(10);
        pupil.Ask(evening.Hud.Node.Find<AirOperationHangarPanel>()!.StacksHere.Last().Node.Bounds.Centre);
        var lesson = evening.Hud.Node.All<TutorialBaseComponent>(inactive: false).Single().Node.Child("Card")!;
        Assert.That(lesson.Bounds.Overlaps(evening.Hud.CurrentSubWindow()!.Node.Bounds), Is.False);
        evening.Hud.HideAllSubWindows();
        LeaveByTheMenuButton(evening);
    }

    /// <summary>He leaves at every step. Nothing of the lesson is left in the next game.</summary>
    [TestCase(ScenarioTitle.Tutorial_Search, StepsOfSearch, ScenarioTitle.Tutorial_CarrierBattle)]
    [TestCase(ScenarioTitle.Tutorial_CarrierBattle, StepsOfStrike, ScenarioTitle.Tutorial_Search)]
    public void TheNextGameIsClean(ScenarioTitle lesson, int steps, ScenarioTitle other)
    {
        using var evening = new Evening();
        evening.Begin(ScenarioTitle.Midway);
        string[] listeners = Listeners();
        var highlights = Highlights();
        string hour = HourAfterTwoPresses(evening);
        evening.Leave();

        var pupil = new Pupil(evening);
        for (int step = 1; step <= steps; step++)
        {
            pupil.Begin(lesson);
            pupil.PlayTo(step);
            LeaveByTheMenuButton(evening);
        }

        // After the last step, from the book into the other lesson. The hints of air operations, which only they can end, end with them.
        pupil.Begin(lesson);
        pupil.PlayTo(steps + 1);
        if (evening.Hud.CurrentWindow() is RulePageViewController) evening.Press(Key.Escape);
        if (evening.Hud.CurrentWindow() is not AirOpViewController) evening.Click(evening.Hud.Node.Find<CommandPanelAirOp>()!);
        evening.Click(evening.Hud.Node.Find<AirOperationHelpButton>()!);
        Assert.That(Highlights(), Is.Not.EqualTo(highlights));
        pupil.Begin(other);
        Assert.That(GD.scenario.title, Is.EqualTo(other));
        Assert.That(Highlights(), Is.EqualTo(highlights));
        pupil.PlayTo(2);
        LeaveByTheMenuButton(evening);

        evening.Begin(ScenarioTitle.Midway);
        Assert.That(Listeners(), Is.EqualTo(listeners));
        Assert.That(evening.Hud.isUIInteractionsBlocked, Is.False);
        Assert.That(Highlights(), Is.EqualTo(highlights));
        Assert.That(evening.Hud.Node.Find<CommandPanelNextPhase>()!.enforcedPhaseAdvance, Is.Zero);
        Assert.That(evening.Hud.Node.All<TutorialOverlay>(), Is.Empty);
        Assert.That(HourAfterTwoPresses(evening), Is.EqualTo(hour));
        evening.Hud.EnableUIInteractions(false);
        Assert.That(Enum.GetValues<HUDAuthorizationType>().Where(evening.Hud.IsActionAuthorized), Is.Empty);

        List<string> Highlights() => [.. evening.Hud.Node.All<CommandPanelButton>().Where(static button => button.IsEmphasized).Select(static button => button.GetType().Name)];
    }

    /// <summary>Nothing of its battle is saved, so there is no menu that says so.</summary>
    [Test]
    public void EscapeAfterALessonAsksWhetherToLeave()
    {
        using var evening = new Evening();
        var pupil = new Pupil(evening);
        pupil.Begin(ScenarioTitle.Tutorial_CarrierBattle);
        pupil.PlayTo(StepsOfStrike + 1);
        evening.Hud.HideCurrentWindow();
        if (evening.Hud.Node.Find<HUDInGameEvents>(inactive: false) != null) evening.Press(Key.Escape); // The strike may have left some news.
        evening.Press(Key.Escape);
        Assert.That(evening.Hud.CurrentSubWindow(), Is.Null);
        evening.Click(evening.Hud.Node.All<UIGameMessageBox>(inactive: false).Single().Node.Find<UIButtonValidate>()!);
        evening.RunUntil(() => evening.IsAtMenu, "The menu");
    }

    /// <summary>The game from which he came waits as he left it.</summary>
    [Test]
    public void ALessonCostsNoGame()
    {
        using var evening = new Evening();
        evening.Begin(ScenarioTitle.Midway);
        HourAfterTwoPresses(evening);
        GD.shared.nickName = "Big E";
        GD.GetNonSubmarineForces().First(static force => force.side == SideType.US && force.MayMove()).autopilotHexNumber = 1650;
        var (slot, ordered) = (GD.shared.saveSlot1P, GD.shared.ToXML(true));
        new Pupil(evening).Begin(ScenarioTitle.Tutorial_Search);
        LeaveByTheMenuButton(evening);

        GD.shared.screen = new NoGameScreen();
        Assert.That(GD.LoadGame(slot), Is.True, GD.shared.loadProblem);
        Assert.That(GD.shared.ToXML(true), Is.EqualTo(ordered));
    }

    static string HourAfterTwoPresses(Evening evening)
    {
        var pupil = new Pupil(evening);
        for (int press = 0; press < 2; press++)
        {
            evening.Hud.HideAllSubWindows();
            evening.Hud.HideAllWindows();
            evening.Click(evening.Hud.Node.Find<CommandPanelNextPhase>()!);
            pupil.WaitForTurn();
        }
        return GD.GameSequence().Hour();
    }

    static void LeaveByTheMenuButton(Evening evening)
    {
        // A target that is being chosen hides the command panel.
        if (GD.mapView!.mapSelector.running) evening.Hud.Node.Find<HUDMapSelector>()!.OnCancel();
        evening.Host.Run(2);
        evening.Click(evening.Hud.Node.Find<CommandPanelOptions>()!);
        Assert.That(evening.IsInGame, "He is asked first.");
        evening.Click(evening.Hud.Node.All<UIGameMessageBox>(inactive: false).Single().Node.Find<UIButtonValidate>()!);
        evening.RunUntil(() => evening.IsAtMenu, "The menu");
    }

    static string[] Listeners() =>
    [
        .. from type in typeof(GameEvent).Assembly.GetTypes().Concat(typeof(AirOperationGameEvent).Assembly.GetTypes())
           where type.IsSubclassOf(typeof(GameEvent)) && type != typeof(ScenarioLoadEvent)
           let sent = typeof(GE).GetMethod(nameof(GE.GetOrCreate))!.MakeGenericMethod(type).Invoke(null, null)
           from field in type.GetFields(BindingFlags.Public | BindingFlags.Instance)
           where field.FieldType == typeof(HandlerList)
           from handler in ((HandlerList?)field.GetValue(sent))?.GetInvocationList() ?? []
           where type == typeof(TutorialGameEvent) || handler.Method.DeclaringType!.Name.StartsWith("Tutorial", StringComparison.Ordinal)
           select $"{type.Name}.{field.Name}: {handler.Method.DeclaringType!.Name}.{handler.Method.Name}",
    ];
}
