using static Zorvik.Dated;

namespace Zorvik;

/// <summary>A light or anti-aircraft cruiser.</summary>
public abstract class CL : SurfaceShip
{
    static readonly ShipSpec lightCruiser = new()
    {
        Description = "Ships_CL",
        Cost = 1,
        Length = 2,
        Hp = 2,
        DamageControl = 2,
        MaxSpeed = 5,
        InitialSurfaceFactors = 6,
        ImportanceForDisplayOrder = 4,
        ShoreBombardmentPercent = 60,
    };

    protected static readonly ShipSpec USLightCruiser = lightCruiser with { Side = SideType.US, Nation = NationType.USA };

    protected static readonly ShipSpec BritishLightCruiser =
        lightCruiser with { Side = SideType.US, Nation = NationType.CW, ImageName = "GBR_CL2_ship", HasTorpedoes = true };

    protected static readonly ShipSpec JapaneseLightCruiser =
        lightCruiser with { Nation = NationType.Japan, ImageName = "JAP_CL1_ship", HasTorpedoes = true };
}

public class Agano : CL
{
    static readonly ShipSpec spec = JapaneseLightCruiser with
    {
        ImageName = "JAP_CL2_ship",
        Turrets = 3,
        TorpedoAmmo = 2,
        HangarCapacity = 1,
        HeavyAA = 1,
        LightAA = ByName<int>(4,
            ("Agano", ByMonth(4, ("194307", 8))), ("Noshiro", ByMonth(4, ("194403", 22), ("194407", 29))),
            ("Yahagi", ByMonth(7, ("194402", 13), ("194407", 26), ("194411", 29)))),
        HasAirRadar = ByName<bool>(false, ("Agano", true), (["Noshiro", "Yahagi"], From("194307"))),
        HasSurfaceRadar = ByName<bool>(false, (["Noshiro", "Yahagi"], From("194407"))),
        SunkDate = ByName<string>("", ("Agano", "0245"), ("Noshiro", "1044"), ("Yahagi", "0745")),
    };

    protected override ShipSpec Spec => spec;
}

public class Atlanta : CL
{
    static readonly ShipSpec spec = USLightCruiser with
    {
        ImageName = "USA_CLAA1_ship",
        Turrets = 8,
        InitialSurfaceFactors = 5,
        HasTorpedoes = true,
        TorpedoAmmo = 2,
        InitialDepthCharges = ByName<int>(0, (["Atlanta", "Juneau", "San Diego", "San Juan"], ByMonth(2, ("194207", 0)))),
        HeavyAA = ByName<int>(8, ("Oakland", 12), (["San Diego", "San Juan"], ByMonth(8, ("194206", 10)))),
        LightAA = ByName<int>(8, (["Atlanta", "Juneau"], 4), ("Oakland", 11)),
        HasAirRadar = true,
        HasSurfaceRadar = From("194207"),
        HasFireControl = From("194207"),
        SunkDate = ByName<string>("", (["Atlanta", "Juneau"], "1142")),
    };

    protected override ShipSpec Spec => spec;
}

public class Brooklyn : CL
{
    protected static readonly ShipSpec BrooklynClass = USLightCruiser with
    {
        ImageName = "USA_CL2_ship",
        Hp = 3,
        Turrets = 5,
        HasTorpedoes = false,
        HangarCapacity = 1,
        HeavyAA = ByName<int>(ByMonth(4, ("194210", 10)),
            (["Phoenix", "Savannah"], ByMonth(4, ("194208", 10))),
            (["Boise", "Brooklyn", "Nashville", "Philadelphia"], ByMonth(4, ("194301", 10))), ("Honolulu", ByMonth(4, ("194311", 10)))),
        LightAA = ByName<int>(2,
            ("Boise", ByMonth(2, ("194206", 10), ("194210", 12))), ("Brooklyn", ByMonth(8, ("194301", 12))),
            ("Nashville", ByMonth(2, ("194204", 10), ("194210", 12))), ("Honolulu", ByMonth(6, ("194210", 4), ("194310", 12))),
            ("Helena", ByMonth(2, ("194210", 12))), ("Philadelphia", ByMonth(6, ("194301", 12))), ("Phoenix", ByMonth(6, ("194302", 14))),
            ("St. Louis", ByMonth(10, ("194210", 12))), ("Savannah", ByMonth(4, ("194208", 12)))),
        HasAirRadar = From("194211"),
        HasSurfaceRadar = From("194211"),
        HasFireControl = true,
        SunkDate = ByName<string>("", ("Helena", "0743")),
    };

    protected override ShipSpec Spec => BrooklynClass;
}

public class Cleveland : Brooklyn
{
    static readonly ShipSpec spec = BrooklynClass with
    {
        ImageName = "USA_CL3_ship",
        Turrets = 4,
        // A Japanese force is called Mobile, too, but not in every language.
        DisplayName = ByName<string>("", ("Mobile", "USS Mobile")),
        HeavyAA = ByName<int>(14, (["Birmingham", "Mobile"], 15), (["Cleveland", "Columbia"], ByMonth(10, ("194211", 11)))),
        LightAA = ByName<int>(14, (["Birmingham", "Mobile"], 18), (["Cleveland", "Columbia"], ByMonth(8, ("194211", 9))), ("Santa Fe", 16)),
        HasAirRadar = ByName<bool>(false, (["Birmingham", "Mobile"], true)),
        HasSurfaceRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Caledon : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        ImageName = "GBR_CL1_ship",
        Turrets = 5,
        TorpedoAmmo = 4,
        HeavyAA = 1,
        LightAA = 2,
    };

    protected override ShipSpec Spec => spec;
}

public class Danae : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        ImageName = "GBR_CL1_ship",
        MaxSpeed = 4,
        Turrets = 6,
        TorpedoAmmo = 3,
        HeavyAA = ByName<int>(2, ("Dragon", 3)),
        LightAA = ByName<int>(3, ("Dragon", 2), ("Dauntless", 4)),
        HasAirRadar = ByName<bool>(false, ("Dauntless", true)),
        HasSurfaceRadar = ByName<bool>(false, ("Dauntless", true)),
    };

    protected override ShipSpec Spec => spec;
}

public class Dido : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        Turrets = ByName<int>(4, ("Hermione", 5)),
        TorpedoAmmo = 2,
        HeavyAA = 7,
        LightAA = 4,
    };

    protected override ShipSpec Spec => spec;
}

public class Emerald : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        DisplayName = ByName<string>("", ("HMS Enterprise", "Enterprise")),
        ImageName = "GBR_CL1_ship",
        Turrets = ByName<int>(5, ("Emerald", 7)),
        TorpedoAmmo = 4,
        HeavyAA = ByName<int>(0, ("Emerald", 2), ("HMS Enterprise", 3)),
        LightAA = ByName<int>(0, ("Emerald", 5), ("HMS Enterprise", 2)),
    };

    protected override ShipSpec Spec => spec;
}

public class FijiCruiser : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        Turrets = 4,
        TorpedoAmmo = 2,
        HeavyAA = 7,
        LightAA = 5,
        HasAirRadar = true,
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Katori : CL
{
    static readonly ShipSpec spec = JapaneseLightCruiser with
    {
        MaxSpeed = 2,
        Turrets = 2,
        InitialSurfaceFactors = 5,
        HasTorpedoes = ByName<bool>(true, ("Kashima", ByMonth(true, ("194501", false)))),
        TorpedoAmmo = 1,
        InitialDepthCharges = ByName<int>(0, ("Kashima", ByMonth(0, ("194501", 11)))),
        HeavyAA = ByName<int>(2, ("Kashima", ByMonth(2, ("194501", 4)))),
        LightAA = ByName<int>(ByMonth(2, ("194208", 4)), ("Kashima", ByMonth(2, ("194208", 4), ("194501", 13)))),
        HasSurfaceRadar = ByName<bool>(false, ("Kashima", From("194501"))),
        SunkDate = ByName<string>("", ("Katori", "0244")),
    };

    protected override ShipSpec Spec => spec;
}

public class Kuma : CL
{
    static readonly ShipSpec spec = JapaneseLightCruiser with
    {
        Turrets = 7,
        InitialSurfaceFactors = 5,
        TorpedoAmmo = 2,
        TorpedoAmmoNow = ByName<int>(2, (["Oi", "Kitakami"], ByMonth(10, ("194209", 6)))),
        InitialDepthCharges = ByName<int>(0, ("Tama", ByMonth(0, ("194406", 4)))),
        HeavyAA = ByName<int>(0, ("Tama", ByMonth(0, ("194311", 1))), ("Kiso", ByMonth(0, ("194403", 1)))),
        LightAA = ByName<int>(0,
            ("Kuma", ByMonth(2, ("194311", 5))), ("Tama", ByMonth(2, ("194311", 11), ("194406", 21))),
            ("Kiso", ByMonth(2, ("194304", 4), ("194403", 13), ("194406", 24))), ("Oi", ByMonth(2, ("194209", 5))),
            ("Kitakami", ByMonth(2, ("194209", 5), ("194507", 18)))),
        HasAirRadar = ByName<bool>(false, ("Tama", From("194311"))),
        HasSurfaceRadar = ByName<bool>(false, (["Tama", "Kiso"], From("194406"))),
        SunkDate = ByName<string>("", ("Kuma", "0144"), ("Tama", "1044"), ("Kiso", "1144"), ("Oi", "0744")),
    };

    protected override ShipSpec Spec => spec;
}

public class Leander : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        Nation = NationType.NewZealand,
        ShipNation = ByName<NationType>(NationType.NewZealand, ("Hobart", NationType.Australia)),
        ImageName = "USA_CL2_ship",
        Hp = 1,
        Turrets = 4,
        TorpedoAmmo = 2,
        HeavyAA = ByName<int>(5, ("Hobart", 4), ("Achilles", 1)),
        LightAA = ByName<int>(ByMonth(5, ("194303", 3)), (["Hobart", "Achilles"], 4)),
        HasAirRadar = ByName<bool>(From("194207"), (["Hobart", "Achilles"], false)),
        HasSurfaceRadar = ByName<bool>(From("194301"), (["Hobart", "Achilles"], false)),
        HasFireControl = ByName<bool>(false, ("Leander", From("194207"))),
    };

    protected override ShipSpec Spec => spec;
}

public class Nagara : CL
{
    protected static readonly ShipSpec NagaraClass = JapaneseLightCruiser with
    {
        Turrets = 7,
        InitialSurfaceFactors = 5,
        TorpedoAmmo = 2,
        InitialDepthCharges = ByName<int>(0, ("Nagara", ByMonth(0, ("194406", 4))), ("Isuzu", ByMonth(0, ("194409", 4)))),
        HeavyAA = ByName<int>(0,
            ("Isuzu", ByMonth(0, ("194305", 1), ("194409", 2))), ("Nagara", ByMonth(0, ("194404", 1))), ("Kinu", ByMonth(0, ("194310", 1)))),
        LightAA = ByName<int>(2,
            (["Isuzu", "Abukima"], ByMonth(2, ("194305", 5), ("194409", 22))), ("Kinu", ByMonth(2, ("194310", 5))),
            ("Nagara", ByMonth(2, ("194404", 7), ("194406", 13)))),
        HasAirRadar = ByName<bool>(false, (["Isuzu", "Abukima"], From("194305")), (["Nagara", "Kinu"], From("194310"))),
        HasSurfaceRadar = ByName<bool>(false,
            ("Nagara", From("194406")), ("Abukima", From("194407")), ("Isuzu", From("194409")), ("Kinu", From("194410"))),
        SunkDate = ByName<string>("1044", ("Nagara", "0844"), ("Isuzu", "0445")),
    };

    protected override ShipSpec Spec => NagaraClass;
}

public class Sendai : Nagara
{
    static readonly ShipSpec spec = NagaraClass with
    {
        HeavyAA = ByName<int>(0, ("Naka", ByMonth(0, ("194305", 1)))),
        LightAA = ByName<int>(0,
            ("Sendai", ByMonth(3, ("194306", 5))), ("Jintsu", ByMonth(3, ("194301", 5))), ("Naka", ByMonth(3, ("194305", 5)))),
        HasAirRadar = ByName<bool>(false, ("Sendai", From("194306")), ("Naka", From("194304"))),
        SunkDate = ByName<string>("", ("Naka", "0244"), ("Sendai", "1143"), ("Jintsu", "0743")),
    };

    protected override ShipSpec Spec => spec;
}

public class Oyodo : CL
{
    static readonly ShipSpec spec = JapaneseLightCruiser with
    {
        ImageName = "JAP_CL2_ship",
        Turrets = 2,
        HasTorpedoes = false,
        HangarCapacity = 2,
        HeavyAA = 4,
        LightAA = ByMonth(9, ("194404", 23), ("194411", 28)),
        HasAirRadar = From("194304"),
        HasSurfaceRadar = From("194403"),
        SunkDate = ByName<string>("", ("Oyodo", "0745")),
    };

    protected override ShipSpec Spec => spec;
}

public class Southampton : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        DisplayName = ByName<string>("", ("HMS Birmingham", "Birmingham")),
        Hp = 3,
        DamageControl = 3,
        Turrets = 4,
        TorpedoAmmo = 2,
        HeavyAA = 6,
        LightAA = 6,
        HasAirRadar = true,
        HasSurfaceRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Tenryu : CL
{
    static readonly ShipSpec spec = JapaneseLightCruiser with
    {
        Hp = 1,
        Turrets = 1,
        InitialSurfaceFactors = 5,
        TorpedoAmmo = 3,
        InitialDepthCharges = ByName<int>(0, ("Tatsuta", ByMonth(0, ("194309", 7)))),
        HeavyAA = 0,
        LightAA = ByName<int>(4, ("Tatsuta", ByMonth(4, ("194309", 5)))),
        HasAirRadar = ByName<bool>(false, ("Tatsuta", From("194309"))),
        HasSurfaceRadar = ByName<bool>(false, ("Tatsuta", From("194309"))),
        SunkDate = ByName<string>("", ("Tatsuta", "0344"), ("Tenryu", "1242")),
    };

    protected override ShipSpec Spec => spec;
}

public class Tromp : CL
{
    static readonly ShipSpec spec = BritishLightCruiser with
    {
        Nation = NationType.Netherlands,
        DamageControl = 1,
        Turrets = 5,
        TorpedoAmmo = 2,
        HeavyAA = 6,
        LightAA = 6,
        HasAirRadar = true,
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Yubari : CL
{
    static readonly ShipSpec spec = JapaneseLightCruiser with
    {
        Hp = 1,
        Turrets = 3,
        InitialSurfaceFactors = 5,
        TorpedoAmmo = 2,
        InitialDepthCharges = ByMonth(0, ("194403", 4)),
        HeavyAA = ByMonth(0, ("194403", 1)),
        LightAA = ByMonth(2, ("194403", 12)),
        HasSurfaceRadar = From("194403"),
        SunkDate = "0444",
    };

    protected override ShipSpec Spec => spec;
}
