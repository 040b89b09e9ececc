using static Zorvik.Dated;

namespace Zorvik;

public abstract class CA : SurfaceShip
{
    static readonly ShipSpec heavyCruiser = new()
    {
        Description = "Ships_CA",
        Cost = 2,
        Length = 2,
        MaxSpeed = 5,
        DamageControl = 3,
        InitialSurfaceFactors = 8,
        HangarCapacity = 1,
        ImportanceForDisplayOrder = 7,
        ShoreBombardmentPercent = 80,
    };

    protected static readonly ShipSpec USHeavyCruiser =
        heavyCruiser with { Side = SideType.US, Nation = NationType.USA, Hp = 3, Turrets = 3, HasTorpedoes = false };

    protected static readonly ShipSpec BritishHeavyCruiser = heavyCruiser with
    {
        Side = SideType.US,
        Nation = NationType.CW,
        ImageName = "GBR_CA1-2_ship",
        Hp = 3,
        Turrets = 4,
        HasTorpedoes = true,
        TorpedoAmmo = 2,
    };

    protected static readonly ShipSpec JapaneseHeavyCruiser =
        heavyCruiser with { Nation = NationType.Japan, Hp = 4, HasTorpedoes = true };
}

public class Aoba : CA
{
    protected static readonly ShipSpec AobaClass = JapaneseHeavyCruiser with
    {
        ImageName = "JAP_CA1_ship",
        Hp = 3,
        DamageControl = 2,
        Turrets = 3,
        TorpedoAmmo = 4,
        InitialDepthCharges = ByName<int>(0, ("Aoba", ByMonth(0, ("194503", 2)))),
        HeavyAA = 1,
        LightAA = ByName<int>(7, ("Aoba", ByMonth(5, ("194302", 7), ("194407", 20), ("194503", 24)))),
        HasAirRadar = ByName<bool>(false, ("Aoba", From("194311"))),
        SunkDate = ByName<string>("", ("Aoba", "0745"), ("Kinugasa", "1142")),
    };

    protected override ShipSpec Spec => AobaClass;
}

public class Furutaka : Aoba
{
    static readonly ShipSpec spec = AobaClass with
    {
        LightAA = 5,
        SunkDate = ByName<string>("", ("Furutaka", "1042"), ("Kako", "0842")),
    };

    protected override ShipSpec Spec => spec;
}

public class Kent : CA
{
    static readonly ShipSpec spec = BritishHeavyCruiser with
    {
        ShipNation = ByName<NationType>(NationType.CW, (["Canberra", "Australia"], NationType.Australia)),
        HasTorpedoes = ByName<bool>(false, (["Canberra", "Cornwall"], true)),
        HeavyAA = ByName<int>(6, ("Canberra", ByMonth(3, ("194207", 4))), ("Australia", ByMonth(5, ("194211", 6), ("194310", 5)))),
        LightAA = ByName<int>(4, ("Australia", ByMonth(3, ("194210", 4), ("194311", 5))), ("Canberra", ByMonth(3, ("194206", 7)))),
        HasAirRadar = true,
        HasSurfaceRadar = ByName<bool>(true, ("Australia", From("194311"))),
        HasFireControl = true,
        SunkDate = ByName<string>("", ("Canberra", "0842"), ("Cornwall", "0442")),
    };

    protected override ShipSpec Spec => spec;
}

public class London : CA
{
    static readonly ShipSpec spec = BritishHeavyCruiser with
    {
        HeavyAA = 8,
        LightAA = 11,
        HasAirRadar = true,
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Baltimore : CA
{
    static readonly ShipSpec spec = USHeavyCruiser with
    {
        ImageName = "USA_CA5_ship",
        HeavyAA = 20,
        LightAA = 24,
        HasAirRadar = true,
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class NewOrleans : CA
{
    protected static readonly ShipSpec NewOrleansClass = USHeavyCruiser with
    {
        ImageName = "USA_CA4_ship",
        HeavyAA = ByMonth(2, ("194310", 9)),
        LightAA = ByMonth(6, ("194207", 7), ("194210", 11), ("194310", 13)),
        HasAirRadar = From("194310"),
        HasSurfaceRadar = From("194310"),
        HasFireControl = From("194310"),
        SunkDate = ByName<string>("", (["Astoria", "Vincennes", "Quincy"], "0842")),
    };

    protected override ShipSpec Spec => NewOrleansClass;
}

public class Wichita : NewOrleans
{
    static readonly ShipSpec spec = NewOrleansClass with
    {
        DamageControl = 4,
        HeavyAA = ByMonth(5, ("194311", 10)),
        LightAA = ByMonth(4, ("194204", 8), ("194311", 14)),
        HasAirRadar = From("194311"),
        HasSurfaceRadar = From("194311"),
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Norfolk : CA
{
    static readonly ShipSpec spec = BritishHeavyCruiser with
    {
        ImageName = "GBR_CA1-4_ship",
        HangarCapacity = 0,
        HeavyAA = 7,
        LightAA = 9,
        SunkDate = ByName<string>("", ("Dorsetshire", "0442")),
    };

    protected override ShipSpec Spec => spec;
}

public class Northampton : CA
{
    protected static readonly ShipSpec NorthamptonClass = USHeavyCruiser with
    {
        ImageName = "USA_CA2_ship",
        HeavyAA = ByName<int>(ByMonth(2, ("194206", 3)), (["Augusta", "Chester", "Louisville"], ByMonth(3, ("194301", 6)))),
        LightAA = ByName<int>(11, ("Chester", ByMonth(9, ("194301", 10))), (["Augusta", "Louisville"], ByMonth(11, ("194301", 10)))),
        HasAirRadar = ByName<bool>(true, ("Louisville", From("194301"))),
        HasSurfaceRadar = ByName<bool>(false, (["Augusta", "Chester", "Louisville"], From("194301"))),
        HasFireControl = true,
        SunkDate = ByName<string>("", ("Chicago", "0143"), ("Northampton", "1242")),
    };

    protected override ShipSpec Spec => NorthamptonClass;
}

public class Pensacola : Northampton
{
    static readonly ShipSpec spec = NorthamptonClass with
    {
        ImageName = "USA_CA1_ship",
        HeavyAA = ByName<int>(ByMonth(2, ("194210", 6)), (["Pensacola", "Salt Lake City"], ByMonth(2, ("194210", 6), ("194302", 7)))),
        LightAA = ByMonth(9, ("194210", 11)),
        HasAirRadar = ByName<bool>(true, ("Salt Lake City", false)),
        HasSurfaceRadar = From("194301"),
        HasFireControl = From("194301"),
        SunkDate = ByName<string>("", (["Pensacola", "Salt Lake City"], "0746")),
    };

    protected override ShipSpec Spec => spec;
}

public class Portland : CA
{
    static readonly ShipSpec spec = USHeavyCruiser with
    {
        ImageName = "USA_CA3_ship",
        HeavyAA = ByMonth(4, ("194305", 6)),
        LightAA = 10,
        HasAirRadar = From("194305"),
        HasSurfaceRadar = From("194305"),
        HasFireControl = true,
        SunkDate = ByName<string>("", ("Indianapolis", "0745")),
    };

    protected override ShipSpec Spec => spec;
}

public class Mogami : CA
{
    static readonly ShipSpec spec = JapaneseHeavyCruiser with
    {
        ImageName = "JAP_CA3_ship",
        Turrets = 5,
        TorpedoAmmo = 4,
        HangarCapacityNow = ByName<int>(1, ("Mogami", ByMonth(1, ("194304", 3)))),
        HeavyAA = 4,
        LightAA = ByName<int>(ByMonth(5, ("194304", 10)),
            ("Mikuma", 5), (["Mogami", "Suzuya"], ByMonth(5, ("194304", 10), ("194404", 14), ("194406", 25))),
            ("Kumano", ByMonth(5, ("194304", 10), ("194404", 14), ("194406", 28)))),
        HasAirRadar = ByName<bool>(false, ("Mogami", From("194209")), (["Suzuya", "Kumano"], From("194303"))),
        HasSurfaceRadar = From("194406"),
        SunkDate = ByName<string>("1044", ("Mikuma", "0642"), ("Kumano", "1144")),
    };

    protected override ShipSpec Spec => spec;

    // Rebuilt without her after turrets, she carried more seaplanes than any other cruiser.
    public override AirUnitGroup SeaPlaneComplement() =>
        HangarCapacity() == 3 ? AirGroup(("E13A", 2), ("F1M2", 1)) : base.SeaPlaneComplement();
}

public class Myoko : CA
{
    static readonly ShipSpec spec = JapaneseHeavyCruiser with
    {
        ImageName = "JAP_CA1_ship",
        Turrets = 5,
        TorpedoAmmo = 6,
        TorpedoAmmoNow = ByName<int>(ByMonth(6, ("194406", 4)), ("Nachi", ByMonth(6, ("194409", 4)))),
        HeavyAA = 4,
        LightAA = ByName<int>(ByMonth(5, ("194207", 8)),
            (["Myoko", "Haguro"], ByMonth(5, ("194207", 8), ("194406", 24))), ("Nachi", ByMonth(5, ("194207", 8), ("194409", 20)))),
        HasAirRadar = From("194207"),
        HasSurfaceRadar = ByName<bool>(false,
            (["Myoko", "Haguro"], ByMonth(true, ("194406", false))), ("Nachi", ByMonth(true, ("194409", false)))),
        SunkDate = ByName<string>("", ("Haguro", "0545"), ("Nachi", "1144")),
    };

    protected override ShipSpec Spec => spec;
}

public class Takao : CA
{
    static readonly ShipSpec spec = JapaneseHeavyCruiser with
    {
        ImageName = "JAP_CA2_ship",
        Turrets = 5,
        TorpedoAmmo = 6,
        TorpedoAmmoNow = ByName<int>(6, ("Chokai", 4), ("Maya", ByMonth(4, ("194404", 6)))),
        InitialDepthCharges = ByName<int>(0,
            (["Takao", "Atago", "Chokai"], ByMonth(0, ("194311", 1))), ("Maya", ByMonth(0, ("194404", 1)))),
        HeavyAA = ByName<int>(ByMonth(1, ("194205", 4)), ("Chokai", 1), ("Maya", ByMonth(1, ("194407", 7)))),
        LightAA = ByName<int>(11,
            (["Takao", "Atago"], ByMonth(6, ("194208", 11), ("194311", 15), ("194406", 32))),
            (["Chokai", "Maya"], ByMonth(3, ("194205", 10), ("194209", 12)))),
        HasAirRadar = ByName<bool>(false, (["Takao", "Atago"], From("194208")), (["Chokai", "Maya"], From("194209"))),
        HasSurfaceRadar = From("194406"),
        SunkDate = ByName<string>("1044", ("Takao", "")),
    };

    protected override ShipSpec Spec => spec;
}

public class Tone : CA
{
    static readonly ShipSpec spec = JapaneseHeavyCruiser with
    {
        ImageName = "JAP_CA10_ship",
        Turrets = 4,
        TorpedoAmmo = 6,
        HangarCapacity = 2,
        HeavyAA = 4,
        LightAA = ByName<int>(ByMonth(6, ("194303", 8), ("194401", 9), ("194406", 26), ("194502", 28)),
            ("Chikuma", ByMonth(6, ("194303", 8), ("194401", 9), ("194406", 25)))),
        HasAirRadar = From("194303"),
        HasSurfaceRadar = From("194406"),
        SunkDate = ByName<string>("", ("Chikuma", "1044"), ("Tone", "0745")),
    };

    protected override ShipSpec Spec => spec;
}
