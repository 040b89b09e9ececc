using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A clock for the aircraft on their way to a box: how many they are, and when they will be there. It opens their list, and takes
/// drops for its box.</summary>
public class AirOperationTransitButton : Component, IDrop
{
    /// <summary>In design units.</summary>
    public static readonly Vector2 Size = new(112, 76);

    const int MinutesPerPhase = 20, PhasesForecast = 10;

    PictureView _FillChrono = null!, _Warning = null!;
    TextLabel _UnitCount = null!, _Delay = null!;
    Component? _EmphasizedGraphic;

    public AirOpMissionType missionType;

    public bool IsEmphasized { get; private set; }

    protected UITooltipComponent Tooltip { get; private set; } = null!;

    protected static AirOperationGameEvent AirOperations => GE.GetOrCreate<AirOperationGameEvent>();

    protected override void OnCreate()
    {
        Node.Add(new PushButton()).Clicked += OnAction;
        new Node("Face", Node) { PassPointer = true }.Dock(new(0, 1), new(34), new(14, -8)).Add(new Backdrop { Colour = Scene.Theme.Well, Radius = 17 });
        _FillChrono = new Node("Clock", Node).Dock(new(0, 1), new(34), new(14, -8)).Add(Signs.Of("AirOperationTransitButton_FillChrono"));
        _FillChrono.Filling = Filling.Clockwise;
        _UnitCount = new Node("Count", Node).Dock(new(1), new(48, 34), new(-10, -8)).Add(new TextLabel { Size = 18, Bold = true, Align = new(0.5f), Plain = true });
        _Delay = new Node("Delay", Node).Dock(new(0.5f, 0), new(110, 24), new(0, 6)).Add(new TextLabel { Size = 15, Align = new(0.5f), MaxLines = 1, Plain = true });
        _Warning = new Node("Warning", Node).Dock(new(0, 1), new(28), new(-10, 10)).Add(Signs.Of("AirOperationTransitButton_Warning"));
        _EmphasizedGraphic = Node.AddEmphasis();
        Tooltip = Node.Add(new UITooltipComponent { position = TooltipManagerEntity.PositionType.Up });
        UpdateView();
    }

    /// <summary>Those who have the order and are still on the ground. Seaplanes that fly by themselves don't count.</summary>
    public virtual AirUnitGroup? UnitsInTransit() => AirOperationBoxPanel.UnitsOnTheGround(missionType)?
        .GetAll(static unit => !unit.isSeaPlane || GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes());

    public virtual void UpdateView()
    {
        int count = UnitsInTransit()?.count ?? 0;
        this.Show(count > 0);
        if (count == 0) return;

        _UnitCount.Text = $"x{count}";
        UpdateChrono();
    }

    void UpdateChrono()
    {
        bool hasNoTarget = AirBaseBox.AirBaseBoxByName(missionType, AirOperations.selectedAirBase, AirOperations.selectedCarrier) is StrikeBox strike && !strike.HasTarget();
        _Warning.Show(hasNoTarget);
        Tooltip.entries?.Clear();
        Tooltip.Add(WayTo(missionType));
        if (hasNoTarget)
        {
            SetClock(1, isLate: true, L.Str("AirOp_Transit_NoTarget_Word"));
            return;
        }
        if (AirOperations.predictions?.TryGetValue(missionType, out var prediction) != true) return;

        int total = prediction!.totalPhases, first = Math.Max(prediction.firstPhase, 0);
        bool isLate = total >= PhasesForecast;
        SetClock(isLate ? 1 : (total + first) / 8f, isLate, Minutes(first, total));
    }

    /// <summary>What keeps those who aren't in the box yet.</summary>
    public static string WayTo(AirOpMissionType mission)
    {
        if (mission == AirOpMissionType.HangarBox) return L.Str("AirOperationLandingButton");
        if (AirBaseBox.AirBaseBoxByName(mission, AirOperations.selectedAirBase, AirOperations.selectedCarrier) is StrikeBox strike && !strike.HasTarget()) return L.Str("AirOp_Transit_NoTarget");

        bool isHeldUp = AirOperations.predictions?.GetValueOrDefault(mission)?.totalPhases >= PhasesForecast;
        return L.Str(isHeldUp ? AirOperations.selectedAirBase?.ReasonForNoTakeOff() ?? "AirOp_Transit" : "AirOp_Transit");
    }

    /// <summary>Nobody looks farther ahead than three hours.</summary>
    static string Minutes(int first, int total)
    {
        string last = total >= PhasesForecast ? L.Str("AirOp_Transit_Later") : L.Str("AirOp_Transit_Minutes", total * MinutesPerPhase);
        return first < total ? $"{first * MinutesPerPhase}-{last}" : last;
    }

    void SetClock(float share, bool isLate, string delay)
    {
        _FillChrono.Share = MathF.Min(share, 1);
        _FillChrono.Tint = (isLate ? ImageUtil.airOpChronoRedColor : ImageUtil.airOpChronoColor).ToVector();
        _Delay.Text = delay;
    }

    void OnAction() => AirOperations.Window?.ShowTransitBox(Node.FindUp<AirOperationBoxPanel>()!);

    public void OnDrop(PointerEvent e) => AirOperations.Window?.PanelForMission(missionType)?.FinalizeDrop();

    public void SetEmphasize(bool state)
    {
        _EmphasizedGraphic?.Show(state);
        IsEmphasized = state;
    }
}
