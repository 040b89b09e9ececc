using System.IO.Compression;

namespace Zorvik.Tests;

/// <summary>Saves from the hours at which tests look at a game. So what lies on the map then doesn't hang on each rule of the war, and nobody
/// waits until it has been played. A game that isn't among them is played.</summary>
/// <remarks>To add one, start the program with <c>--scenario</c>, <c>--side</c>, <c>--seed</c> and <c>--until</c>, and put its <c>1-GameData.xml</c> into
/// the archive, named like the others.</remarks>
[SetUpFixture]
public sealed class PlayedGames
{
    [OneTimeSetUp]
    public void Read()
    {
        using var archive = ZipFile.OpenRead(Path.Combine(TestContext.CurrentContext.TestDirectory, "Files", "PlayedGames.zip"));
        var games = archive.Entries.ToDictionary(static entry => Path.GetFileNameWithoutExtension(entry.Name), static entry => new StreamReader(entry.Open()).ReadToEnd());
        GameOnScreen.PlayedBefore = game => games.GetValueOrDefault($"{game.Title} {game.Player} {game.Seed} {game.Until} {game.Options}".TrimEnd());
    }

    [OneTimeTearDown]
    public void Forget() => GameOnScreen.PlayedBefore = null;
}
