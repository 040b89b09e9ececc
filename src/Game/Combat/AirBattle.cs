namespace Zorvik;

/// <summary>An air strike against whatever defends its target.</summary>
public abstract class AirBattle : Battle
{
    // Set by whoever starts the battle.
    public AirStrike airStrike = null!;

    /// <summary>The defender's patrol engages.</summary>
    public bool isCAPCommitted;

    /// <summary>The patrol was led onto the strike a second time before the bombs fell.</summary>
    public bool secondRoundCAPOccured;

    /// <summary>The long-range anti-aircraft fire that met the strike.</summary>
    public int longRangeAA;

    public override AirStrike? AirStrike => airStrike;

    /// <summary>Shows the defender the attackers as he sees them.</summary>
    public void UpdateObservedAttackingAirUnits(bool ignoreDestroyedUnits) =>
        airStrike._ObservedAirUnitsByTheEnemy = airStrike.AirUnits.ObservedClone(ignoreDestroyedUnits);

    /// <summary>The patrol meets the strike, or only those that can still fight.</summary>
    public void CAPResult(bool takeAllAttackers)
    {
        var attackers = takeAllAttackers ? airStrike.AirUnits : airStrike.AirUnits.OperativeUnits();
        var defenders = defendingAirBase!.CAPUnitsOverTheBaseIncludingDestroyedUnits(false);
        if (attackers.count > 0) ratioCAPvsAttackers = (double)defenders.count / attackers.count;
        if (isCAPCommitted) CAP.ResolveAirBattleBetweenAndInBattle(attackers, defenders, this);
    }

    public void AAResult() =>
        AA.UnitsEliminatedByAAAaValueLongRangeAAIsRevengeKillAgainstTorpedoPlanes(this, LongRangeAA(), true, false);

    /// <summary>The long-range anti-aircraft fire of all who defend the hex, as it is now.</summary>
    public abstract int LongRangeAA();

    protected T CopyAirBattleTo<T>(T copy) where T : AirBattle
    {
        CopyTo(copy);
        copy.isCAPCommitted = isCAPCommitted;
        copy.secondRoundCAPOccured = secondRoundCAPOccured;
        copy.longRangeAA = longRangeAA;
        copy.airStrike = airStrike.CloneWithAirUnits();
        copy.defendingAirBase = defendingAirBase?.CloneForPrediction();
        return copy;
    }
}
