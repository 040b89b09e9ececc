namespace Zorvik;

/// <summary>Combat air patrol over the base.</summary>
public class CAPBox : AirBaseBox
{
    public CAPBox() : base(AirOpMissionType.CAPBox) => numberOfRowsForDisplay = 2;

    public override bool isAirborne => true;
    public override bool IsLandingToBox(AirBaseBox? destinationBox) => destinationBox is UnreadyBox;

    public override string? AirUnitMayEnter(AirUnit airUnit) =>
        base.AirUnitMayEnter(airUnit) ?? (airUnit.MayCAP() ? null : L.Str("AirOp_Help_3b"));

    protected override void Receive(AirUnit airUnit, AirBaseBox origin) => airUnit.JoinPatrol();

    public override CAPBox CloneWithoutUnits() => new() { MissionType = MissionType };
    public override CAPBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());
}

/// <summary>Anti-submarine patrol.</summary>
public class ASWBox : AirBaseBox
{
    public ASWBox() : base(AirOpMissionType.ASWBox) { }

    public override bool isAirborne => true;
    public override bool IsLandingToBox(AirBaseBox? destinationBox) => destinationBox is UnreadyBox;

    public override string? AirUnitMayEnter(AirUnit airUnit) =>
        base.AirUnitMayEnter(airUnit) ?? (airUnit.MayASW() ? null : L.Str("AirOp_ASWBox_Forbidden"));

    public override bool EndsPatrolOf(AirUnit unit) => unit.RemainingEndurance() < 1;

    /// <summary>The base is lost: the patrols fly on to other bases that search the same waters.</summary>
    public void ReactionAfterSinkingOfCarrierairBase(bool takeSeaplanesIntoAccount)
    {
        foreach (var unit in GetAll(unit => !unit.isDestroyed && (takeSeaplanesIntoAccount || !unit.isSeaPlane)))
        {
            unit.maxMissionRadius = SearchBox.UnlimitedRange;
            SearchBox.SendToAnotherBase(unit, this, airBase!.hexNumber);
        }
    }

    public override ASWBox CloneWithoutUnits() => new();
    public override ASWBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());
}

/// <summary>Units that have come home and wait for their turn to land.</summary>
public partial class LandingBox : AirBaseBox
{
    public LandingBox() : base(AirOpMissionType.LandingBox) { }

    public override bool isAirborne => true;
    public override bool IsLandingToBox(AirBaseBox? destinationBox) => destinationBox is UnreadyBox;

    /// <summary>The unit has come home from a search or a strike.</summary>
    public void TakeIn(AirUnit unit)
    {
        unit.EndFlight();
        Add(unit);
    }

    public override void CleanAbortedMissions()
    {
        foreach (var unit in AirUnits)
        {
            unit.isAborted = false;
            unit.timeAloftWhenMissionStopped = 0;
        }
    }

    public override LandingBox CloneWithoutUnits() => new() { MissionType = MissionType };
    public override LandingBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());
}

/// <summary>Units on their way to a mission that the player is still choosing.</summary>
public class TransitBox : AirBaseBox
{
    public bool Airborne() => MissionType == AirOpMissionType.HangarBox;

    /// <summary>The mission's own rule; no scenario forbids the way to it.</summary>
    public override string? AirUnitMayEnter(AirUnit airUnit) => MissionType switch
    {
        AirOpMissionType.CAPBox when !airUnit.MayCAP() => L.Str("AirOp_Help_3b"),
        AirOpMissionType.SearchBox or AirOpMissionType.SearchBox2 when !airUnit.MayScout() => L.Str("AirSearch_Range_4"),
        AirOpMissionType.ASWBox when !airUnit.MayASW() => L.Str("AirOp_ASWBox_Forbidden"),
        _ => null,
    };
}
