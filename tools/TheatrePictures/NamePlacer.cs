using System.Numerics;
using SkiaSharp;

namespace Zorvik.TheatrePictures;

/// <summary>A name that has found its place.</summary>
/// <param name="Outline">The letters in board units.</param>
/// <param name="Discs">The room that it takes, as a row of discs.</param>
sealed record PlacedName(Place Place, Lettering Lettering, SKPath Outline, Disc[] Discs)
{
    public bool IsLargePrint => Place.Rank <= 2 && Place.Kind != "base";
    public SKRect Bounds { get; } = Outline.Bounds;
}

readonly record struct Disc(Vector2 Centre, float Radius)
{
    public float Overlap(Disc other, float margin = 0) => MathF.Max(0, Radius + other.Radius + margin - Vector2.Distance(Centre, other.Centre));
}

/// <summary>
/// Finds room for every name: apart from each other, from the counters that will stand on bases and, where possible,
/// from hex numbers and shores.
/// </summary>
sealed class NamePlacer
{
    /// <summary>A counter covers most of its hex.</summary>
    const float CounterRadius = 7;
    /// <summary>Hex numbers stand near the upper corner.</summary>
    const float NumberHeight = 7;
    /// <summary>How much room names like to have between them.</summary>
    const float Air = 2.5f;

    readonly Geography geography;
    readonly Field land;
    readonly Disc[] counters;
    readonly List<PlacedName> placed = [];

    public NamePlacer(Geography geography)
    {
        this.geography = geography;
        land = Field.Cover(Frame.Around(geography.Clip, 2), geography.Land.Concat(geography.Lagoons));
        counters = [.. geography.Places.Where(place => place.Hex > 0)
            .Select(place => new Disc(geography.Board.Centre(place.Hex), CounterRadius)).Distinct()];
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
        select $"{placed[first].Place.Name} / {placed[second].Place.Name}";

    static bool IsPoint(Place place) => place.Align != "center" || place.Hex > 0;

    PlacedName Place(Place place)
    {
        var lettering = Lettering.For(place);
        using var outline = lettering.Outline(place.Name, out var extent);
        float turn = place.Angle * MathF.PI / 180;
        var along = new Vector2(MathF.Cos(turn), MathF.Sin(turn));

        var middle = Candidates(place, extent).MinBy(candidate => candidate.Cost + Cost(place, Discs(candidate.At, along, extent))).At;
        var stood = new SKPath();
        stood.AddPath(outline, new SKMatrix(along.X, -along.Y, middle.X, along.Y, along.X, middle.Y, 0, 0, 1));
        return new(place, lettering, stood, Discs(middle, along, extent));
    }

    IEnumerable<(Vector2 At, float Cost)> Candidates(Place place, Vector2 extent)
    {
        if (IsPoint(place))
        {
            bool counter = place.Hex > 0;
            var spot = counter ? geography.Board.Centre(place.Hex) : new Vector2(place.X, place.Y);
            // Beside a counter the first letter stands clear of the hex's side, too.
            float beside = counter ? Board.HexWidth / 2 + 0.8f : 1.6f, above = counter ? CounterRadius + 1 : 1.6f, reach = counter ? 8 : 6;
            for (float up = -reach; up <= reach; up += 0.5f)
                for (float gap = 0; gap <= 4; gap++)
                {
                    float cost = MathF.Abs(up) * 0.5f + gap * 1.5f;
                    yield return (spot + new Vector2(beside + gap + extent.X / 2, up), cost);
                    yield return (spot + new Vector2(-beside - gap - extent.X / 2, up), cost + 1);
                }
            for (float aside = -1; aside <= 1; aside += 0.25f)
                for (float gap = 0; gap <= 4; gap++)
                    foreach (int side in new[] { 1, -1 })
                        yield return (spot + new Vector2(aside * extent.X / 2, side * (above + gap + extent.Y / 2)), 3 + MathF.Abs(aside) * 2 + gap * 1.5f);
            yield break;
        }

        var text = new Vector2(place.Text![0], place.Text[1]);
        float range = place.Rank <= 2 ? 40 : 16;
        for (float y = -1; y <= 1; y += 0.125f)
            for (float x = -1; x <= 1; x += 0.125f)
                yield return (text + new Vector2(x, y) * range, new Vector2(x, y).Length() * range * 0.6f);
    }

    float Cost(Place place, Disc[] discs)
    {
        float cost = 0;
        foreach (var other in placed)
            cost += 60 * Overlap(discs, other.Discs) + 4 * Overlap(discs, other.Discs, Air);
        cost += (place.Rank <= 2 && place.Kind != "base" ? 2 : 12) * Overlap(discs, counters);

        float ground = 0, mixed = 0;
        foreach (var disc in discs)
        {
            float share = land.Sample(disc.Centre);
            ground += share;
            mixed += share * (1 - share);
            if (place.Rank > 2) cost += 1.6f * NumberOverlap(disc);
            cost += 20 * Outside(disc);
        }
        float average = ground / discs.Length;
        if (place.Kind == "land") return cost + 120 * (1 - average);
        if (IsPoint(place)) return cost + 2.4f * ground + 6 * mixed + 14 * average * (1 - average);
        if (place.IsWater) return cost + 60 * average;
        return cost + 22 * average * (1 - average) + 14 * mixed / discs.Length + 2 * average;
    }

    float NumberOverlap(Disc disc)
    {
        var nearest = geography.Board.NearestCentre(disc.Centre);
        var away = Vector2.Abs(disc.Centre - nearest - new Vector2(0, NumberHeight));
        return MathF.Max(0, 1.2f + disc.Radius - away.Y) * (away.X < 3 + disc.Radius ? 1 : 0);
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
