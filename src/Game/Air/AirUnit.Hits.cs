namespace Zorvik;

/// <summary>Hits, losses, ammunition and repair.</summary>
public abstract partial class AirUnit
{
    /// <summary>Worse states of a unit, real or as the enemy sees it. A hit adds one to three levels.</summary>
    const int AbortedLevel = 1;
    const int DamagedLevel = 2;
    const int DestroyedLevel = 3;

    int RealLevel => isDestroyed ? DestroyedLevel : _IsDamaged ? DamagedLevel : isAborted ? AbortedLevel : 0;

    int ObservedLevel => observedDamageStatus switch
    {
        AirUnitDamageStatus.Aborted => AbortedLevel,
        AirUnitDamageStatus.Damaged => DamagedLevel,
        AirUnitDamageStatus.Destroyed => DestroyedLevel,
        _ => 0,
    };

    /// <summary>What has become of it, and what the enemy claims. Who has lost his formation flies home after the battle.</summary>
    internal (AirUnitDamageStatus Real, AirUnitDamageStatus Claimed) Harm => (
        isDestroyed ? AirUnitDamageStatus.Destroyed
        : _IsDamaged ? AirUnitDamageStatus.Damaged
        : isAborted ? AirUnitDamageStatus.Aborted
        : isConfused ? AirUnitDamageStatus.Confused : AirUnitDamageStatus.None,
        observedDamageStatus);

    /// <summary>Applies one hit; true when the unit is lost. The enemy's claim may differ from what happened.</summary>
    public bool Hit(string cause)
    {
        int roll = DiceUtil.D100();
        int claim = Median(roll, DiceUtil.DX(90), DiceUtil.DX(80));
        Claim(ObservedLevel + ExtraHitsTable(claim), cause);
        return Suffer(RealLevel + ExtraHitsTable(roll), cause);
    }

    static int Median(int a, int b, int c) => Math.Max(Math.Min(a, b), Math.Min(Math.Max(a, b), c));

    /// <summary>Levels that a hit inflicts on a unit as rugged as this one.</summary>
    public int ExtraHitsTable(int d100) => damageControl switch
    {
        <= 1 => Levels(d100, destroyed: 50, damaged: 80),
        2 => Levels(d100, destroyed: 35, damaged: 70),
        _ => Levels(d100, destroyed: 20, damaged: 60),
    };

    static int Levels(int d100, int destroyed, int damaged) => d100 <= destroyed ? 3 : d100 <= damaged ? 2 : 1;

    void Claim(int level, string cause)
    {
        if (level == AbortedLevel) observedDamageStatus = AirUnitDamageStatus.Aborted;
        else if (level == DamagedLevel) observedDamageStatus = AirUnitDamageStatus.Damaged;
        else if (GD.scenario?.AdvancedFogOfWarInUse() == true) ShootDown(cause, observed: true);
        else observedDamageStatus = AirUnitDamageStatus.Destroyed;
    }

    bool Suffer(int level, string cause)
    {
        isOutOfA2AAmmunition = true;
        if (level >= DestroyedLevel)
        {
            ShootDown(cause, observed: false);
            return true;
        }

        if (level == DamagedLevel) _IsDamaged = true;
        else isAborted = true;
        if (missionType > AirOpMissionType.None)
        {
            missionType = AirOpMissionType.HangarBox;
            repeatsMission = false;
        }
        return false;
    }

    /// <param name="boundFor">The ship or base that a crashed unit didn't reach.</param>
    public void ShootDown(string cause, bool observed, string? boundFor = null) =>
        ShootDownRecordLoss(cause, recordLoss: !GD.shared.isInPredictionMode, observed, boundFor);

    /// <summary>Destroys the unit, or lets the enemy believe so. A unit counts as lost once, however often it is hit.</summary>
    public void ShootDownRecordLoss(string cause, bool recordLoss, bool observed, string? boundFor = null)
    {
        bool wasLost = observed ? observedDamageStatus == AirUnitDamageStatus.Destroyed : isDestroyed;
        if (observed) observedDamageStatus = AirUnitDamageStatus.Destroyed;
        else isDestroyed = true;
        if (wasLost || !recordLoss) return;

        if (GD.IsSidePlayedByComputer(side)) GD.scenario?.IncreaseFleetRetirementIndexForSide(1, side);
        GD.shared.RecordAirUnitLoss(this, observed);
        if (!string.IsNullOrEmpty(cause)) GD.AddLogAircraftLossesThisPhase(cause, new AirUnitGroup(this), observed, boundFor);
    }

    public void ShootDownWithoutRecordingLoss() => isDestroyed = true;

    /// <summary>After an air battle: the fewer the fighters against which the patrol stood, the more it fired.</summary>
    public void CheckAmmuntionAfterBattle(Battle battle)
    {
        battlesFoughtThisMission++;
        if (DiceUtil.D100() <= ChanceToRunOutOfAmmunition(battle.ratioCAPvsAttackers)) isOutOfA2AAmmunition = true;
    }

    int ChanceToRunOutOfAmmunition(double ratioCAPvsAttackers)
    {
        var (many, few) = nation.HasLowAmmoFighters() ? (3, 1) : (2, 0.5);
        return ratioCAPvsAttackers > many ? 25 : ratioCAPvsAttackers < few ? 75 : 50;
    }

    /// <summary>One try to repair a damaged unit. It comes back aborted: the crew still needs its rest.</summary>
    public bool RepairAttempt()
    {
        int successes = nation.HasPoorRepair() ? 3 : 6;
        if (DiceUtil.D100() > successes) return false;

        isOutOfA2AAmmunition = false;
        _IsDamaged = false;
        isAborted = true;
        return true;
    }
}
