using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik;

public abstract class AirOperationStrikePanel : AirOperationBoxPanel
{
    const float TargetSize = 87;

    protected override string ValidateDropSoundName => "SND_Combat_Air_TorpedoBombers";

    protected override float Indent => base.Indent + TargetSize + 16;

    protected override void OnCreate()
    {
        base.OnCreate();
        PM.Get<AirOperationRaidTarget>(Node)!.Node.Dock(new(0, 0.5f), new(TargetSize), new(base.Indent, 0));
    }
}

public sealed class AirOperationStrikeAPanel : AirOperationStrikePanel;

public sealed class AirOperationStrikeBPanel : AirOperationStrikePanel;

/// <summary>Scouts that are out keep their course.</summary>
public abstract class AirOperationSearchPanel : AirOperationBoxPanel
{
    protected override void OnBeginDragPiece(PointerEvent e)
    {
        Scene.Input.CancelDrags();
        GD.hud?.ShowMessage("", L.Str("AirOp_Search_NoMove"));
    }
}

public sealed class AirOperationSearchAPanel : AirOperationSearchPanel;

public sealed class AirOperationSearchBPanel : AirOperationSearchPanel;

public sealed class AirOperationCAPPanel : AirOperationBoxPanel
{
    protected override string ValidateDropSoundName => "SND_Combat_Air_CAP";
}

public sealed class AirOperationASWPanel : AirOperationBoxPanel;

/// <summary>The aircraft on the ground that have no mission, wherever they stand.</summary>
public sealed class AirOperationHangarPanel : AirOperationBoxPanel
{
    protected override string ValidateDropSoundName => "SND_Carrier_Elevator";

    protected override AirUnitGroup? UnitsForUpdate()
    {
        var units = UnitsOnTheGround(Mission.HangarBox);
        units?.Add(UnitsOnTheGround(Mission.None));
        return units;
    }
}

/// <summary>The aircraft that stand armed on deck, or beside the runway.</summary>
public sealed class AirOperationOnDeckPanel : AirOperationBoxPanel
{
    protected override bool _ChoosePayload => true;

    protected override string ValidateDropSoundName => "SND_Carrier_Elevator";

    protected override AirUnitGroup? UnitsForUpdate() => box?.GetAll(static unit => !unit.isDestroyed && unit.missionType == Mission.Wait);
}

/// <summary>The aircraft that are on their way to a box. It lies over that.</summary>
public sealed class AirOperationTransitPanel : AirOperationBoxPanel
{
    public AirOperationBoxPanel? sender { get; private set; }

    public void SetSender(AirOperationBoxPanel sender)
    {
        this.sender = sender;
        SetMission(sender.missionType);
    }
}
