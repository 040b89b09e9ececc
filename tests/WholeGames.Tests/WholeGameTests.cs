/*
 * Plays whole games from a scenario, a seed and a kind of player, and fails if the rulebook
 * reports a broken rule. The tests go through Play, which gives each game its own folder and
 * clears the static state afterwards. Two of them also compare last saves, to show that a seed
 * decides the game completely.
 */
using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>Whole games against the rulebook. The program plays more of them than a test run has time for.</summary>
public class WholeGameTests
{
    static IEnumerable<ScenarioTitle> Scenarios => Arguments.AllScenarios;

    [TestCaseSource(nameof(Scenarios))]
    public void EveryScenarioPlaysToItsVerdict(ScenarioTitle title) => Play(new GameSetup(title, Seed: 1));

    [TestCase(SideType.Japanese)]
    [TestCase(SideType.US)]
    public void ASleepingPlayerHoldsNobodyUp(SideType sleeper)
    {
        var game = Play(new GameSetup(ScenarioTitle.Midway, Seed: 2) { Human = sleeper });
        Assert.That(game.Chronicle["Battles"], Is.Positive, "the sleeper is left in peace");
    }

    [TestCase(SideType.Japanese)]
    [TestCase(SideType.US)]
    public void AnyLegalOrderKeepsTheRules(SideType player) => Play(new GameSetup(ScenarioTitle.Midway, Seed: 3)
    {
        Human = player,
        GivesOrders = true,
        Options = string.Join(',', Scenario.AvailableFeatureModules().Select(module => module.name)),
    });

    [Test]
    public void OneSeedGivesOneGame()
    {
        var setup = new GameSetup(ScenarioTitle.Wake, Seed: 4) { Human = SideType.US, GivesOrders = true };
        string first = LastSave(new PlayedGame(setup));
        // Another scenario in between would bring to light static state that one game leaves to
        // the next.
        Play(new GameSetup(ScenarioTitle.RevengeRaids, Seed: 5));
        Assert.That(LastSave(new PlayedGame(setup)), Is.EqualTo(first), "after another game");
        // The log is written to nowhere; what counts is that writing it does not change the game.
        Assert.That(LastSave(new PlayedGame(setup) { PhaseOver = new GameLog(TextWriter.Null).WritePhase }), Is.EqualTo(first), "with the log");
    }

    [Test]
    public void AKilledGameGoesOn()
    {
        var setup = new GameSetup(ScenarioTitle.Wake, Seed: 6) { Human = SideType.Japanese, GivesOrders = true };
        string undisturbed = LastSave(new PlayedGame(setup));

        // Has its own fixed seed, so the kills come at the same questions in each run and draw
        // nothing from the game's dice.
        var moments = new Random(7);
        int kills = 0;
        // One question in 150 interrupts the game on average. The second half is true whenever it
        // is reached and is there only to count the kills.
        string killed = LastSave(new PlayedGame(setup) { IsInterrupted = () => moments.Next(150) == 0 && ++kills > 0 });
        Assert.Multiple(() =>
        {
            Assert.That(kills, Is.GreaterThan(5));
            Assert.That(killed, Is.EqualTo(undisturbed), "it has become another game");
        });
    }

    static PlayedGame Play(GameSetup setup) => Play(new PlayedGame(setup));

    static PlayedGame Play(PlayedGame game)
    {
        string folder = GameFolder.Create();
        try
        {
            game.Play(folder);
        }
        finally
        {
            // Cleared even when the game throws, so that one failure does not spoil the tests
            // after it.
            GD.Clear();
            LogUtil.InitLogs();
            DataFolder.Return();
            Directory.Delete(folder, recursive: true);
        }
        Assert.That(game.BrokenRules.Select(broken => $"{broken.When}: {broken.Rule}: {broken.Text}"), Is.Empty);
        return game;
    }

    /// <summary>
    /// Goes through Play, so a compared game must also have kept the rules.
    /// </summary>
    static string LastSave(PlayedGame game) => Play(game).LastSave;
}
