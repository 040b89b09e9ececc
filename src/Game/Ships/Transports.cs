using static Zorvik.CampaignMonth;
using static Zorvik.Dated;

namespace Zorvik;

/// <summary>A cargo ship, troop transport or seaplane tender. One class holds them all and tells them apart by name.</summary>
public abstract class TRS : Ship
{
    protected static readonly ShipSpec Transport = new()
    {
        Description = "Ships_TRS",
        ImageName = "CMN_MS1-3_ship",
        Hp = 2,
        MaxSpeed = 2,
        Length = 2,
        CargoCapacity = 6,
        CargoLoaded = 6,
    };

    public override bool MayTenderSeaPlanes(bool observed) => MayOperateSeaPlanes(observed);
}

public class JapaneseTRS : TRS
{
    static readonly ShipNames seaplaneCarriers = ["Nisshin", "Chitose", "Chiyoda"];
    static readonly ShipNames shipsWithSeaplanesAtSea = [.. seaplaneCarriers, "Kiyokawa Maru", "Kunikawa Maru", "Kamikawa Maru"];

    static readonly ShipSpec spec = Transport with
    {
        Nation = NationType.Japan,
        HpNow = ByName<int>(2,
            (["Argentina M.", "Brazil Maru", "Kamoi"], 3),
            (["Aiyo Maru", "Boston Maru", "Brisbane Maru", "Daifuku Maru", "Kyokusei Maru", "Kokai Maru", "Meijo Maru", "Yamafuku Maru"], 1)),
        MaxSpeedNow = ByName<int>(2, (seaplaneCarriers, 4)),
        CargoCapacityNow = ByName<int>(6, (seaplaneCarriers, 3)),
        HangarCapacityNow = ByName<int>(0,
            (["Chitose", "Chiyoda"], 6), (["Kamoi", "Kamikawa Maru", "Kiyokawa Maru", "Kunikawa Maru", "Sanuki Maru"], 3),
            ("Nisshin", 2), (["Akagi Maru", "Kinryu Maru", "Kiyosumi Maru", "Kinugasa Maru"], 1)),
        HasTorpedoes = ByName<bool>(false, (["Kinryu Maru", "Kiyosumi Maru"], true)),
        HeavyAA = ByName<int>(0,
            (["Chitose", "Chiyoda"], 2),
            (["Argentina M.", "Brazil Maru", "Canberra Maru", "Hakusan Maru", "Hirokawa Maru", "Kembu Maru", "Kongo Maru"], 1),
            (["Nichiyu Maru", "Yamaura Maru", "Zenyo Maru", "Kamoi", "Kiyokawa Maru", "Kunikawa Maru"], 1)),
        LightAA = ByName<int>(1,
            ("Nisshin", 9), (["Chitose", "Chiyoda"], 6), (["Zenyo Maru", "Kamoi"], 5), (["Akagi Maru", "Hirokawa Maru"], 4),
            ("Nankai Maru", 3), (["Canberra Maru", "Hakusan Maru"], 2),
            (["Kembu Maru", "Shinano Maru", "Kiyokawa Maru", "Kunikawa Maru"], 0)),
        HasAirRadar = ByName<bool>(false, (["Kiyokawa Maru", "Kunikawa Maru"], From("194210"))),
        SunkDate = ByName<string>("",
            (["Kongo Maru", "Tenyo Maru", "Yokohama M."], "0342"),
            (["Kinryu Maru", "Meijo Maru", "Zenyo Maru"], "0842"),
            ("Kano Maru", "0942"),
            (["Azumasan M.", "Kyushu Maru", "Sasako Maru"], "1042"),
            (["Arizona Maru", "Boston Maru", "Brisbane Maru", "Canberra Maru", "Hirokawa Maru", "Kunikawa Maru"], "1142"),
            (["Nagara Maru", "Nako Maru", "Sado Maru", "Yamaura Maru", "Yamazuki Maru"], "1142"),
            ("Kamoi", "1242"),
            (["Aiyo Maru", "Kembu Maru", "Kyokusei Maru", "Momoyama M.", "Oigawa Maru", "Shinai Maru", "Taimei Maru"], "0343"),
            ("Nojima Maru", "0443"),
            ("Kamikawa Maru", "0543"),
            ("Daifuku Maru", "0843"),
            ("Yamafuku Maru", "1143"),
            ("Azuma Maru", "1243"),
            (["Akagi Maru", "Heian Maru", "Kiyosumi Maru", "Kokai Maru", "Nissho Maru", "Rio De Janeiro", "Fujikawa Maru"], "0244"),
            (["Goshu Maru", "Hokuriku Maru", "Sakido Maru"], "0344"),
            ("Nisshin", "0544"),
            (["Hakusan Maru", "Keiyoo Maru"], "0644"),
            ("Nankai Maru", "0944"),
            (["Chitose", "Chiyoda", "Kinugasa Maru", "Shinano Maru"], "1044"),
            (["Kumagawa M.", "Sanuki Maru"], "0145"),
            ("Brazil Maru", "0545")),
    };

    public JapaneseTRS() { }

    public JapaneseTRS(string name) => this.name = name;

    protected override ShipSpec Spec => spec;

    public override bool MayOperateSeaPlanesAtSea(bool observed) =>
        MayOperateSeaPlanes(observed) && shipsWithSeaplanesAtSea.Contains(name);

    public override AirUnitGroup SeaPlaneComplement()
    {
        if (!MayOperateSeaPlanes(false)) return AirGroup();

        switch (name)
        {
            case "Kiyokawa Maru" or "Kunikawa Maru": return AirGroup(("E13A", 1), ("F1M2", 2));
            case "Chitose" or "Chiyoda": return AirGroup(("E13A", 2), ("F1M2", 4));
            case "Kamikawa Maru":
                if (IsMonth("194206")) return AirGroup(("F1M2", 3));
                if (IsMonth("194209")) return AirGroup(("A6MN", 3));
                return IsMonth("194210") ? AirGroup(("A6MN", 1)) : AirGroup(("E13A", 2), ("F1M2", 1));
            default: return base.SeaPlaneComplement();
        }
    }
}

public class USTRS : TRS
{
    static readonly ShipSpec spec = Transport with
    {
        Side = SideType.US,
        Nation = NationType.USA,
        ShipNation = ByName<NationType>(NationType.USA, ("Albatross", NationType.Australia)),
        HpNow = ByName<int>(3,
            (["Alchiba", "Barnett", "Bellatrix", "Beltegeuse", "Libra", "McCawley", "Neville", "Heywood", "Formalhaut", "Albatross"], 2),
            ("Mackinac", 1)),
        MaxSpeedNow = ByName<int>(2, ("Mackinac", 4), ("Albatross", 3)),
        CargoCapacityNow = ByName<int>(6, ("Mackinac", 2), ("Tangier", 3), ("Albatross", 0)),
        HangarCapacityNow = ByName<int>(0, ("Curtiss", 7), ("Mackinac", 3), ("Tangier", 6), ("Albatross", 2)),
        HeavyAA = ByName<int>(1,
            (["Alchiba", "Albatross"], 3), (["Beltegeuse", "Crescent City", "Fuller", "George Clymer", "Formalhaut"], 2),
            ("Curtiss", 4), ("Tangier", 0)),
        LightAA = ByName<int>(0,
            ("Crescent City", 12), ("Hunter Liggett", 11), (["Alchiba", "Alhena", "Beltegeuse", "McCawley"], 10),
            (["Amer. Legion", "Bellatrix", "Curtiss", "Pdt. Jackson", "Neville", "Heywood"], 8), ("Zeilin", 7),
            (["Fuller", "Pdt. Adams", "Pdt. Hayes"], 4), (["Barnett", "George Clymer", "Albatross"], 3),
            (["Formalhaut", "Tangier"], 2)),
        HasAirRadar = ByName<bool>(false, ("Curtiss", true)),
        HasFireControl = ByName<bool>(false, ("Curtiss", true)),
        SunkDate = ByName<string>("", ("McCawley", "0643")),
    };

    protected override ShipSpec Spec => spec;

    public override bool MayOperateSeaPlanesAtSea(bool observed) => MayOperateSeaPlanes(observed) && name == "Albatross";
}
