using System.Globalization;

namespace Zorvik.Pictures;

/// <summary>What stands between two commas: numbers or ranges, then words, each with a number of its own if one follows.</summary>
sealed class Entry
{
    readonly List<(float From, float To)> values = [];
    readonly Dictionary<string, float> options = [];

    public Entry(string text)
    {
        string? word = null;
        foreach (string token in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!TryRange(token, out var range)) options[word = token] = 1;
            else if (word == null) values.Add(range);
            else (options[word], word) = (range.From, null);
        }
    }

    public int Count => values.Count;
    public float From => values[0].From;
    public float To => values[0].To;
    public float this[int number] => values[number].From;
    public (float From, float To) Range(int number) => values[number];
    public bool Has(string word) => options.ContainsKey(word);
    public float Get(string word, float otherwise) => options.GetValueOrDefault(word, otherwise);

    static bool TryRange(string token, out (float From, float To) range)
    {
        int dash = token.IndexOf('-', 1);
        range = default;
        if (!float.TryParse(dash < 0 ? token : token[..dash], CultureInfo.InvariantCulture, out range.From)) return false;
        range.To = range.From;
        return dash < 0 || float.TryParse(token[(dash + 1)..], CultureInfo.InvariantCulture, out range.To);
    }
}

sealed record Line(string Keyword, string Text)
{
    public string[] Words => Text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
    public IEnumerable<Entry> Entries => Text.Split(',').Select(part => new Entry(part));
}

/// <summary>A ship class, an aircraft type or a scene: a name with lines below it.</summary>
sealed class Block(string name, float length, IEnumerable<Line> lines)
{
    public readonly List<Line> Lines = [.. lines];
    public string Name => name;

    /// <summary>In metres.</summary>
    public float Length => length;

    public bool IsSubmarine => Word("stern") == "taper";
    public bool Has(string keyword) => Lines.Any(line => line.Keyword == keyword);
    public IEnumerable<Line> All(string keyword) => Lines.Where(line => line.Keyword == keyword);
    public IEnumerable<Entry> Entries(string keyword) => All(keyword).SelectMany(line => line.Entries);
    public string Word(string keyword) => All(keyword).FirstOrDefault()?.Words[0] ?? "";
    public float Number(string keyword, int word = 0, float otherwise = 0) =>
        All(keyword).FirstOrDefault() is { } line ? float.Parse(line.Words[word], CultureInfo.InvariantCulture) : otherwise;

    /// <summary>How high a wing lies at that distance from the centre line.</summary>
    public float Rise(string keyword, float distance)
    {
        var points = Entries(keyword).ToList();
        int i = Math.Clamp(points.FindIndex(point => point.From >= distance), 1, points.Count - 1);
        var (a, b) = (points[i - 1], points[i]);
        return a[1] + (b[1] - a[1]) * Math.Clamp((distance - a.From) / (b.From - a.From), 0, 1);
    }
}

static class Script
{
    /// <summary>
    /// "like" copies other blocks, the later before the earlier; a keyword that a block has itself replaces all lines of that keyword.
    /// </summary>
    /// <param name="vocabulary">The keywords and words that somebody can paint. All others are mistakes.</param>
    public static Dictionary<string, Block> Read(string path, IEnumerable<string> vocabulary)
    {
        HashSet<string> known = [.. vocabulary, "none"];
        var blocks = new Dictionary<string, Block>();
        Block? block = null;
        HashSet<string> own = [];
        foreach (string text in File.ReadLines(path).Select(Uncommented).Where(line => line != ""))
        {
            if (text[0] != ' ')
            {
                string[] head = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                int like = Array.IndexOf(head, "like");
                float length = like != 1 && head.Length > 1 ? float.Parse(head[1], CultureInfo.InvariantCulture) : 0;
                block = new Block(head[0], length, []);
                if (like > 0)
                    foreach (string other in head[(like + 1)..])
                    Copy(blocks.TryGetValue(other, out var model) ? model.Lines : throw Mistake(block, other), block);
                blocks.Add(block.Name, block);
                own = [];
                continue;
            }
            var words = text.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            // Keywords may begin with a number, as guns do.
            var named = words.Length == 1 ? [] : words[1].Split([' ', ',']).Where(word => word != "" && char.IsLetter(word[0]));
            if (named.Prepend(words[0]).FirstOrDefault(word => !known.Contains(word)) is { } unknown) throw Mistake(block!, unknown);
            if (own.Add(words[0])) block!.Lines.RemoveAll(line => line.Keyword == words[0]);
            if (words.Length == 1 || words[1] != "none") block!.Lines.Add(new Line(words[0], words.Length > 1 ? words[1] : ""));
        }
        return blocks;

        FormatException Mistake(Block at, string word) => new($"{Path.GetFileName(path)}, {at.Name}: nobody knows \"{word}\".");
    }

    static void Copy(List<Line> lines, Block to)
    {
        var keywords = lines.Select(line => line.Keyword).ToHashSet();
        to.Lines.RemoveAll(line => keywords.Contains(line.Keyword));
        to.Lines.AddRange(lines);
    }

    /// <summary>A comment begins with "# "; a colour has no space after its sign.</summary>
    static string Uncommented(string line)
    {
        int at = line.StartsWith('#') ? 0 : line.IndexOf("# ", StringComparison.Ordinal);
        return (at < 0 ? line : line[..at]).TrimEnd();
    }
}
