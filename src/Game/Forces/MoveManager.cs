namespace Zorvik;

/// <summary>Where a force may sail in this phase, and the player's moves.</summary>
public static class MoveManager
{
    /// <summary>
    /// The hexes within reach, and some that are not: they are marked as <see cref="CellMoveStatusType.MoveError"/>. None
    /// for a force that has moved.
    /// </summary>
    public static Dictionary<int, CellMoveStatusType> ReachableHexesByNavalMovement(Force force) =>
        force.hasMoved ? [] : new NavalReach(force).Hexes();

    /// <summary>Sails the player's force to a hex within its reach, or into the battle that it meets on its way.</summary>
    public static void MoveOnMapByPlayer(Force force, int hex)
    {
        if (!GD.GameSequence().SetUpDone())
        {
            SetUpMove(force, hex);
            return;
        }
        if (!force.MayBeMovedByPlayer() || !force.MayMove() || !IsWithinReach(force, hex)) return;

        force.mayUndoMove = true;
        force.stateBeforeMove = new StateBeforeMove(force);
        var battle = Sail(force, hex);
        force.ExpandFuelForNavalMove();
        SynchronizeStrikesOf(force);

        if (force.IsAtAutopilotHex())
        {
            force.stateBeforeMove.reachedHex = force.autopilotHexNumber;
            force.StopAutopilot();
        }
        force.hasMoved = true;
        GD.GameSequence().AddMovedForce(force);
        Notices.Choose(force.side); // His lookouts may have seen somebody.
        GD.screen.ForceMovedByPlayer(force);
        if (battle != null) SurfaceBattleSequence.InitSurfaceBattle(battle);
        else GD.screen.Synchronize(force, true);
    }

    /// <summary>Before the first turn the player puts his forces where the scenario lets them begin.</summary>
    public static void SetUpMove(Force force, int hex)
    {
        if (!force.MayBeMovedByPlayer() || !GD.scenario.ForceSetUpHexes(force).Contains(hex)) return;

        force.hexNumber = hex;
        GD.screen.ForceMovedByPlayer(force);
        GD.screen.Synchronize(force, true);
    }

    static bool IsWithinReach(Force force, int hex) =>
        ReachableHexesByNavalMovement(force).GetValueOrDefault(hex) is CellMoveStatusType.MoveOK or CellMoveStatusType.BattleOK;

    /// <summary>The way that made the hex open, until somebody stops the force.</summary>
    static SurfaceBattle? Sail(Force force, int hex)
    {
        var way = new NavalReach(force).WayTo(hex);
        if (way.Count == 0) return force.MeetEnemiesInHex();

        foreach (int next in way)
        {
            // Whoever can't fight turns away from enemies that he has seen only now.
            if (!new NavalReach(force).MayFaceWhoIsAt(next)) return null;

            force.SailTo(next);
            if (force.MeetEnemiesInHex() is { } battle) return battle;
        }
        return null;
    }

    /// <summary>Takes the player's last move of the force back, as if it had never been made.</summary>
    public static void UndoMove(Force force)
    {
        if (!force.mayUndoMove || force.hexNumber == force.hexBeforePlayerNavalMove) return;

        // The fuel is measured where the force stands now.
        force.UnexpandFuelForNavalMove();
        force.hexNumber = force.hexBeforePlayerNavalMove;
        force.previousHexNumber = force.previousHexBeforePlayerNavalMove;
        force.lastKnownHex = force.previousLastKnowHex;
        force.mayUndoMove = false;
        force.hasMoved = false;
        GD.GameSequence().RemoveMovedForce(force);

        force.stateBeforeMove?.Restore(force);
        GD.screen.UpdateMovesLeft();
        GD.screen.Synchronize(force, true);
        SynchronizeStrikesOf(force);
    }

    static void SynchronizeStrikesOf(Force force)
    {
        foreach (var strike in GD.GetAirStrikes(force.side).FindAll(force.IsHomeOrTargetOf)) GD.screen.Synchronize(strike);
    }
}
