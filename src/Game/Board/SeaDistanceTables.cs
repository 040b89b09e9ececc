using System.Globalization;

namespace Zorvik;

/// <summary>
/// The sea distances that come with the program, for two of the theatres. tools/SeaDistances works them out from the
/// maps.
/// </summary>
/// <remarks>
/// The tables' names are not those of the map types, so no look-up during play ever meets an entry. That is meant to be:
/// a stored distance would pass over the maps' own rules, the caller's bound and whatever lies in the force's way.
/// </remarks>
static class SeaDistanceTables
{
    const string File = "SeaDistances.txt";

    static readonly Lazy<Dictionary<string, Dictionary<string, int>>> tables = new(Read);

    /// <summary>A copy of a table, by the keys of the sea-distance cache.</summary>
    public static Dictionary<string, int> Copy(string name) => new(tables.Value[name], StringComparer.Ordinal);

    // A heading such as "SWPacific 5436 CV" names table, destination and carriers. In the lines below it, the distances
    // of a run of hexes follow the number of its first hex.
    static Dictionary<string, Dictionary<string, int>> Read()
    {
        var read = new Dictionary<string, Dictionary<string, int>>();
        using var file = new StreamReader(typeof(SeaDistanceTables).Assembly.GetManifestResourceStream(File)!);
        string[] heading = [];
        while (file.ReadLine() is { } line)
        {
            string[] words = line.Split(' ');
            if (char.IsLetter(line[0]))
            {
                heading = words;
                read.TryAdd(heading[0], new Dictionary<string, int>(StringComparer.Ordinal));
                continue;
            }

            int start = Number(words[0]);
            foreach (string distance in words.Skip(1))
            {
                string[] key = [heading[0], heading[1], $"{start++}", .. heading.Skip(2)];
                read[heading[0]][string.Join(Constants.Separator, key)] = Number(distance);
            }
        }
        return read;
    }

    static int Number(string digits) => int.Parse(digits, CultureInfo.InvariantCulture);
}
