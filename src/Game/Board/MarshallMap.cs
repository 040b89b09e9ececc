using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The Marshall and Gilbert Islands, from Wake in the north to Funafuti and Guadalcanal in the south.</summary>
public sealed partial class MarshallMap : CentralPacificMap
{
    public MarshallMap()
    {
        drawHexes = true;
        mapType = MapType.Marshall;
        assetBundleName = PathData.GameMapBundleName_Marshall;
        hexOffset = 1018;
        numberOfHexesInWidth = 50;
        numberOfHexesInHeight = 81;
        InitGrid();

        mapOverlaySpriteName_Map = "Map_Marshalls";
        mapOverlaySpriteName_Water = "Map_Marshalls_Flotte";
        ratioZoomMin_X = new(1, 0.6f);
        ratioZoomMax_X = new(0.9f, 0.4f);
        ratioZoomMin_Z = new(1, 0.75f);
        ratioZoomMax_Z = new(1, 0.7f);
        aquasXZ_Position = new(-22, -15);
        aquasXZ_Scale = new(87.5f, 122);
        mapOverlayLocalPosition = new(-10, 0, -5);
        mapOverlayLocalScale = new(18.4f, 19.2f, 1);
        mapOverlayMargin_Width = 1;
        mapOverlayMargin_Height = 1;

        AddObjective("Wake", 2146, Both, US, "CentralPacific");
        AddObjective("Kwajalein", 4544, Both, Japanese, "CentralPacific");
        AddObjective("Tarawa", 6432, US, Japanese, "CentralPacific");
        AddObjective("Funafuti", 8919, US, US, "CentralPacific");
        AddObjective("Makin", 6033, Both, Japanese, "CentralPacific");

        AddLandAirBases(
            ("Wake", 2146), ("Kwajalein", 4544), ("Maloelap", 4637), ("Tarawa", 6432), ("Funafuti", 8919),
            ("Baker", 6018), ("Mili", 5334), ("Nauru", 6945), ("Nanumea", 8226), ("Nukufetau", 8821),
            ("Guadalcanal", 8960));
        AddSeaPlaneBases(
            ("Jaluit", 5340), ("Majuro", 5136), ("Wotje", 4439), ("Makin", 6033), ("Ebeye", 4544),
            ("Bokak", 3341), ("Tulagi", 8860), ("Funafuti Seaplane Base", 8919));

        AddCoasts(MarshallWaters.Coasts + " 6432 " + MarshallWaters.CoastsSouthOfTarawa);
        AddCoastWatchers(Japanese, JapaneseCoastWatchers);
        AddSeaArea("1", North);
        AddSeaArea("2", MarshallWaters.SouthWest);
        AddSeaArea("3", MarshallWaters.SouthEast);
        AddSeaArea("4", "3322+46 3423+45 3523+45 3624+44 3724+44 " + MarshallWaters.Centre);

        japananeseRetireHex = 3099; // beyond the western edge
    }

    public override List<int> SubPatrolHexes(SubPatrolArea area) => area switch
    {
        SubPatrolArea.Marshall_Wake => NavalHexesWithinRangeFrom(0, 7, HexOfLandAirBase("Wake")),
        SubPatrolArea.Marshall_Kwajalein => NavalHexesWithinRangeFrom(0, 10, 4538),
        SubPatrolArea.Marshall_Tarawa => NavalHexesWithinRangeFrom(0, 10, 6132),
        _ => base.SubPatrolHexes(area),
    };

    public override void InitClouds()
    {
        int month = GD.scenario.Month();
        DropClusters(
            ("1", month is 3 or 12 ? 3 : 8),
            ("2", 8),
            ("3", month is 3 or 12 ? 9 : 6),
            ("4", month is <= 3 or 12 ? 6 : 8));
    }

    const string JapaneseCoastWatchers = """
        5932 6332 5335 5135 5037 5440 5339 5240 4736 4636 5041 4940 4644 4545 4045 4046 4047 3949 4049 4056
        4240 4239 4040 4441 4341 4843 4942 4649 4648 7040
        """;

    const string North = """
        1018+50 1118+50 1218+50 1318+50 1418+50 1518+50 1618+50 1718+50 1818+50 1918+50 2018+50 2118+50
        2218+50 2318+50 2418+50 2518+50 2618+50 2718+50 2818+50 2918+50 3018+50 3118+50 3218+50
        """;
}
