using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Whole games by pointer and keys alone.</summary>
public sealed partial class HandTests
{
    [TestCase(ScenarioTitle.Wake, SideType.US)]
    [TestCase(ScenarioTitle.Midway, SideType.Japanese)]
    [TestCase(ScenarioTitle.Ceylon, SideType.Japanese, "set-up")]
    public void AGameIsPlayedToItsVerdict(ScenarioTitle title, SideType side, params string[] more)
    {
        using var game = new GameOnScreen(title, side);
        var hand = new PlayingHand(game, seed: 1);
        hand.PlayGame();
        Assert.That(Hand.IsOver);
        Assert.That(hand.Faults, Is.Empty);
        Assert.That(hand.Deeds.Keys, Is.SupersetOf((string[])["move", "autopilot", "aircraft to SearchBox", "aircraft to CAPBox", "target", "battle watched", .. more]));
    }

    [TestCase(ScenarioTitle.SantaCruz, SideType.US)]
    [TestCase(ScenarioTitle.CoralSea, SideType.Japanese)]
    public void NothingStopsAGame(ScenarioTitle title, SideType side)
    {
        // Drawn as players see it, while pictures come and go.
        Picture.AreUnseen = false;
        using var game = new GameOnScreen(title, side);
        var hand = new RestlessHand(game, seed: 1);
        hand.PlayGame();
        Assert.That(Hand.IsOver);
        Assert.That(hand.Faults, Is.Empty);
        Assert.That(hand.Deeds.Keys, Is.SupersetOf((string[])["move", "target"]));
    }

    [TearDown]
    public void LookAway() => Picture.AreUnseen = true;

    /// <summary>Whoever only looks rolls none of the game's dice, and changes nothing but what counts as read.</summary>
    [TestCase(ScenarioTitle.Midway, SideType.US)]
    [TestCase(ScenarioTitle.Guadalcanal, SideType.Japanese)]
    public void LookingIsNoOrder(ScenarioTitle title, SideType side)
    {
        string slept = Play(game => new SleepingHand(game, seed: 1)), looked = Play(game => new LookingHand(game, seed: 1));
        Assert.That(looked, Is.EqualTo(slept).And.Not.Empty);

        string Play(Func<GameOnScreen, Hand> give)
        {
            using var game = new GameOnScreen(title, side);
            var hand = give(game);
            hand.PlayGame();
            Assert.That(hand.Faults, Is.Empty);
            return Unread().Replace(GD.shared.ToXML(updateAppVersion: false), "");
        }
    }

    /// <summary>One evening: nothing of the first game is left in the second.</summary>
    [Test]
    public void AfterTheVerdictAnotherGameBegins()
    {
        using var game = new GameOnScreen(ScenarioTitle.Wake);
        var hand = new PlayingHand(game, seed: 2);
        hand.PlayGame();
        hand.BeginNext(ScenarioTitle.Midway);
        hand.PlayGame(phases: 20);
        Assert.That((Hand.IsOver, GD.scenario.title), Is.EqualTo((false, ScenarioTitle.Midway)));
        Assert.That(hand.Faults, Is.Empty);
    }

    /// <summary>He leaves amid a phase, and each window says what it said before.</summary>
    [Test]
    public void WhoComesBackFindsWhatHeLeft()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0600");
        new PlayingHand(game, seed: 1).PlayGame(phases: 10);
        string before = Windows(game);
        Assert.That(game.Hud.SaveOrders());

        GE.Replace(new ScenarioLoadEvent(GD.shared.saveSlot1P, null, false));
        OpenedGame.Load();
        while (!GD.mapView!.hexCellsCreated) game.Host.Run();
        game.Wait();
        Assert.That(Windows(game), Is.EqualTo(before));
        Assert.That(new Eyes(game).Look(), Is.Empty);
    }

    static string Windows(GameOnScreen game)
    {
        return Words<LogViewController>() + Words<VictoryViewController>() + Words<ScenarioInfoViewController>() + Words<AirOpViewController>();

        string Words<T>() where T : BaseViewController
        {
            game.Hud.ShowWindow<T>();
            game.Host.Run(5);

            // Whose aircraft he looked at last isn't part of the game.
            if (game.Hud.CurrentWindow() is AirOpViewController aircraft) game.Click(aircraft.airBasePanel.Node.Find<MapPieceUIShip>(inactive: false)!);
            string words = string.Join("\n", game.Hud.CurrentWindow()!.Node.All<TextLabel>(inactive: false).Select(label => label.Text));
            game.Hud.HideAllWindows();
            return $"{typeof(T).Name}\n{words}\n";
        }
    }

    [GeneratedRegex(" (unread|leftBySide)=(\"|&quot;)[A-Za-z]*(\"|&quot;)")]
    private static partial Regex Unread();
}
