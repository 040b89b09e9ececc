using static Zorvik.CampaignMonth;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The Coral Sea, New Guinea and the Solomon Islands.</summary>
public sealed partial class SWPacificMap : HexGrid
{
    // The sea areas. Clouds, winds and the distance tables go by them.
    internal const string BismarckSea = "1";
    internal const string Pacific = "2";
    internal const string Louisiades = "3";
    internal const string SolomonSea = "4";
    internal const string CoralSea = "5";
    internal const string NewHebrides = "6";

    public SWPacificMap()
    {
        drawHexes = true;
        mapType = MapType.SwPacific;
        assetBundleName = PathData.GameMapBundleName_SWPacific;
        hexOffset = 2016;
        numberOfHexesInWidth = 65;
        numberOfHexesInHeight = 53;
        InitGrid();

        mapOverlaySpriteName_Map = "Map_SWE_Pacific";
        mapOverlaySpriteName_Water = "Map_SWE_Pacific_Flotte";
        ratioZoomMin_X = new(1, 0.8f);
        ratioZoomMax_X = new(0.9f, 0.6f);
        ratioZoomMin_Z = new(1, 0.6f);
        ratioZoomMax_Z = new(0.95f, 0.6f);
        aquasXZ_Position = new(-21.2f, -15.95f);
        aquasXZ_Scale = new(113.4f, 80);
        mapOverlayLocalPosition = new(-23, 0, -10);

        japananeseRetireHex = 2865; // Rabaul
        retreatDirectionPerSide = new() { [Japanese] = DirectionType.Up, [US] = DirectionType.Down };

        AddObjective("Port Moresby", 3975, Japanese, US, "NewGuinea");
        AddObjective("Jomard Passage", 4465, Japanese, US, "NewGuinea");
        AddObjective("Lae", 3475, Japanese, Japanese, "NewGuinea");
        AddObjective("Guadalcanal", 4050, Japanese, Japanese, "Solomon",
            transportHex: 4051, transportHexName: "Guadalcanal - Tassafaronga");
        AddObjective("Tulagi", 3949, Japanese, Japanese, "Solomon");
        AddObjective("Santa Cruz", 4338, Japanese, US, "Solomon");
        AddObjective("Espiritu Santo", 5436, Japanese, US, "Solomon");
        AddObjective("Efate", 5933, Japanese, US, "Solomon");
        AddObjective("Guadalcanal - Lunga Point", 4050, Both, US, "Solomon",
            transportHexName: "Guadalcanal - Lunga Point");
        AddObjective("Guadalcanal - Watchtower", 4050, Japanese, Japanese, "Solomon",
            transportHexName: "Guadalcanal - Watchtower");
        AddObjective("Russell", 3951, US, Japanese, "Solomon");
        AddObjective("Bougainville", 3359, US, Japanese, "Solomon");
        AddObjective("Buka", 3160, Japanese, Japanese, "Solomon");
        AddObjective("Kahili", 3458, Japanese, Japanese, "Solomon");
        AddObjective("New Georgia", 3855, US, Japanese, "Solomon");
        AddObjective("Truk", 1974, US, Japanese);
        AddObjective("Rabaul", japananeseRetireHex, Japanese, Japanese);

        AddLandAirBases(
            ("Rabaul", japananeseRetireHex), ("Gasmata", 3368), ("Kavieng", 2567), ("Lae", 3475),
            ("Port Moresby", 3975), ("Milne Bay", 4268), ("Guadalcanal", 4050), ("Dobodura", 3972),
            ("Buna", 3873), ("Townsville", 6375), ("Cairns", 5777), ("New Georgia", 3855), ("Vila", 3755),
            ("Segi", 3854), ("Russell", 3951), ("Woodlark", 3963), ("Kiriwina", 3867),
            ("Vella Lavella", 3756), ("Goodenough", 4069), ("Kahili", 3458), ("Buka", 3160),
            ("Espiritu Santo", 5436), ("Efate", 5933), ("Fiji", 5916), ("Plaine des Gaiacs", 6740));
        AddSeaPlaneBases(
            ("Rabaul SeaPlane Base", 2865), ("Tulagi", 3949), ("Shortland", 3458), ("Rekata", 3652),
            ("Deboyne", 4364), ("Samarai", 4367), ("Malaita", 3947), ("Indispensable Reefs", 4749),
            ("Ndeni", 4338), ("Vanikoro", 4536), ("Luganville", 5436), ("Havannah Harbor", 5933),
            ("Saweni Bay", 5916), ("Noumea Harbor", 7037), ("Bowen", 6572));

        AddSeaPlaneSpots(SeaPlaneSpots);
        AddCoasts(Coasts);
        AddLand(Land);
        AddClosedSides(ClosedSides);
        AddClosedSides(ClosedSidesNotShown, visibleOnMap: false);
        AddSeaArea(BismarckSea, BismarckSeaHexes);
        AddSeaArea(Pacific, PacificHexes);
        AddSeaArea(Louisiades, LouisiadesHexes);
        AddSeaArea(SolomonSea, SolomonSeaHexes);
        AddSeaArea(CoralSea, CoralSeaHexes);
        AddSeaArea(NewHebrides, NewHebridesHexes);
        AddCoastWatchers(US, USCoastWatchers);
        AddCoastWatchers(Japanese, JapaneseCoastWatchers);
    }

    public override List<int> SubPatrolHexes(SubPatrolArea area) => area switch
    {
        SubPatrolArea.SWPacific_CoralSea => ParallepipedRectangle(5176, DirectionType.E, DirectionType.NE, 9, 6),
        SubPatrolArea.SWPacific_Guadalcanal => NavalHexesWithinRangeFrom(1, 5, HexOfLandAirBase("Guadalcanal")),
        SubPatrolArea.SWPacific_EspirituSanto => NavalHexesWithinRangeFrom(2, 7, HexOfLandAirBase("Espiritu Santo")),
        SubPatrolArea.SWPacific_Efate => NavalHexesWithinRangeFrom(1, 7, HexOfLandAirBase("Efate")),
        SubPatrolArea.SWPacific_Lae => NavalHexesWithinRangeFrom(0, 4, 3374),
        SubPatrolArea.SWPacific_Rabaul => NavalHexesWithinRangeFrom(4, 7, HexOfLandAirBase("Rabaul")),
        SubPatrolArea.SWPacific_Rennell => NavalHexesWithinRangeFrom(0, 5, 4548),
        SubPatrolArea.SWPacific_SolomonSea => [.. GetSeaAreaHexes(SolomonSea)!.Where(hex => !IsGroundHex(hex))],
        SubPatrolArea.SWPacific_SantaCruz => NavalHexesWithinRangeFrom(0, 5, 4538),
        SubPatrolArea.SWPacific_IronBottomSound => NavalHexesWithinRangeFrom(0, 5, 3458),
        SubPatrolArea.SWPacific_NoumeaWest => NavalHexesWithinRangeFrom(0, 6, 6243),
        _ => base.SubPatrolHexes(area),
    };

    public override void InitClouds()
    {
        if (IsDrySeason())
            DropClusters((BismarckSea, 3), (Pacific, 7), (NewHebrides, 6), (CoralSea, 4), (SolomonSea, 4), (Louisiades, 1));
        else
            DropClusters((BismarckSea, 5), (Pacific, 10), (NewHebrides, 8), (CoralSea, 8), (SolomonSea, 8), (Louisiades, 2));
    }

    static bool IsDrySeason() => IsMonthWithin("194205", "194210") || IsMonthWithin("194305", "194310");
}
