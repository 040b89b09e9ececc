using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// The clouds of one kind of weather over the map. They are one endless picture, which lies over the whole board. The hexes with that
/// weather show it, and it fades away inside those around: so a front is one cloud, with edges as ragged as its picture.
/// </summary>
public sealed class CloudLayer(HexGridView map, WeatherType type) : HexLayer(painter => Paint(painter, map, type), Tint)
{
    /// <summary>In world units. The pictures show a little more than what repeats, so that no hex lies across their edge.</summary>
    const float Period = 140, Shown = 160;

    const int Sides = 6, Edge = 2 * Sides;

    /// <summary>How much of a hex, around its middle, shows no weather but its own.</summary>
    const float Core = 0.45f;

    /// <summary>How thick clouds are where coasts must be seen through them.</summary>
    const float OverLand = 0.75f;

    /// <summary>Corners and middles of the sides in turn, clockwise from north: of the hex, then of its core.</summary>
    static readonly Vector3[] points = [.. Around(1), .. Around(Core)];

    static readonly int[] triangles =
    [
        .. from i in Enumerable.Range(0, Edge)
           let next = (i + 1) % Edge
           from point in (int[])[i, next, Edge + i, Edge + i, next, Edge + next]
           select point,
        .. Enumerable.Range(1, Edge - 2).SelectMany(i => (int[])[Edge, Edge + i, Edge + i + 1]),
    ];

    static readonly Vector4 moonlight = new(0.66f, 0.74f, 0.84f, 1);

    /// <summary>Null for clear weather.</summary>
    public static Picture? CloudsOf(WeatherType type) => AM.LoadResource<Picture>(PathData.PathToMap($"{type}Cover"));

    static IEnumerable<Vector3> Around(float size) =>
        from side in Enumerable.Range(0, Sides)
        let corner = HexMetrics.corners[side]
        from point in (Vector3[])[corner, (corner + HexMetrics.corners[side + 1]) / 2]
        select point * size;

    /// <summary>Has the picture decoded while the map is built.</summary>
    protected override void OnCreate() => CloudsOf(type);

    static Vector4 Tint() => GD.GameSequence().IsNight() ? moonlight : Vector4.One;

    static void Paint(Painter painter, HexGridView map, WeatherType type)
    {
        var clouds = CloudsOf(type);
        map.ForEachView(view => Paint(painter, clouds, view, type));
    }

    static void Paint(Painter painter, Picture? clouds, HexCellView view, WeatherType type)
    {
        var cell = view.GetCell()!;
        float here = Cover(cell);
        Span<float> around = stackalloc float[Sides];
        for (int side = 0; side < Sides; side++) around[side] = Cover(cell.GetNeighbor(side));
        if (here == 0 && !around.ContainsAnyExcept(0)) return;

        Span<Vector4> colours = stackalloc Vector4[points.Length];
        colours.Fill(Ink(here));
        for (int side = 0; side < Sides; side++)
        {
            float before = around[(side + Sides - 1) % Sides], next = around[side];
            colours[2 * side] = Ink((here + before + next) / 3);
            colours[2 * side + 1] = Ink((here + next) / 2);
        }

        var corner = view.Centre - new Vector2(HexMetrics.outerRadius);
        var picture = new Vector2(MathF.Floor(corner.X / Period), MathF.Floor(corner.Y / Period)) * Period;
        Span<Vector3> placed = stackalloc Vector3[points.Length];
        Span<Vector2> places = stackalloc Vector2[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            placed[i] = view.localPosition + points[i];
            places[i] = (new Vector2(placed[i].X, placed[i].Z) - picture) / Shown;
        }

        painter.Triangles(clouds, placed, colours, triangles, places);

        float Cover(HexCell? there) =>
            there?.view?.GetWeather()?.Type != type ? 0 : there.HasStatus(CellStatusType.Coastal) || there.HasStatus(CellStatusType.Ground) ? OverLand : 1;

        static Vector4 Ink(float cover) => new(1, 1, 1, cover);
    }
}
