using Zorvik.Engine;

namespace Zorvik;

/// <summary>Gives a strike its target.</summary>
public sealed class AirOperationRaidTargetButton : TargetSelectionButton
{
    PictureView _Warning = null!;
    AirOperationRaidTarget? _Target;

    protected override ConfirmTargetViewModeType Mode => ConfirmTargetViewModeType.RaidAirOp;

    protected override void Furnish()
    {
        base.Furnish();
        _Warning = new Node("Warning", Node) { PassPointer = true }.Dock(new(1, 1), new(22), new(8, 8)).Add(Signs.Of("AirOperationRaidTargetButton_Warning"));
        _Warning.Tint = Scene.Theme.Ink; // The dark ink of a lit button would be lost beside it.
    }

    public override void UpdateView()
    {
        var strike = Box as StrikeBox;
        bool hasTarget = strike?.HasTarget() == true;
        _Target ??= Node.FindUp<AirOperationBoxPanel>()?.Node.Find<AirOperationRaidTarget>();
        _Target?.Set(hasTarget ? strike!.TargetAirBase() : null);
        string? shortage = strike?.ShortageOfFuel();
        _Warning.Show(!hasTarget || shortage != null);
        Node.Get<UITooltipComponent>()?.UpdateEntry(0, shortage ?? L.Str(Key));
        ShowFor(strike?.CountAirUnitsInPreparation() > 0);
    }

    public AirBase? GetTargetAirBase() => _Target?.GetAirBase();

    protected override string Prompt(AirBaseBox box) =>
        box.AtLeastASeaPlaneAllocatedToThisMission() ? L.Str("Map_TargetSelection_SeaPlane")
        : $"{L.Str("Map_TopBar_TargetAirStrike")}\n{Range((StrikeBox)box)}";

    /// <summary>Some harm a base with a light load, but no ship.</summary>
    static string Range(StrikeBox box)
    {
        if (box.ShortestRange(atShips: true) is not { } toShips || box.ShortestRange(atShips: false) is not { } toBases) return "";

        // Who has flown to another base with all the fuel that he can carry has nothing to attack with.
        if (toShips.Load == PayLoadType.AirUnitPayload_Transfer)
            return L.Str("Map_TargetSelection_HexesToBase", toShips.Hexes, Loaded(toShips.Unit, toShips.Load));

        bool isOneForAll = toShips.Hexes == toBases.Hexes
            || !GD.AllActiveLandAndCarrierAirbases().Exists(target => target is FixedAirBase field && field.MayBeStrikedByHumanPlayer(box, null));
        return isOneForAll
            ? L.Str("Map_TargetSelection_HexesToFly", toShips.Hexes, Loaded(toShips.Unit, toShips.Load))
            : L.Str("Map_TargetSelection_HexesToFlyToBases", toShips.Hexes, Loaded(toShips.Unit, toShips.Load), toBases.Hexes, Loaded(toBases.Unit, toBases.Load));
    }

    static string Loaded(AirUnit unit, PayLoadType load) => $"{unit.FullName()} {L.Str(unit.NameOf(load))}";

    protected override bool MayBeChosen(AirBaseBox box, AirBase target) => target switch
    {
        FixedAirBase field => field.MayBeStrikedByHumanPlayer(box, null) || field.MayRebaseOnByHumanPlayer(box, null),
        CarrierAirBase ships => ships.Force() is { } force && (force.MayBeStrikedByHumanPlayer(box, null) || force.MayRebaseOnByHumanPlayer(box, null)),
        _ => false,
    };

    protected override string ReasonAgainst(AirBaseBox box, List<AirBase> picked) =>
        picked.Contains(box.airBase!) ? "AirStrike_SameairBase"
        : picked.Exists(airBase => airBase.side == box.airBase!.side) ? "TargetChange_NoLanding"
        : "TargetChange_NoAttack";

    protected override void Order(AirBaseBox box, AirBase target) => ((StrikeBox)box).Order(target, Window.Forecast!.LaunchMode);
}

/// <summary>Tells again what was shown when the strike got its target.</summary>
public sealed class AirOperationRaidStatButton : AirOpMissionButton
{
    public override void UpdateView() => ShowFor(Box is StrikeBox strike && strike.CountAirUnitsInPreparation() > 0 && strike.HasTarget());

    public override void OnAction()
    {
        if (Box is not StrikeBox strike || !strike.HasTarget() || GD.hud?.GetSubWindow<AirOperationRaidTargetWindow>() is not { } window) return;

        window.SetDisplay(ConfirmTargetViewModeType.RaidAirOpStat);
        window.Set(strike);
        window.SetTarget(strike.TargetAirBase());
        GD.hud!.ShowSubWindow<AirOperationRaidTargetWindow>();
    }
}

/// <summary>How the strike shares its attack out among the ships.</summary>
public sealed class AirOperationRaidDistributionButton : AirOpMissionButton
{
    PictureView sign = null!;
    TextLabel _TextValue = null!;

    protected override void Furnish()
    {
        AddButton();
        sign = new Node("Mode", Node).Dock(new(0.5f, 1), new(22), new(0, -2)).Add(Signs.Of(Key));
        _TextValue = new Node("Share", Node).Dock(new(0.5f, 0), new(46, 18), new(0, 1)).Add(new TextLabel { Size = 14, Align = new(0.5f), MaxLines = 1, Plain = true });
    }

    public override void UpdateView()
    {
        var strike = Box as StrikeBox;
        ShowFor(strike?.CountAirUnitsInPreparation() > 0 && strike.HasTarget() && strike.TargetAirBase() is CarrierAirBase target && target.side != strike.airBase!.side);
        if (Node.Active) Set(strike!.minimumPercentCoreTarget, strike.distribution);
    }

    public void Set(int percent, TacticAirStrikeDistributionType mode)
    {
        _TextValue.Text = L.Str("Percent", percent);
        sign.Picture = Signs.Of($"TacticAirStrikeDistributionType_{mode}").Picture;
        Node.Get<UITooltipComponent>()?.UpdateEntry(0, L.Str("AirStrike_Distribution_Tooltip", L.Str($"AirStrike_Distribution_{mode}"), percent));
    }

    public override void OnAction()
    {
        if (Box is not StrikeBox strike || GD.hud?.GetSubWindow<AirStrikeAttackPatternWindow>() is not { } window) return;

        window.Set(strike);
        GD.hud!.ShowSubWindow<AirStrikeAttackPatternWindow>();
    }
}
