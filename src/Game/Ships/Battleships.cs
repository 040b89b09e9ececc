using static Zorvik.Dated;

namespace Zorvik;

public abstract class BB : SurfaceShip
{
    static readonly ShipSpec battleship = new()
    {
        Description = "Ships_BB",
        Cost = 8,
        Length = 3,
        MaxSpeed = 4,
        HasTorpedoes = false,
        ImportanceForDisplayOrder = 10,
    };

    protected static readonly ShipSpec USBattleship = battleship with { Side = SideType.US, Nation = NationType.USA };

    protected static readonly ShipSpec BritishBattleship =
        battleship with { Side = SideType.US, Nation = NationType.CW, ImageName = "GBR_BB2_ship" };

    protected static readonly ShipSpec JapaneseBattleship = battleship with { Nation = NationType.Japan };
}

public class Colorado : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB6_ship",
        Hp = 5,
        DamageControl = 5,
        MaxSpeed = 2,
        Turrets = 4,
        InitialSurfaceFactors = 16,
        HangarCapacity = 1,
        HeavyAA = ByMonth(12, ("194406", 13)),
        LightAA = ByName<int>(ByMonth(30, ("194406", 0)),
            ("Colorado", ByMonth(30, ("194406", 32), ("194410", 42))), ("Maryland", ByMonth(30, ("194406", 33)))),
        HasAirRadar = From("194310"),
        HasSurfaceRadar = From("194310"),
        HasFireControl = From("194406"),
    };

    protected override ShipSpec Spec => spec;
}

public class Fuso : BB
{
    static readonly ShipSpec spec = JapaneseBattleship with
    {
        ImageName = "JAP_BB1_ship",
        Hp = 5,
        DamageControl = 5,
        MaxSpeed = 3,
        Turrets = 8,
        InitialSurfaceFactors = 14,
        HeavyAA = 4,
        LightAA = ByName<int>(8,
            ("Fuso", ByMonth(8, ("194307", 19), ("194408", 40), ("194410", 51))),
            ("Yamashiro", ByMonth(8, ("194307", 19), ("194408", 39), ("194410", 42)))),
        HasAirRadar = From("194307"),
        HasSurfaceRadar = From("194408"),
        SunkDate = "1044",
    };

    protected override ShipSpec Spec => spec;
}

public class Iowa : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB8_ship",
        Hp = 7,
        DamageControl = 6,
        Turrets = 3,
        InitialSurfaceFactors = 16,
        HeavyAA = ByName<int>(0, ("Iowa", ByMonth(25, ("194307", 29))), ("New Jersey", 30)),
        LightAA = 45,
        HasAirRadar = true,
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Ise : BB
{
    static readonly ShipSpec spec = JapaneseBattleship with
    {
        ImageName = "JAP_BB2_ship",
        Hp = 6,
        DamageControl = 5,
        MaxSpeed = 3,
        Turrets = 8,
        InitialSurfaceFactors = 14,
        HeavyAA = 4,
        LightAA = ByName<int>(10, ("Hyuga", ByMonth(10, ("194205", 16)))),
        HasAirRadar = ByName<bool>(false, ("Ise", From("194205"))),
        HasSurfaceRadar = ByName<bool>(false, ("Hyuga", From("194205"))),
        SunkDate = "0745",
    };

    protected override ShipSpec Spec => spec;
}

public class Kongo : BB
{
    static readonly ShipSpec spec = JapaneseBattleship with
    {
        ImageName = "JAP_BC1_ship",
        Hp = 5,
        DamageControl = 4,
        Turrets = 4,
        InitialSurfaceFactors = 14,
        HeavyAA = ByName<int>(4, ("Kongo", ByMonth(4, ("194303", 6), ("194402", 8)))),
        LightAA = ByName<int>(10,
            ("Haruna", ByMonth(10, ("194303", 17), ("194406", 58), ("194501", 66))),
            ("Kongo", ByMonth(10, ("194303", 13), ("194402", 17), ("194407", 52)))),
        HasAirRadar = ByName<bool>(false, ("Haruna", From("194303")), ("Kongo", From("194208"))),
        HasSurfaceRadar = ByName<bool>(false, ("Haruna", From("194407")), ("Kongo", From("194406"))),
        SunkDate = ByName<string>("1142", ("Kongo", "1144"), ("Haruna", "0745")),
    };

    protected override ShipSpec Spec => spec;
}

public class Nagato : BB
{
    static readonly ShipSpec spec = JapaneseBattleship with
    {
        ImageName = "JAP_BB4_ship",
        Hp = 6,
        DamageControl = 5,
        MaxSpeed = 3,
        Turrets = 6,
        InitialSurfaceFactors = 16,
        HeavyAA = ByName<int>(4, ("Nagato", ByMonth(4, ("194411", 6), ("194506", 12)))),
        LightAA = ByName<int>(10, ("Nagato", ByMonth(10, ("194306", 11), ("194407", 50), ("194411", 59)))),
        HasAirRadar = From("194407"),
        HasSurfaceRadar = From("194407"),
        SunkDate = ByName<string>("", ("Mutsu", "0643"), ("Nagato", "0746")),
    };

    protected override ShipSpec Spec => spec;
}

public class Nelson : BB
{
    static readonly ShipSpec spec = BritishBattleship with
    {
        Hp = 6,
        DamageControl = 5,
        MaxSpeed = 3,
        Turrets = 3,
        InitialSurfaceFactors = 16,
        HeavyAA = ByName<int>(16, ("Rodney", 14)),
        LightAA = ByName<int>(20, ("Rodney", 21)),
        HasAirRadar = ByName<bool>(true, ("Nelson", false)),
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class NewMexico : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB4_ship",
        Hp = 5,
        DamageControl = 5,
        MaxSpeed = 2,
        Turrets = 4,
        InitialSurfaceFactors = 14,
        HangarCapacity = 1,
        HeavyAA = ByName<int>(18, (["New Mexico", "Mississipi"], ByMonth(9, ("194410", 15)))),
        LightAA = ByName<int>(27,
            ("New Mexico", ByMonth(17, ("194401", 22), ("194410", 28))), ("Mississipi", ByMonth(20, ("194401", 26), ("194410", 32)))),
        HasAirRadar = From("194310"),
        HasSurfaceRadar = From("194310"),
        HasFireControl = ByName<bool>(From("194410"), ("Idaho", From("194501"))),
    };

    protected override ShipSpec Spec => spec;
}

public class NorthCarolina : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB7-1_ship",
        Hp = 6,
        DamageControl = 6,
        Turrets = 3,
        InitialSurfaceFactors = 16,
        HeavyAA = ByName<int>(0,
            ("North Carolina", ByMonth(12, ("194211", 20), ("194306", 24), ("194311", 25), ("194409", 28))),
            ("Washington", ByMonth(12, ("194307", 20), ("194308", 25), ("194409", 28)))),
        LightAA = ByName<int>(0,
            ("North Carolina", ByMonth(8, ("194204", 28), ("194207", 32), ("194211", 33), ("194306", 37), ("194311", 38), ("194403", 42))),
            ("Washington", ByMonth(7, ("194204", 17), ("194207", 21), ("194209", 31), ("194211", 24), ("194304", 38), ("194307", 42), ("194308", 47)))),
        HasAirRadar = true,
        HasSurfaceRadar = From("194211"),
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Pennsylvania : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB3_ship",
        Hp = 5,
        DamageControl = 5,
        MaxSpeed = 2,
        Turrets = 4,
        InitialSurfaceFactors = 16,
        HangarCapacity = 1,
        HeavyAA = 18,
        LightAA = 35,
        HasAirRadar = From("194310"),
        HasSurfaceRadar = From("194310"),
    };

    protected override ShipSpec Spec => spec;
}

public class QueenElisabeth : BB
{
    static readonly ShipSpec spec = BritishBattleship with
    {
        Hp = 5,
        DamageControl = 5,
        MaxSpeed = 3,
        Turrets = 4,
        InitialSurfaceFactors = 15,
        HeavyAA = ByName<int>(8, ("Warspite", 12), ("Valiant", 13), ("Malaya", ByMonth(8, ("194211", 14)))),
        LightAA = ByName<int>(8,
            ("Warspite", ByMonth(12, ("194306", 20))), ("Valiant", ByMonth(16, ("194207", 21))), ("Malaya", ByMonth(15, ("194211", 20)))),
        HasAirRadar = true,
        HasSurfaceRadar = ByName<bool>(true, ("Valiant", From("194207"))),
        HasFireControl = ByName<bool>(true, ("Valiant", From("194207"))),
    };

    protected override ShipSpec Spec => spec;
}

public class Revenge : BB
{
    static readonly ShipSpec spec = BritishBattleship with
    {
        Hp = 5,
        DamageControl = 5,
        MaxSpeed = 2,
        Turrets = 4,
        InitialSurfaceFactors = 15,
        HeavyAA = 6,
        LightAA = 10,
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class SouthDakota : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB7-2_ship",
        Hp = 6,
        DamageControl = 6,
        Turrets = 3,
        InitialSurfaceFactors = 16,
        HeavyAA = ByName<int>(0,
            ("South Dakota", ByMonth(10, ("194210", 14), ("194302", 27), ("194401", 29))),
            ("Indiana", ByMonth(18, ("194211", 22), ("194302", 24), ("194401", 27))),
            ("Massachusetts", ByMonth(18, ("194212", 20), ("194302", 24), ("194309", 27), ("194412", 33))),
            ("Alabama", ByMonth(16, ("194302", 20), ("194311", 25)))),
        LightAA = ByName<int>(0,
            ("South Dakota", ByMonth(17, ("194210", 27), ("194302", 35), ("194412", 53))),
            ("Indiana", ByMonth(14, ("194211", 18), ("194301", 37), ("194302", 39), ("194312", 42), ("194404", 44), ("194407", 40))),
            ("Massachusetts", ByMonth(24, ("194212", 34), ("194302", 42), ("194309", 33), ("194410", 28), ("194412", 37))),
            ("Alabama", ByMonth(17, ("194302", 21), ("194305", 40), ("194311", 42), ("194412", 38)))),
        HasAirRadar = From("194301"),
        HasSurfaceRadar = true,
        HasFireControl = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Tennessee : BB
{
    static readonly ShipSpec spec = USBattleship with
    {
        ImageName = "USA_BB5_ship",
        Hp = 6,
        DamageControl = 5,
        MaxSpeed = 2,
        Turrets = 4,
        InitialSurfaceFactors = 14,
        HangarCapacity = 1,
        HeavyAA = ByMonth(3, ("194310", 18)),
        LightAA = ByName<int>(ByMonth(3, ("194310", 32)), ("California", ByMonth(3, ("194310", 36)))),
        HasAirRadar = From("194310"),
        HasSurfaceRadar = From("194310"),
        HasFireControl = From("194310"),
    };

    protected override ShipSpec Spec => spec;
}

public class Yamato : BB
{
    static readonly ShipSpec spec = JapaneseBattleship with
    {
        ImageName = "JAP_BB5_ship",
        Hp = 8,
        DamageControl = 7,
        Turrets = 3,
        InitialSurfaceFactors = 18,
        HeavyAA = ByName<int>(6, ("Yamato", ByMonth(6, ("194403", 12)))),
        LightAA = ByName<int>(0,
            ("Yamato", ByMonth(13, ("194307", 19), ("194403", 68), ("194407", 75), ("194411", 76))),
            ("Mushashi", ByMonth(7, ("194209", 19), ("194404", 43), ("194407", 51)))),
        HasAirRadar = ByName<bool>(true, ("Yamato", From("194307")), ("Mushashi", From("194209"))),
        HasSurfaceRadar = ByName<bool>(true, ("Yamato", From("194403")), ("Mushashi", From("194404"))),
        SunkDate = ByName<string>("", ("Yamato", "0445"), ("Mushashi", "1044")),
    };

    protected override ShipSpec Spec => spec;
}
