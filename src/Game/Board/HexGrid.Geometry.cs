using System.Numerics;

namespace Zorvik;

// The plane on which the hexes lie: x grows eastward, y northward. Hexes stand on a corner.
// Everything is single precision on purpose. Straight routes between hexes run exactly along hex borders, and in double
// precision some of them would cross other hexes, so other storms would lie on the way.
public partial class HexGrid
{
    const float CellWidth = HexCoordinates.CellWidth;
    const float CellHeight = 20f;

    // A trifle less than the rows' true spacing, so that a centre never falls into the band above its own.
    const float BandHeight = 14.999999f;

    // From a hex's centre to its corners; the southern ones lie opposite.
    static readonly Vector2 North = new(0, 10);
    static readonly Vector2 NorthEast = new(8.660254f, 5);
    static readonly Vector2 NorthWest = new(-8.660254f, 5);

    public static float HexWidth() => CellWidth;

    public static float HexHeight() => CellHeight;

    public static float HexAverageHeight() => BandHeight;

    public static float Margin() => 0;

    /// <summary>The centre of the south-western corner hex.</summary>
    public static Vector2 EndPoint() => Vector2.Zero;

    /// <summary>The north-eastern corner of the rectangle that holds the hexes.</summary>
    public Vector2 StartPoint() => new(
        (float)((numberOfHexesInWidth - 0.5) * CellWidth),
        (float)((numberOfHexesInHeight - 0.5) * CellWidth * 1.7320508f * 0.5));

    /// <summary>(0, 0) for a hex off the map.</summary>
    public Vector2 CenterPointFromHexNumber(int hex) => IsHexOnMap(hex) ? CentreOf(hex) : Vector2.Zero;

    /// <summary>The centre in terms of the picking bands, for hexes off the map too.</summary>
    public Vector2 CenterPointFromHex(int hex) =>
        new(CentreOf(hex).X, BandHeight * RowRelativeStartingFromEndPoint(hex));

    Vector2 CentreOf(int hex)
    {
        int x = ColumnRelativeStartingFromEndPoint(hex);
        int z = RowRelativeStartingFromEndPoint(hex);
        var position = HexCoordinates.FromOffsetCoordinates(x, z).ToViewPos();
        return new Vector2(position.X, position.Z);
    }

    public int RowRelativeStartingFromEndPoint(int hex) =>
        numberOfHexesInHeight + RowFromHex(hexOffset) - RowFromHex(hex) - 1;

    public int ColumnRelativeStartingFromEndPoint(int hex) =>
        ColumnFromHex(hexOffset) + numberOfHexesInWidth - 1 - ColumnFromHex(hex);

    public Vector2 NPointFromHexNumber(int hex) => CenterPointFromHexNumber(hex) + North;

    public Vector2 NEPointFromHexNumber(int hex) => CenterPointFromHexNumber(hex) + NorthEast;

    public Vector2 NWPointFromHexNumber(int hex) => CenterPointFromHexNumber(hex) + NorthWest;

    public Vector2 SPointFromHexNumber(int hex) => CenterPointFromHexNumber(hex) - North;

    public Vector2 SEPointFromHexNumber(int hex) => CenterPointFromHexNumber(hex) - NorthWest;

    public Vector2 SWPointFromHexNumber(int hex) => CenterPointFromHexNumber(hex) - NorthEast;

    /// <summary>The top left corner of the rectangle around the hex.</summary>
    public Vector2 OriginRectnaglePointFromHexNumber(int hex) =>
        new(NWPointFromHexNumber(hex).X, NPointFromHexNumber(hex).Y);

    /// <summary>The bearing from one hex to another in degrees: 0 is north, 90 east, -90 west.</summary>
    public float InclinaisonAngle(int hex1, int hex2) => hex1 == hex2
        ? 0
        : MathUtil.InclinaisonAngle(CenterPointFromHexNumber(hex1), CenterPointFromHexNumber(hex2));

    /// <summary>The direction from a hex to its neighbour; None between any others.</summary>
    public DirectionType DirectionFromAnd(int hex1, int hex2) => hex1 == hex2
        ? DirectionType.None
        : MathUtil.DirectionFromTo(CenterPointFromHexNumber(hex1), CenterPointFromHexNumber(hex2));

    public int HexNumberFromPoint(Vector3 hitPoint) => HexNumberFromPoint(new Vector2(hitPoint.X, hitPoint.Z));

    /// <summary>
    /// The hex at a point, on the map or not. Rows are told apart by bands halfway between their centres, so the
    /// topmost tip of a hex gives a hex to its north, and the lower corners are as coarse. Ways through the air are
    /// measured so; who points at a hex means the one that he sees.
    /// </summary>
    public int HexNumberFromPoint(Vector2 point)
    {
        var start = StartPoint();
        float fromTop = start.Y - point.Y;
        int row = (int)MathF.Floor(fromTop / BandHeight);
        int lean = LeansEast(row);

        float fromEast = (start.X - point.X) / CellWidth;
        int column = (int)MathF.Floor(lean == 1 ? fromEast - 0.5f : fromEast);
        int hex = HexNumberFromRelativeRowRelativeColumn(row, column);

        bool isAmongTheTips = fromTop - BandHeight * row < BandHeight / 3.4641016f;
        return isAmongTheTips ? HexOrItsNorthernNeighbour(hex, point, lean) : hex;
    }

    // The point lies above a hex's shoulders: in the hex, or beyond one of the two edges that meet in its tip.
    int HexOrItsNorthernNeighbour(int hex, Vector2 point, int lean)
    {
        // Beyond the map's edge too, where the northern neighbour may lie on the map.
        var centre = CentreOf(hex);
        var tip = centre + North;
        float slope = (tip.X - point.X) / (tip.Y - point.Y);
        if (point.X > tip.X)
        {
            var shoulder = centre + NorthEast;
            return slope <= (shoulder.X - tip.X) / (shoulder.Y - tip.Y) ? hex - 101 + lean : hex;
        }
        else
        {
            var shoulder = centre + NorthWest;
            return slope >= (tip.X - shoulder.X) / (tip.Y - shoulder.Y) ? hex - 100 + lean : hex;
        }
    }

    /// <summary>The hex that is drawn at a point, on the map or not: the one whose centre is nearest.</summary>
    public int HexNumberDrawnAt(Vector2 point)
    {
        int south = (int)MathF.Floor(point.Y / HexCoordinates.RowSpacing);
        int below = NearestInRow(south), above = NearestInRow(south + 1);
        return Vector2.DistanceSquared(point, CentreOf(below)) < Vector2.DistanceSquared(point, CentreOf(above)) ? below : above;

        int NearestInRow(int z)
        {
            float shift = (z & 1) != 0 ? 0.5f : 0;
            int x = (int)MathF.Round(point.X / CellWidth + shift);
            return HexNumberFromRelativeRowRelativeColumn(numberOfHexesInHeight - 1 - z, numberOfHexesInWidth - 1 - x);
        }
    }

    /// <summary>The hexes under the straight line between two hexes, both of them included.</summary>
    public List<int> HexesByAirBetweenAnde(int hex1, int hex2)
    {
        var start = CenterPointFromHexNumber(hex1);
        var way = CenterPointFromHexNumber(hex2) - start;
        float length = way.Length();

        List<int> route = [hex1];
        for (int step = 1; step * CellWidth < length; step++)
        {
            int hex = HexNumberFromPoint(start + way / length * (step * CellWidth));
            if (!route.Contains(hex)) route.Add(hex);
        }
        if (!route.Contains(hex2)) route.Add(hex2);
        return route;
    }
}
