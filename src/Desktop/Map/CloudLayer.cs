using System.Numerics;
using System.Runtime.InteropServices;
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

    const int Sides = 6;

    /// <summary>How much of a hex, around its middle, shows no weather but its own.</summary>
    const float Core = 0.35f;

    /// <summary>How thick clouds are where coasts must be seen through them.</summary>
    const float OverLand = 0.75f;

    /// <summary>The corners of a hex, clockwise from north, then those of its core.</summary>
    static readonly Vector3[] points = [.. HexMetrics.corners[..Sides], .. HexMetrics.corners[..Sides].Select(corner => corner * Core)];

    static readonly int[] core = [6, 7, 8, 6, 8, 9, 6, 9, 10, 6, 10, 11];

    static readonly Vector4 moonlight = new(0.66f, 0.74f, 0.84f, 1);

    /// <summary>Null for clear weather.</summary>
    public static Picture? CloudsOf(WeatherType type) => AM.LoadResource<Picture>(PathData.PathToMap($"{type}Cover"));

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

        // A cloud that ends at a corner has half faded away there.
        Span<Vector4> colours = stackalloc Vector4[points.Length];
        colours.Fill(new(1, 1, 1, here));
        for (int i = 0; i < Sides; i++) colours[i].W = MathF.Sqrt((here + around[(i + Sides - 1) % Sides] + around[i]) / 3);

        var corner = view.Centre - new Vector2(HexMetrics.outerRadius);
        var picture = new Vector2(MathF.Floor(corner.X / Period), MathF.Floor(corner.Y / Period)) * Period;
        Span<Vector3> placed = stackalloc Vector3[points.Length];
        Span<Vector2> places = stackalloc Vector2[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            placed[i] = view.localPosition + points[i];
            places[i] = (new Vector2(placed[i].X, placed[i].Z) - picture) / Shown;
        }

        // Nothing is drawn where the sky is clear: it would cost as much as clouds.
        List<int> triangles = here > 0 ? [.. core] : [];
        for (int i = 0, next = 1; i < Sides; i++, next = (i + 1) % Sides)
            if (colours[i].W + colours[next].W > 0) triangles.AddRange([i, next, i + Sides, i + Sides, next, next + Sides]);
        painter.Triangles(clouds, placed, colours, CollectionsMarshal.AsSpan(triangles), places);

        float Cover(HexCell? there) =>
            there?.view?.GetWeather()?.Type != type ? 0 : there.HasStatus(CellStatusType.Coastal) || there.HasStatus(CellStatusType.Ground) ? OverLand : 1;
    }
}
