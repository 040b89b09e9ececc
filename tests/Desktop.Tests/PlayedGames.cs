using System.Formats.Tar;
using System.IO.Compression;

namespace Zorvik.Tests;

/// <summary>Saves from the hours at which tests look at a game. So what lies on the map then doesn't hang on each rule of the war, and nobody
/// waits until it has been played. A game that isn't among them is played.</summary>
[SetUpFixture]
public sealed class PlayedGames
{
    [OneTimeSetUp]
    public void Read()
    {
        var games = new Dictionary<string, string>();
        using var file = File.OpenRead(Path.Combine(TestContext.CurrentContext.TestDirectory, "Files", "PlayedGames.tar.br"));
        using var archive = new TarReader(new BrotliStream(file, CompressionMode.Decompress));
        while (archive.GetNextEntry() is { } entry) games[Path.GetFileNameWithoutExtension(entry.Name)] = new StreamReader(entry.DataStream!).ReadToEnd();
        GameOnScreen.PlayedBefore = game => games.GetValueOrDefault($"{game.Title} {game.Player} {game.Seed} {game.Until} {game.Options}".TrimEnd());
    }

    [OneTimeTearDown]
    public void Forget() => GameOnScreen.PlayedBefore = null;
}
