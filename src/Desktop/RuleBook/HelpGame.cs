namespace Zorvik;

/// <summary>
/// The game in which the book's examples are built: the one that is played, or else one of its own. Nothing of it changes by being
/// read about, and all readers see the same, whatever side they play and at whatever hour.
/// </summary>
static class HelpGame
{
    /// <summary>Noon, when scouts see farthest.</summary>
    const int Noon = 10;

    /// <summary>Begins it where no game is under way. That takes a moment, which the first page need not wait for then.</summary>
    public static void Prepare() => Open().Dispose();

    public static IDisposable Open()
    {
        var scope = new Scope();
        if (GD.scenario == null) GD.NewGame(Scenario.BuildScenario(ScenarioTitle.Help));
        scope.BeginAtNoon();
        return scope;
    }

    sealed class Scope : IDisposable
    {
        readonly IDisposable dice = DiceUtil.OtherDice(1), viewer = GD.SeenBy(SideType.US);
        readonly IGameScreen screen = GD.shared.screen;
        (int Day, int Turn, int Segment) hour;

        public Scope() => GD.shared.screen = new NoGameScreen();

        public void BeginAtNoon()
        {
            var clock = GD.GameSequence();
            hour = (clock.day, clock.turn, clock.segmentNumber);
            (clock.day, clock.turn, clock.segmentNumber) = (1, Noon, 0);
        }

        public void Dispose()
        {
            var clock = GD.GameSequence();
            (clock.day, clock.turn, clock.segmentNumber) = hour;
            GD.shared.screen = screen;
            viewer.Dispose();
            dice.Dispose();
        }
    }
}
