using System.Numerics;

namespace Zorvik;

/// <summary>
/// The board of one theatre. A hex number is its row, two digits from north to south, and its column, two digits from
/// east to west.
/// </summary>
/// <remarks>
/// The five maps fill the grid in their constructors. It asks itself, never the game, about its terrain, places and
/// distances, so a board needs no game to be questioned.
/// </remarks>
public partial class HexGrid
{
    public MapType mapType = MapType.Undefined;

    /// <summary>The number of the north-eastern corner hex. Its row is even on every map.</summary>
    public int hexOffset;
    public int numberOfHexesInWidth;
    public int numberOfHexesInHeight;

    public bool drawHexes;

    // What the drawn map and its camera read.
    public string assetBundleName = "";
    public Vector2 ratioZoomMin_X = Vector2.One;
    public Vector2 ratioZoomMax_X = Vector2.One;
    public Vector2 ratioZoomMin_Z = Vector2.One;
    public Vector2 ratioZoomMax_Z = Vector2.One;
    public Vector2 aquasXZ_Position = Vector2.Zero;
    public Vector2 aquasXZ_Scale = new(100, 100);
    public Vector3 mapOverlayLocalPosition = new(-20, 0, -15);
    public Vector3 mapOverlayLocalScale = new(18.4f, 18.4f, 1);
    public float mapOverlayMargin_Width = 1.02f;
    public float mapOverlayMargin_Height = 1.02f;
    public string mapOverlaySpriteName_Map = "";
    public string mapOverlaySpriteName_Water = "";

    // Row by row from the south, and from west to east within a row.
    HexCell[] cells = [];

    /// <summary>A new board of that theatre; null when there is none.</summary>
    public static HexGrid? BuildMap(MapType type) => type switch
    {
        MapType.SwPacific => new SWPacificMap(),
        MapType.Midway => new MidwayMap(),
        MapType.Marshall => new MarshallMap(),
        MapType.Carolines => new MarshallCarolineMap(),
        MapType.IndianOcean => new IndianOceanMap(),
        _ => null,
    };

    /// <summary>Makes the cells. Coasts and seaplane spots start empty, so a map lists them afterwards.</summary>
    public void InitGrid()
    {
        cells = new HexCell[numberOfHexesInWidth * numberOfHexesInHeight];
        int index = 0;
        for (int z = 0; z < numberOfHexesInHeight; z++)
        {
            for (int x = 0; x < numberOfHexesInWidth; x++) CreateCell(x, z, index++);
        }

        seaPlaneSpotHexes = new HexList();
        coastalHexes = new HexList();
        LoadSeaDistanceCache();
    }

    /// <summary>Makes one cell and links it with those that already stand to its west and south.</summary>
    public void CreateCell(int x, int z, int i)
    {
        int row = numberOfHexesInHeight - 1 - z;
        int column = numberOfHexesInWidth - 1 - x;
        var cell = new HexCell(x, z, HexNumberFromRelativeRowRelativeColumn(row, column));
        cells[i] = cell;

        if (x > 0) cell.SetNeighbor(HexDirection.W, cells[i - 1]);
        if (z == 0) return;

        // Odd rows lie half a hex further west, so their south-eastern neighbour stands in the same column.
        int southEast = (z & 1) != 0 ? x : x + 1;
        int rowBelow = i - x - numberOfHexesInWidth;
        if (southEast < numberOfHexesInWidth) cell.SetNeighbor(HexDirection.SE, cells[rowBelow + southEast]);
        if (southEast > 0) cell.SetNeighbor(HexDirection.SW, cells[rowBelow + southEast - 1]);
    }

    public virtual void InitData() { }

    public int hexCount => cells.Length;

    public HexCell? this[int index] => index >= 0 && index < cells.Length ? cells[index] : null;

    /// <summary>Null off the map.</summary>
    public HexCell? HexWithNumber(int hexNumber)
    {
        if (!IsHexOnMap(hexNumber)) return null;

        int x = numberOfHexesInWidth - 1 - (ColumnFromHex(hexNumber) - ColumnFromHex(hexOffset));
        int z = numberOfHexesInHeight - 1 - (RowFromHex(hexNumber) - RowFromHex(hexOffset));
        return this[z * numberOfHexesInWidth + x];
    }

    /// <summary>Any cell of the board.</summary>
    public HexCell? Random() => this[DiceUtil.DX(hexCount) - 1];

    /// <summary>The folder with the map's pictures.</summary>
    public string AssetBundlePath() => PathUtil.Combine(PathData.AssetBundlesDirectory, assetBundleName);

    // What each theatre answers in its own way.

    /// <summary>How many turns of a day are night.</summary>
    public int NightTurns() => NightTurns(mapType, GD.scenario?.Month() ?? 0);

    /// <summary>Far from the equator, winter nights have one more.</summary>
    /// <param name="month">0 when it isn't known.</param>
    public static int NightTurns(MapType theatre, int month) => theatre switch
    {
        MapType.Midway => 6,
        MapType.IndianOcean => 8,
        MapType.SwPacific when month is >= 5 and <= 8 => 8,
        MapType.Marshall or MapType.Carolines when month is 11 or 12 or 1 or 2 => 8,
        _ => 7,
    };

    public virtual string DeterminePrimaryObjective(int dieRoll) => "";

    public virtual string DetermineSecondaryObjective(int dieRoll) => "";

    /// <summary>Where a submarine that patrols the area may be. Some zones hold land: the set-up leaves it out.</summary>
    public virtual List<int> SubPatrolHexes(SubPatrolArea area) => AllOnMapNavalHexes().FindAll(hex => !IsGroundHex(hex));

    /// <summary>The distance to sail until the force leaves the map in the east; -1 where no force leaves that way.</summary>
    public virtual int SeaDistanceToEasternEdgeFrom(Force force) => -1;

    public virtual int SeaDistanceToWesternEdgeFrom(Force force) => -1;

    public virtual int SeaDistanceToSouthEdgeFrom(Force force) => -1;

    public virtual int SeaDistanceToNorthEdgeFrom(Force force) => -1;

    /// <summary>Where a force that joins the game appears; 0 where the map leaves it to the scenario.</summary>
    public virtual int NewForceRandomArrivalHex(Force force) => 0;
}
