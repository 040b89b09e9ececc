namespace Zorvik.Tests;

/// <summary>Whole games by pointer and keys alone.</summary>
public sealed class HandTests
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
        using var game = new GameOnScreen(title, side);
        var hand = new RestlessHand(game, seed: 1);
        hand.PlayGame();
        Assert.That(Hand.IsOver);
        Assert.That(hand.Faults, Is.Empty);
        Assert.That(hand.Deeds.Keys, Is.SupersetOf((string[])["move", "target"]));
    }
}
