using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What the panels at a hex offer and tell, in games that are played.</summary>
public sealed class OrdersTests
{
    static SideType Player => GD.SidePlayedByHumanPlayerOnThisDevice();

    static List<Force> OwnForces => GD.GetForces().Where(force => force.side == Player && force.count > 0 && !force.IsSubmarine()).ToList();

    /// <summary>Opens everything that there is to open. The saved game tells whether it was more than looking.</summary>
    [Test]
    public void LookingChangesNothing()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0840");
        GD.scenario.options[Constants.ScenarioOption_AdvancedFogOfWar] = new Option_AdvancedFogOfWar();
        foreach (var force in GD.GetForces()) force.TaskForceName(); // A force without a name gets one when somebody asks.
        string before = GD.shared.ToXML(false);
        int opened = 0;
        var menu = new HexMenu(game);
        foreach (GameEntity unit in (GameEntity[])[.. GD.GetForces(), .. GD.GetAirStrikes().Values])
        {
            if (unit is Force { count: > 0 } force ? GD.mapView!.GetMapPiece(force) == null : unit is not AirStrike strike || GD.mapView!.GetMapPiece(strike) == null) continue;

            menu.Open(unit);
            Assert.That(menu.Items, Is.Not.Empty, unit.name);
            foreach (var counter in game.Hud.Node.All<MapPieceUIShip>(inactive: false)) Explain(counter.Node);
            foreach (var counter in game.Hud.Node.All<MapPieceUIAirUnitGroup>(inactive: false)) Explain(counter.Node);
            game.Click(unit.hexNumber, button: 1);
            game.Hud.HideAllSubWindows();
        }

        Assert.That(opened, Is.GreaterThan(50));
        Assert.That(GD.shared.ToXML(false), Is.EqualTo(before));

        void Explain(Node counter)
        {
            game.Click(counter.Bounds.Centre, button: 1);
            if (game.Hud.CurrentSubWindow() is not { } window) return;

            opened++;
            if (window.Node.Find<MapPieceInfoActionFlipShip>(inactive: false) is { } flip) game.Click(flip);
            game.Press(Key.Escape);
        }
    }

    /// <summary>After the end of the game, all values can be read.</summary>
    [Test]
    public void WhoOnlyWatchesGivesNoOrder()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0840");
        GD.scenario.numberOfDays = 1;
        game.Host.Run(5);
        foreach (var force in GD.GetForces()) force.TaskForceName();
        string before = GD.shared.ToXML(false);
        int disabled = 0;
        var menu = new HexMenu(game);
        foreach (GameEntity unit in (GameEntity[])[.. OwnForces, .. GD.GetAirStrikes(Player)])
        {
            menu.Open(unit);
            foreach (var item in menu.Items.ToList())
            {
                if (item.Node.Get<PushButton>() is { Enabled: false }) disabled++;
                game.Click(item);
                Assert.That(GD.mapView!.mapSelector.running, Is.False, $"{item.Node} of {unit.name}");
                game.Hud.HideAllSubWindows();
                game.Hud.HideAllWindows();
                if (!item.Node.Visible) menu.Open(unit);
            }
        }

        Assert.That(disabled, Is.Positive);
        Assert.That(GD.shared.ToXML(false), Is.EqualTo(before));
    }
}
