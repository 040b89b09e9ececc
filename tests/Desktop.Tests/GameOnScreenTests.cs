using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>A game under way, with all screens of the program.</summary>
public sealed partial class GameOnScreenTests
{
    /// <summary>Less than what anybody would see.</summary>
    const float Rounding = 1;

    /// <summary>All windows of the tables, each with its sample.</summary>
    [Test]
    public void EveryWindowOpensInAGame([Values("1000 600", "1024 768", "1280 720", "1600 900", "3840 1080")] string size)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0900");
        float[] sides = [.. size.Split(' ').Select(float.Parse)];
        game.Host.Resize(sides[0], sides[1]);
        List<string> mistakes = [];
        foreach (var template in ScreenTemplate.Windows)
        {
            game.Hud.ShowSample(template);
            game.Host.Run(TimeSpan.FromSeconds(0.5));
            mistakes.AddRange(Mistakes(game).Concat(Eyes.Read(game.Host).Select(fault => fault.Text)).Select(mistake => $"{template.Class.Name}: {mistake}"));
            game.Hud.HideAllSubWindows();
            game.Hud.HideAllWindows();
        }
        Assert.That(mistakes, Is.Empty, string.Join("\n", mistakes));
        Assert.That(MissingAssets(), Is.Empty);
    }

    /// <summary>Names that nothing has, also those that code puts together. Marches are still to come, and tests miss things on purpose.</summary>
    static IEnumerable<string> MissingAssets()
    {
        var marches = Enum.GetValues<ScenarioTitle>().Select(Scenario.BuildScenario)
            .SelectMany(scenario => scenario.MusicPlayList(SideType.US).Concat(scenario.MusicPlayList(SideType.Japanese)));
        return AssetManager.Instance.Missing.Where(path => !path.StartsWith("..", StringComparison.Ordinal) && !path.Contains("/Test_"))
            .Except(marches.Select(march => $"{PathData.SoundBundleName}/{march}"));
    }

    [Test]
    public void AFaultyScreenStopsNobody()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0600");
        var screen = new FaultyScreen();
        GD.shared.screen = screen;
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        runtime.onPlayerPhase += Fail;
        int heard = 0;
        runtime.onPlayerPhase += Hear;
        int phases = 0;
        for (; screen.battles == 0 && !GD.GameSequence().GameEnds(); phases++) game.NextPhase();
        runtime.onPlayerPhase -= Fail;
        runtime.onPlayerPhase -= Hear;

        Assert.That(screen.battles, Is.Positive);
        Assert.That(heard, Is.EqualTo(phases));
        Assert.That(GameOnScreen.TakeFaults(), Has.Some.Contains("handler").And.Some.Contains("counter").And.Some.Contains("battle view"));

        static void Fail() => throw new InvalidOperationException("a handler");
        void Hear() => heard++;
    }

    sealed class FaultyScreen : IGameScreen
    {
        public int battles;

        public void Synchronize(Force force, bool refreshWholeUI) => throw new InvalidOperationException("a counter");

        public bool ShowBattle(BattleModeType mode)
        {
            battles++;
            throw new InvalidOperationException("a battle view");
        }
    }

    /// <summary>A key that a screen has written, one that the code looks up, and none at all.</summary>
    [Test]
    public void AMissingTextFailsTheRunAndNamesThePlace()
    {
        var game = new GameOnScreen(ScenarioTitle.Midway);
        new Node("Sign", game.Hud.Node).Add(new TextLabel { Text = "No_Such_Sign" });
        TranslateScene.UpdateWording(game.Hud.Node);
        var label = game.Hud.Node.Find<CommandPanelNextPhase>()!.Node.Find<TextLabel>()!;
        label.Text = L.Str("NoSuchKey");
        label.Text = L.Str("", 3);
        string[] told = [.. Assert.Throws<FaultException>(game.Dispose)!.Message.Split('\n')];
        string here = $"{nameof(GameOnScreenTests)}.{nameof(AMissingTextFailsTheRunAndNamesThePlace)} ({nameof(GameOnScreenTests)}.cs:";
        Assert.That(told, Has.Length.EqualTo(3).And.Some.Contains("\"No_Such_Sign\" for Frame/Sign").And.Some.Contains($"\"NoSuchKey\" for {here}").And.Some.Contains($"\"\" for {here}"));

        L.Str("NoSuchKey");
        Assert.That(() => new NoTextIsMissingAttribute().AfterTest(null!), Throws.TypeOf<AssertionException>(), "The same holds for a test without a game.");
    }

    static IEnumerable<string> Mistakes(GameOnScreen game)
    {
        var window = new Rect(default, game.Host.Size).Inset(-Rounding, -Rounding, -Rounding, -Rounding);
        foreach (var label in game.Hud.Node.All<TextLabel>(inactive: false))
            if (Key().IsMatch(label.Text)) yield return $"{label.Text} has no text.";

        // What lies on a list may go on below its edge.
        foreach (var seen in game.Hud.Node.All<Component>(inactive: false).Where(component => component is TextLabel or Control or PictureView))
            if (seen.Node.FindUp<ScrollView>() == null && seen.Node.Bounds is var place && !(window.Contains(place.Corner) && window.Contains(new(place.Right, place.Top))))
                yield return $"{seen.Node} reaches beyond the window: {place}.";
    }

    [GeneratedRegex("^[A-Za-z0-9]+(_[A-Za-z0-9]+)+$")]
    private static partial Regex Key();
}
