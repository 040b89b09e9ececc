namespace Zorvik;

/// <summary>
/// Hexes as the maps write them: "2782+3 4046" is 2782, 2783, 2784, which lie side by side going west, then 4046.
/// </summary>
static class HexRuns
{
    public static List<NSRange> Parse(string text)
    {
        var runs = new List<NSRange>();
        foreach (var part in text.AsSpan().SplitAny(' ', '\n', '\r'))
        {
            var run = text.AsSpan(part);
            if (run.IsEmpty) continue;

            int plus = run.IndexOf('+');
            runs.Add(plus < 0
                ? new NSRange(uint.Parse(run), 1)
                : new NSRange(uint.Parse(run[..plus]), uint.Parse(run[(plus + 1)..])));
        }
        return runs;
    }

    public static List<int> Hexes(string text)
    {
        var hexes = new List<int>();
        foreach (var run in Parse(text)) hexes.AddRange(Hexes(run));
        return hexes;
    }

    public static IEnumerable<int> Hexes(NSRange run) => Enumerable.Range((int)run.location, (int)run.length);

    /// <summary>A value for each hex: "3965+2=19 3967=21".</summary>
    public static Dictionary<int, int> Values(string text)
    {
        var values = new Dictionary<int, int>();
        foreach (string entry in text.Split([' ', '\n']))
        {
            int equals = entry.IndexOf('=');
            foreach (int hex in Hexes(entry[..equals])) values[hex] = int.Parse(entry[(equals + 1)..]);
        }
        return values;
    }
}
