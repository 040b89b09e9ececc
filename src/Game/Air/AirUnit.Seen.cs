namespace Zorvik;

/// <summary>What the enemy knows of a unit.</summary>
public abstract partial class AirUnit
{
    /// <summary>
    /// Has the unit answer as its enemy would, until the result is disposed: loaded as he has seen it, or as its type usually is, and
    /// under advanced fog of war with the damage that he believes in.
    /// <code>using (unit.AsSeenByEnemy()) return unit.A2s();</code>
    /// </summary>
    public Disguise AsSeenByEnemy() => new(this);

    /// <summary>A copy that is what the enemy takes the unit for.</summary>
    public AirUnit AsBelievedByEnemy()
    {
        var copy = BuildAirUnitWithAirUnit(this)!;
        copy.AsSeenByEnemy(); // For good.
        copy.isConfused = false;
        return copy;
    }

    public readonly struct Disguise : IDisposable
    {
        readonly AirUnit unit;
        readonly (PayLoadType Now, PayLoadType Planned, int EnduranceOfFlight) payLoads;
        readonly (bool IsDestroyed, bool IsDamaged, bool IsAborted, bool IsOutOfAmmunition) damage;

        internal Disguise(AirUnit unit)
        {
            this.unit = unit;
            payLoads = (unit.payLoad, unit.targetPayLoad, unit.enduranceOfFlight);
            damage = (unit.isDestroyed, unit._IsDamaged, unit.isAborted, unit.isOutOfA2AAmmunition);

            unit.payLoad = unit.targetPayLoad = unit.isPayLoadVisible ? unit.payLoad : unit.defaultPayLoad;
            unit.enduranceOfFlight = 0;
            if (GD.scenario?.AdvancedFogOfWarInUse() != true) return;

            int believed = unit.ObservedLevel;
            (unit.isDestroyed, unit._IsDamaged, unit.isAborted) = (believed == DestroyedLevel, believed == DamagedLevel, believed == AbortedLevel);
            unit.isOutOfA2AAmmunition = false;
        }

        public void Dispose()
        {
            (unit.payLoad, unit.targetPayLoad, unit.enduranceOfFlight) = payLoads;
            (unit.isDestroyed, unit._IsDamaged, unit.isAborted, unit.isOutOfA2AAmmunition) = damage;
        }
    }
}
