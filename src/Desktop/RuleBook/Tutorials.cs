namespace Zorvik;

/// <summary>The two lessons that are played, not read.</summary>
static class Tutorials
{
    /// <summary>The one that is proposed: the second, once the first has been played to its end.</summary>
    public static ScenarioTitle Next { get; set; } = ScenarioTitle.Tutorial_Search;

    /// <summary>Begins a new game of it, also from amid another game.</summary>
    public static void Start(ScenarioTitle title)
    {
        if (GD.hud is not { } hud) return;

        UISounds.Press();
        hud.LeaveForTutorial(() => Request(title));
    }

    static ScenarioLoadEvent Request(ScenarioTitle title)
    {
        var scenario = Scenario.BuildScenario(title)!;
        var game = GE.GetOrCreate<GameGameEvent>();
        game.selectedScenario = scenario;
        game.SetAsSolo();
        scenario.gameType = game.GameType();
        scenario.aiSide = SideType.None; // It then plays whom the player doesn't.
        return new(scenario, false);
    }
}
