namespace Zorvik;

// Hex numbers can be counted with: lines, zones and ranges come from arithmetic alone, so they may hold numbers off
// the map. Each operation says whether it leaves those out.
public partial class HexGrid
{
    List<int>? allOnMapNavalHexes;

    public int RowFromHex(int hex) => hex / 100;

    public int ColumnFromHex(int hex) => hex % 100;

    public int HexNumberFromAbsoluteRowAbsoluteColumn(int row, int column) => column + 100 * row;

    /// <summary>Counted from the north-eastern corner, southward and westward.</summary>
    public int HexNumberFromRelativeRowRelativeColumn(int row, int column) => hexOffset + 100 * row + column;

    public bool IsHexOnMap(int hex) => !IsHexOffMap_EW(hex) && !IsHexOffMap_NS(hex);

    public bool IsHexOffMap_EW(int hex) =>
        (uint)(ColumnFromHex(hex) - ColumnFromHex(hexOffset)) >= (uint)numberOfHexesInWidth;

    public bool IsHexOffMap_NS(int hex) => (uint)(RowFromHex(hex) - RowFromHex(hexOffset)) >= (uint)numberOfHexesInHeight;

    // Every other row lies half a hex further east. Which ones depends on the map's height too, so the same row leans
    // differently on another map.
    int LeansEast(int row) => (row + numberOfHexesInHeight) % 2 == 0 ? 1 : 0;

    /// <summary>The next hex in a hex direction, on the map or not; 0 for any other direction.</summary>
    public int DestinationHexMovingFrom(DirectionType direction, int startHex)
    {
        int lean = LeansEast(RowFromHex(startHex));
        return direction switch
        {
            DirectionType.E => startHex - 1,
            DirectionType.W => startHex + 1,
            DirectionType.NE => startHex - 101 + lean,
            DirectionType.NW => startHex - 100 + lean,
            DirectionType.SE => startHex + 99 + lean,
            DirectionType.SW => startHex + 100 + lean,
            _ => 0,
        };
    }

    /// <summary>One step of the force in the direction; its own hex when it can't go there.</summary>
    public int DestinationHexMovingFromByAir(DirectionType direction, Force force, bool byAir)
    {
        int destination = DestinationHexMovingFrom(direction, force.hexNumber);
        var reachable = byAir ? AdjacentHexes(force.hexNumber) : AdjacentHexesForNavalMove(force);
        return reachable.GetHexNumbers().Contains(destination) ? destination : force.hexNumber;
    }

    /// <summary>The hexes met going from the start, which isn't listed. The map's edge ends the line unless it may go on.</summary>
    public List<int> HexesFromHexDirectionNumberOfHex(int startHex, DirectionType direction, int nbHex, bool mayGoOffMap)
    {
        var line = new List<int>();
        int hex = startHex;
        while (line.Count < nbHex)
        {
            hex = DestinationHexMovingFrom(direction, hex);
            if (!mayGoOffMap && !IsHexOnMap(hex)) break;
            line.Add(hex);
        }
        return line;
    }

    /// <summary>The end of that line; the start when it has no hex.</summary>
    public int HexFromHexDirectionDistance(int startHex, DirectionType direction, int distance, bool mayGoOffMap)
    {
        if (direction == DirectionType.Random) direction = RandomHexDirection();
        var line = HexesFromHexDirectionNumberOfHex(startHex, direction, distance, mayGoOffMap);
        return line.Count > 0 ? line[^1] : startHex;
    }

    static DirectionType RandomHexDirection() => DiceUtil.DX(6) switch
    {
        1 => DirectionType.E,
        2 => DirectionType.NE,
        3 => DirectionType.NW,
        4 => DirectionType.W,
        5 => DirectionType.SW,
        _ => DirectionType.SE,
    };

    /// <summary>Whether a straight line in that direction meets the end hex.</summary>
    public bool IsThisPerfectDirectionBetweenHexAndHex(DirectionType direction, int startHex, int endHex)
    {
        int RowsToGo(int hex) => Math.Abs(RowFromHex(endHex) - RowFromHex(hex));
        int ColumnsToGo(int hex) => Math.Abs(ColumnFromHex(endHex) - ColumnFromHex(hex));

        for (int hex = startHex; hex != endHex;)
        {
            hex = DestinationHexMovingFrom(direction, hex);
            if (RowsToGo(hex) > RowsToGo(startHex) || ColumnsToGo(hex) > ColumnsToGo(startHex)) return false;
        }
        return true;
    }

    /// <summary>
    /// A slanted zone: a line in the first direction with the start at its end, then from each of its hexes a line in
    /// the second.
    /// </summary>
    public List<int> ParallepipedRectangle(
        int startHex, DirectionType direction1, DirectionType direction2, int nbHex1, int nbHex2)
    {
        if (nbHex1 == 0) return [];

        List<int> firstSide = [.. HexesFromHexDirectionNumberOfHex(startHex, direction1, nbHex1, false), startHex];
        return
        [
            .. firstSide,
            .. firstSide.SelectMany(hex => HexesFromHexDirectionNumberOfHex(hex, direction2, nbHex2, false)),
        ];
    }

    /// <summary>An upright zone, row by row northward: each row's start and the hexes east of it.</summary>
    public List<int> Rectangle(int bottomLeftHex, int width, int height)
    {
        var zone = new List<int>();
        if (width == 0) return zone;

        for (int row = 0; row < height; row++)
        {
            int rowStart = bottomLeftHex - 100 * row;
            zone.Add(rowStart);
            zone.AddRange(HexesFromHexDirectionNumberOfHex(rowStart, DirectionType.E, width, false));
        }
        return zone;
    }

    /// <summary>The hexes of the sea, coasts included, at an air distance between the two ranges.</summary>
    public List<int> NavalHexesWithinRangeFrom(int startRange, int endRange, int hexNumber) =>
        NavalHexesWithinRangeFromIgnoreCoastalHexes(startRange, endRange, hexNumber, false);

    public List<int> NavalHexesWithinRangeFromIgnoreCoastalHexes(
        int startRange, int endRange, int hexNumber, bool ignoreCoastal) =>
        NavalHexesWithinRangeFromIgnoreCoastalHexesIgnoreGroundHexes(startRange, endRange, hexNumber, ignoreCoastal, true);

    /// <summary>The hexes of the map at an air distance between the two ranges, without coasts or land when ignored.</summary>
    /// <remarks>
    /// A column past the number's two digits runs on into the next row, so a hex may be listed twice. Dice that draw
    /// from the list count on it.
    /// </remarks>
    public List<int> NavalHexesWithinRangeFromIgnoreCoastalHexesIgnoreGroundHexes(
        int startRange, int endRange, int hexNumber, bool ignoreCoastal, bool ignoreGroundHexes)
    {
        int nearest = Math.Min(startRange, endRange);
        int farthest = Math.Max(startRange, endRange);
        int mostSteps = (3 * farthest + 1) / 2;

        var hexes = new List<int>();
        for (int rows = -farthest; rows <= farthest; rows++)
        {
            for (int columns = -farthest; columns <= farthest; columns++)
            {
                int steps = Math.Abs(rows) + Math.Abs(columns);
                if (steps < nearest || steps > mostSteps) continue;

                int hex = hexNumber + 100 * rows + columns;
                int distance = AirDistance(hex, hexNumber);
                if (distance < nearest || distance > farthest) continue;
                if (!IsHexOnMap(hex) || IsBorderHex(hex)) continue;
                if (ignoreGroundHexes && IsGroundHex(hex)) continue;
                if (ignoreCoastal && IsCoastalHex(hex)) continue;
                hexes.Add(hex);
            }
        }
        return hexes;
    }

    /// <summary>Every hex of the map, land too. On the Marshall and Indian Ocean maps some are listed twice.</summary>
    public List<int> AllOnMapNavalHexes()
    {
        allOnMapNavalHexes ??= HexesAroundTheCentre();
        return [.. allOnMapNavalHexes];
    }

    List<int> HexesAroundTheCentre()
    {
        int centre = hexOffset + 101 * ((numberOfHexesInHeight + 1) / 2);
        int range = (int)(Math.Max(numberOfHexesInWidth, numberOfHexesInHeight) * 0.85);
        return NavalHexesWithinRangeFromIgnoreCoastalHexesIgnoreGroundHexes(0, range, centre, false, false);
    }
}
