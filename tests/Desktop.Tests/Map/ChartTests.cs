namespace Zorvik.Tests;

public sealed class ChartTests
{
    [TearDown]
    public void CloseGame() => ChartGame.Close();

    [Test]
    public void CountersTellTheTruthForAWholeGame()
    {
        var game = new ChartGame(ScenarioTitle.Hailstone, SideType.Japanese);
        for (int phase = 0; phase < 12; phase++)
        {
            var shown = GD.GetForces().Where(force => game.Map.GetMapPiece(force) != null);
            var seen = GD.GetForces().Where(force => force.side == SideType.Japanese ? !force.IsSubmarine() : force.IsLocated());
            Assert.That(shown, Is.EquivalentTo(seen), PhaseName());
            foreach (var force in shown)
                Assert.That(game.Map.GetMapPiece(force)!.HexCellView()!.hexNumber, Is.EqualTo(force.VisibleHexNumberForSide(SideType.Japanese)), PhaseName());
            game.NextPhase();
        }

        static string PhaseName() => $"day {GD.GameSequence().day}, turn {GD.GameSequence().turn}, phase {GD.GameSequence().Phase()}";
    }
}
