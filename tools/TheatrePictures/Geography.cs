using System.Numerics;
using System.Text.Json;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>
/// Coasts, reefs and names of one theatre in board units: x east, y north, (0, 0) at the centre of the
/// south-western corner hex.
/// </summary>
sealed class Geography
{
    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web);

    public required Board Board { get; init; }
    /// <summary>West, south, east and north of all that is painted: the board and 140 units around it.</summary>
    public required float[] Clip { get; init; }
    /// <summary>West, south, east and north of the board itself.</summary>
    public required float[] Bounds { get; init; }
    public required Area[] Land { get; init; }
    public required Area[] Lagoons { get; init; }
    public required Area[] Banks { get; init; }
    public required Reef[] Reefs { get; init; }
    public required Place[] Places { get; init; }
    public required Graticule Graticule { get; init; }

    public static Geography Read(string file)
    {
        var geography = JsonSerializer.Deserialize<Geography>(File.ReadAllBytes(file), json)!;
        foreach (var area in geography.Land.Concat(geography.Lagoons))
            for (int i = 0; i < area.Rings.Length; i++)
                area.Rings[i] = Shoreline.Refine(area.Rings[i]);
        return geography;
    }
}

/// <param name="FirstHex">The north-eastern corner; numbers grow to the west and south.</param>
sealed record Board(int FirstHex, int Columns, int Rows)
{
    public const float HexWidth = 17.320507f, RowHeight = 15;

    public IEnumerable<int> Hexes =>
        from row in Enumerable.Range(0, Rows)
        from column in Enumerable.Range(0, Columns)
        select FirstHex + 100 * row + column;

    public Vector2 Centre(int hex)
    {
        int column = Columns - 1 - (hex % 100 - FirstHex % 100), row = Rows - 1 - (hex / 100 - FirstHex / 100);
        return new(column * HexWidth - Shift(row), row * RowHeight);
    }

    public Vector2 NearestCentre(Vector2 at)
    {
        var nearest = Vector2.Zero;
        float distance = float.MaxValue;
        int row = (int)MathF.Floor(at.Y / RowHeight);
        for (int candidate = row; candidate <= row + 1; candidate++)
        {
            float shift = Shift(candidate);
            var centre = new Vector2(MathF.Round((at.X + shift) / HexWidth) * HexWidth - shift, candidate * RowHeight);
            if (Vector2.DistanceSquared(at, centre) >= distance) continue;

            distance = Vector2.DistanceSquared(at, centre);
            nearest = centre;
        }
        return nearest;
    }

    /// <summary>Every second row from the south lies half a hex further west.</summary>
    static float Shift(int row) => row % 2 == 0 ? 0 : HexWidth / 2;
}

/// <summary>A polygon: its outline, then its holes, each a flat list x, y, x, y …</summary>
/// <param name="Apart">An island that the board treats as open sea.</param>
sealed record Area(float[][] Rings, bool Apart)
{
    SKPath? path;
    SKRect? bounds;

    public SKPath Path => path ??= Paths.Closed(Rings);
    public SKRect Bounds => bounds ??= Path.Bounds;
    /// <summary>So small or narrow that a dark shoreline would drown it.</summary>
    public bool IsIslet => Sandiness > 0;
    /// <summary>How much of an islet is beach.</summary>
    public float Sandiness => MathF.Max(0, 1 - Size / 14);

    /// <summary>In square units, without the holes.</summary>
    float Size
    {
        get
        {
            float[] ring = Rings[0];
            float sum = 0;
            for (int i = 0, j = ring.Length - 2; i < ring.Length; j = i, i += 2)
                sum += (ring[j] - ring[i]) * (ring[j + 1] + ring[i + 1]);
            return MathF.Abs(sum) / 2;
        }
    }

    /// <summary>Whether the outline or a hole's edge comes into the rectangle, give or take one of its straight pieces.</summary>
    public bool EdgeTouches(SKRect rectangle) =>
        Bounds.IntersectsWith(rectangle) && Rings.Any(ring => Paths.Touches(ring, rectangle, closed: true));
}

sealed record Reef(float[] Line);

/// <param name="Rank">1 oceans, 2 large print, 3 and 4 small print, 5 no text.</param>
/// <param name="Hex">The hex whose counter must not hide the name, or 0.</param>
/// <param name="Text">The middle, left or right end of the letters, as <paramref name="Align"/> names.</param>
/// <param name="Angle">Degrees, counter-clockwise.</param>
/// <param name="Airfield">The one without which nobody calls the place so.</param>
sealed record Place(string Name, string Kind, int Rank, int Hex, float X, float Y, float[]? Text, string? Align, float Angle, string? Airfield)
{
    public bool IsWater => Kind is "sea" or "strait" or "reef";
    /// <summary>Whether a dot marks it, since no counter will.</summary>
    public bool IsTown => Kind == "town" && Hex == 0;
}

/// <summary>Board points of whole degrees, from south northward and in a row from west eastward.</summary>
sealed record Graticule(int West, int South, int Columns, int Rows, float[] Xy)
{
    public int East => West + Columns - 1;
    public int North => South + Rows - 1;

    public Vector2 this[int longitude, int latitude]
    {
        get
        {
            int at = 2 * ((latitude - South) * Columns + longitude - West);
            return new(Xy[at], Xy[at + 1]);
        }
    }

    /// <summary>Where a place lies on the board; beyond the known degrees the outermost ones are carried on.</summary>
    public Vector2 ToBoard(float longitude, float latitude)
    {
        int west = Math.Clamp((int)MathF.Floor(longitude), West, East - 1);
        int south = Math.Clamp((int)MathF.Floor(latitude), South, North - 1);
        float u = longitude - west, v = latitude - south;
        var southern = Vector2.Lerp(this[west, south], this[west + 1, south], u);
        var northern = Vector2.Lerp(this[west, south + 1], this[west + 1, south + 1], u);
        return Vector2.Lerp(southern, northern, v);
    }
}

static class Paths
{
    public static SKPath Closed(float[][] rings)
    {
        var path = new SKPath { FillType = SKPathFillType.EvenOdd };
        foreach (var ring in rings)
            path.AddPoly(Points(ring), close: true);
        return path;
    }

    public static SKPath Open(float[] line)
    {
        var path = new SKPath();
        path.AddPoly(Points(line), close: false);
        return path;
    }

    /// <summary>Whether the box around any of the line's straight pieces meets the rectangle.</summary>
    public static bool Touches(float[] line, SKRect rectangle, bool closed)
    {
        for (int i = closed ? 0 : 2, j = closed ? line.Length - 2 : 0; i < line.Length; j = i, i += 2)
            if (MathF.Max(line[i], line[j]) >= rectangle.Left && MathF.Min(line[i], line[j]) <= rectangle.Right
                && MathF.Max(line[i + 1], line[j + 1]) >= rectangle.Top && MathF.Min(line[i + 1], line[j + 1]) <= rectangle.Bottom)
                return true;
        return false;
    }

    static SKPoint[] Points(float[] flat)
    {
        var points = new SKPoint[flat.Length / 2];
        for (int i = 0; i < points.Length; i++)
            points[i] = new(flat[2 * i], flat[2 * i + 1]);
        return points;
    }
}
