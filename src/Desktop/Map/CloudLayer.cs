using System.Numerics;
using System.Runtime.InteropServices;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// The clouds of one kind of weather over the map. They are one endless picture, which lies over the whole board. The hexes with that
/// weather show it, and it fades away inside those around: so a front is one cloud, with edges as ragged as its picture.
/// </summary>
public sealed class CloudLayer(HexGridView map, WeatherType type) : HexLayer(painter => Paint(painter, map, type), static () => Daylight.Now.Clouds)
{
    /// <summary>The pictures show so much more than what repeats, in world units, that no hex lies across their edge.</summary>
    const float Overlap = 20;

    const int Sides = 6;

    /// <summary>How much of a hex, around its middle, shows no weather but its own.</summary>
    const float Core = 0.35f;

    /// <summary>How thick clouds are where coasts must be seen through them.</summary>
    const float OverLand = 0.75f;

    /// <summary>The corners of a hex, clockwise from north, then those of its core.</summary>
    static readonly Vector3[] points = [.. HexMetrics.corners[..Sides], .. HexMetrics.corners[..Sides].Select(corner => corner * Core)];

    static readonly int[] core = [6, 7, 8, 6, 8, 9, 6, 9, 10, 6, 10, 11];

    /// <summary>Null for clear weather.</summary>
    public static Picture? CloudsOf(WeatherType type) => AM.LoadResource<Picture>(PathData.PathToMap($"{type}Cover"));

    /// <summary>After how many world units the picture repeats. Streaks of rain need it sharper than clouds, so it shows less.</summary>
    static float PeriodOf(WeatherType type) => type == WeatherType.Cloud ? 140 : 70;

    /// <summary>Has the picture decoded while the map is built.</summary>
    protected override void OnCreate() => CloudsOf(type);

    static void Paint(Painter painter, HexGridView map, WeatherType type)
    {
        var clouds = CloudsOf(type);
        map.ForEachView(view => Paint(painter, clouds, view, type));
    }

    static void Paint(Painter painter, Picture? clouds, HexCellView view, WeatherType type)
    {
        Span<Vector4> colours = stackalloc Vector4[points.Length];
        Colour(colours, view.GetCell()!, type);
        var triangles = Cloudy(colours);
        if (triangles.Count == 0) return;

        float period = PeriodOf(type);
        var corner = view.Centre - new Vector2(HexMetrics.outerRadius);
        var picture = new Vector2(MathF.Floor(corner.X / period), MathF.Floor(corner.Y / period)) * period;
        Span<Vector3> placed = stackalloc Vector3[points.Length];
        Span<Vector2> places = stackalloc Vector2[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            placed[i] = view.localPosition + points[i];
            places[i] = (new Vector2(placed[i].X, placed[i].Z) - picture) / (period + Overlap);
        }

        painter.Triangles(clouds, placed, colours, CollectionsMarshal.AsSpan(triangles), places);
    }

    static void Colour(Span<Vector4> colours, HexCell cell, WeatherType type)
    {
        float here = Cover(cell);
        colours.Fill(new(1, 1, 1, here));
        for (int i = 0; i < Sides; i++)
        {
            // A cloud that ends at a corner has half faded away there, and wholly where the map ends.
            float mean = (here + Cover(cell.GetNeighbor((i + Sides - 1) % Sides)) + Cover(cell.GetNeighbor(i))) / 3;
            colours[i].W = MathF.Max(0, mean);
        }

        float Cover(HexCell? there)
        {
            if (there == null) return float.NegativeInfinity;
            if (there.view?.GetWeather()?.Type != type) return 0;

            // Streaks of full strength would catch the eye before any counter.
            if (type == WeatherType.Rain) return OverLand;
            return there.HasStatus(CellStatusType.Coastal) || there.HasStatus(CellStatusType.Ground) ? OverLand : 1;
        }
    }

    /// <summary>The triangles with something to see. Clear ones would cost as much time as clouds.</summary>
    static List<int> Cloudy(ReadOnlySpan<Vector4> colours)
    {
        List<int> triangles = colours[Sides].W > 0 ? [.. core] : [];
        for (int i = 0, next = 1; i < Sides; i++, next = (i + 1) % Sides)
            if (colours[i].W + colours[next].W + colours[Sides].W > 0) triangles.AddRange([i, next, i + Sides, i + Sides, next, next + Sides]);
        return triangles;
    }
}
