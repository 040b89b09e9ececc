/*
 * Unpacks the archive of older saves once, when the class is first used, and serves each game's
 * text by its scenario; a file name that is no ScenarioTitle makes that first use fail.
 */
using System.Formats.Tar;
using System.IO.Compression;

namespace Zorvik.Tests;

/// <summary>A game of each scenario from the last program that wrote no digest.</summary>
static class OlderGames
{
    static readonly Dictionary<ScenarioTitle, string> games = Read();

    public static IEnumerable<ScenarioTitle> Titles => games.Keys;

    public static string Of(ScenarioTitle title) => games[title];

    static Dictionary<ScenarioTitle, string> Read()
    {
        using var file = File.OpenRead(Path.Combine(TestContext.CurrentContext.TestDirectory, "Files", "OlderGames.tar.gz"));
        using var archive = new TarReader(new GZipStream(file, CompressionMode.Decompress));
        var read = new Dictionary<ScenarioTitle, string>();
        // The text is read at once, because the unzipped stream can't go back after the next
        // entry.
        while (archive.GetNextEntry() is { } entry)
            read[Enum.Parse<ScenarioTitle>(Path.GetFileNameWithoutExtension(entry.Name))] = new StreamReader(entry.DataStream!).ReadToEnd();
        return read;
    }
}
