using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>A name that has found its place.</summary>
/// <param name="Outline">The letters in board units, and the dot of a town.</param>
/// <param name="Discs">The room that it takes, as a row of discs.</param>
sealed record PlacedName(Place Place, Lettering Lettering, Vector2 Middle, SKPath Outline, Disc[] Discs)
{
    /// <summary>-1 where it ends beside what it names, 1 where it begins there, 0 where it stands around its middle: names of other
    /// languages are longer or shorter.</summary>
    public int Side => Place.Angle != 0 || Place is { Align: "center", Hex: 0 } || MathF.Abs(Middle.X - Place.X) < 0.3f * Bounds.Width ? 0 : MathF.Sign(Middle.X - Place.X);

    public bool IsLargePrint => Place.Rank <= 2 && Place.Kind != "base";
    public SKRect Bounds { get; } = Outline.Bounds;
}

readonly record struct Disc(Vector2 Centre, float Radius)
{
    public float Overlap(Disc other, float margin = 0) => MathF.Max(0, Radius + other.Radius + margin - Vector2.Distance(Centre, other.Centre));
}

/// <summary>
/// Finds room for every name: close to what it names, apart from the other names, and clear of hex numbers, counters,
/// shores and reefs wherever that can be had.
/// </summary>
sealed class NamePlacer
{
    /// <summary>How much room names like to have between them, and between themselves and what they name.</summary>
    const float Air = 2.5f, Gap = 0.9f;
    /// <summary>What a square unit of other print under the letters costs; a unit away from the best place costs about 1.</summary>
    const float Hiding = 40;
    const float TownRadius = 0.6f;

    readonly Geography geography;
    readonly Field land, clutter;
    readonly List<PlacedName> placed = [];

    public NamePlacer(Geography geography, HexGrid board)
    {
        this.geography = geography;
        land = Field.Cover(Frame.Around(geography.Clip, 2), geography.Land.Concat(geography.Lagoons));
        clutter = Clutter.Draw(geography, board);
    }

    public IReadOnlyList<PlacedName> PlaceAll()
    {
        // Names that follow a coast or fill a sea have the least choice, then the important ones.
        foreach (var place in geography.Places.Where(place => place.Text != null)
            .OrderBy(place => IsPoint(place) ? place.Rank : 0).ThenBy(place => place.Rank))
            placed.Add(Place(place));

        // Those that came first now make room for the others.
        for (int i = 0; i < placed.Count; i++)
        {
            var place = placed[0].Place;
            placed.RemoveAt(0);
            placed.Add(Place(place));
        }
        return placed;
    }

    /// <summary>Pairs of names that touch, for the tool's report.</summary>
    public IEnumerable<string> Crossings() =>
        from first in Enumerable.Range(0, placed.Count)
        from second in Enumerable.Range(first + 1, placed.Count - first - 1)
        where Overlap(placed[first].Discs, placed[second].Discs) > 0.1f
        select $"{placed[first].Place.Name} / {placed[second].Place.Name}".Replace('\n', ' ');

    static bool IsPoint(Place place) => place.Align != "center" || place.Hex > 0;

    PlacedName Place(Place place)
    {
        var lettering = Lettering.For(place);
        using var outline = lettering.Outline(place.Name, out var letters);
        var extent = new Vector2(2 * letters.Max(letter => letter.Right), lettering.Height(place.Name));
        var turn = Matrix3x2.CreateRotation(place.Angle * MathF.PI / 180);
        var along = Vector2.TransformNormal(Vector2.UnitX, turn);
        var ink = Sample(letters, step: lettering.Size / 5).Select(point => Vector2.Transform(point, turn)).ToArray();
        float share = lettering.Size * lettering.Size / 25;

        var middle = Vector2.Zero;
        float least = float.MaxValue;
        foreach (var (at, away) in IsPoint(place) ? Beside(place, extent) : Near(place))
        {
            float cost = away;
            if (cost < least) cost += Hidden(at);
            if (cost < least) cost += Crowd(place, Discs(at, along, extent));
            if (cost >= least) continue;

            least = cost;
            middle = at;
        }
        var stood = new SKPath();
        stood.AddPath(outline, new SKMatrix(along.X, -along.Y, middle.X, along.Y, along.X, middle.Y, 0, 0, 1));
        // Turning like the letters' outlines, or Skia takes these for holes.
        if (place.IsTown) stood.AddCircle(place.X, place.Y, TownRadius, SKPathDirection.CounterClockwise);
        return new(place, lettering, middle, stood, Discs(middle, along, extent));

        float Hidden(Vector2 at)
        {
            float sum = 0;
            foreach (var point in ink) sum += clutter.Nearest(at + point);
            return Hiding * share * sum;
        }
    }

    static IEnumerable<Vector2> Sample(SKRect[] letters, float step) =>
        from letter in letters
        let columns = 1 + (int)(letter.Width / step)
        let rows = 1 + (int)(letter.Height / step)
        from column in Enumerable.Range(0, columns + 1)
        from row in Enumerable.Range(0, rows + 1)
        select new Vector2(letter.Left + letter.Width * column / columns, letter.Top + letter.Height * row / rows);

    /// <summary>Anywhere around the counter, the island or the town, as close as air allows.</summary>
    IEnumerable<(Vector2 At, float Cost)> Beside(Place place, Vector2 extent)
    {
        var named = Named(place);
        Vector2 low = named.Aggregate(Vector2.Min), high = named.Aggregate(Vector2.Max);
        var middle = place.Hex > 0 ? geography.Board.Centre(place.Hex) : new(place.X, place.Y);
        var half = extent / 2;
        var reach = half + new Vector2(5);
        for (float y = low.Y - reach.Y; y <= high.Y + reach.Y; y += 0.5f)
            for (float x = low.X - reach.X; x <= high.X + reach.X; x += 0.5f)
            {
                var at = new Vector2(x, y);
                float gap = named.Min(point => Vector2.Max(Vector2.Abs(point - at) - half, Vector2.Zero).Length());
                bool onWantedSide = place.Align == "right" ? x < middle.X : x > middle.X;
                yield return (at, 2 * MathF.Abs(gap - Gap) + 0.3f * MathF.Abs(y - middle.Y) + 0.1f * MathF.Abs(x - middle.X) + (onWantedSide ? 0 : 1));
            }
    }

    /// <summary>The outline of what a name belongs to.</summary>
    Vector2[] Named(Place place)
    {
        var spot = new Vector2(place.X, place.Y);
        if (place.Hex > 0)
        {
            // Beside a counter the first letter stands clear of the hex's side, too.
            var centre = geography.Board.Centre(place.Hex);
            var room = new Vector2(Board.HexWidth / 2, Clutter.Counter.Bottom);
            return [.. from x in Enumerable.Range(-4, 9) from y in Enumerable.Range(-4, 9) select centre + room * new Vector2(x, y) / 4];
        }
        if (place.IsTown) return [spot];

        var shapes = geography.Lagoons.Concat(geography.Land).Where(area => SKRect.Inflate(area.Bounds, 6, 6).Contains(spot.X, spot.Y)).ToArray();
        var named = shapes.FirstOrDefault(area => area.Path.Contains(spot.X, spot.Y))
            ?? shapes.MinBy(area => Points(area).Min(point => Vector2.Distance(point, spot)));
        return named == null ? [spot] : [.. Points(named)];

        static IEnumerable<Vector2> Points(Area area) => area.Rings[0].Chunk(2).Select(point => new Vector2(point[0], point[1]));
    }

    /// <summary>Names with a place of their own on the chart may move a little.</summary>
    static IEnumerable<(Vector2 At, float Cost)> Near(Place place)
    {
        var text = new Vector2(place.Text![0], place.Text[1]);
        var (range, reluctance) = place.Rank <= 2 ? (40, 0.6f) : (16, 1.2f);
        for (int y = -range; y <= range; y++)
            for (int x = -range; x <= range; x++)
                yield return (text + new Vector2(x, y), reluctance * new Vector2(x, y).Length());
    }

    float Crowd(Place place, Disc[] discs)
    {
        float cost = 0;
        foreach (var other in placed)
            cost += 60 * Overlap(discs, other.Discs) + 4 * Overlap(discs, other.Discs, Air);

        float ground = 0;
        foreach (var disc in discs)
        {
            ground += land.Nearest(disc.Centre);
            cost += 20 * Outside(disc);
        }
        ground /= discs.Length;
        return cost + (place.Kind == "land" ? 120 * (1 - ground) : (place.IsWater ? 60 : 4) * ground);
    }

    float Outside(Disc disc)
    {
        float[] board = geography.Bounds;
        float beyond = MathF.Max(MathF.Max(board[0] - disc.Centre.X, disc.Centre.X - board[2]), MathF.Max(board[1] - disc.Centre.Y, disc.Centre.Y - board[3]));
        return MathF.Max(0, beyond + disc.Radius);
    }

    static float Overlap(Disc[] discs, Disc[] others, float margin = 0)
    {
        float sum = 0;
        foreach (var disc in discs)
            foreach (var other in others)
                sum += disc.Overlap(other, margin);
        return sum;
    }

    static Disc[] Discs(Vector2 middle, Vector2 along, Vector2 extent)
    {
        float radius = extent.Y * 0.68f, half = MathF.Max(0, extent.X / 2 - radius * 0.6f);
        int count = 1 + (int)MathF.Ceiling(2 * half / radius);
        var discs = new Disc[count];
        for (int i = 0; i < count; i++)
            discs[i] = new(middle + along * (count == 1 ? 0 : half * (2f * i / (count - 1) - 1)), radius);
        return discs;
    }
}
