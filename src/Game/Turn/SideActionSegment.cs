namespace Zorvik;

/// <summary>A side acts: the computer at once, a player until he ends the phase.</summary>
public class SideActionSegment(SideType side) : TurnSegment(side)
{
    /// <summary>Chance in percent, for each phase of the turn so far, that the computer moves a force now.</summary>
    const int ChanceToMovePerPhase = 25;

    public override int TimeValue() => 10;

    protected override bool Play()
    {
        LogUtil.LogMessage(side + " action segment");
        if (GD.GameSequence().isResumed) CountMoves();
        else CompleteSetUp();

        foreach (var force in GD.GetForces())
        {
            force.hexBeforePlayerNavalMove = force.hexNumber;
            force.previousHexBeforePlayerNavalMove = force.previousHexNumber;
            force.mayUndoMove = false;
        }
        GD.scenario.BeforePlayerSegment();
        return GD.IsSidePlayedByComputer(side) ? AIRun() : PlayerRun();
    }

    void CompleteSetUp()
    {
        var clock = GD.GameSequence();
        bool isFirstAction = clock.IsTheVeryFirstPhaseOfHumanPlayerOnThisDevice()
            || GD.IsSidePlayedByComputer(side) && clock.IsTheVeryFirstPhase();
        if (!isFirstAction) return;

        GD.scenario.ConfirmOptions(GameType.PBEM);
        GD.scenario.FirstTurnSetUpComplement(side);
        GD.SaveAfterwards();
    }

    /// <summary>False while a surface battle is fought: after it the segment goes on with the forces that have not moved.</summary>
    public bool AIRun()
    {
        AIAirAttacks();
        // Whoever has just lost all speed is left behind, not waited for.
        var candidates = GD.GetNonSubmarineForces().With(force => force.side == side && (force.MayMove() || !force.hasMoved && force.IsCrippled()));
        while (candidates.count > 0)
        {
            var force = candidates[DiceUtil.DX(candidates.count) - 1]!;
            candidates.Remove(force);
            if (force.hasBeenRemovedFromPlay || force.number < 1) continue;

            force.AICheckForRetiring();
            if (!force.MayMove() || DiceUtil.D100() > ChanceToMovePerPhase * GD.GameSequence().Phase()) continue;

            if (!MovesInPeace(force)) return false;
        }
        return true;
    }

    static bool MovesInPeace(Force force)
    {
        bool mayMoveTwice = force.MayMove2HexesThisTurn();
        if (StartsBattle(force.Move(), force)) return false;
        if (!mayMoveTwice || force.IsHeldUpByStorm()) return true;

        // A second step that leads nowhere doesn't undo the first.
        bool hasMoved = force.hasMoved;
        force.hasMoved = false;
        var battle = force.Move();
        force.hasMoved |= hasMoved;
        if (StartsBattle(battle, force)) return false;

        force.ExpandFuelForNavalMove();
        return true;
    }

    static bool StartsBattle(SurfaceBattle? battle, Force force)
    {
        if (battle is not { attackingForce: not null, defendingForce: not null }) return false;

        SurfaceBattleSequence.InitSurfaceBattle(battle);
        force.ExpandFuelForNavalMove();
        return true;
    }

    /// <summary>Each base looks once in a phase whether it must attack.</summary>
    public void AIAirAttacks()
    {
        if (GD.IsMultiPlayerGame() || GD.IsSidePlayedByHuman(side)) return;

        foreach (var airBase in GD.shared.AllActiveLandAndCarrierAirbasesForSide(side))
        {
            if (airBase.hasCheckOpportunityToAttackThisPhase) continue;

            AirStrike.CheckAirStrikeFromMandaotyrTarget(airBase, null);
            airBase.hasCheckOpportunityToAttackThisPhase = true;
        }
    }

    /// <summary>True while the player skips his phases, otherwise he acts now.</summary>
    public bool PlayerRun()
    {
        if (GD.GameSequence().skipActionPhases[side] > 0) return true;

        // The other device has begun the first phase, and didn't know how this player likes to strike.
        if (GD.IsMultiPlayerGame() && !GD.GameSequence().isResumed)
        {
            foreach (var airBase in GD.AllActiveAirBases().FindAll(airBase => airBase.side == side))
                foreach (var strike in airBase.StrikeBoxes) strike.CleanTarget();
        }

        MapPiecesRefresh();
        WaitForPlayer();
        return false;
    }

    public static void MapPiecesRefresh()
    {
        GD.screen.CleanUpMapPieces();
        foreach (var force in GD.GetForces()) force.CleanUp(true);
        foreach (var strike in GD.GetAirStrikes().Values.ToList()) GD.screen.Synchronize(strike);
        foreach (var airBase in GD.ActiveFixedAirBases()) GD.screen.Synchronize(airBase.landingBox);
    }

    public override void BeforeNextSegment() => CountMoves();

    void CountMoves()
    {
        foreach (var force in GD.GetForces())
        {
            if (force.side == side) CountMove(force, force.hexBeforePlayerNavalMove);
        }
    }
}
