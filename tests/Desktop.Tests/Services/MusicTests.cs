/*
 * Runs a game's music in a headless scene, without waiting in real time, and writes down when each
 * piece starts. MusicOf supplies the playlist and MusicManager plays it through the SoundSource on
 * its node. Ticks go on until the first piece returns; then the order, the number and the timing
 * of the pieces are checked.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class MusicTests
{
    static readonly string bundle = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.SoundBundleName);

    /// <summary>A player's game as far as its music is concerned.</summary>
    sealed class MusicOf(SideType player) : SceneMusic
    {
        /// <summary>
        /// Ignores the side it is given, so the player's music is used whichever side the scene
        /// asks about.
        /// </summary>
        protected override List<string> MusicPlayList(SideType side) => MusicOfGame(player);
    }

    [TearDown]
    public void Leave() => GD.Clear();

    static IEnumerable<ScenarioTitle> Titles() =>
        Scenario.ListOfScenariosAvailabaleToThePlayer().Select(scenario => scenario.title);

    [Test]
    public void EachSideHearsItsOwnMarches([ValueSource(nameof(Titles))] ScenarioTitle title, [Values(SideType.US, SideType.Japanese)] SideType player)
    {
        var host = new HeadlessHost();
        Stage.Open(host.Scene);
        GD.NewGame(Scenario.BuildScenario(title)!);
        var source = new Node("Player", host.Scene.World).Add<MusicManager>().Node;
        new Node("Music", host.Scene.World).Add(new MusicOf(player));

        var heard = new List<(string Name, double Start)>();
        // Ends when the newest piece has the name of the first, so the list holds one full round
        // plus that repeat.
        while (heard.Count < 2 || heard[^1].Name != heard[0].Name)
        {
            host.Scene.Tick(0.25f);
            if (heard.LastOrDefault().Name != MusicManager.Instance.currentAudioClip) heard.Add((MusicManager.Instance.currentAudioClip, host.Scene.Time));
            Assert.That(source.Get<SoundSource>()!.IsPlaying, Is.True, $"a gap after {heard[^1].Name}");
        }

        string land = player == SideType.Japanese ? "JAP" : title is ScenarioTitle.IndianOcean or ScenarioTitle.Ceylon ? "CW" : "USA";
        // The last three are the two CMN pieces and the repeated first march. With 12 marches, 15
        // pieces are heard.
        var marches = heard.SkipLast(3).Select(piece => piece.Name).ToList();
        Assert.That(marches, Has.Count.EqualTo(land switch { "USA" => 12, "JAP" => 8, _ => 5 }).And.Unique.And.All.StartsWith(land));
        Assert.That(heard.Skip(marches.Count).Select(piece => piece.Name),
            Is.EqualTo(["CMN_Prepared_For_Action", "CMN_Commander_of_the_Fleet", marches[0]]));
        // A start is noticed up to one tick of 0.25 late, which the tolerance of 0.5 covers. The
        // final repeat has no successor and isn't measured.
        foreach (var (piece, next) in heard.Zip(heard.Skip(1)))
            Assert.That(next.Start - piece.Start, Is.EqualTo(AM.LoadResourceFromBundle<Sound>(bundle, piece.Name)!.Length).Within(0.5), piece.Name);
    }
}
