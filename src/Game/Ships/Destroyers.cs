/*
 * Holds the fixed data of the destroyer classes, as one static ShipSpec per class that the Spec
 * override hands out. Values are layered: the common destroyer spec, a copy for each navy, then a
 * copy for each class, where a field left out keeps the value of the layer before. A field may be
 * a plain value, a series by month or a choice by ship name; Dated.For settles which one holds.
 * The specs are built once, when a class is first used, and are shared by its ships.
 */
using static Zorvik.Dated;

namespace Zorvik;

/// <summary>
/// Gives the concrete classes their starting specs. It leaves Spec to them, so a new class needs
/// its own static spec and an override that returns it.
/// </summary>
public abstract class DD : SurfaceShip
{
    /// <summary>
    /// Must stay above the three navy specs: static fields are initialised in the order of the
    /// text, and each of those copies this one. A change here reaches every class that does not set
    /// the field itself.
    /// </summary>
    static readonly ShipSpec destroyer = new()
    {
        Description = "Destroyer",
        Cost = 1,
        Hp = 1,
        DamageControl = 1,
        MaxSpeed = 5,
        CargoCapacity = 1,
        InitialSurfaceFactors = 5,
        HasTorpedoes = true,
        TorpedoAmmo = 2,
        InitialDepthCharges = 1,
        ImportanceForDisplayOrder = 2,
        ShoreBombardmentPercent = 40,
    };

    /// <summary>
    /// The with expression makes a changed copy, so destroyer itself stays as it is and the navies
    /// cannot affect one another.
    /// </summary>
    protected static readonly ShipSpec USDestroyer =
        destroyer with { Side = SideType.US, Nation = NationType.USA, ImageName = "USA_DD1_ship" };

    /// <summary>
    /// Shares SideType.US with the American spec and differs in Nation, so code that tests the side
    /// treats both alike. Classes of other Allied nations start from here too.
    /// </summary>
    protected static readonly ShipSpec BritishDestroyer =
        destroyer with { Side = SideType.US, Nation = NationType.CW, ImageName = "GBR_DD1_ship" };

    /// <summary>
    /// Sets no Side, so that field keeps the default of ShipSpec, unlike in the two specs above.
    /// </summary>
    protected static readonly ShipSpec JapaneseDestroyer = destroyer with { Nation = NationType.Japan, ImageName = "JAP_DE1_ship" };
}

public class ADestroyer : DD
{
    /// <summary>
    /// ByName needs its type argument written out, because the compiler cannot infer it from a
    /// plain 2 that still has to be converted to a Dated value. Arrow and Anthony get 3 torpedo
    /// loads, other names 2.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        DisplayName = ByName<string>("", ("HMS Anthony", "Anthony")),
        Turrets = 3,
        TorpedoAmmo = ByName<int>(2, (["Arrow", "Anthony"], 3)),
        InitialDepthCharges = 8,
        HeavyAA = 1,
        LightAA = 2,
        HasSurfaceRadar = true,
    };

    /// <summary>
    /// Returns the same object for each ADestroyer, so nothing that belongs to a single ship, such
    /// as damage, may be kept in it.
    /// </summary>
    protected override ShipSpec Spec => spec;
}

public class Akizuki : DD
{
    /// <summary>
    /// A month takes the last change not later than itself: for LightAA, 194312 passes 194301 and
    /// stops at 194401, which gives 6. The change month itself already has the new value, so 194401
    /// gives 14.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        ImageName = "JAP_DD1_ship",
        DamageControl = 2,
        Turrets = 3,
        InitialSurfaceFactors = 4,
        HeavyAA = 4,
        LightAA = ByMonth(2, ("194301", 6), ("194401", 14), ("194501", 26)),
        HasAirRadar = ByName<bool>(false, (["Hatsuzuki", "Niizuki", "Wakatsuki"], true)),
        HasSurfaceRadar = From("194501"),
        SunkDate = ByName<string>("",
            ("Akatsuki", "1142"), ("Ikazuchi", "0544"), ("Inazuma", "0444"), ("Shimakaze", "1144"), ("Shimozuki", "1144")),
    };

    protected override ShipSpec Spec => spec;
}

public class Ashashio : DD
{
    /// <summary>
    /// Here the first argument of SunkDate is a real date, so a ship not named gets 1044.
    /// TorpedoAmmo is 4 throughout, while TorpedoAmmoNow begins at 2 and reaches 4 only from
    /// 194406.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        ImageName = "JAP_DD1_ship",
        DamageControl = 2,
        MaxSpeedNow = ByMonth(5, ("194406", 4)),
        Turrets = ByMonth(3, ("194301", 2)),
        TorpedoAmmo = 4,
        TorpedoAmmoNow = ByMonth(2, ("194406", 4)),
        InitialDepthCharges = ByMonth(2, ("194301", 4)),
        HeavyAA = ByMonth(3, ("194301", 2)),
        LightAA = ByMonth(2, ("194301", 8), ("194401", 15)),
        HasSurfaceRadar = From("194410"),
        SunkDate = ByName<string>("1044",
            (["Ashashio", "Arashio", "Minegumo"], "0343"), ("Oshio", "0243"), ("Natsugumo", "1042"), ("Arare", "0742"), ("Kasumi", "0445")),
    };

    protected override ShipSpec Spec => spec;
}

public class Bagley : DD
{
    /// <summary>
    /// Each field keeps its own months: in 194212 HeavyAA has already gone from 2 to 3, but
    /// InitialDepthCharges is still 2 and becomes 5 in 194301.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = 4,
        TorpedoAmmo = 4,
        InitialDepthCharges = ByMonth(2, ("194301", 5)),
        HeavyAA = ByMonth(2, ("194210", 3)),
        LightAA = 3,
        SunkDate = ByName<string>("", (["Blue", "Jarvis"], "0842"), ("Henley", "1043")),
    };

    protected override ShipSpec Spec => spec;
}

public class Benham : DD
{
    /// <summary>
    /// A named ship's series replaces that of the class and is not merged with it. Wilson therefore
    /// has HeavyAA 3 from 194301 and stays there, while the others reach 3 in 194310 and 4 in
    /// 194401.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = 4,
        InitialDepthCharges = 5,
        HeavyAA = ByName<int>(ByMonth(2, ("194310", 3), ("194401", 4)), ("Wilson", ByMonth(2, ("194301", 3)))),
        LightAA = ByMonth(2, ("194310", 3)),
        SunkDate = ByName<string>("", ("Benham", "1142")),
    };

    protected override ShipSpec Spec => spec;
}

public class Bristol : DD
{
    /// <summary>
    /// A series may fall as well as rise: Edwards and Frazier start with HeavyAA 3 and drop to 2
    /// from 194304, the value that unnamed ships have all along. Coghlan keeps 3.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = ByMonth(5, ("194310", 4)),
        TorpedoAmmo = 1,
        InitialDepthCharges = 7,
        HeavyAA = ByName<int>(2, ("Coghlan", 3), (["Edwards", "Frazier"], ByMonth(3, ("194304", 2)))),
        LightAA = 3,
        HasAirRadar = true,
        HasSurfaceRadar = ByName<bool>(false,
            (["Farenholt", "Barton", "Lansdowne", "Lardner", "McCalla", "Edwards", "Frazier", "Meade", "Duncan", "Coghlan", "Caldwell"], true)),
        HasFireControl = true,
        SunkDate = ByName<string>("", ("Duncan", "1042"), (["Laffey", "Barton"], "1142"), ("Aaron Ward", "0443")),
    };

    protected override ShipSpec Spec => spec;
}

public class Caldwell : DD
{
    /// <summary>
    /// The guns change in two steps. In 194311 Turrets is already 4, but InitialSurfaceFactors is
    /// still 4, HeavyAA 0 and LightAA 1; the last three change together in 194312.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = ByMonth(5, ("194310", 4)),
        InitialSurfaceFactors = ByMonth(4, ("194312", 3)),
        HasTorpedoes = false,
        TorpedoAmmo = 1,
        HeavyAA = ByMonth(0, ("194312", 2)),
        LightAA = ByMonth(1, ("194312", 4)),
    };

    protected override ShipSpec Spec => spec;
}

public class Clemson : DD
{
    /// <summary>
    /// The lists of names differ from field to field and must be kept in step by hand. Whipple
    /// alone has torpedoes, so it is named in both HasTorpedoes and TorpedoAmmoNow; Trever and Zane
    /// go from 5 turrets to 3 in 194301.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        MaxSpeed = ByName<int>(3, (["Whipple", "McFarland", "Ballard", "Trever", "Zane"], 4)),
        Turrets = ByName<int>(2, ("Whipple", 4), (["Trever", "Zane"], ByMonth(5, ("194301", 3)))),
        InitialSurfaceFactors = ByName<int>(4, (["Trever", "Zane", "McFarland", "Ballard"], 3)),
        HasTorpedoes = ByName<bool>(false, ("Whipple", true)),
        TorpedoAmmo = 0,
        TorpedoAmmoNow = ByName<int>(0, ("Whipple", 1)),
        InitialDepthCharges = 2,
        HeavyAA = ByName<int>(0, (["Trever", "Zane"], 1)),
        LightAA = ByName<int>(1, (["Trever", "Zane"], ByMonth(1, ("194301", 3)))),
    };

    protected override ShipSpec Spec => spec;

    /// <summary>
    /// Goes by the exact ship name and ignores observed. Renaming either ship means changing it
    /// here as well as in the spec, or it loses this ability without any error.
    /// </summary>
    public override bool MayTenderSeaPlanes(bool observed) => name is "McFarland" or "Ballard";
}

public class DDestroyer : DD
{
    /// <summary>
    /// Duncan is also a key in Bristol. The two do not clash, since each spec has its own lookup
    /// and only the class of the ship decides which is asked.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        DisplayName = ByName<string>("", ("HMS Duncan", "Duncan")),
        Turrets = 3,
        TorpedoAmmo = 1,
        InitialDepthCharges = 6,
        LightAA = 2,
        HasSurfaceRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Farragut : DD
{
    /// <summary>
    /// Changes must be listed from early to late, because the search stops at the first one later
    /// than the month asked for. With 194401 placed before 194301, HeavyAA for 194305 would come
    /// out as 2 and not 3.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = ByMonth(5, ("194205", 4)),
        InitialDepthCharges = ByMonth(2, ("194209", 6)),
        HeavyAA = ByMonth(3, ("194205", 2), ("194301", 3), ("194401", 4)),
        LightAA = ByMonth(1, ("194205", 4)),
        SunkDate = ByName<string>("", ("Monaghan", "1244")),
    };

    protected override ShipSpec Spec => spec;
}

public class FDestroyer : DD
{
    /// <summary>
    /// Plain numbers turn into Dated values without changes where the field is of that type, so
    /// they hold for each name and month.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        DamageControl = 2,
        Turrets = 4,
        TorpedoAmmo = 1,
        InitialDepthCharges = 2,
        LightAA = 3,
        HasSurfaceRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class Fletcher : DD
{
    /// <summary>
    /// Later entries are full values and not additions: from 194501 HeavyAA rises from 5 to 6 while
    /// LightAA falls from 7 to 6.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        DamageControl = 2,
        Turrets = 5,
        InitialDepthCharges = 7,
        HeavyAA = ByMonth(3, ("194210", 4), ("194301", 5), ("194501", 6)),
        LightAA = ByMonth(3, ("194210", 4), ("194301", 7), ("194501", 6)),
        HasAirRadar = true,
        HasSurfaceRadar = true,
        HasFireControl = true,
        SunkDate = ByName<string>("",
            ("Chevalier", "1043"), ("DeHaven", "0243"), ("Strong", "0743"), (["Johnston", "Hoel"], "1044"), ("Spence", "1244"),
            ("Halligan", "0345")),
    };

    protected override ShipSpec Spec => spec;
}

public class Fubuki : DD
{
    /// <summary>
    /// In 194301 a turret goes, from 3 to 2, while LightAA jumps from 2 to 13; from 194406 it is
    /// down to 8.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        Turrets = ByMonth(3, ("194301", 2)),
        TorpedoAmmo = 4,
        InitialDepthCharges = ByMonth(2, ("194301", 4)),
        HeavyAA = 3,
        LightAA = ByMonth(2, ("194301", 13), ("194406", 8)),
        HasSurfaceRadar = From("194401"),
        SunkDate = ByName<string>("",
            (["Fubuki", "Murakumo", "Oboro"], "1042"), ("Asagiri", "0842"), ("Ayanami", "1142"), ("Isonami", "0443"), ("Shirayuki", "0343"),
            ("Hatsuyuki", "0743"), ("Yugiri", "1143"), ("Sazanami", "0144"), ("Shirakumo", "0344"), ("Amagiri", "0444"),
            ("Shikinami", "0944"), ("Uranami", "1044"), ("Akebono", "1144")),
    };

    protected override ShipSpec Spec => spec;
}

public class GerardCallenburgh : DD
{
    /// <summary>
    /// Starts from the British spec and replaces Nation for the whole class, so Side and ImageName
    /// remain the British ones.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        Nation = NationType.Netherlands,
        DamageControl = 2,
        Turrets = 3,
        InitialSurfaceFactors = 4,
        InitialDepthCharges = 2,
        HeavyAA = 4,
        LightAA = 3,
        SunkDate = ByName<string>("", ("Isaac Sweers", "1242")),
    };

    protected override ShipSpec Spec => spec;
}

public class Gleaves : DD
{
    /// <summary>
    /// Gwin gets its third HeavyAA in 194304, ahead of the class: in 194305 it has 3 and the others
    /// have 2, and from 194310 they are equal.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = ByMonth(5, ("194311", 4)),
        InitialDepthCharges = 6,
        HeavyAA = ByName<int>(ByMonth(2, ("194310", 3)), ("Gwin", ByMonth(2, ("194304", 3)))),
        LightAA = 4,
        HasAirRadar = ByName<bool>(false, (["Grayson", "Monssen"], true)),
        HasFireControl = ByName<bool>(false, (["Grayson", "Monssen"], true)),
        SunkDate = ByName<string>("", ("Monssen", "1142"), ("Meredith", "1042"), ("Gwin", "0743")),
    };

    protected override ShipSpec Spec => spec;
}

public class Gridley : DD
{
    /// <summary>
    /// In 194312 LightAA has reached 4 while HeavyAA is still 2, as that changes only in 194401.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = 4,
        TorpedoAmmo = 4,
        InitialDepthCharges = 5,
        HeavyAA = ByMonth(2, ("194401", 3)),
        LightAA = ByMonth(3, ("194310", 4)),
    };

    protected override ShipSpec Spec => spec;
}

public class Hatsuharu : DD
{
    /// <summary>
    /// Nenohi has a plain 2 for InitialDepthCharges, which shuts out the rise to 4 that the rest of
    /// the class gets in 194301.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        Turrets = ByMonth(3, ("194301", 2)),
        TorpedoAmmo = 3,
        TorpedoAmmoNow = ByName<int>(3, (["Hatsuharu", "Nenohi"], 4)),
        InitialDepthCharges = ByName<int>(ByMonth(2, ("194301", 4)), ("Nenohi", 2)),
        HeavyAA = ByMonth(3, ("194301", 2)),
        LightAA = ByMonth(2, ("194301", 6), ("194401", 7), ("194410", 11)),
        HasSurfaceRadar = From("194410"),
        SunkDate = ByName<string>("",
            ("Ariake", "0743"), ("Hatsuharu", "1144"), ("Hatsushimo", "0745"), ("Nenohi", "1042"), ("Wakaba", "1044"), ("Yugure", "0743")),
    };

    protected override ShipSpec Spec => spec;
}

public class HDestroyer : DD
{
    /// <summary>
    /// TorpedoAmmo is not set, so the common value of 2 holds; several other British classes lower
    /// it to 1.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        DamageControl = 2,
        Turrets = 4,
        InitialDepthCharges = 2,
        LightAA = 2,
        HasSurfaceRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class HuntII : DD
{
    /// <summary>
    /// TorpedoAmmo keeps the common 2 although HasTorpedoes is false, so the ammunition figure
    /// alone does not tell whether these ships carry torpedoes.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        ImageName = "GBR_DE1_ship",
        DamageControl = 2,
        MaxSpeed = 4,
        Turrets = 3,
        InitialSurfaceFactors = 4,
        HasTorpedoes = false,
        InitialDepthCharges = 5,
        HeavyAA = 3,
        LightAA = 2,
        HasAirRadar = true,
        HasSurfaceRadar = true,
    };

    protected override ShipSpec Spec => spec;
}

public class IDestroyer : DD
{
    /// <summary>
    /// Has the values of FDestroyer except for DamageControl, which stays at the common 1, and
    /// SunkDate. The two specs are separate, so a change to one does not reach the other.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        Turrets = 4,
        TorpedoAmmo = 1,
        InitialDepthCharges = 2,
        LightAA = 3,
        HasSurfaceRadar = true,
        SunkDate = ByName<string>("", ("Ithuriel", "1142")),
    };

    protected override ShipSpec Spec => spec;
}

public class Kagero : DD
{
    /// <summary>
    /// The refit is spread over several months. In 194305 Turrets is already 2 and LightAA 4, but
    /// InitialDepthCharges is still 2 and HeavyAA 3 until 194310.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        ImageName = "JAP_DD1_ship",
        DamageControl = 2,
        Turrets = ByMonth(3, ("194301", 2)),
        TorpedoAmmo = 4,
        InitialDepthCharges = ByMonth(2, ("194310", 4)),
        HeavyAA = ByMonth(3, ("194310", 2)),
        LightAA = ByMonth(2, ("194302", 4), ("194310", 7), ("194401", 9), ("194410", 15)),
        HasSurfaceRadar = From("194401"),
        SunkDate = ByName<string>("",
            (["Amatsukaze", "Hamakaze", "Isokaze"], "0445"), (["Arashi", "Hagikaze"], "0843"), ("Hatsukaze", "1143"), ("Hayashio", "1142"),
            (["Kagero", "Kuroshio", "Oyashio"], "0543"), (["Maikaze", "Tanikaze"], "0244"), (["Nowaki", "Urakaze"], "1144"),
            ("Tokitsukaze", "0343")),
    };

    protected override ShipSpec Spec => spec;
}

public class Kamikaze : DD
{
    /// <summary>
    /// Hayate keeps 4 turrets and LightAA 1 in each month; the others have 3 turrets and go from
    /// LightAA 4 to 9 in 194406.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        Turrets = ByName<int>(3, ("Hayate", 4)),
        InitialSurfaceFactors = 3,
        TorpedoAmmo = 1,
        InitialDepthCharges = ByMonth(2, ("194406", 5)),
        LightAA = ByName<int>(ByMonth(4, ("194406", 9)), ("Hayate", 1)),
        HasSurfaceRadar = From("194406"),
        SunkDate = ByName<string>("",
            ("Asanagi", "0544"), ("Hatakaze", "0145"), ("Hayate", "1241"), ("Matsukaze", "0644"), ("Oite", "0244"), ("Yugani", "0844")),
    };

    protected override ShipSpec Spec => spec;
}

public class Lapwing : DD
{
    /// <summary>
    /// The zeros are needed: without them the common spec would give 5 surface factors and 1 depth
    /// charge.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        MaxSpeed = 2,
        Turrets = 0,
        InitialSurfaceFactors = 0,
        HasTorpedoes = false,
        InitialDepthCharges = 0,
        LightAA = 1,
    };

    protected override ShipSpec Spec => spec;
}

public class LDestroyer : DD
{
    /// <summary>
    /// Javelin differs from the class in InitialDepthCharges alone, with 2 against 5.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        DamageControl = 2,
        Turrets = 3,
        TorpedoAmmo = 1,
        InitialDepthCharges = ByName<int>(5, ("Javelin", 2)),
        HeavyAA = 5,
        LightAA = 7,
        HasSurfaceRadar = true,
        SunkDate = ByName<string>("", ("Laforey", "0344"), ("Lightning", "0343")),
    };

    protected override ShipSpec Spec => spec;
}

public class Mahan : DD
{
    /// <summary>
    /// ByName takes only the first value and the changes of its first argument, so class-wide
    /// values go there and names go in the pairs after it. HeavyAA in 194303 is 3 for Conyngham and
    /// 2 for Shaw, Cushing and the rest; in 194401 Cushing alone stays at 2. From inside ByName
    /// gives Perkins radar from 194210 and no other ship.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = ByName<int>(4, ("Shaw", ByMonth(5, ("194210", 4)))),
        TorpedoAmmo = 3,
        InitialDepthCharges = ByName<int>(2,
            (["Mahan", "Drayton", "Lamson", "Cushing", "Perkins", "Smith", "Preston", "Fanning", "Conyngham"], ByMonth(2, ("194204", 5))),
            ("Shaw", ByMonth(2, ("194301", 5)))),
        HeavyAA = ByName<int>(ByMonth(2, ("194310", 3), ("194401", 4)),
            ("Shaw", ByMonth(3, ("194210", 2), ("194310", 3), ("194401", 4))), ("Conyngham", ByMonth(2, ("194302", 3), ("194401", 4))),
            ("Cushing", 2)),
        LightAA = ByName<int>(4, ("Shaw", ByMonth(1, ("194210", 2)))),
        HasAirRadar = ByName<bool>(false, ("Perkins", From("194210"))),
        HasSurfaceRadar = ByName<bool>(false, ("Perkins", From("194210"))),
        SunkDate = ByName<string>("", ("Cushing", "1142"), ("Mahan", "1244"), ("Perkins", "1143")),
    };

    protected override ShipSpec Spec => spec;
}

public class Minekaze : DD
{
    /// <summary>
    /// Turrets drop from 4 to 2 in 194301 while InitialSurfaceFactors goes up from 4 to 5.
    /// HitTurret compares the ship's InitialSurfaceFactors() with 4, so look at that rule before
    /// changing these figures.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        Turrets = ByMonth(4, ("194301", 2)),
        InitialSurfaceFactors = ByMonth(4, ("194301", 5)),
        TorpedoAmmo = 1,
        InitialDepthCharges = ByMonth(2, ("194301", 4)),
        LightAA = ByMonth(1, ("194301", 9), ("194411", 5)),
        SunkDate = ByName<string>("",
            ("Akikaze", "1144"), (["Hakaze", "Shimakaze"], "0143"), ("Hokaze", "0744"), (["Minekaze", "Tachikaze"], "0244")),
    };

    protected override ShipSpec Spec => spec;
}

public class Mutzuki : DD
{
    /// <summary>
    /// Being named in one field has no effect on another: Minazuki is listed for 2 turrets but not
    /// for InitialDepthCharges, so it has 2 of those where Satsuki has 4. Yuzuki has its own
    /// LightAA series and still the 4 turrets of the class.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        Turrets = ByName<int>(4, (["Satsuki", "Uzuki", "Minazuki", "Fumizuki", "Nagatsuki", "Kikuzuki", "Mikazuki"], 2)),
        InitialDepthCharges = ByName<int>(2, (["Fumizuki", "Kikuzuki", "Mikazuki", "Nagatsuki", "Satsuki", "Uzuki"], 4)),
        LightAA = ByName<int>(1,
            ("Mikazuki", ByMonth(5, ("194401", 9))), ("Uzuki", ByMonth(5, ("194401", 7))), ("Yuzuki", ByMonth(5, ("194406", 10))),
            ("Satsuki", ByMonth(5, ("194406", 6))), (["Minazuki", "Fumizuki", "Nagatsuki", "Kikuzuki"], 5)),
        SunkDate = ByName<string>("",
            (["Fumizuki", "Uzuki"], "0244"), ("Kikuzuki", "0542"), ("Kisagiri", "1241"), (["Mikazuki", "Nagatsuki"], "0743"),
            ("Mochizuki", "1043"), ("Mutsuki", "0842"), ("Satsuki", "0944"), ("Yayoi", "0942"), ("Yuzuki", "1244")),
    };

    protected override ShipSpec Spec => spec;
}

public class NDestroyer : DD
{
    /// <summary>
    /// Names are compared as whole strings, including case and spaces, so VanGalen and Tjerk Hiddes
    /// must be written just as the ships are named. A miss raises no error; the ship is simply
    /// given NationType.CW.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        ShipNation = ByName<NationType>(NationType.CW,
            (["Napier", "Nestor", "Norman", "Nizam"], NationType.Australia), (["VanGalen", "Tjerk Hiddes"], NationType.Netherlands)),
        DamageControl = 2,
        Turrets = 3,
        TorpedoAmmo = ByName<int>(2, ("Javelin", 1)),
        InitialDepthCharges = ByName<int>(5, ("Javelin", 2)),
        HeavyAA = 4,
        LightAA = 6,
        SunkDate = ByName<string>("", ("Nestor", "0642")),
    };

    protected override ShipSpec Spec => spec;
}

public class PDestroyer : DD
{
    /// <summary>
    /// SunkDate uses four digits, a different form from the six-digit months of ByMonth, so the two
    /// cannot be compared as strings.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        Turrets = 5,
        TorpedoAmmo = 1,
        InitialDepthCharges = 8,
        HeavyAA = 4,
        LightAA = 3,
        HasSurfaceRadar = true,
        SunkDate = ByName<string>("", ("Packenham", "0443"), ("Panther", "1043"), ("Partridge", "1242")),
    };

    protected override ShipSpec Spec => spec;
}

public class Porter : DD
{
    /// <summary>
    /// Selfridge has from the start the 4 turrets that the others reach in 194310, but its LightAA
    /// stays at 4 when theirs goes to 5.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = ByName<int>(ByMonth(3, ("194310", 4)), ("Selfridge", 4)),
        InitialDepthCharges = ByName<int>(2, (["Phelps", "Balch"], ByMonth(2, ("194304", 6)))),
        HeavyAA = ByMonth(4, ("194310", 6)),
        LightAA = ByName<int>(ByMonth(4, ("194310", 5)), ("Selfridge", 4)),
        SunkDate = ByName<string>("", ("Porter", "1042")),
    };

    protected override ShipSpec Spec => spec;
}

public class SDestroyer : DD
{
    /// <summary>
    /// Scout is a variant spread over four fields: 1 turret, no torpedoes, TorpedoAmmo 0 and
    /// LightAA 2. Change them together, or it will mix its own values with those of the class.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        ImageName = "GBR_DE1_ship",
        Turrets = ByName<int>(3, ("Scout", 1)),
        InitialSurfaceFactors = 4,
        HasTorpedoes = ByName<bool>(true, ("Scout", false)),
        TorpedoAmmo = ByName<int>(1, ("Scout", 0)),
        InitialDepthCharges = 8,
        LightAA = ByName<int>(1, ("Scout", 2)),
        HasSurfaceRadar = true,
        SunkDate = ByName<string>("", ("Tenedos", "0442")),
    };

    protected override ShipSpec Spec => spec;
}

public class Shimakaze : DD
{
    /// <summary>
    /// SunkDate is a plain value, so it holds for any ship made from this class, whatever its name.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        DamageControl = 3,
        Turrets = 6,
        TorpedoAmmo = 4,
        InitialDepthCharges = ByMonth(2, ("194401", 4)),
        HeavyAA = ByMonth(3, ("194401", 2)),
        LightAA = ByMonth(3, ("194401", 8), ("194407", 16)),
        HasAirRadar = true,
        HasSurfaceRadar = true,
        SunkDate = "1144",
    };

    protected override ShipSpec Spec => spec;
}

public class Shiratsuyu : DD
{
    /// <summary>
    /// Guns, depth charges and radar follow the same months as the class values of Hatsuharu, but
    /// are written out again here, so a correction has to be made in both. In 194405 LightAA is 7.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        Turrets = ByMonth(3, ("194301", 2)),
        TorpedoAmmo = 4,
        InitialDepthCharges = ByMonth(2, ("194301", 4)),
        HeavyAA = ByMonth(3, ("194301", 2)),
        LightAA = ByMonth(2, ("194301", 6), ("194401", 7), ("194410", 11)),
        HasSurfaceRadar = From("194410"),
        SunkDate = ByName<string>("",
            (["Harusame", "Shiratsuyu"], "0644"), ("Kawakaze", "0843"), ("Murasame", "0343"), ("Samidare", "0844"), ("Shigure", "0145"),
            ("Suzukaze", "0144"), ("Umikaze", "0244"), ("Yamakaze", "0642"), ("Yudachi", "1142")),
    };

    protected override ShipSpec Spec => spec;
}

public class Sims : DD
{
    /// <summary>
    /// InitialDepthCharges is 2 through 194201 and 7 from 194202 on.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        Turrets = 4,
        InitialDepthCharges = ByMonth(2, ("194202", 7)),
        HeavyAA = ByMonth(2, ("194310", 3)),
        LightAA = 3,
        SunkDate = ByName<string>("", ("Hammann", "0642"), ("O'Brien", "0942"), ("Sims", "0542"), ("Walke", "1142")),
    };

    protected override ShipSpec Spec => spec;
}

public class Valkyrie : DD
{
    /// <summary>
    /// InitialDepthCharges is not set and stays at the common 1. ShipNation singles out Vampire,
    /// while Nation keeps the value of the British spec.
    /// </summary>
    static readonly ShipSpec spec = BritishDestroyer with
    {
        ShipNation = ByName<NationType>(NationType.CW, ("Vampire", NationType.Australia)),
        ImageName = "GBR_DE1_ship",
        Turrets = 4,
        InitialSurfaceFactors = 4,
        TorpedoAmmo = 1,
        HeavyAA = 3,
        LightAA = 2,
        SunkDate = ByName<string>("", ("Vampire", "0442")),
    };

    protected override ShipSpec Spec => spec;
}

public class Wickers : DD
{
    /// <summary>
    /// A name may stand only once in a ByName call: a repeated one makes Dictionary.Add throw, and
    /// the class then cannot be used at all. In 194302 McKean has HeavyAA 2 and LightAA 4, Dorsey 1
    /// and 8, and an unnamed ship still 1 and 3.
    /// </summary>
    static readonly ShipSpec spec = USDestroyer with
    {
        ImageName = "USA_DD2_ship",
        MaxSpeed = ByName<int>(4, (["Little", "McKean", "Gregory", "Colhoun", "Dent", "Talbot"], 3)),
        Turrets = 3,
        InitialSurfaceFactors = 3,
        HasTorpedoes = false,
        HeavyAA = ByName<int>(ByMonth(1, ("194303", 2)),
            ("Dorsey", 1), (["Little", "Gregory", "Colhoun"], 0), (["McKean", "Stringham", "Dent", "Talbot"], ByMonth(1, ("194301", 2)))),
        LightAA = ByName<int>(ByMonth(3, ("194303", 4)),
            ("Dorsey", ByMonth(3, ("194302", 8))), (["Little", "Gregory", "Colhoun"], 3),
            (["McKean", "Stringham", "Dent", "Talbot"], ByMonth(3, ("194301", 4)))),
        SunkDate = ByName<string>("", ("Colhoun", "0842"), ("Little", "0942"), ("McKean", "1143")),
    };

    protected override ShipSpec Spec => spec;
}

public class Yugumo : DD
{
    /// <summary>
    /// TorpedoAmmoNow falls from 4 to 2 in 194401 while TorpedoAmmo stays 4. HeavyAA dips to 2 in
    /// that month and is back at 3 in 194406, when LightAA goes from 7 to 16.
    /// </summary>
    static readonly ShipSpec spec = JapaneseDestroyer with
    {
        ImageName = "JAP_DD1_ship",
        DamageControl = 2,
        Turrets = 3,
        TorpedoAmmo = 4,
        TorpedoAmmoNow = ByMonth(4, ("194401", 2)),
        InitialDepthCharges = 4,
        HeavyAA = ByMonth(3, ("194401", 2), ("194406", 3)),
        LightAA = ByMonth(2, ("194301", 3), ("194401", 7), ("194406", 16)),
        HasSurfaceRadar = From("194301"),
        SunkDate = ByName<string>("",
            (" Tamanami", "0744"), ("Agikumo", "0444"), ("Asashimo", "0445"), (["Fujinami", "Hayashimo"], "1044"),
            (["Hamanami", "Naganami", "Okinami"], "1144"), (["Hayanami", "Kazagumo"], "0644"), ("Kishinami", "1244"), ("Kiyonami", "0743"),
            ("Makigumo", "0243"), (["Makinami", "Onami", "Suzunami"], "1143"), ("Takanami", "1242"), ("Yugumo", "1043")),
    };

    protected override ShipSpec Spec => spec;
}
