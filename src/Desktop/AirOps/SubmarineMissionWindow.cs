using Zorvik.Engine;
using Mission = Zorvik.ForceMissionType;

namespace Zorvik;

/// <summary>What a submarine is out for.</summary>
public sealed class SubmarineMissionWindow : SubWindowViewController
{
    const float Width = 720, Inside = Width - 64;

    Force? _Force;
    TextLabel _MissionDescription = null!;
    ToggleButton _SaveAllToggle = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue(nameof(SubmarineMissionWindow), Width);
        var missions = column.Choices(3, Inside);
        foreach (var mission in (Mission[])[Mission.None, Mission.Reco, Mission.Attack])
            missions.Choice<SubmarineMissionButton, Mission>(new() { Choice = mission, onValueChanged = () => UpdateMissionDescription(mission) });
        _MissionDescription = column.Write("", 18);
        column.Write("SubmarineMissionWindow_Target", 20);
        var targets = column.Choices(4, Inside);
        foreach (var target in (TargetType[])[TargetType.CV, TargetType.LargeSurface, TargetType.TRS, TargetType.None])
            targets.Choice<SubmarineTargetButton, TargetType>(new() { Choice = target });
        _SaveAllToggle = column.Put(new ToggleButton { Text = "SubmarineMissionWindow_All" });
        this.Answers("MessageBox_Ok", "MessageBox_Cancel");
    }

    /// <summary>The name of a target.</summary>
    public static string KeyOf(TargetType target) => target == TargetType.None ? "SubmarineMissionWindow_Anything" : $"Target_{target}";

    public void Set(Force force) => _Force = force;

    protected override void OnEnableView()
    {
        _SaveAllToggle.SetSilently(false);
        if (_Force is not { } force) return;

        SelectMission(force.submarineMission);
        Node.Choose(force.submarineTarget);
    }

    public void SelectMission(Mission mission)
    {
        Node.Choose(mission);
        UpdateMissionDescription(mission);
    }

    void UpdateMissionDescription(Mission mission) => _MissionDescription.Text = L.Str($"Sub_{mission}_Description");

    public override void OnConfirm()
    {
        Order(_Force!);
        if (_SaveAllToggle.Value)
        {
            foreach (var submarine in GD.GetSubmarineForces().Side(_Force!.side)) Order(submarine);
        }
        StandingOrders.Acknowledge();
        base.OnConfirm();
        GD.hud?.RefreshContextalMenuSea();
    }

    void Order(Force submarine)
    {
        submarine.submarineMission = Node.Chosen<Mission>() ?? _Force!.submarineMission;
        submarine.submarineTarget = Node.Chosen<TargetType>() ?? _Force!.submarineTarget;
    }
}
