namespace Zorvik;

// Land, coasts, sea areas and the sides that no ship can cross.
public partial class HexGrid
{
    HexList? groundHexes;
    HexList coastalHexes = new();
    HexList seaPlaneSpotHexes = new();
    HexList? borderHexes;

    readonly Dictionary<int, SeaArea> seaAreasPerHex = [];
    readonly Dictionary<string, List<int>> hexesPerSeaAreas = [];

    // By the two hexes as written: the same side may be listed from both.
    readonly Dictionary<(int, int), ProhibitedHexSide> prohibitedHexSides = [];

    public void AddGround(int hex)
    {
        groundHexes ??= new HexList();
        groundHexes.Add(hex);
        HexWithNumber(hex)?.AddStatus(CellStatusType.Ground);
    }

    public void AddGroundHexes(int[] hexes) => Array.ForEach(hexes, AddGround);

    public void AddGroundRow(NSRange run) => AddGroundHexes(Hexes(run));

    public bool IsGroundHex(int hex) => hex != 0 && groundHexes != null && groundHexes.Contains(hex);

    /// <summary>Null on a map without land.</summary>
    public int[]? GetGroundHexes() => groundHexes?.ToArray();

    public void AddCoastal(int hex)
    {
        coastalHexes.Add(hex);
        HexWithNumber(hex)?.AddStatus(CellStatusType.Coastal);
    }

    public void AddCoastalHexes(int[] hexes) => Array.ForEach(hexes, AddCoastal);

    public void AddCoastalRow(NSRange run) => AddCoastalHexes(Hexes(run));

    public bool IsCoastalHex(int hex) => coastalHexes.Contains(hex);

    public int[] GetCoastalHexes() => coastalHexes.ToArray();

    // Whether a seaplane spot shows on its cell depends on who plays, so the cell isn't marked here.
    public void AddSeaPlaneSpot(int hex) => seaPlaneSpotHexes.Add(hex);

    public void AddSeaPlaneSpotHexes(int[] hexes) => Array.ForEach(hexes, AddSeaPlaneSpot);

    public void AddSeaPlaneSpotRow(NSRange run) => AddSeaPlaneSpotHexes(Hexes(run));

    public bool IsSeaPlaneSpotHex(int hex) => seaPlaneSpotHexes.Contains(hex);

    public int[] GetSeaPlaneSpotHexes() => seaPlaneSpotHexes.ToArray();

    public void AddBorder(int hex)
    {
        borderHexes ??= new HexList();
        borderHexes.Add(hex);
        HexWithNumber(hex)?.AddStatus(CellStatusType.Border);
    }

    public void AddBorderHexes(List<int> hexes) => hexes.ForEach(AddBorder);

    public void AddBorderRow(NSRange run) => AddBorderHexes([.. Hexes(run)]);

    public bool IsBorderHex(int hex) => borderHexes != null && borderHexes.Contains(hex);

    public int[]? GetBorderHexes() => borderHexes?.ToArray();

    /// <summary>Gives the hexes to a sea area. A hex given twice belongs to the later area and is listed in both.</summary>
    public void AddHexesTo(NSRange run, SeaArea area)
    {
        if (!hexesPerSeaAreas.TryGetValue(area.name, out var hexes)) hexesPerSeaAreas[area.name] = hexes = [];
        foreach (int hex in Hexes(run))
        {
            seaAreasPerHex[hex] = area;
            hexes.Add(hex);
        }
    }

    public SeaArea? GetSeaArea(int hex) => seaAreasPerHex.GetValueOrDefault(hex);

    /// <summary>The area's own list, hexes off the map included.</summary>
    public List<int>? GetSeaAreaHexes(string name) => hexesPerSeaAreas.GetValueOrDefault(name);

    public bool HexIsAtSea(int hex) => seaAreasPerHex.ContainsKey(hex);

    public void AddProhibitedHexsides(List<string> texts) => AddProhibitedHexsidesVisibleOnMap(texts, true);

    /// <summary>Closes sides written like "4925-4926". A text written before is replaced, its visibility too.</summary>
    public void AddProhibitedHexsidesVisibleOnMap(List<string> texts, bool visibleOnMap)
    {
        foreach (string? text in texts)
        {
            if (ProhibitedHexSide.FromString(text) is not { } side) continue;

            side.visibleOnMap = visibleOnMap;
            prohibitedHexSides[(side.hexNumber1, side.hexNumber2)] = side;
            CloseSide(side);
        }
    }

    // Ships ask the cells. A few sides lie off the map, where there are none.
    void CloseSide(ProhibitedHexSide side)
    {
        if (HexWithNumber(side.hexNumber1) is not { } cell1 || HexWithNumber(side.hexNumber2) is not { } cell2) return;

        cell1.AddProhibited(cell2);
        cell2.AddProhibited(cell1);
    }

    /// <summary>Null on a map where no side was ever closed.</summary>
    public ProhibitedHexSide[]? GetProhibitedHexSides() =>
        prohibitedHexSides.Count == 0 ? null : [.. prohibitedHexSides.Values];

    /// <summary>Whether the side between two hexes is closed, in whichever order it was written.</summary>
    public bool IsHexsideProhibited(int hex1, int hex2) =>
        prohibitedHexSides.ContainsKey((hex1, hex2)) || prohibitedHexSides.ContainsKey((hex2, hex1));

    /// <summary>The side written with <paramref name="hex1"/> first, or null.</summary>
    public ProhibitedHexSide? GetProhibitedHexSide(int hex1, int hex2) => prohibitedHexSides.GetValueOrDefault((hex1, hex2));

    public ProhibitedHexSide? GetProhibitedHexSide(HexCell cell1, HexCell cell2) =>
        GetProhibitedHexSide(cell1.hexNumber, cell2.hexNumber);

    static int[] Hexes(NSRange run) => [.. HexRuns.Hexes(run)];
}
