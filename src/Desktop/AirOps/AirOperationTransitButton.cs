using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A clock for the aircraft on their way to a box: how many they are, and when they will be there. It opens their list, and takes
/// drops for its box.</summary>
public class AirOperationTransitButton : Component, IDrop
{
    /// <summary>In design units.</summary>
    public static readonly Vector2 Size = new(118, 76);

    const int MinutesPerPhase = 20;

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
        _Delay = new Node("Delay", Node).Dock(new(0.5f, 0), new(116, 24), new(0, 6)).Add(new TextLabel { Size = 15, Align = new(0.5f), MaxLines = 1, Plain = true });
        _Warning = new Node("Warning", Node).Dock(new(0, 1), new(28), new(-10, 10)).Add(Signs.Of("AirOperationTransitButton_Warning"));
        _Warning.Tint = Scene.Theme.Ink; // The dark ink of a lit button would be lost beside it.
        _EmphasizedGraphic = Node.AddEmphasis();
        var panel = Node.FindUp<AirOperationBoxPanel>();
        Tooltip = Node.Add(new UITooltipComponent { position = panel?.TooltipSide ?? TooltipManagerEntity.PositionType.Up, LeavesFree = panel?.Node });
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
        bool hasNoTarget = HasNoTarget(missionType);
        _Warning.Show(hasNoTarget);
        Tooltip.entries?.Clear();
        if (hasNoTarget)
        {
            Tooltip.Add(L.Str("AirOp_Transit_NoTarget"));
            SetClock(1, isLate: true, L.Str("AirOp_Transit_NoTarget_Word"));
            return;
        }

        var prediction = AirOperations.predictions?.GetValueOrDefault(missionType);
        Tooltip.Add(InfoText.Lines(IsTooLateToday(missionType, prediction) ? "" : WayTo(missionType), prediction is { IsLate: true } or { IsHelpedByPriority: true } ? Delay(missionType, prediction) : ""));
        if (prediction == null) return;

        int total = prediction.IsLate ? prediction.lastPhaseInTime : prediction.totalPhases, first = Math.Max(prediction.firstPhase, 0);
        bool isNobodyInTime = prediction is { IsLate: true, unitsInTime: 0 };
        _Warning.Show(prediction.IsLate && !isNobodyInTime || prediction.IsHelpedByPriority);
        SetClock(isNobodyInTime ? 1 : (total + first) / 8f, isNobodyInTime, IsTooLateToday(missionType, prediction) ? L.Str("AirOp_Transit_Night") : Minutes(first, prediction));
    }

    /// <summary>When those who aren't in the box yet will be.</summary>
    public static string WayTo(AirOpMissionType mission) =>
        mission == AirOpMissionType.HangarBox ? L.Str("AirOperationLandingButton")
        : HasNoTarget(mission) ? L.Str("AirOp_Transit_NoTarget_Word")
        : AirOperations.predictions?.GetValueOrDefault(mission) is { } prediction ? Hours(mission, prediction)
        : L.Str("AirOp_Transit");

    static bool HasNoTarget(AirOpMissionType mission) =>
        AirBaseBox.AirBaseBoxByName(mission, AirOperations.selectedAirBase, AirOperations.selectedCarrier) is StrikeBox strike && !strike.HasTarget();

    static string Hours(AirOpMissionType mission, AirOpPrediction prediction)
    {
        string what = L.Str(mission == AirOpMissionType.ReadyBox ? AirOperationOnDeckPanel.Place : "AirOperationRaidTargetWindowWaveTakeOff");
        if (prediction is { IsLate: true, unitsInTime: > 0 }) return L.Str("AirOp_Transit_HourOfMost", what, prediction.unitsInTime, prediction.initialNumberOfUnits, Hour(prediction.lastPhaseInTime));

        string last = prediction.IsLate ? L.Str("AirOp_Transit_After", Hour(AirBase.PhasesAhead - 1)) : Hour(prediction.totalPhases);
        return prediction.firstPhase == prediction.totalPhases ? L.Str("AirOp_Transit_Hour", what, last) : L.Str("AirOp_Transit_Hours", what, Hour(prediction.firstPhase), last);
    }

    /// <summary>Whoever isn't off by nightfall loses his order.</summary>
    static bool IsTooLateToday(AirOpMissionType mission, AirOpPrediction? prediction) =>
        mission is not (AirOpMissionType.HangarBox or AirOpMissionType.ReadyBox) && prediction is { IsLate: true, IsHelpedByPriority: false, firstPhase: >= AirBase.PhasesAhead }
        && AirOperations.selectedAirBase?.ReasonForNoTakeOff(mission) == "AirStrike_Warning_NightTakeOff";

    /// <summary>What keeps them so long, and how the player can help.</summary>
    static string Delay(AirOpMissionType mission, AirOpPrediction prediction) =>
        prediction is { IsHelpedByPriority: true, priority: { } priority }
            ? priority.Endangered > 0 ? L.Str("AirOp_Transit_Priority_Price", priority.Endangered, Hour(priority.TakeOffIfFirst)) : L.Str("AirOp_Transit_Priority", Hour(priority.TakeOffIfFirst))
        : AirOperations.selectedAirBase?.ReasonForDelay(mission, AirOperations.selectedCarrier) ?? "";

    static string Hour(int phases) => GD.GameSequence().HourWithPhaseOffset(phases);

    /// <summary>Nobody looks farther ahead than three hours.</summary>
    string Minutes(int first, AirOpPrediction prediction)
    {
        if (prediction is { IsLate: true, unitsInTime: > 0 }) return L.Str("AirOp_Transit_MinutesOfMost", prediction.unitsInTime, prediction.lastPhaseInTime * MinutesPerPhase);

        // Who finds no deck now lands when one is repaired or cleared, if his fuel lasts. Nobody knows when.
        if (prediction.IsLate && missionType == AirOpMissionType.HangarBox) return "?";
        if (prediction.IsLate) return L.Str(missionType == AirOpMissionType.ReadyBox ? "AirOp_Transit_NoRoom" : "AirOp_Transit_Later");

        if (prediction.totalPhases == 0) return L.Str("AirOp_Transit_Now");

        int last = prediction.totalPhases * MinutesPerPhase;
        return L.Str("AirOp_Transit_Minutes", first < prediction.totalPhases ? $"{first * MinutesPerPhase}–{last}" : $"{last}");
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
