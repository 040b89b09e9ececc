namespace Zorvik;

// The true ways by sea, as a force may sail them.
public partial class HexGrid
{
    const byte NoWay = byte.MaxValue;

    // Land, coasts and closed sides never change, so a flood is measured once for each goal: by hex, counted from the
    // first one. No way is longer than a byte can tell.
    readonly Dictionary<(int hex, bool keepsOffCoasts), byte[]> waysToHex = [];
    readonly Dictionary<(DirectionType edge, bool keepsOffCoasts), byte[]> waysToEdge = [];

    /// <summary>The steps that the force needs from one hex to another; null where no way leads.</summary>
    /// <remarks>
    /// A carrier force may leave a coastal hex, but enters none. Bound for one, it makes for the open sea that is
    /// nearest to it.
    /// </remarks>
    public int? StepsBySea(Force force, int from, int to)
    {
        if (!IsAtSea(from) || !IsAtSea(to)) return null;
        if (from == to) return 0;

        bool keepsOffCoasts = force.IsCarrier();
        if (ObstaclesFor(force) is { } obstacles)
            return Steps(Flood(GoalsFor(to, keepsOffCoasts), keepsOffCoasts, obstacles), from);

        if (!waysToHex.TryGetValue((to, keepsOffCoasts), out var ways))
            waysToHex[(to, keepsOffCoasts)] = ways = Flood(GoalsFor(to, keepsOffCoasts), keepsOffCoasts, null);
        return Steps(ways, from);
    }

    /// <summary>The steps to the edge over which the force's side leaves the map; null where no way leads.</summary>
    public int? StepsToRetreatEdge(Force force, int from)
    {
        if (!IsAtSea(from) || !retreatDirectionPerSide.TryGetValue(force.side, out var edge)) return null;

        bool keepsOffCoasts = force.IsCarrier();
        if (ObstaclesFor(force) is { } obstacles) return Steps(Flood(EdgeHexes(edge), keepsOffCoasts, obstacles), from);

        if (!waysToEdge.TryGetValue((edge, keepsOffCoasts), out var ways))
            waysToEdge[(edge, keepsOffCoasts)] = ways = Flood(EdgeHexes(edge), keepsOffCoasts, null);
        return Steps(ways, from);
    }

    bool IsAtSea(int hex) => HexWithNumber(hex) != null && !IsGroundHex(hex);

    int? Steps(byte[] ways, int from) => ways[from - hexOffset] is var steps and not NoWay ? steps : null;

    List<HexCell> GoalsFor(int hex, bool keepsOffCoasts)
    {
        List<HexCell> goal = [HexWithNumber(hex)!];
        if (!keepsOffCoasts || !IsCoastalHex(hex)) return goal;

        var ways = Flood(goal, keepsOffCoasts: false, obstacles: null);
        return cells
            .Where(cell => !IsCoastalHex(cell.hexNumber))
            .GroupBy(cell => ways[cell.hexNumber - hexOffset])
            .Where(ring => ring.Key != NoWay)
            .MinBy(ring => ring.Key)?.ToList() ?? [];
    }

    List<HexCell> EdgeHexes(DirectionType edge)
    {
        int firstRow = RowFromHex(hexOffset), firstColumn = ColumnFromHex(hexOffset);
        return cells.Where(cell => !IsGroundHex(cell.hexNumber) && edge switch
        {
            DirectionType.Up => RowFromHex(cell.hexNumber) == firstRow,
            DirectionType.Down => RowFromHex(cell.hexNumber) == firstRow + numberOfHexesInHeight - 1,
            DirectionType.Right => ColumnFromHex(cell.hexNumber) == firstColumn,
            DirectionType.Left => ColumnFromHex(cell.hexNumber) == firstColumn + numberOfHexesInWidth - 1,
            _ => false,
        }).ToList();
    }

    /// <summary>Ring by ring from the goals outward. A hex that the force may not enter can still be where it starts.</summary>
    byte[] Flood(List<HexCell> goals, bool keepsOffCoasts, HashSet<int>? obstacles)
    {
        var ways = new byte[100 * numberOfHexesInHeight];
        Array.Fill(ways, NoWay);
        foreach (var goal in goals) ways[goal.hexNumber - hexOffset] = 0;

        List<HexCell> ring = goals.FindAll(goal => !keepsOffCoasts || !IsCoastalHex(goal.hexNumber)), nextRing = [];
        for (byte steps = 1; ring.Count > 0 && steps < NoWay; steps++)
        {
            nextRing.Clear();
            foreach (var cell in ring)
            {
                for (int side = 0; side < cell.neighborCount; side++)
                {
                    if (cell.GetNeighbor(side) is not { } neighbor || ways[neighbor.hexNumber - hexOffset] != NoWay) continue;
                    if (!MayPass(cell, neighbor, keepsOffCoasts: false, obstacles: null)) continue;

                    ways[neighbor.hexNumber - hexOffset] = steps;
                    bool isClosed = keepsOffCoasts && IsCoastalHex(neighbor.hexNumber) || obstacles?.Contains(neighbor.hexNumber) == true;
                    if (!isClosed) nextRing.Add(neighbor);
                }
            }
            (ring, nextRing) = (nextRing, ring);
        }
        return ways;
    }
}
