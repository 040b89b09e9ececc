using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik;

// The steps that happen in the window of air operations.

/// <summary>Shows the boxes that it explains.</summary>
public abstract class TutorialBoxesComponent(params Mission[] missions) : TutorialBaseComponent
{
    protected override bool HappensInAirOps => true;

    protected override void PointOut()
    {
        foreach (var mission in missions) PointOut(mission);
    }
}

public sealed class TutorialSearchAirOpHangarComponent() : TutorialBoxesComponent(Mission.HangarBox);

public sealed class TutorialSearchAirOpTFAreasComponent() : TutorialBoxesComponent(Mission.CAPBox, Mission.StrikeBox, Mission.StrikeBox2, Mission.SearchBox, Mission.SearchBox2);

public sealed class TutorialSearchAirOpPurposeComponent() : TutorialBoxesComponent(Mission.SearchBox, Mission.SearchBox2);

public sealed class TutorialSearchAirOpCAPComponent() : TutorialBoxesComponent(Mission.CAPBox);

/// <summary>Shows the toggles that choose how many a drag moves.</summary>
public sealed class TutorialMoveModeComponent : TutorialBaseComponent
{
    protected override bool HappensInAirOps => true;

    protected override void PointOut()
    {
        foreach (var toggle in AirOps!.Node.All<AirOperationCommand>())
        {
            Lend(toggle, toggle.SetEmphasize);
            StandBeside(toggle.Node);
        }
    }
}

/// <summary>Waits until aircraft have been dragged from the hangar to one of its boxes.</summary>
public abstract class TutorialDragComponent(params Mission[] missions) : TutorialBaseComponent
{
    protected override bool HappensInAirOps => true;

    /// <summary>Whoever has sent all of them already, or whom a storm keeps on deck, has nothing to drag.</summary>
    protected override bool IsActionOpen => CountersToDrag().Any();

    IEnumerable<MapPieceUI<AirUnitGroup>> CountersToDrag() =>
        AirOps?.Get<AirOperationHangarPanel>() is not { } hangar || AirOperations.selectedAirBase is not { } airBase ? []
        : hangar.StacksHere.Where(counter => counter.Get() is { count: > 0 } units && IsMeant(units) && missions.Any(mission =>
            new AirUnitDrop(airBase, AirOperations.selectedCarrier, Mission.HangarBox, mission).Refusal(units) == null));

    /// <summary>Others can be dragged, too, but aren't shown.</summary>
    protected virtual bool IsMeant(AirUnitGroup units) => true;

    protected override void UpDateTutorialStepUI()
    {
        Join(static handler => AirOperations.onItemEndDragged += handler, static handler => AirOperations.onItemEndDragged -= handler, OnItemEndDrag);

        // When a window asks for more, the order comes after the drag.
        Join(static handler => AirOperations.onReadyToUndo += handler, static handler => AirOperations.onReadyToUndo -= handler, OnItemEndDrag);
    }

    protected override void PointOut()
    {
        foreach (var counter in CountersToDrag()) Lend(counter, counter.SetSelected);
        foreach (var mission in missions) PointOut(mission);
        StandBeside(AirOps!.Get<AirOperationHangarPanel>()?.Node);
    }

    void OnItemEndDrag()
    {
        if (missions.Sum(mission => AirOperations.selectedAirBase?.RemainingUnitsOnTheGroundWithMissionNumber(mission)?.count ?? 0) > 0) GoToNextStep();
    }
}

public sealed class TutorialSearchAirOpMoveToSearchBoxComponent() : TutorialDragComponent(Mission.SearchBox, Mission.SearchBox2);

public sealed class TutorialAirOpMoveToStrikeBoxComponent() : TutorialDragComponent(Mission.StrikeBox, Mission.StrikeBox2)
{
    protected override bool IsMeant(AirUnitGroup units) => units.First() is not Fighter;
}

public sealed class TutorialAirOpMoveToCAPBoxComponent() : TutorialDragComponent(Mission.CAPBox);

/// <summary>Waits until the window of a search box opens.</summary>
public sealed class TutorialSearchAirOpSelectPatternComponent : TutorialBaseComponent
{
    protected override bool HappensInAirOps => true;

    /// <summary>Scouts that are out keep their sector.</summary>
    protected override bool IsActionOpen => Button is { Node.Visible: true, IsOpenToChange: true };

    static AirOperationSearchButton? Button => ButtonOf<AirOperationSearchButton>(Mission.SearchBox, Mission.SearchBox2);

    protected override void UpDateTutorialStepUI() =>
        Join(static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView += handler, static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView -= handler, OnViewChange);

    protected override void PointOut()
    {
        if (Button is { } button) PointOut(button);
    }

    void OnViewChange()
    {
        if (GD.hud?.CurrentSubWindow() is AirOperationSearchWindow) GoToNextStep();
    }
}

/// <summary>Waits until that window is closed again.</summary>
public sealed class TutorialSearchAirOpPatternExplanationComponent : TutorialBaseComponent
{
    static AirOperationSearchWindow? Window => GD.hud?.CurrentSubWindow() as AirOperationSearchWindow;

    protected override bool IsActionOpen => Window != null;

    protected override void UpDateTutorialStepUI() =>
        Join(static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView += handler, static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView -= handler, OnViewChange);

    protected override void PointOut() => StandBeside(Window?.Node);

    /// <summary>One opening is told several times.</summary>
    void OnViewChange()
    {
        if (Window == null) GoToNextStep();
    }
}

/// <summary>Waits for a click on a clock behind which somebody gets ready.</summary>
public sealed class TutorialSearchAirOpTimerComponent : TutorialBaseComponent
{
    protected override bool HappensInAirOps => true;

    protected override bool IsActionOpen => Clocks.Any(IsRunning);

    static IEnumerable<AirOperationTransitButton> Clocks => AirOps?.Node.All<AirOperationTransitButton>() ?? [];

    static bool IsRunning(AirOperationTransitButton clock) => clock.UnitsInTransit()?.count > 0;

    protected override void UpDateTutorialStepUI()
    {
        foreach (var clock in Clocks)
        {
            var button = clock.Node.Get<PushButton>()!;
            button.Clicked += OnAction;
            OnLeaving(() => button.Clicked -= OnAction);

            void OnAction()
            {
                if (IsRunning(clock)) GoToNextStep();
            }
        }
    }

    protected override void PointOut()
    {
        foreach (var clock in Clocks.Where(IsRunning))
        {
            Lend(clock, state =>
            {
                clock.SetEmphasize(state);
                Fill(clock, state);
            });
            StandBeside(clock.Node.FindUp<AirOperationBoxPanel>()?.Node);
        }
    }
}

/// <summary>Waits until a scout is to fly again and again.</summary>
public sealed class TutorialAirOpRepetitiveComponent : TutorialBaseComponent
{
    protected override bool HappensInAirOps => true;

    /// <summary>They may have been shot down, or the window shows another base.</summary>
    protected override bool IsActionOpen => SearchBoxes.Any(static box => !box.isEmpty);

    static IEnumerable<SearchBox> SearchBoxes => AirOperations.selectedAirBase is { } airBase ? [airBase.searchBox, airBase.searchBox2] : [];

    protected override void UpDateTutorialStepUI() =>
        Join(static handler => AirOperations.onRepeatMissionChange += handler, static handler => AirOperations.onRepeatMissionChange -= handler, ReactToSelection);

    protected override void PointOut()
    {
        foreach (var mission in (Mission[])[Mission.SearchBox, Mission.SearchBox2])
        {
            var scouts = AirOps!.PanelForMission(mission)!.StacksHere.ToList();
            if (scouts.Count > 0) PointOut(mission);
            foreach (var counter in scouts) Lend(counter, counter.SetSelected);
        }
    }

    void ReactToSelection()
    {
        if (SearchBoxes.Any(static box => box.GetAll(static unit => unit.repeatMission).count > 0)) GoToNextStep();
    }
}

/// <summary>Waits until the player looks at another base.</summary>
public sealed class TutorialSearchAirOpAirbaseChangeComponent : TutorialBaseComponent
{
    object? first;

    protected override bool HappensInAirOps => true;

    /// <summary>Whoever has lost his other base can't choose it.</summary>
    protected override bool IsActionOpen => Others.Any();

    static object? Chosen => AirOperations.selectedCarrier ?? (object?)AirOperations.selectedAirBase;

    static IEnumerable<Component> Others => (AirOps?.airBasePanel.Node.All<Component>(inactive: false) ?? [])
        .Where(static counter => counter is MapPieceUIShip ship && ship.Get() != Chosen || counter is MapPieceUIFixedAirBase airfield && airfield.Get() != Chosen);

    protected override void UpDateTutorialStepUI()
    {
        first = Chosen;
        Join(static handler => AirOperations.onAirBaseChanged += handler, static handler => AirOperations.onAirBaseChanged -= handler, OnAirBaseChanged);
    }

    protected override void PointOut()
    {
        foreach (var counter in Others)
        {
            if (counter is MapPieceUIShip ship) Lend(ship, ship.SetSelected);
            else if (counter is MapPieceUIFixedAirBase airfield) Lend(airfield, airfield.SetSelected);
            StandBeside(counter.Node);
        }
    }

    /// <summary>It is also told when the window opens again.</summary>
    void OnAirBaseChanged()
    {
        if (Chosen != first) GoToNextStep();
    }
}

/// <summary>Waits until the player has chosen the target of his strike on the map.</summary>
public class TutorialStrikeAirOpSelectTargetComponent : TutorialBaseComponent
{
    bool wasChoosing;

    protected override bool HappensInAirOps => true;

    /// <summary>Whoever has dragged his strike back to the hangar has nothing to send.</summary>
    protected override bool IsActionOpen => IsChoosingTarget || Window != null || Button is { Node.Visible: true };

    protected static AirOperationRaidTargetWindow? Window => GD.hud?.CurrentSubWindow() as AirOperationRaidTargetWindow;

    static AirOperationRaidTargetButton? Button => ButtonOf<AirOperationRaidTargetButton>(Mission.StrikeBox, Mission.StrikeBox2);

    protected override void UpDateTutorialStepUI() =>
        Join(static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView += handler, static handler => GE.GetOrCreate<HUDGameEvent>().onShowOrHideSubView -= handler, OnViewChange);

    protected override void PointOut()
    {
        Allow(HUDAuthorizationType.MapSelector);
        if (IsChoosingTarget && !wasChoosing) MapSteps.LookAtAll();
        wasChoosing = IsChoosingTarget;
        foreach (var force in GD.GetNonSubmarineForces())
            if (force.side == SideType.Japanese) PointOut(force);
        if (Window != null) StandBeside(Window.Node);
        else if (!IsChoosingTarget && Button is { } button) PointOut(button);
    }

    protected override string TextOf(TutorialStep step) =>
        IsChoosingTarget ? L.Str("Tutorial_Strike_Choose") : $"{L.Str("Tutorial_Strike_Target")}\n{L.Str("AirStrike_Video_6")}";

    void OnViewChange()
    {
        if (Window != null) GoToNextStep();
    }
}

/// <summary>Waits until he has confirmed it.</summary>
public sealed class TutorialStrikeWavesComponent : TutorialStrikeAirOpSelectTargetComponent
{
    protected override void UpDateTutorialStepUI() =>
        Join(static handler => AirOperations.onValidateTargetWindow += handler, static handler => AirOperations.onValidateTargetWindow -= handler, OnTargetSet);

    /// <summary>Whoever has cancelled begins again with the target.</summary>
    protected override string TextOf(TutorialStep step) => Window != null ? step.text : base.TextOf(step);

    void OnTargetSet() => GoToNextStep();
}
