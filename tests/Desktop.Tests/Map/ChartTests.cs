namespace Zorvik.Tests;

public sealed class ChartTests
{
    [Test]
    public void CountersTellTheTruthForAWholeGame()
    {
        using var game = new GameOnScreen(ScenarioTitle.Hailstone, SideType.Japanese);
        for (int phase = 0; phase < 12; phase++)
        {
            var shown = GD.GetForces().Where(force => GD.mapView!.GetMapPiece(force) != null);
            var seen = GD.GetForces().Where(force => force.side == SideType.Japanese ? !force.IsSubmarine() : force.IsLocated());
            Assert.That(shown, Is.EquivalentTo(seen), PhaseName());
            foreach (var force in shown)
                Assert.That(GD.mapView!.GetMapPiece(force)!.HexCellView()!.hexNumber, Is.EqualTo(force.VisibleHexNumberForSide(SideType.Japanese)), PhaseName());
            game.NextPhase();
        }

        static string PhaseName() => $"day {GD.GameSequence().day}, turn {GD.GameSequence().turn}, phase {GD.GameSequence().Phase()}";
    }
}
