using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// The steps that happen on the map, or lead from there to a window.

/// <summary>Waits until a command of the panel has opened its window.</summary>
public abstract class TutorialOpenComponent<TButton, TWindow> : TutorialBaseComponent where TButton : CommandPanelButton where TWindow : BaseViewController
{
    protected override void UpDateTutorialStepUI() =>
        Join(static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideView += handler, static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideView -= handler, OnViewChange);

    protected override void PointOut() => PointOut<TButton>();

    void OnViewChange()
    {
        if (GD.hud?.CurrentWindow() is TWindow) GoToNextStep();
    }
}

public sealed class TutorialSearchGotoAirOpComponent : TutorialOpenComponent<CommandPanelAirOp, AirOpViewController>;

public sealed class TutorialGotoRulespComponent : TutorialOpenComponent<CommandPanelRules, RulePageViewController>;

/// <summary>Waits until the phase has been ended, and the player acts again.</summary>
public class TutorialNextPhase : TutorialBaseComponent
{
    protected override void UpDateTutorialStepUI() =>
        Join(static handler => GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase += handler, static handler => GE.GetOrCreate<RuntimeGameEvent>().onPlayerPhase -= handler, ReactToPlayerPhase);

    protected override void PointOut() => PointOut<CommandPanelNextPhase>();

    protected virtual void ReactToPlayerPhase() => GoToNextStep();

    /// <summary>The next step shows an enemy.</summary>
    protected override void UpDateUIBeforeGoingToNextStep()
    {
        if (GD.scenario is AirSearchOfficerScenario lesson) lesson.MakeSureThatSomebodyIsFound();
    }
}

/// <summary>Lets three phases pass at once, and looks at the player's ships again.</summary>
public sealed class TutorialSearchGotoNextPhase : TutorialNextPhase
{
    const int Phases = 3;

    protected override void PointOut()
    {
        base.PointOut();
        if (GD.hud?.Node.Find<CommandPanelNextPhase>() is { } next) Lend(Phases, state => next.SchedulePhaseAdvance(state ? Phases : 0));
    }

    protected override void ReactToPlayerPhase()
    {
        MapSteps.LookAt(static force => force.side == GD.SidePlayedByHumanPlayerOnThisDevice());
        base.ReactToPlayerPhase();
    }

    protected override void UpDateUIBeforeGoingToNextStep() { }
}

/// <summary>Shows the enemy who has been found.</summary>
public sealed class TutorialIntelligenceComponent : TutorialBaseComponent
{
    static bool IsFound(Force force) => force.side == SideType.Japanese && force.IsLocated();

    protected override string TextOf(TutorialStep step) => $"{L.Str("Tutorial_Search_Found")}\n\n{step.text}";

    protected override void UpDateTutorialStepUI() => MapSteps.LookAt(IsFound);

    protected override void PointOut()
    {
        Allow(HUDAuthorizationType.MapSelector); // Without it, the map explains no counter.
        if (GD.GetNonSubmarineForces().FirstOrDefault(IsFound) is { } force) PointOut(force);
    }
}

/// <summary>Shows both fleets, before the player is busy with his aircraft.</summary>
public sealed class TutorialFleetsComponent : TutorialBaseComponent
{
    protected override void UpDateTutorialStepUI()
    {
        GD.hud?.HideCurrentWindow();
        MapSteps.LookAtAll();
    }

    protected override void PointOut()
    {
        Allow(HUDAuthorizationType.MapSelector);
        foreach (var force in GD.GetNonSubmarineForces()) PointOut(force);
    }
}

/// <summary>Leads on to the second lesson, or back into the battle.</summary>
public sealed class TutorialSearchEndComponent : TutorialBaseComponent
{
    protected override void OnCreate()
    {
        base.OnCreate();
        Foot.Find<PushButton>()!.Look = ButtonLook.Plate;
        var next = Foot.Put(new PushButton { Text = "TutorialBaseComponent_NextLesson", Look = ButtonLook.Accent }, 190);
        next.Node.Add(new UILocalizedText { key = next.Text });
        next.Clicked += () => Tutorials.Start(ScenarioTitle.Tutorial_CarrierBattle);
    }

    protected override void UpDateTutorialStepUI() => Tutorials.Next = ScenarioTitle.Tutorial_CarrierBattle;
}

/// <summary>Tells of the player's strike, beside it.</summary>
public sealed class TutorialAirStrikeComponent : TutorialBaseComponent
{
    protected override void PointOut()
    {
        foreach (var strike in GD.shared.VisibleAirStrikes().Values)
            if (strike.side == SideType.US) StandBeside(strike.hexNumber);
    }
}

/// <summary>Waits until the player has moved one of his task forces.</summary>
public sealed class TutorialSearchNavalMoveComponent : TutorialBaseComponent
{
    protected override bool IsActionOpen => GD.GetNonSubmarineForces().Any(static force => IsOwn(force) && force.MayBeMovedByPlayer() && force.MayMove());

    static bool IsOwn(Force force) => force.side == SideType.US;

    protected override void UpDateTutorialStepUI()
    {
        MapSteps.LookAt(IsOwn);
        Join(static handler => GE.GetOrCreate<SelectedMapPieceGameEvent>().onTFMovedByPlayer += handler,
            static handler => GE.GetOrCreate<SelectedMapPieceGameEvent>().onTFMovedByPlayer -= handler, ReactToPlayerMove);
    }

    protected override void PointOut()
    {
        Allow(HUDAuthorizationType.TFMove);
        foreach (var force in GD.GetNonSubmarineForces())
            if (IsOwn(force)) PointOut(force);
    }

    void ReactToPlayerMove() => GoToNextStep();
}

static class MapSteps
{
    /// <summary>Moves the map to the middle between all task forces that the player sees.</summary>
    public static void LookAtAll()
    {
        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        var places = GD.GetNonSubmarineForces().Select(force => GD.HexWithNumber(force.VisibleHexNumberForSide(side))?.view).OfType<HexCellView>().Select(static view => view.position).ToList();
        if (places.Count > 0) CM.main?.CenterOn(places.Aggregate(Vector3.Zero, static (sum, place) => sum + place) / places.Count);
    }

    /// <summary>Moves the map to the first of these task forces that is on it.</summary>
    public static void LookAt(Func<Force, bool> wanted)
    {
        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        var places = GD.GetNonSubmarineForces().Where(wanted).Select(force => GD.HexWithNumber(force.VisibleHexNumberForSide(side))?.view);
        if (places.OfType<HexCellView>().FirstOrDefault() is { } place) CM.main?.CenterOn(place);
    }
}
