namespace Zorvik;

// How the maps write down what lies where. Hexes come as runs that go west: "2782+3" is 2782, 2783 and 2784.
public partial class HexGrid
{
    protected void AddLand(string runs) => HexRuns.Parse(runs).ForEach(AddGroundRow);

    protected void AddCoasts(string runs) => HexRuns.Parse(runs).ForEach(AddCoastalRow);

    protected void AddSeaPlaneSpots(string runs) => HexRuns.Parse(runs).ForEach(AddSeaPlaneSpotRow);

    protected void AddSeaArea(string name, string runs)
    {
        var area = new SeaArea(name);
        HexRuns.Parse(runs).ForEach(run => AddHexesTo(run, area));
    }

    /// <summary>A sea area of some columns, from the northern to the southern edge.</summary>
    protected void AddColumnsToSeaArea(string name, int firstColumn, int columns)
    {
        var area = new SeaArea(name);
        for (int row = 0; row < numberOfHexesInHeight; row++)
        {
            int first = HexNumberFromAbsoluteRowAbsoluteColumn(RowFromHex(hexOffset) + row, firstColumn);
            AddHexesTo(new NSRange((uint)first, (uint)columns), area);
        }
    }

    protected void AddClosedSides(string sides, bool visibleOnMap = true) =>
        AddProhibitedHexsidesVisibleOnMap([.. HexRuns.Split(sides)], visibleOnMap);

    protected void AddCoastWatchers(SideType side, string runs) =>
        AddCoastWatcherHexes(side, [.. HexRuns.Hexes(runs)]);

    /// <summary>A place to take or hold. Transports unload in the combat hex unless another one is named.</summary>
    protected void AddObjective(
        string name, int combatHex, SideType side, SideType controlledBy, string area = "",
        int transportHex = 0, string transportHexName = "") =>
        SetObjective(name, new Objective
        {
            name = name,
            combatHexNumber = combatHex,
            transportHexNumber = transportHex != 0 ? transportHex : combatHex,
            transportHexName = transportHexName,
            side = side,
            controlledBy = controlledBy,
            area = area,
        });

    protected void AddLandAirBases(params (string name, int hex)[] airBases)
    {
        foreach (var (name, hex) in airBases) SetLBAWithNameHexNumber(name, hex);
    }

    protected void AddSeaPlaneBases(params (string name, int hex)[] airBases)
    {
        foreach (var (name, hex) in airBases) SetSeaPlaneBaseWithNameHexNumber(name, hex);
    }
}
