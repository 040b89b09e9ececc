using static Zorvik.CampaignMonth;
using static Zorvik.Dated;

namespace Zorvik;

public abstract class CVL : Carrier
{
    static readonly ShipSpec lightCarrier =
        AnyCarrier with { Description = "Ships_CVL", MaxSpeed = 4, Length = 2, Elevators = 2, DeckLength = 6, ServicingLimit = 6 };

    protected static readonly ShipSpec USLightCarrier = lightCarrier with { Side = SideType.US, Nation = NationType.USA };
    protected static readonly ShipSpec BritishLightCarrier = lightCarrier with { Side = SideType.US, Nation = NationType.CW };
    protected static readonly ShipSpec JapaneseLightCarrier = lightCarrier with { Nation = NationType.Japan };
}

public class Eagle : CVL
{
    static readonly ShipSpec spec = BritishLightCarrier with
    {
        ImageName = "GBR_CV1-2_ship",
        HangarCapacity = 7,
        Hp = 3,
        DamageControl = 3,
        MaxSpeed = 3,
        ArmoredFlightDeck = true,
        HeavyAA = 3,
        LightAA = 12,
        HasSurfaceRadar = ByName<bool>(false, ("Indomitable", From("194312"))),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement() => AirGroup(("SeaHurricane", 4), ("Fulmar", 1));
}

public class Hermes : CVL
{
    static readonly ShipSpec spec = BritishLightCarrier with
    {
        ImageName = "GBR_CVL3_ship",
        HangarCapacity = 5,
        Hp = 2,
        DamageControl = 2,
        DeckLength = 5,
        OperatesDiveBombers = false,
        HeavyAA = 1,
        LightAA = 2,
        HasAirRadar = false,
        SunkDate = ByName<string>("", ("Hermes", "0442")),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement() => AirGroup(("Swordfish", 3), ("Fulmar", IsUpTo("194204") ? 0 : 1));
}

public class Hiyo : CVL
{
    static readonly ShipSpec spec = JapaneseLightCarrier with
    {
        ImageName = "JAP_CV2_ship",
        HangarCapacity = 13,
        Hp = 3,
        DamageControl = 2,
        MaxSpeed = 3,
        HeavyAA = 6,
        LightAA = ByName<int>(ByMonth(12, ("194301", 20)), ("Junyo", ByMonth(12, ("194301", 20), ("194403", 39), ("194408", 45)))),
        HasAirRadar = ByName<bool>(From("194212"), ("Junyo", From("194207"))),
        SunkDate = ByName<string>("", ("Hiyo", "0644")),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement()
    {
        if (IsUpTo("194207"))
        {
            var group = AirGroup(("A6M", 5), ("D3A", 4));
            if (IsOperationFSAgainstComputer) group.Add(AirGroup(("A6M", 1), (OneOf("B5N", "D3A"), 1)));
            return group;
        }
        if (IsUpTo("194210"))
        {
            return name switch
            {
                "Junyo" => AirGroup(("A6M", GD.scenario.IsOptionPlayed("Option_SantaCruz_Hiyo") ? 5 : 6), ("D3A", 5), ("B5N", 1)),
                "Hiyo" => AirGroup(("A6M", 5), ("D3A", 5), ("B5N", 2)),
                _ => AirGroup(),
            };
        }
        if (IsUpTo("194211")) return name == "Junyo" ? AirGroup(("A6M", 7), ("D3A", 3), ("B5N", 2)) : AirGroup();
        if (IsBefore("194401")) return base.CarrierComplement();

        return name switch
        {
            "Junyo" => AirGroup(("A6M", 7), ("D3A", 2), ("D4Y", 2), ("B6N", 2)),
            "Hiyo" => AirGroup(("A6M", 7), ("D3A", 4), ("B6N", 2)),
            _ => AirGroup(),
        };
    }
}

public class Independence : CVL
{
    static readonly ShipSpec spec = USLightCarrier with
    {
        ImageName = "USA_CVL1_ship",
        HangarCapacity = 9,
        Hp = 2,
        DamageControl = 2,
        DeckLength = 4,
        OperatesDiveBombers = false,
        HeavyAA = 6,
        LightAA = 7,
        SunkDate = ByName<string>("", ("Princeton", "1044"), ("Independence", "0746")),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement()
    {
        if (IsMonth("194309")) return AirGroup(("F6F", 6), ("TBF", 2));
        if (IsMonth("194311"))
        {
            return name switch
            {
                "Princeton" => AirGroup(("F6F", 5), ("TBF", 2)),
                "Independence" => AirGroup(("F6F", 4), ("TBF", 2)),
                _ => AirGroup(),
            };
        }
        if (IsBefore("194401"))
        {
            int torpedoBombers = DiceUtil.DX(2) + 2;
            return AirGroup(("F6F", (int)Math.Round(ShareOfHangar(SideType.US)) - torpedoBombers), ("TBF", torpedoBombers));
        }
        return AirGroup(("F6F", 6), ("TBF", 2), ("F6F", ComputerPlays(SideType.US) ? 1 : 0));
    }
}

public class Ryuho : CVL
{
    static readonly ShipSpec spec = JapaneseLightCarrier with
    {
        ImageName = "JAP_CVL4_ship",
        HangarCapacity = 9,
        Hp = 2,
        DamageControl = 1,
        DeckLength = ByMonth(5, ("194408", 7)),
        OperatesDiveBombers = false,
        OperatesTorpedoBombers = false,
        HeavyAA = 4,
        LightAA = ByMonth(19, ("194309", 24), ("194408", 35)),
        HasAirRadar = From("194309"),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement() =>
        IsBefore("194401") ? base.CarrierComplement() : AirGroup(("A6M", 7), ("B6N", 2));
}

public class Ryujo : CVL
{
    static readonly ShipSpec spec = JapaneseLightCarrier with
    {
        ImageName = "JAP_CVL3_ship",
        HangarCapacity = 12,
        Hp = 2,
        DamageControl = 2,
        DeckLength = 4,
        OperatesDiveBombers = false,
        HeavyAA = 4,
        LightAA = 17,
        SunkDate = "0842",
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement()
    {
        if (IsUpTo("194204")) return AirGroup(("B5N", 4), ("A5M", 3));
        if (IsUpTo("194206")) return AirGroup(("A6M", 3), ("B5N", 5));
        if (IsUpTo("194207"))
        {
            var group = AirGroup(("A6M", 4), ("B5N", 4));
            if (IsComputerAgainstUSPlayer) group.Add(AirGroup(("A6M", 1), (OneOf("B5N", "A6M"), 1)));
            return group;
        }
        return AirGroup(("A6M", 6), ("B5N", 2), ("A6M", 1), (OneOf("B5N", "A6M"), 1));
    }
}

public class Zuiho : CVL
{
    static readonly ShipSpec spec = JapaneseLightCarrier with
    {
        DisplayName = ByName<string>("", (" Chitose ", "Chitose"), (" Chiyoda ", "Chiyoda")),
        ImageName = ByName<string>("JAP_CVL4_ship", ([" Chitose ", " Chiyoda "], "JAP_CVL1_ship")),
        HangarCapacity = 8,
        Hp = 2,
        DamageControl = 2,
        DeckLength = ByName<int>(6, ("Zuiho", ByMonth(6, ("194309", 7)))),
        OperatesDiveBombers = false,
        HeavyAA = 4,
        LightAA = ByName<int>(ByMonth(4, ("194309", 24), ("194406", 34)), ("Shoho", 6), ([" Chitose ", " Chiyoda "], 15)),
        HasAirRadar = From("194309"),
        SunkDate = ByName<string>("1044", ("Shoho", "0542")),
    };

    protected override ShipSpec Spec => spec;

    public override AirUnitGroup CarrierComplement()
    {
        if (IsUpTo("194206"))
        {
            var group = IsUpTo("194205")
                ? AirGroup(("A6M", 3), ("A5M", 1), ("B5N", 1), (OneOf("B5N", "A5M"), 1))
                : AirGroup(("A5M", 3), ("B5N", 3));
            if (IsComputerAgainstUSPlayer) group.Add(AirGroup((OneOf("B5N", "A5M"), 1)));
            return group;
        }
        if (IsUpTo("194210"))
        {
            int obsolete = GD.scenario.IsOptionPlayed("Option_FS_ObsoleteAircrafts") ? DiceUtil.DX(4) + 1 : 0;
            return AirGroup(("A5M", obsolete), ("A6M", 5 - obsolete), ("B5N", 2));
        }
        if (IsBefore("194401")) return base.CarrierComplement();

        return AirGroup(("A6M", 5), ("B5N", 2), ("B6N", 1));
    }
}
