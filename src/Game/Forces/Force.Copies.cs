namespace Zorvik;

/// <summary>Copies for screens, records and new forces. None takes the ships over: their aircraft still answer to this force.</summary>
public partial class Force
{
    /// <param name="force">The force to be copied.</param>
    /// <param name="deep">The copy gets lists and objectives of its own, but the same ships.</param>
    public Force(Force force, bool deep)
    {
        airBase = force.airBase;
        TakeOverState(force);
        TakeOverRecord(force);

        number = force.number;
        intelligenceHistory = force.intelligenceHistory;
        removedFromPlayReason = force.removedFromPlayReason;
        initialSurfaceShipsNumber = force.initialSurfaceShipsNumber;
        screenDieRoll = force.screenDieRoll;
        taskForceName = force.taskForceName;
        isTokyoExpress = force.isTokyoExpress;
        numberOfOperationalBBBeforeBattle = force.numberOfOperationalBBBeforeBattle;
        numberOfOperationalCABeforeBattle = force.numberOfOperationalCABeforeBattle;
        numberOfTRSstepsLossduringBattle = force.numberOfTRSstepsLossduringBattle;
        _Ships = deep ? [.. force._Ships] : force._Ships;
        _SunkShips = deep ? [.. force._SunkShips] : force._SunkShips;
        objective = Objective(force.objective);
        shuttleLoadingObjective = Objective(force.shuttleLoadingObjective);
        shuttleUnloadingObjective = Objective(force.shuttleUnloadingObjective);
        if (!deep) screen = force.screen;

        Objective? Objective(Objective? source) => deep && source != null ? new(source) : source;
    }

    /// <summary>Makes this force sail on like another: place, orders and what the enemy knows, but neither ships nor aircraft.</summary>
    public void ReplicateForce(Force force)
    {
        TakeOverState(force);
        surfaceEngamentRationInCaseOfEnemyAttack = force.surfaceEngamentRationInCaseOfEnemyAttack;
        objective = force.objective;
        shuttleLoadingObjective = force.shuttleLoadingObjective;
        shuttleUnloadingObjective = force.shuttleUnloadingObjective;

        airBase = force.airBase.CloneWithoutUnits();
        airBase.forceNumber = number;
        foreach (var ship in _Ships) ship.SetAirBase(airBase);
    }

    /// <summary>The start of a force that is split from this one.</summary>
    public Force CreateForceFromSelf()
    {
        var force = new Force();
        force.ReplicateForce(this);
        return force;
    }

    /// <summary>A snapshot that never enters play.</summary>
    public Force CloneWithoutShips()
    {
        var copy = new Force();
        copy.TakeOverState(this);
        copy.TakeOverRecord(this);
        copy.taskForceName_Minor = Math.Max(0, taskForceName_Minor);
        return copy;
    }

    /// <summary>A snapshot with the very same ships.</summary>
    public Force Clone()
    {
        var copy = CloneWithoutShips();
        copy._Ships = [.. _Ships];
        return copy;
    }

    /// <summary>A snapshot that stays as it is, whatever happens to the ships later.</summary>
    public Force CloneForLog()
    {
        var copy = CloneWithoutShips();
        copy._Ships = _Ships.ConvertAll(ship => ship.CloneForLog());
        copy.isTokyoExpress = isTokyoExpress; // Its reader looks for the force by its name.
        // Nobody may have read its name yet, and the copy couldn't tell it any more.
        if (copy.taskForceName_Major < 1 && number > 0) copy.SetTaskForce(number);
        return copy;
    }

    /// <summary>The number of the forces that exist only for a prediction.</summary>
    public static int DummyForPredictionNumber() => -99;

    public static Force DummyCarrierForce() => new() { intelligence = Constants.L1_Carrier };

    void TakeOverState(Force force)
    {
        side = force.side;
        hexNumber = force.hexNumber;
        previousHexNumber = force.previousHexNumber;
        hexBeforePlayerNavalMove = force.hexBeforePlayerNavalMove;
        previousHexBeforePlayerNavalMove = force.previousHexBeforePlayerNavalMove;
        autopilotHexNumber = force.autopilotHexNumber;
        mayUndoMove = force.mayUndoMove;
        hasMoved = force.hasMoved;
        hasMovedLastTurn = force.hasMovedLastTurn;
        nbTurnsMove = force.nbTurnsMove;
        nbTurnsFastMove = force.nbTurnsFastMove;
        isRetiring = force.isRetiring;
        towedTurns = force.towedTurns;
        isTowed = force.isTowed;
        isHavingFuelLimits = force.isHavingFuelLimits;
        fuelPoints = force.fuelPoints;
        refuelingTurns = force.refuelingTurns;
        surfaceBattleExhaust = force.surfaceBattleExhaust;

        readyToBombard = force.readyToBombard;
        readyToCreateSeaPlaneBase = force.readyToCreateSeaPlaneBase;
        readyToTransferSeaPlanes = force.readyToTransferSeaPlanes;
        readyToUnload = force.readyToUnload;
        readyToLoad = force.readyToLoad;
        readyToRefuel = force.readyToRefuel;

        submarineMission = force.submarineMission;
        submarineTarget = force.submarineTarget;
        _SubmarineDepth = force._SubmarineDepth;
        aswOrder = force.aswOrder;
        engagedSubmarineForceNumber = force.engagedSubmarineForceNumber;

        intelligence = force.intelligence;
        displayedIntelligence = force.displayedIntelligence;
        lastKnownHex = force.lastKnownHex;
        previousLastKnowHex = force.lastKnownHex;
        lastKnownHexAbsoluteTurnPhase = force.lastKnownHexAbsoluteTurnPhase;
        lastKnownDirection = force.lastKnownDirection;
        hasObservedAShadowingScoutThisPhase = force.hasObservedAShadowingScoutThisPhase;
        isNearEnemy = force.isNearEnemy;
        isAtEnemyPlace = force.isAtEnemyPlace;
        isInGunRange = force.isInGunRange;
    }

    /// <summary>What a picture of the force has, but not another force that sails on like it.</summary>
    void TakeOverRecord(Force force)
    {
        hasBeenRemovedFromPlay = force.hasBeenRemovedFromPlay;
        isScreen = force.isScreen;
        escortedForceNumber = force.escortedForceNumber;
        nickName = force.nickName;
        taskForceName_Major = force.taskForceName_Major;
        taskForceName_Minor = force.taskForceName_Minor;
        patrolHex = force.patrolHex;
        unloadingTurns = force.unloadingTurns;
        unloadedCompanies = force.unloadedCompanies;
        _SurfaceEngamentRationInCaseOfEnemyAttack = force._SurfaceEngamentRationInCaseOfEnemyAttack;
    }
}
