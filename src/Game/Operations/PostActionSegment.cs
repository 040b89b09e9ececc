namespace Zorvik;

/// <summary>What follows from both sides' actions: searches, air operations, and the strikes that reach their targets.</summary>
public partial class PostActionSegment : TurnSegment
{
    public override int TimeValue() => 30;

    /// <summary>Every strike may be tested for contact again.</summary>
    public static void Reset()
    {
        foreach (var strike in GD.GetAirStrikes().Values) strike.isTested = false;
    }

    /// <summary>After each air battle the segment is entered again and goes on with the strikes not yet tested.</summary>
    protected override bool Play()
    {
        if (!GD.GameSequence().isResumed) RunPhase();
        if (!TestAirStrikes()) return false;

        EndPhase();
        return true;
    }

    void RunPhase()
    {
        Reset();
        Step("CancelUndoMove", CancelUndoMove);
        Step("FollowEnemyTF", FollowEnemyTF);
        Step("AIRebase", AIRebase);
        if (GD.scenario.SubmarinesInUse()) Step("AI ASW", AIASW);
        Step("SearchForForces", SearchForForces);
        Step("AILongRangeCAP", AILongRangeCAP);
        Step("AICAP", AICAP);
        Step("PrepareForLanding", PrepareForLanding);
        Step("ManageMissions", ManageMissions);
        Step("AutoLaunchStrikes", AutoLaunchStrikes);
        Step("CleanAbortedAirUnits", CleanAbortedAirUnits);
        Step("PhaseRepair", GD.scenario.BeforePhaseRepair);
        PhaseRepair();
        LogUtil.LogMessage("After PhaseRepair");
        if (GD.scenario.WindInUse()) Step("Wind air op", WindAirOp);
    }

    void EndPhase()
    {
        Step("AfterPlayerSegment", GD.scenario.AfterPlayerSegment);
        Step("MarkAirUnitsAsUnMoved", MarkAirUnitsAsUnmoved);
        Step("Reset", Reset);
        Step("UpdateLogAircraftLosses", GD.UpdateLogAircraftLosses);
        if (!GD.scenario.SubmarinesInUse()) return;

        DepthCharging();
        SubmarineEncounter();
        SubmarineMove();
        UnlocateSubmarines();
    }

    /// <summary>No move of this phase can be taken back any more.</summary>
    public static void CancelUndoMove()
    {
        foreach (var force in GD.GetForces()) force.mayUndoMove = false;
    }

    /// <summary>Strikes that were over their target stay over it while it sails.</summary>
    public static void FollowEnemyTF()
    {
        foreach (var strike in GD.GetAirStrikes().Values)
        {
            if (strike.followTFMove && strike.TargetForce() is { } force)
                strike.hexNumber = strike.targetLastKnownPosition = force.hexNumber;
            strike.followTFMove = false;
        }
    }

    /// <summary>Crews that were sent home have rested, and may fly again. Their aircraft, if damaged, stay where they are.</summary>
    public static void CleanAbortedAirUnits()
    {
        foreach (var airBase in Bases())
        {
            airBase.landingBox.CleanAbortedMissions();
            foreach (var unit in airBase.GroundedAirUnits())
            {
                if (unit.isDamaged) unit.AbortMissionOnTheGround();
                else unit.isAborted = false;
            }
        }
    }

    public static void PhaseRepair()
    {
        Ship.SnapshotStateOfCarriers();
        foreach (var force in GD.GetForces())
        {
            foreach (var ship in force.GetShips()) ship.PhaseRepair();
        }
        foreach (var airBase in GD.ActiveFixedAirBases())
        {
            int damage = airBase.damage;
            airBase.PhaseRepair();
            if (airBase.damage != damage) GD.screen.Synchronize(airBase);
        }
        foreach (var airBase in GD.AllActiveAirBases())
        {
            foreach (var unit in airBase.GroundedAirUnits())
            {
                if (unit.isDamaged) unit.RepairAttempt();
            }
        }
        Ship.CheckFleetRetirementIncreaseFromCarrierStateSnapshot();
    }

    /// <summary>Turning into the wind has cost the carriers way.</summary>
    public static void WindAirOp()
    {
        foreach (var force in GD.GetForces())
        {
            foreach (var ship in force.SortedShips()) (ship as Carrier)?.IncreaseAirOperationPts();
        }
    }

    /// <summary>A new phase begins for every unit and every crew.</summary>
    public static void MarkAirUnitsAsUnmoved()
    {
        foreach (var airBase in GD.AllActiveAirBases())
        {
            airBase.MarkAirUnitsAsUnmoved();
            airBase.CleanBoxLimits();
        }
    }
}
