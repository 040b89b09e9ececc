namespace Zorvik.Music;

/// <summary>The table of finished pieces in the readme.</summary>
static class Table
{
    const string Heading = "## The recordings\n";

    /// <summary>Whether all pieces can be heard without a fault. Those that have one are named, too.</summary>
    public static bool Write(List<Score> scores, string folder, string page)
    {
        var pieces = scores.AsParallel().AsOrdered().WithDegreeOfParallelism(2).Select(score =>
        {
            string file = Path.Combine(folder, score.Name + ".ogg");
            var recording = Recording.Load(file);
            return (score.Name, recording.Seconds, new FileInfo(file).Length, Heard: new Hearing(recording));
        }).ToList();

        string[] rows =
        [
            "| piece | length | loudness | peak | size |",
            "| --- | --- | --- | --- | --- |",
            .. pieces.Select(piece => $"| `{piece.Name}` | {Length(piece.Seconds)} | {piece.Heard.Loudness:0.0} LUFS | {piece.Heard.TruePeak:0.0} dBFS | {Size(piece.Length)} |"),
            $"| all {pieces.Count} | {Length(pieces.Sum(piece => piece.Seconds))} | | | {Size(pieces.Sum(piece => piece.Length))} |",
        ];
        string text = File.ReadAllText(page);
        int from = text.IndexOf(Heading, StringComparison.Ordinal);
        if (from < 0) throw new FormatException($"{page} has no heading \"{Heading.Trim()}\".");
        int start = text.IndexOf("| piece |", from, StringComparison.Ordinal), end = text.IndexOf("\n\n", start, StringComparison.Ordinal);
        File.WriteAllText(page, text[..start] + string.Join('\n', rows) + text[end..]);

        var faults = pieces.SelectMany(piece => piece.Heard.Faults().Select(fault => $"{piece.Name}: {fault}")).ToList();
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0;
    }

    static string Length(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:00}";
    static string Size(long bytes) => $"{bytes / 1e6:0.0} MB";
}
