using System.Numerics;

namespace Zorvik;

/// <summary>Hexes that belong together. Its edge is drawn inside of it, so that two regions show both of theirs where they meet.</summary>
public sealed class HexRegion(IEnumerable<int> hexes)
{
    const int Sides = 6;

    // From one end of the map to the other: what the camera sees of a drawn region is then one stretch of it.
    readonly HashSet<int> hexes = [.. hexes.Order()];

    public IReadOnlyCollection<int> Hexes => hexes;

    /// <summary>Where the region ends, or the map.</summary>
    public IEnumerable<HexSide> Edge => from hex in hexes
                                        from side in Enumerable.Range(0, Sides)
                                        let border = new HexSide(GD.map.HexWithNumber(hex)!, side)
                                        where EndsAt(border)
                                        select border;

    public bool EndsAt(HexSide side) => Has(side.Cell) && !Has(side.Cell.GetNeighbor(side.Side));

    bool Has(HexCell? cell) => cell != null && hexes.Contains(cell.hexNumber);

    /// <summary>All hexes that hang together with this one.</summary>
    public HashSet<int> PartWith(HexCell cell)
    {
        HashSet<int> part = [cell.hexNumber];
        for (Queue<HexCell> open = new([cell]); open.TryDequeue(out var here);)
            for (int side = 0; side < Sides; side++)
                if (here.GetNeighbor(side) is { } next && Has(next) && part.Add(next.hexNumber)) open.Enqueue(next);
        return part;
    }

    public bool Equals(HexRegion other) => hexes.SetEquals(other.hexes);

    /// <summary>From where to where a line runs along a side of the edge. It meets those along the sides before and after.</summary>
    /// <param name="depth">How far inside each side its line runs, in world units.</param>
    public (Vector2 From, Vector2 To) Line(HexSide side, Func<HexSide, float> depth)
    {
        return (Meet(side.Start, Next(side, -1)), Meet(side.End, Next(side, 1)));

        // Neighbouring sides always turn by 60 degrees, to the right or to the left.
        Vector2 Meet(Vector2 corner, HexSide next)
        {
            float here = depth(side), there = depth(next);
            return corner + (side.Inwards * (2 * here - there) + next.Inwards * (2 * there - here)) * 2 / 3;
        }
    }

    /// <param name="turn">1 for clockwise, -1 for the other way.</param>
    HexSide Next(HexSide side, int turn)
    {
        int next = (side.Side + turn + Sides) % Sides;
        return side.Cell.GetNeighbor(next) is { } neighbour && Has(neighbour)
            ? new(neighbour, (side.Side - turn + Sides) % Sides)
            : side with { Side = next };
    }
}

/// <param name="Side">Counted as <see cref="HexDirection"/>.</param>
public readonly record struct HexSide(HexCell Cell, int Side)
{
    /// <summary>On the board's plane, clockwise around the hex.</summary>
    public Vector2 Start => Corner(Side);
    public Vector2 End => Corner(Side + 1);

    /// <summary>One world unit from the side towards the middle of its hex.</summary>
    public Vector2 Inwards => -Vector2.Normalize(Flat(HexMetrics.corners[Side] + HexMetrics.corners[Side + 1]));

    Vector2 Corner(int corner) => Cell.position + Flat(HexMetrics.corners[corner]);

    static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
}
