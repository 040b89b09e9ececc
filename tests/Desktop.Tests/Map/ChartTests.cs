using System.Numerics;
using Zorvik.Engine;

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

    [Test]
    public void EachGameOpensOverOwnForces()
    {
        var blind = new List<string>();
        foreach (var title in Scenario.ListOfScenariosAvailabaleToThePlayer().Select(scenario => scenario.title))
            foreach (var side in (SideType[])[SideType.Japanese, SideType.US])
            {
                using var game = new GameOnScreen(title, side);
                game.Host.Run(TimeSpan.FromSeconds(0.5)); // The set-up has placed forces anew, and their counters glide there.
                var seen = new Rect(new(game.Hud.CommandPanelWidth, 0), game.Host.Size - new Vector2(game.Hud.CommandPanelWidth, 0));
                bool hasForces = GD.GetForces().Has(force => force.side == side && !force.IsSubmarine());
                if (hasForces && !GD.GetForces().Has(force => force.side == side && GD.mapView!.GetMapPiece(force) is { } piece && seen.Contains(Place(piece)))) blind.Add($"{title}, {side}");
            }
        Assert.That(blind, Is.Empty);

        static Vector2 Place(MapPiece piece) => CM.main!.camera.ToScreen(piece.mapPosition) is var point ? new(point.X, point.Y) : default;
    }
}
