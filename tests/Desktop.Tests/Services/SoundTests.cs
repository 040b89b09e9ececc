/*
 * Plays sounds through SoundManager and MusicManager and checks when effects end, how a play list
 * moves on and when the menu theme is heard. One tone is copied under two names into the sound
 * bundle before the first test and deleted after the last. Each test gets a new scene with both
 * managers and moves time on by running the host; waiting times are fractions of the tone's
 * length. The test with a whole game runs the host of that game instead.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class SoundTests
{
    static readonly string bundle = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.SoundBundleName);
    static readonly string[] names = ["Test_Bell", "Test_March"];

    HeadlessHost host = null!;
    float length;

    [OneTimeSetUp]
    public void BringSounds()
    {
        Directory.CreateDirectory(bundle);
        // Both names hold the same tone, so the length read from one fits the other. Overwriting
        // lets a file left behind by a broken run be replaced.
        foreach (string name in names)
            File.Copy(PathUtil.Combine(TestContext.CurrentContext.TestDirectory, "tone.ogg"), PathUtil.Combine(bundle, name + ".ogg"), overwrite: true);
    }

    [OneTimeTearDown]
    public void RemoveSounds()
    {
        foreach (string name in names) File.Delete(PathUtil.Combine(bundle, name + ".ogg"));
    }

    [SetUp]
    public void OpenScene()
    {
        // GE hands out shared event objects, so the one used by an earlier test is removed before
        // the new scene is built.
        GE.Remove<RuntimeGameEvent>();
        host = new();
        Stage.Open(host.Scene);
        new Node("Sounds", host.Scene.World).Add<SoundManager>();
        new Node("Music", host.Scene.World).Add<MusicManager>();
        length = MusicManager.Instance.LoadAudioClip("Test_Bell")!.Length;
    }

    static bool IsHeard(AudioPlayer player) => player.Node.Get<SoundSource>()!.IsPlaying;

    void Wait(float seconds) => host.Run(TimeSpan.FromSeconds(seconds));

    [Test]
    public void AnEffectEndsWhenItsTimeIsOver()
    {
        SoundManager.Instance.PlayAudioClip("Test_Bell", length / 2);
        // At 0.6 of the length the tone itself would still sound, so silence here comes from the
        // limit of one half.
        Wait(length * 0.6f);
        Assert.That(IsHeard(SoundManager.Instance), Is.False);

        // The second call has no limit. If the first one's limit still counted, the sound would be
        // gone at 0.6 of the length.
        SoundManager.Instance.PlayAudioClip("Test_Bell", length / 2);
        SoundManager.Instance.PlayAudioClip("Test_Bell");
        Wait(length * 0.6f);
        Assert.That(IsHeard(SoundManager.Instance), Is.True, "the last effect plays to its end");
    }

    [Test]
    public void APlayListGoesAroundAndPassesOverMissingTracks()
    {
        var music = MusicManager.Instance;
        music.PlayList(["Test_March", "Test_Missing", "Test_Bell"]);
        var heard = new List<string>();
        while (heard.Count < 4)
        {
            // A track is noted once, when its name differs from the last one noted; on the empty
            // list LastOrDefault gives null, which differs from any name.
            if (IsHeard(music) && heard.LastOrDefault() != music.currentAudioClip) heard.Add(music.currentAudioClip);
            host.Run();
            // Ten lengths are ample for four tracks. A list that gets stuck then fails the
            // comparison below instead of looping forever.
            if (host.Scene.Time > 10 * length) break;
        }
        Assert.That(heard, Is.EqualTo(new[] { "Test_March", "Test_Bell", "Test_March", "Test_Bell" }));

        // No frame runs between this call and the check, so the old track has to stop within
        // PlayList itself.
        music.PlayList(["Test_Missing", "Test_March"]);
        Assert.That(IsHeard(music), Is.False, "a new list ends the old one, whatever it begins with");
    }

    [Test]
    public void MusicPlaysAsLongAsItsScreenIsSeen()
    {
        var screen = new Node("menu", host.Scene.Interface);
        screen.Add<MainMenuMusic>();
        host.Run();
        Assert.That(MusicManager.Instance.currentAudioClip, Is.EqualTo("CMN_Main_Theme"));

        screen.Active = false;
        screen.Active = true;
        host.Run();
        Assert.That(MusicManager.Instance.currentAudioClip, Is.Empty, "once stopped, it waits for a game to begin or end");

        // Invoking the delegate directly throws if nobody has subscribed, so this line also needs
        // a listener to be there.
        GE.GetOrCreate<RuntimeGameEvent>().onBeginGame!();
        Assert.That(MusicManager.Instance.currentAudioClip, Is.EqualTo("CMN_Main_Theme"));

        // Changing the stored volume is followed by the option event, after which the playing
        // source must have the new value.
        UD.shared.musicVolume = 0.25f;
        GE.GetOrCreate<OptionGameEvent>().SetMusicVolume();
        Assert.That(MusicManager.Instance.Node.Get<SoundSource>()!.Volume, Is.EqualTo(0.25f));
        screen.Destroy();
    }

    [Test]
    public void TheThemeReturnsAfterAGame()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway);
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        new Node("screen", game.Host.Scene.World).Add<MainMenuMusic>();
        Assert.That(PlaysTheme(), Is.False, "in a game");

        runtime.QuitCurrentGame();
        Assert.That(PlaysTheme(), Is.True, "left in its midst");

        runtime.SendBeginGame();
        Assert.That(PlaysTheme(), Is.False, "in the next one");

        runtime.SendEndGame();
        Assert.That(PlaysTheme(), Is.False, "while its end is shown");

        runtime.QuitCurrentGame();
        Assert.That(PlaysTheme(), Is.True, "after its end");
        // The clip's name alone does not prove sound, so the source is asked as well.
        Assert.That(IsHeard(MusicManager.Instance), Is.True);

        bool PlaysTheme()
        {
            // One frame runs before the name is read, so that the music can react to the event
            // just sent.
            game.Host.Run();
            return MusicManager.Instance.currentAudioClip == "CMN_Main_Theme";
        }
    }
}
