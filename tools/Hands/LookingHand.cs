using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>Ends each phase as soon as it begins.</summary>
public class SleepingHand(GameOnScreen game, int seed) : Hand(game, seed)
{
    /// <summary>A force gets its name when somebody asks for it first. So everybody asks for all.</summary>
    public override void PlayPhase()
    {
        foreach (var force in GD.GetForces()) force.TaskForceName();
    }
}

/// <summary>Points at everything, opens and reads it, and orders nothing. Its game ends like that of the <see cref="SleepingHand"/>.</summary>
public sealed class LookingHand(GameOnScreen game, int seed) : SleepingHand(game, seed)
{
    const int HexesInAPhase = 3, PointsInAWindow = 6;

    public override void PlayPhase()
    {
        base.PlayPhase();
        ReturnToMap();
        for (int i = 0; i < HexesInAPhase; i++) LookAtHex();
        if (Pick(Hud.Node.All<CommandPanelButton>(inactive: false).Where(Opens).ToList()) is { } command) LookBehind(command);
    }

    static bool Opens(CommandPanelButton command) =>
        command is CommandPanelAirOp or CommandPanelEvents or CommandPanelObjectives or CommandPanelRules or CommandPanelScenarioInfos;

    void LookAtHex()
    {
        var pieces = GD.mapView!.Node.All<MapPiece>(inactive: false).ToList();
        if (Pick(pieces)?.HexCellView() is not { } view) return;

        int button = Dice.Next(3) == 0 ? 1 : 0;
        if (!PressHex(view.hexNumber, button)) return;

        Count("hex");
        PointAround();
        if (Pick(Hud.Node.All<MapPieceUIShip>(inactive: false).Where(counter => IsReachable(counter.Node)).ToList()) is { } ship && Press(ship, button: 1)) PointAround();
        ReturnToMap();
    }

    void LookBehind(CommandPanelButton command)
    {
        if (!Press(command)) return;

        Count($"{Front()}");
        PointAround();
        if (Hud.CurrentWindow() is { } window)
        {
            foreach (var tab in window.Node.All<ScenarioInfoCommand>(inactive: false).Concat<Component>(window.Node.All<VictoryCommand>(inactive: false)).ToList())
                if (IsReachable(tab.Node) && Press(tab)) PointAround();
            if (window is AirOpViewController air && Pick(air.airBasePanel.Node.All<MapPieceUIShip>(inactive: false).ToList()) is { } ship && Press(ship)) PointAround();
            if (Pick(window.Node.All<MapPieceUIAirUnitGroup>(inactive: false).Where(counter => IsReachable(counter.Node)).ToList()) is { } aircraft && Press(aircraft, button: 1)) PointAround();
        }
        ReturnToMap();
    }

    /// <summary>Tooltips come, and lists are scrolled.</summary>
    void PointAround()
    {
        var seen = Hud.Node.All<Component>(inactive: false).Where(component => component is Control or PictureView && component.Node.Visible).ToList();
        for (int i = 0; i < PointsInAWindow && Pick(seen) is { } shown; i++)
        {
            Game.Host.PointerMoved(shown.Node.Bounds.Centre);
            Game.Host.Run(Dice.Next(1, 12));
            Game.Host.Wheel(Dice.Next(-2, 3));
            Game.Host.Run();
        }
    }
}
