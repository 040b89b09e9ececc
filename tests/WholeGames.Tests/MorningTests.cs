using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>Whoever presses nothing but "Next" hears in time that nobody flies for him.</summary>
public sealed class MorningTests
{
    static IEnumerable<TestCaseData> Players() =>
        from title in Arguments.AllScenarios from side in new[] { SideType.US, SideType.Japanese } select new TestCaseData(title, side);

    [TestCaseSource(nameof(Players))]
    public void TheFirstMorningAsksForOrders(ScenarioTitle title, SideType side)
    {
        using var game = new PlayersGame(title, side);
        var told = new List<string>();
        for (int phasesByDay = 0; phasesByDay < 3 && game.WaitsForPlayer(); phasesByDay += GD.GameSequence().IsDay() ? 1 : 0)
        {
            told.AddRange(GD.GetLogEvents().Where(entry => entry is TipLogEvent { IsOfMorning: true } && entry.IsNewsFor(side)).Select(static entry => entry.Title()));
            PlayersGame.EndPhase();
        }
        Assert.That(told, Has.Count.EqualTo(1));
    }
}
