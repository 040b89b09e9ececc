using Zorvik.Engine;

namespace Zorvik;

/// <summary>Sends a strike to another target or, on its way home, to another base.</summary>
public sealed class ContextMenuActionTargetChange : ContextMenuStrikeAction
{
    static MapSelector Choice => GD.mapView!.mapSelector;

    static AirOperationRaidTargetWindow Window => GD.hud!.GetSubWindow<AirOperationRaidTargetWindow>()!;

    protected override bool KeepsPlace => Exists<AirOperationRaidTargetWindow>();

    protected override void OnCreate() => AddDeed(OnClick);

    protected override bool Concerns(AirStrike strike) => IsOwn(strike) && strike.MayChangeOfTarget() && Exists<AirOperationRaidTargetWindow>();

    protected override void Tell(AirStrike strike)
    {
        Name(strike.IsOnlyToLand ? "AirStrike_NewBase" : nameof(ContextMenuActionTargetChange));
        Write(ContextMenuActionRecall.RadioChance(strike));
    }

    protected override string ReasonToWait(AirStrike strike) => NextTry;

    void OnClick()
    {
        UISounds.Press();
        if (_AirStrike is not { } strike) return;

        Window.Set(strike);
        Window.SetTarget(null);
        Window.SetDisplay(strike.isReturning ? ConfirmTargetViewModeType.RaidMapReturn : ConfirmTargetViewModeType.RaidMap);
        Choice.onSelect = () => OnSelect(strike, Choice.lastSelected!);
        Choice.Start(L.Str(Prompt(strike)));
        GD.mapView!.ShowTargets(strike.side, strike.hexNumber, GD.shared.AllActiveAirbasesIncludingNonCarriers().Where(target => MayBeChosen(strike, target)), target => StrikeForecast.Of(strike, target));
    }

    static string Prompt(AirStrike strike)
    {
        if (strike is { isLongRangeCAPMission: true, isReturning: false }) return "Map_TargetSelection_LongrangeCAP";
        if (strike.AtLeastASeaPlaneAllocatedToThisMission()) return "Map_TargetSelection_SeaPlane";
        if (strike.IsOnlyToLand) return "Map_TargetSelection_Returning";
        return strike.isReturning ? "Map_TopBar_TargetAirStrike" : "Map_TargetSelection_ChangeEnemyTarget";
    }

    /// <summary>The player has picked a hex with all that lies there, or one counter of its menu.</summary>
    void OnSelect(AirStrike strike, Node picked)
    {
        var bases = BasesOn(picked).ToList();
        var accepted = bases.FindAll(airBase => MayBeChosen(strike, airBase));
        // On the way to the menu of several, the pointer may pass other hexes.
        Choice.SetInspectMapPieces(accepted.Count <= 1);
        GD.hud!.TellWhyNot(accepted.Count == 0 ? ReasonAgainst(strike, bases) : null);
        if (accepted.Count == 1) Confirm(strike, accepted[0]);
        else if (accepted.Count > 1 && picked.FindUp<HexCellView>() is { } hex) GD.hud!.ShowContextualMenu(hex, true);
    }

    /// <summary>A task force stands for its carriers.</summary>
    internal static IEnumerable<AirBase> BasesOn(Node picked) =>
    [
        .. picked.All<MapPieceUIForce>(inactive: false).Select(static counter => counter.Get()?.airBase).OfType<AirBase>(),
        .. picked.All<MapPieceUIFixedAirBase>(inactive: false).Select(static counter => counter.Get()).OfType<AirBase>(),
    ];

    static bool MayBeChosen(AirStrike strike, AirBase airBase)
    {
        if (strike is { isLongRangeCAPMission: true, isReturning: false }) return airBase.MayBeGuardedBy(strike.side);
        if ((strike.isTransferMission || strike.isReturning) && MayLandOn(strike, airBase)) return true;
        return !strike.IsStrikeMission() && !strike.hasAttacked && MayBeStriked(strike, airBase);
    }

    static bool MayLandOn(AirStrike strike, AirBase airBase) =>
        airBase is FixedAirBase field ? field.MayRebaseOnByHumanPlayer(null, strike) : ((CarrierAirBase)airBase).Force()?.MayRebaseOnByHumanPlayer(null, strike) == true;

    static bool MayBeStriked(AirStrike strike, AirBase airBase) =>
        airBase is FixedAirBase field ? field.MayBeStrikedByHumanPlayer(null, strike) : ((CarrierAirBase)airBase).Force()?.MayBeStrikedByHumanPlayer(null, strike) == true;

    static string ReasonAgainst(AirStrike strike, List<AirBase> picked)
    {
        if (picked.Count == 0) return L.Str("TargetChange_Nothing");

        if (picked.Exists(airBase => airBase.side == strike.side))
            return L.Str(strike.isReturning || strike.isTransferMission ? "TargetChange_NoLanding" : "TargetChange_Own");
        return L.Str(strike.IsStrikeMission() || strike.hasAttacked ? "TargetChange_Enemy" : "TargetChange_NoAttack");
    }

    static void Confirm(AirStrike strike, AirBase target)
    {
        // Another base is no target, and its hours and dangers are others.
        bool landsThere = strike.isReturning && target.side == strike.side;
        Window.SetDisplay(landsThere ? ConfirmTargetViewModeType.RaidMapReturn : ConfirmTargetViewModeType.RaidMap);
        Window.SetTarget(target);
        GD.hud!.ShowSubWindow<AirOperationRaidTargetWindow>(() => Order(strike, Window.GetAirStrike()), Choice.Clear);
    }

    static void Order(AirStrike strike, AirStrike ordered)
    {
        // Who hears the order flies on in a strike of his own, and lands where it says. The others know nothing of it.
        var knownBase = strike.returnAirBase;
        strike.returnAirBase = ordered.returnAirBase;
        bool isHeard = strike.ChooseNewTargetAirBase(ordered.targetAirBase!);
        strike.returnAirBase = knownBase;

        if (!isHeard) GD.hud!.ShowMessage("", L.Str("Map_TargetChange_RadioFailure"));
        AirUnitDisplayManager.Synchronize(strike);
        Choice.Stop();
    }
}
