using Zorvik.Engine;

namespace Zorvik;

/// <summary>Shows the sector of a search, and changes it.</summary>
public sealed class AirOperationSearchButton : AirOpMissionButton
{
    SearchSector sector = null!;
    TextLabel _ArcText = null!, _HexRadiusText = null!;

    /// <summary>Whether the sector can be changed. Scouts that are out keep theirs.</summary>
    public bool IsOpenToChange => Box is SearchBox search && search.MayEditSearchPattern();

    protected override void Furnish()
    {
        AddButton();
        sector = new Node("Sector", Node).Dock(new(0, 0.5f), new(28), new(4, 0)).Add<SearchSector>();
        _ArcText = Line("Arc", 1);
        _HexRadiusText = Line("Range", 0);

        TextLabel Line(string name, float edge) => new Node(name, Node).Dock(new(1, edge), new(99, 20), new(0, edge == 0 ? 2 : -2))
            .Add(new TextLabel { Size = 15, Align = new(0, 0.5f), MaxLines = 1, Plain = true });
    }

    public override void UpdateView()
    {
        ShowFor(Box is SearchBox);
        if (Box is not SearchBox search) return;

        sector.Show(search.startDirection, search.ArcInDegrees());
        _ArcText.Text = $"{search.ArcInDegrees()}°";
        _HexRadiusText.Text = L.Str("AirStrike_Hex", search.RangeOfScouts());
    }

    public override void OnAction()
    {
        if (Box is not SearchBox search || GD.hud is not { } hud || hud.GetSubWindow<AirOperationSearchWindow>() is not { } window) return;

        if (!search.MayEditSearchPattern())
        {
            hud.ShowMessage("", L.Str("AirOp_Search_FrozenPattern"));
            return;
        }

        window.Set(search);
        hud.ShowSubWindow<AirOperationSearchWindow>();
        window.onValidate = UpdateView;
    }

    public override void OnHints()
    {
        if (missionType == AirOpMissionType.SearchBox2) SetEmphasize(AirOperations.hintsVisible);
    }
}

/// <summary>Sends fighters on patrol to another base or task force.</summary>
public sealed class AirOperationLongRangeCAPButton : TargetSelectionButton
{
    protected override ConfirmTargetViewModeType Mode => ConfirmTargetViewModeType.RaidAirOpLongRangeCAP;

    public override void UpdateView() => ShowFor(Box is { isEmpty: false });

    protected override string Prompt(AirBaseBox box) => L.Str("Map_TargetSelection_LongrangeCAP");

    protected override bool MayBeChosen(AirBaseBox box, AirBase target) => target.MayBeGuardedBy(GD.SidePlayedByHumanPlayerOnThisDevice());

    protected override string ReasonAgainst(AirBaseBox box, List<AirBase> picked) =>
        picked.Contains(box.airBase!) ? "AirStrike_SameairBase" : "TargetChange_Enemy";

    /// <summary>They leave at once.</summary>
    protected override void Order(AirBaseBox box, AirBase target)
    {
        int units = Window.Node.Find<AirOperationRaidTargetWindowLRUnitSlider>()!.value;
        if (AirStrike.LaunchStrikeFromToLongRangeCAPNumberOfUnits(box, target, isLongRangeCAP: true, ignoreSeaPlanes: false, units) is not { } patrol) return;

        patrol.returnAirBase = Window.GetAirStrike().returnAirBase;
        patrol.alertWhenLanded = Window.Node.Find<AirOperationRaidTargetWindowReturnBaseAlert>()!.IsOn;
        if (box.airBase is CarrierAirBase ships) ships.Force()?.mayUndoMove = false;
    }

    public override void OnHints() => SetEmphasize(AirOperations.hintsVisible);
}
