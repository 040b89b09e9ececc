namespace Zorvik;

/// <summary>Fighters patrol over their base and escort strikes. With bombs they fight badly, without they can strafe.</summary>
public class Fighter : AirUnit
{
    protected static readonly AircraftSpec AnyFighter = AnyAirUnit with
    {
        Cap = 1,
        BaseA2g = 1,
        A2s = Rated(0),
        A2g = Rated(bombs: 1, other: Guns),
        PayLoads = [CAP, Fuel, Bombs, Transfer],
        MayCAP = true,
        NameLabel = new(45, 35),
        CarrierLabel = new(48, 3),
    };

    protected override AircraftSpec Spec => AnyFighter;

    /// <summary>The part of the endurance that is left on patrol, without drop tanks.</summary>
    public double ratioInternalFuelvsTotalFuel => internalFuel / 100.0;

    public bool MayOnlyStrafe() => targetPayLoad != Bombs;

    public override bool UseCAPVectoring() => MayCAP() && canOperateOnCV;
    public override bool MayScout() => false;
    public override bool MayASW() => false;
    public override bool MayServiceOnDeck() => nation.MayServiceOnDeck();
    public override bool MayOperateOnLandAirBase(LandAirBase lba) => !isSeaPlane;

    public override int A2a()
    {
        if (targetPayLoad == Transfer || isOutOfA2AAmmunition) return 0;

        int rating = CapByPayload();
        return targetPayLoad == Bombs && rating > 0 ? rating - 1 : rating;
    }

    public override int MissionEnduranceByPayLoad() => targetPayLoad switch
    {
        Bombs => (endurance + 1) / 2,
        Transfer => Math.Max((int)Math.Round(endurance * 5 / 4.0), ShortestTransfer),
        CAP => ConvertUtil.DivideUp(endurance * internalFuel, 100),
        _ => endurance,
    };

    public override int SquadronSize(SideType side) => GD.IsSidePlayedByComputer(side) ? 6 : 5;
}
