namespace Zorvik;

/// <summary>
/// Hexes as the maps write them: "2782+3 4046" is 2782, 2783, 2784, which lie side by side going west, then 4046.
/// </summary>
static class HexRuns
{
    public static string[] Split(string text) => text.Split([' ', '\n']);

    public static List<NSRange> Parse(string text) => [.. Split(text).Select(ParseRun)];

    static NSRange ParseRun(string run)
    {
        int plus = run.IndexOf('+');
        return plus < 0
            ? new NSRange(uint.Parse(run), 1)
            : new NSRange(uint.Parse(run[..plus]), uint.Parse(run[(plus + 1)..]));
    }

    public static IEnumerable<int> Hexes(string text) => Parse(text).SelectMany(Hexes);

    public static IEnumerable<int> Hexes(NSRange run) => Enumerable.Range((int)run.location, (int)run.length);

    /// <summary>A value for each hex: "3965+2=19 3967=21".</summary>
    public static Dictionary<int, int> Values(string text)
    {
        var values = new Dictionary<int, int>();
        foreach (string entry in Split(text))
        {
            int equals = entry.IndexOf('=');
            foreach (int hex in Hexes(entry[..equals])) values[hex] = int.Parse(entry[(equals + 1)..]);
        }
        return values;
    }
}
