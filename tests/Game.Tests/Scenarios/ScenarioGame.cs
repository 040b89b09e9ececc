namespace Zorvik.Tests;

/// <summary>A battle of the war, set up and ready to be played.</summary>
static class ScenarioGame
{
    /// <param name="computer">The side that the computer plays; null for a game of two players.</param>
    public static Scenario Begin(ScenarioTitle title, SideType? computer, params string[] options)
    {
        GE.Remove<MultiPlayerGameEvent>();
        if (computer == null) GD.SetGameHeader(new GameHeader());

        var scenario = Scenario.BuildScenario(title);
        scenario.aiSide = computer ?? SideType.None;
        foreach (string option in options) scenario.options[option] = Option.BuildOptionFromName(option)!;
        GD.NewGame(scenario);
        return scenario;
    }

    public static void Leave()
    {
        GE.Remove<MultiPlayerGameEvent>();
        GD.Clear();
    }

    public static void SetClock(int day, int turn)
    {
        GD.GameSequence().day = day;
        GD.GameSequence().turn = turn;
    }

    public static Force ForceOf(string ship) => GD.GetForces().First(force => force.ShipWithName(ship) != null);
}
