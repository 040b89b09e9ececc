using static Zorvik.CampaignMonth;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The sea around Midway atoll.</summary>
public sealed class MidwayMap : CentralPacificMap
{
    public MidwayMap()
    {
        drawHexes = true;
        mapType = MapType.Midway;
        assetBundleName = PathData.GameMapBundleName_Midway;
        hexOffset = 1040;
        numberOfHexesInWidth = 32;
        numberOfHexesInHeight = 25;
        InitGrid();

        mapOverlaySpriteName_Map = "Map_Midway";
        mapOverlaySpriteName_Water = "Map_Midway_Flotte";
        ratioZoomMin_X = new(1, 0.27f);
        ratioZoomMax_X = new(0.83f, 0.07f);
        ratioZoomMin_Z = new(1, 0.3f);
        ratioZoomMax_Z = new(0.86f, 0);
        aquasXZ_Position = new(-22, -16);
        aquasXZ_Scale = new(56.1f, 38);
        mapOverlayMargin_Width = 0.995f;
        mapOverlayMargin_Height = 0.985f;

        AddObjective("Midway", 2347, Japanese, US, "Hawai");
        AddLandAirBases(("Midway", 2347));
        AddSeaPlaneBases(("Midway-SandIsland", 2347), ("Kure", 2348));

        AddSeaPlaneSpots("2348");
        AddCoasts("2348 2347 2445 2742 2741");
        AddSeaArea("3", East);
        AddSeaArea("2", SouthEast);
        AddSeaArea("1", West);

        japananeseRetireHex = 1099; // beyond the western edge
    }

    public override List<int> SubPatrolHexes(SubPatrolArea area) => area switch
    {
        SubPatrolArea.Midway_Midway => NavalHexesWithinRangeFrom(0, 3, HexOfLandAirBase("Midway")),
        SubPatrolArea.Midway_Center =>
        [
            .. ParallepipedRectangle(1352, DirectionType.W, DirectionType.SE, 6, 18),
            .. ParallepipedRectangle(3152, DirectionType.W, DirectionType.NE, 6, 18),
        ],
        // In the west, whatever its name says: columns grow westward.
        SubPatrolArea.Midway_East => Rectangle(3168, 12, 19),
        SubPatrolArea.Midway_West =>
        [
            .. ParallepipedRectangle(2349, DirectionType.E, DirectionType.NE, 6, 10),
            .. ParallepipedRectangle(2449, DirectionType.E, DirectionType.SE, 6, 7),
        ],
        _ => base.SubPatrolHexes(area),
    };

    public override void InitClouds()
    {
        bool isWinter = IsMonthWithin("194210", "194302") || IsMonthWithin("194310", "194402");
        DropClusters(("3", 1), ("2", 1), ("1", isWinter ? 2 : 4));
    }

    /// <remarks>Only carriers look for a way around the reefs, and not when they make for Midway itself.</remarks>
    public override int SeaDistance(Force startForce, int destinationHexNumber, int maxDistance)
    {
        if (!startForce.IsCarrier()) return AirDistance(startForce.hexNumber, destinationHexNumber);
        if (destinationHexNumber == MidwayHex) return DistanceToMidway(startForce.hexNumber);
        return base.SeaDistance(startForce, destinationHexNumber, maxDistance);
    }

    /// <remarks>Unlike a single force, a group makes the detour past Kure whatever its kind.</remarks>
    public override Dictionary<int, int> SeaDistance(
        HexCellGroup startHexes, int destinationHexNumber, int maxDistance, Force startForce)
    {
        bool isCarrier = startForce.IsCarrier();
        return ByRuleOrSearch(startHexes, destinationHexNumber, maxDistance, startForce, start =>
            destinationHexNumber == MidwayHex ? DistanceToMidway(start)
            : isCarrier ? NoRule
            : AirDistance(start, destinationHexNumber));
    }

    int MidwayHex => GetObjective("Midway")!.combatHexNumber;

    // Kure lies on the straight way from the west.
    int DistanceToMidway(int start)
    {
        bool isBehindKure = RowFromHex(start) == 23 && ColumnFromHex(start) > ColumnFromHex(MidwayHex);
        return AirDistance(start, MidwayHex) + (isBehindKure ? 1 : 0);
    }

    /// <summary>Japanese forces come from the west; the others have no arrival hex.</summary>
    public override int NewForceRandomArrivalHex(Force force) =>
        force.IsJapanese() ? DiceUtil.RandomItemFromCollection(ArrivalHexes(force)) : 0;

    public List<int> ArrivalHexes(Force force)
    {
        int midway = HexOfLandAirBase("Midway");
        return NavalHexesWithinRangeFrom(27, 30, midway)
            .FindAll(hex => AirDistance(hex, midway) * 0.5 <= ColumnFromHex(hex) - ColumnFromHex(midway));
    }

    const string East = """
        1040+17 1140+16 1240+16 1340+15 1440+15 1540+14 1640+14 1740+13 1840+13 1940+12 2040+12 2140+11
        2240+11 2340+10 2440+6 2540+5 2640+4 2740+3 2840+3 2940+2 3040+2 3140 3240
        """;

    const string SouthEast = """
        2446+5 2545+6 2644+8 2743+9 2843+10 2942+11 3042+12 3141+13 3241+14 3340+15 3440+16
        """;

    const string West = """
        1057+15 1156+16 1256+16 1355+17 1455+17 1554+18 1654+18 1753+19 1853+19 1952+20 2052+20 2151+21
        2251+21 2350+22 2451+21 2551+21 2652+20 2752+20 2853+19 2953+19 3054+18 3154+18 3255+17 3355+17
        3456+16
        """;
}
