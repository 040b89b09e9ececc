using System.IO.Compression;

namespace Zorvik.Tests;

/// <summary>Saves from the hours at which tests look at a game. So what lies on the map then doesn't hang on each rule of the war, and nobody
/// waits until it has been played. A game that isn't among them is played each time. <c>dotnet test tests/Desktop.Tests -e KEEP_GAMES=yes</c>
/// puts it there.</summary>
[SetUpFixture]
public sealed class PlayedGames
{
    static string FileOfGames => Path.Combine(SourceCode.Root(), "tests", "Desktop.Tests", "Files", "PlayedGames.zip");

    [OneTimeSetUp]
    public void Read()
    {
        using var archive = ZipFile.OpenRead(FileOfGames);
        var games = archive.Entries.ToDictionary(static entry => Path.GetFileNameWithoutExtension(entry.Name), static entry => new StreamReader(entry.Open()).ReadToEnd());
        bool keepsGames = Environment.GetEnvironmentVariable("KEEP_GAMES") != null;
        GameOnScreen.PlayedBefore = game =>
        {
            string name = $"{game.Title} {game.Player} {game.Seed} {game.Until} {game.Options}".TrimEnd();
            if (keepsGames && game.Until != null && !games.ContainsKey(name)) games[name] = Keep(game, name);
            return games.GetValueOrDefault(name);
        };
    }

    /// <summary>As the player's phase begins. What the program itself saves soon after is from amid it, and tests would miss the beginning.</summary>
    static string Keep(OpenedGame game, string name)
    {
        game.Request();
        string save = FileManager.PathForSaveSlot(GD.shared.saveSlot1P);
        using var archive = ZipFile.Open(FileOfGames, ZipArchiveMode.Update);
        archive.CreateEntryFromFile(save, $"{name}.xml", CompressionLevel.SmallestSize);
        return File.ReadAllText(save);
    }

    [OneTimeTearDown]
    public void Forget() => GameOnScreen.PlayedBefore = null;
}
