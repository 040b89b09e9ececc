using Zorvik.Engine;

namespace Zorvik;

/// <summary>Lets the player choose a target on the map, and confirm it in <see cref="AirOperationRaidTargetWindow"/>.</summary>
public abstract class TargetSelectionButton : AirOpMissionButton
{
    protected static MapSelector Choice => GD.mapView!.mapSelector;

    protected static AirOperationRaidTargetWindow Window => GD.hud!.GetSubWindow<AirOperationRaidTargetWindow>()!;

    protected abstract ConfirmTargetViewModeType Mode { get; }

    /// <summary>What the player is asked for.</summary>
    protected abstract string Prompt(AirBaseBox box);

    protected abstract bool MayBeChosen(AirBaseBox box, AirBase target);

    /// <summary>The key of the reason why none of these can be chosen.</summary>
    protected abstract string ReasonAgainst(AirBaseBox box, List<AirBase> picked);

    protected abstract void Order(AirBaseBox box, AirBase target);

    public override void OnAction()
    {
        if (Box is not { airBase: { } start } box) return;

        Choice.Stop();
        Choice.onSelect = () => OnSelect(box, Choice.lastSelected!);
        Choice.onStop = OnStopSelector;
        Choice.SetTarget(CounterOf(start)?.Node);
        ShowTargets();
        Choice.Start(Prompt(box));
        GD.mapView!.ShowTargets(start.side, start.hexNumber, GD.shared.AllActiveAirbasesIncludingNonCarriers().Where(target => IsOpen(box, target)), target => StrikeForecast.Of(box, target));
    }

    bool IsOpen(AirBaseBox box, AirBase target) =>
        target != box.airBase && target.VisibleHexNumberForSide(box.airBase!.side) > 0 && MayBeChosen(box, target);

    static Component? CounterOf(AirBase airBase) =>
        airBase is CarrierAirBase ships ? ships.Force() is { } force ? GD.mapView!.GetMapPiece(force) : null : GD.mapView!.GetMapPiece((FixedAirBase)airBase);

    /// <summary>The player may have hidden them, or have looked at where a force may sail.</summary>
    static void ShowTargets()
    {
        var map = GD.mapView!;
        map.ShowForce(true);
        map.ShowAirStrike(true);
        map.ShowLandAirBase(true);
        map.ResetAllMoveHexes();
        GE.GetOrCreate<HUDGameEvent>().SendMapFilter();
    }

    /// <summary>The player has picked a hex with all that lies there, or one counter of its menu.</summary>
    void OnSelect(AirBaseBox box, Node picked)
    {
        var bases = ContextMenuActionTargetChange.BasesOn(picked).ToList();
        var targets = bases.FindAll(airBase => IsOpen(box, airBase));

        // What the pointer passes on its way to the menu of several mustn't take its place.
        Choice.SetInspectMapPieces(targets.Count <= 1);
        GD.hud!.TellWhyNot(targets.Count > 0 ? null : L.Str(bases.Count == 0 ? "TargetChange_Nothing" : ReasonAgainst(box, bases)));
        if (targets.Count == 1) Confirm(box, targets[0]);
        else if (targets.Count > 1 && picked.FindUp<HexCellView>() is { } hex) GD.hud!.ShowContextualMenu(hex, true);
    }

    void Confirm(AirBaseBox box, AirBase target)
    {
        Choice.Clear();
        Window.SetDisplay(Mode);
        Window.Set(box);
        Window.SetTarget(target);
        GD.hud!.ShowSubWindow<AirOperationRaidTargetWindow>(() => OnValidateTargetWindow(box, target), Choice.Clear);
    }

    void OnValidateTargetWindow(AirBaseBox box, AirBase target)
    {
        Order(box, target);

        // Else the air operations would follow the map to what was only a target.
        GE.GetOrCreate<SelectedMapPieceGameEvent>().SetCurrentOnMap(null);
        Choice.Stop();
        AirOperations.ValidateTargetWindow();
    }

    /// <summary>Also when something else has ended the choice. Then the player is busy with that.</summary>
    static void OnStopSelector()
    {
        if (GD.GameSequence().isPlayerActing && GD.hud is { } hud && hud.CurrentWindow() == null) hud.ShowWindow<AirOpViewController>();
    }
}
