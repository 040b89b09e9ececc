using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The outline of a hex. Hexes with the same closed sides share one shape: what is changed on one shows on all.</summary>
public sealed class HexMesh : Component
{
    static readonly Dictionary<HexDirectionGroup, HexShape> shapes = [];

    HexShape? shape;

    /// <summary>The sides drawn as closed to ships. All six and None draw no outline at all.</summary>
    public HexDirectionGroup HexDirections { get; private set; } = [];

    /// <summary>Null before <see cref="Initialize"/>.</summary>
    public HexShape? Shape => shape;

    public void SetDirections(HexDirectionGroup sides) => HexDirections = sides;

    /// <summary>Takes the shape for the closed sides, with its first colours and widths.</summary>
    public void Initialize()
    {
        if (!shapes.TryGetValue(HexDirections, out shape)) shapes[new(HexDirections.ToList())] = shape = new();
        shape.Reset(HexDirections);
    }

    public void Triangulate()
    {
        if (shape == null) Initialize();
        shape!.Triangulate();
    }

    /// <summary>Widens the rings of some sides until the next triangulation.</summary>
    public void SetSolidFactor(IReadOnlyDictionary<HexDirection, float>? solidFactors)
    {
        foreach (var (side, solidFactor) in solidFactors ?? new Dictionary<HexDirection, float>())
            SetSolidFactor(side, solidFactor);
    }

    public void SetSolidFactor(HexDirection side, float solidFactor) => shape?.MoveSolidCorners(side, solidFactor);

    public void SetInnerColorHex(Color color)
    {
        if (shape == null) Initialize();
        Array.Fill(shape!.InnerColours, color);
        shape.Colour();
    }

    public void SetOuterColorHex(Color color)
    {
        if (shape == null) Initialize();
        Array.Fill(shape!.OuterColours, color);
        shape.Colour();
    }
}

/// <summary>The triangles of a hex with a colour for each corner: for each side one of the clear middle and two of the ring.</summary>
public sealed class HexShape
{
    const int Sides = 6, PointsPerSide = 7;

    /// <summary>The corners of a side's triangles, counted from its first point. Those of the middle come first.</summary>
    static readonly int[] trianglesOfSide = [0, 1, 2, 3, 5, 4, 4, 5, 6];

    /// <summary>The triangles between the four corners of a side's ring.</summary>
    static readonly int[] ring = [0, 2, 1, 1, 2, 3];

    /// <summary>In world units.</summary>
    const float LineThickness = 0.2f;

    readonly float[] solidFactors = new float[Sides];

    public Vector3[] Vertices { get; } = new Vector3[Sides * PointsPerSide];
    public Color[] Colors { get; } = new Color[Sides * PointsPerSide];

    /// <summary>One for each side: of the middle, and of the ring's outer edge.</summary>
    public Color[] InnerColours { get; } = new Color[Sides];
    public Color[] OuterColours { get; } = new Color[Sides];

    /// <summary>Three vertices each.</summary>
    public static int[] Triangles { get; } =
        [.. from side in Enumerable.Range(0, Sides) from point in trianglesOfSide select side * PointsPerSide + point];

    public void Reset(HexDirectionGroup closedSides)
    {
        bool isInvisible = closedSides == HexDirectionGroup.DummyDirection();
        for (int side = 0; side < Sides; side++)
        {
            bool isClosed = !isInvisible && closedSides.Contains((HexDirection)side);
            InnerColours[side] = Constants.hexMainColor;
            OuterColours[side] = isInvisible ? Constants.hexMainColor : isClosed ? Constants.hexProhibitedColor : Constants.hexBorderColor;
            solidFactors[side] = isClosed ? HexMetrics.solidFactorProhibited : HexMetrics.solidFactor;
        }
    }

    public void Triangulate()
    {
        for (int side = 0; side < Sides; side++)
        {
            var direction = (HexDirection)side;
            MoveSolidCorners(direction, solidFactors[side]);
            Vertices[side * PointsPerSide + 5] = HexMetrics.GetFirstCorner(direction);
            Vertices[side * PointsPerSide + 6] = HexMetrics.GetSecondCorner(direction);
        }

        Colour();
    }

    public void MoveSolidCorners(HexDirection side, float solidFactor)
    {
        if (side == HexDirection.None) return;

        int first = (int)side * PointsPerSide;
        Vertices[first + 1] = Vertices[first + 3] = HexMetrics.GetFirstSolidCorner(side, solidFactor);
        Vertices[first + 2] = Vertices[first + 4] = HexMetrics.GetSecondSolidCorner(side, solidFactor);
    }

    public void Colour()
    {
        for (int side = 0; side < Sides; side++)
        {
            var points = Colors.AsSpan(side * PointsPerSide, PointsPerSide);
            points[..5].Fill(InnerColours[side]);
            points[5..].Fill(OuterColours[side]);
        }
    }

    /// <summary>Draws the border on one side. The clear middle is left out: it would cost a layer over the whole window.</summary>
    public void Paint(Painter painter, Vector3 centre, HexDirection side)
    {
        int first = (int)side * PointsPerSide + 3;
        var ink = OuterColours[(int)side].ToVector();
        if (ink.W == 0) return;

        // The ring of an open side is as wide as the line, but for rounding.
        if (Vector3.Distance(Vertices[first], Vertices[first + 2]) > 1.5f * LineThickness)
        {
            var inner = InnerColours[(int)side].ToVector();
            painter.Triangles(
                [Vertices[first] + centre, Vertices[first + 1] + centre, Vertices[first + 2] + centre, Vertices[first + 3] + centre],
                [inner, inner, ink, ink], ring);
        }

        // A line stays smooth from high above, where the ring is narrower than a pixel. The neighbour's border lies on the
        // same line, so it counts twice.
        ink.W = 1 - (1 - ink.W) * (1 - ink.W);
        painter.Line(Flat(Vertices[first + 2] + centre), Flat(Vertices[first + 3] + centre), ink, LineThickness);

        static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
    }
}
