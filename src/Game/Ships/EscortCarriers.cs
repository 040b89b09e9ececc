using static Zorvik.CampaignMonth;
using static Zorvik.Dated;

namespace Zorvik;

public abstract class CVE : Carrier
{
    static readonly ShipSpec escortCarrier = AnyCarrier with
    {
        Description = "Ships_CVE",
        Hp = 2,
        Elevators = 2,
        DeckLength = 4,
        ServicingLimit = 4,
        OperatesDiveBombers = false,
    };

    protected static readonly ShipSpec USEscortCarrier = escortCarrier with
    {
        Side = SideType.US,
        Nation = NationType.USA,
        ImageName = "USA_CVE0_ship",
        DamageControl = 2,
        MaxSpeed = 2,
        HasAirRadar = true,
        HasSurfaceRadar = true,
    };

    protected static readonly ShipSpec JapaneseEscortCarrier =
        escortCarrier with { Nation = NationType.Japan, ImageName = "JAP_CVE0_ship", DamageControl = 1, MaxSpeed = 3 };

    /// <summary>The hangar filled with fighters but for the torpedo bombers.</summary>
    protected AirUnitGroup FightersAndTorpedoBombers(int torpedoBombers) =>
        AirGroup(("F4F", (int)Math.Ceiling(ShareOfHangar(SideType.US)) - torpedoBombers), ("TBF", torpedoBombers));
}

public class Bogue : CVE
{
    static readonly ShipSpec spec = USEscortCarrier with
    {
        HangarCapacity = 7,
        HeavyAA = ByMonth(0, ("194301", 3)),
        LightAA = ByMonth(5, ("194301", 15)),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement()
    {
        if (IsUpTo("194210"))
        {
            bool isComputerAgainstPlayer = ComputerPlays(SideType.US) && GD.IsSidePlayedByHuman(SideType.Japanese);
            return AirGroup(("F4F", isComputerAgainstPlayer ? 6 : 5));
        }
        return FightersAndTorpedoBombers(IsBefore("194301") ? 0 : DiceUtil.DX(3) + 1);
    }
}

public class Casablanca : CVE
{
    static readonly ShipSpec spec = USEscortCarrier with
    {
        // The sea is called Coral Sea, too, but not in every language.
        DisplayName = ByName<string>("", ("Coral Sea", "USS Coral Sea")),
        HangarCapacity = 7,
        DeckLength = 5,
        HeavyAA = ByMonth(3, ("194501", 5)),
        LightAA = ByMonth(9, ("194501", 15)),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement() => FightersAndTorpedoBombers(IsBefore("194301") ? 0 : DiceUtil.DX(3) + 1);
}

public class LongIsland : CVE
{
    static readonly ShipSpec spec = USEscortCarrier with
    {
        HangarCapacity = 7,
        Elevators = 1,
        DeckLength = 2,
        HeavyAA = 1,
        LightAA = 10,
        HasSurfaceRadar = false,
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement()
    {
        int diveBombers = DiceUtil.DX(2) + 1;
        return AirGroup(("F4F", _HangarCapacity - diveBombers), ("SBD", diveBombers));
    }
}

public class Sangamon : CVE
{
    static readonly ShipSpec spec = USEscortCarrier with { HangarCapacity = 8, HeavyAA = ByMonth(2, ("194301", 3)), LightAA = 8 };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement() => FightersAndTorpedoBombers(DiceUtil.DX(2) + 2);
}

public class Hosho : CVE
{
    static readonly ShipSpec spec = JapaneseEscortCarrier with
    {
        ImageName = "JAP_CVL2_ship",
        HangarCapacity = 4,
        Hp = 1,
        DeckLength = ByMonth(4, ("194406", 6)),
        LightAA = ByMonth(7, ("194210", 11), ("194506", 6)),
    };

    protected override ShipSpec Spec => spec;
}

public class Kaiyo : CVE
{
    static readonly ShipSpec spec = JapaneseEscortCarrier with
    {
        HangarCapacity = 6,
        InitialDepthCharges = ByMonth(0, ("194401", 2)),
        HeavyAA = 4,
        LightAA = ByMonth(12, ("194401", 22)),
        HasAirRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Shinyo : CVE
{
    static readonly ShipSpec spec = JapaneseEscortCarrier with
    {
        HangarCapacity = 7,
        DeckLength = 5,
        HeavyAA = 4,
        LightAA = ByMonth(15, ("194401", 21), ("194407", 25)),
        HasAirRadar = true,
        SunkDate = "1144",
    };

    protected override ShipSpec Spec => spec;
}

public class Taiyo : CVE
{
    static readonly ShipSpec spec = JapaneseEscortCarrier with
    {
        HangarCapacity = 7,
        DeckLength = ByName<int>(5, ("Taiyo", ByMonth(5, ("194405", 6))), ("Unyo", ByMonth(5, ("194408", 6)))),
        HeavyAA = ByName<int>(4, ("Taiyo", ByMonth(2, ("194405", 4)))),
        LightAA = ByName<int>(ByMonth(2, ("194307", 12)),
            ("Taiyo", ByMonth(2, ("194307", 12), ("194405", 30))), ("Unyo", ByMonth(2, ("194307", 12), ("194408", 34)))),
        HasAirRadar = From("194307"),
        SunkDate = ByName<string>("", ("Taiyo", "0844"), ("Unyo", "0944"), ("Chuyo", "1243")),
    };

    protected override ShipSpec Spec => spec;
}
