using System.Globalization;
using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>A wing or tailplane from above: for each distance from the centre line where it begins and ends.</summary>
sealed class Plan
{
    readonly List<(float Out, float Front, float Back)> stations;

    public Plan(Line line)
    {
        var entries = line.Entries.ToList();
        Round = entries[^1].Get("round", 0.35f);
        if (line.Words.Contains("oval"))
        {
            // "root chord, oval, half span, the tip's place, fullness"
            var (front, back) = entries[0].Range(0);
            float[] oval = [.. line.Words[2..].Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            float tip = oval[0], axis = oval[1], full = oval.Length > 2 ? oval[2] : 2;
            stations = [.. Enumerable.Range(0, 41).Select(i =>
            {
                float t = MathF.Sin(i / 40f * MathF.PI / 2), part = MathF.Pow(MathF.Max(0, 1 - MathF.Pow(t, full)), 1 / full);
                return (tip * t, axis - (axis - front) * part, axis + (back - axis) * part);
            })];
            Round = 0.05f;
        }
        else stations = [.. entries.Select(entry => (entry.From, entry.Range(1).From, entry.Range(1).To))];
    }

    public float Round { get; }
    public float Tip => stations[^1].Out;

    public (float Front, float Back) At(float distance)
    {
        for (int i = 1; i < stations.Count; i++)
        {
            var (a, b) = (stations[i - 1], stations[i]);
            if (distance > b.Out) continue;
            float t = (distance - a.Out) / MathF.Max(0.01f, b.Out - a.Out);
            return (a.Front + (b.Front - a.Front) * t, a.Back + (b.Back - a.Back) * t);
        }
        return (stations[^1].Front, stations[^1].Back);
    }

    public SKPath Half(int side) => Pen.Closed(
        [(stations[0].Front, 0), .. stations.Select(s => (s.Front, side * s.Out)),
         .. stations.AsEnumerable().Reverse().Select(s => (s.Back, side * s.Out)), (stations[0].Back, 0)]);
}
