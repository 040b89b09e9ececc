using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class VictoryViewTests
{
    /// <summary>On the smallest common screen, with the longest names and briefings of all scenarios.</summary>
    [Test]
    public void EveryTextCanBeRead()
    {
        List<string> faults = [];
        foreach (var title in Enum.GetValues<ScenarioTitle>().Where(static title => Scenario.BuildScenario(title) is HistoricalScenario))
        {
            using var game = new GameOnScreen(title);
            game.Host.Resize(1024, 768);
            game.Hud.HideAllSubWindows();
            var victory = game.Hud.GetWindow<VictoryViewController>()!;
            game.Hud.ShowWindow(victory);
            foreach (var mode in new[] { VictoryCommandType.Score, VictoryCommandType.Info, VictoryCommandType.Losses }) Read(mode, victory.SetMode);
            var briefing = game.Hud.GetWindow<ScenarioInfoViewController>()!;
            game.Hud.ShowWindow(briefing);
            foreach (var mode in new[] { ScenarioInfoCommandType.Info, ScenarioInfoCommandType.HistoricalNotes, ScenarioInfoCommandType.Reinforcement }) Read(mode, briefing.SetMode);

            void Read<T>(T mode, Action<T> show)
            {
                show(mode);
                game.Host.Run(TimeSpan.FromSeconds(0.5));
                faults.AddRange(Eyes.Read(game.Host).Select(fault => $"{title}, {mode}: {fault.Text}"));
            }
        }
        Assert.That(faults, Is.Empty, string.Join("\n", faults));
    }

    /// <summary>Whatever the player has last looked at there.</summary>
    [Test]
    public void TheGameEndsWithItsScore()
    {
        using var game = new GameOnScreen(ScenarioTitle.Wake, until: "1-0900");
        var window = game.Hud.GetWindow<VictoryViewController>()!;
        window.SetMode(VictoryCommandType.Losses);
        GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
        Assert.That((game.Hud.CurrentWindow(), window.mode), Is.EqualTo((window, VictoryCommandType.Score)));
    }

    /// <summary>What isn't shown is as much as is missing to the number of those sunk. Wrecks stand where there is room.</summary>
    [TestCase(1, 0, 1)]
    [TestCase(13, 0, 13)]
    [TestCase(13, 3, 16)]
    [TestCase(18, 5, 20)]
    [TestCase(30, 0, 19)]
    [TestCase(30, 2, 19)]
    public void TheVerdictShowsShipsOrCountsThem(int lost, int wrecked, int shown)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway);
        List<Ship> ships = [.. GD.GetShips().Where(static ship => ship._HasBeenBroughtIntoPlay && ship.side == SideType.Japanese && !ship.IsSubmarine())];
        foreach (var ship in ships.Take(lost)) ship.Sink();
        foreach (var ship in ships.Skip(lost).Take(wrecked)) ship.GetDamage(ship.HpInitial() - 1);
        GD.GameSequence().day = GD.scenario.numberOfDays + 1;
        GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
        game.Host.Run(5);

        var window = game.Hud.GetWindow<VictoryViewController>()!;
        Assert.That(window.Node.All<VictoryReportWindowUnit>(inactive: false).Count(), Is.EqualTo(shown));
        var others = window.Node.All<PushButton>(inactive: false).SingleOrDefault(static button => button.Node.Name == "Others");
        Assert.That(others?.Node.Find<TextLabel>()?.Text.Split('\n')[0], Is.EqualTo(lost > shown ? $"+{lost - shown}" : null));
        if (others == null) return;

        game.Click(others);
        Assert.That(window.mode, Is.EqualTo(VictoryCommandType.Losses));
    }
}
