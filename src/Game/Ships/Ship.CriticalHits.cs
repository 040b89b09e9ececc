using static Zorvik.Constants;

namespace Zorvik;

/// <summary>From a hit to what remains of it: on the ship, in both logs and in the enemy's eyes.</summary>
partial class Ship
{
    /// <summary>
    /// Rolls for one critical hit and returns the key of its effect, or null. Some hits do their harm and still return
    /// null. An explosion is told as such in the friendly log only: everybody else sees the major fire.
    /// </summary>
    public static string? CheckCriticalHitAgainstShipCauseFriendlyLogEnemyLog(
        Ship ship, string cause, DamageAndRepairLogEvent friendlyLog, DamageAndRepairLogEvent enemyLog)
    {
        if (!ship.IsAfloat || ship.DamageControlTest(ArmorAgainst(ship, cause))) return null;
        if (new CriticalHitRoll(ship, cause).Draw() is not { } effect) return null;

        bool isExplosion = effect is CriticalHit_AmmunitionExplosion or CriticalHit_AvgasExplosion or CriticalHit_TorpedoesExplosion;
        bool isSeenByEnemy = IsAdvancedFogOfWar && cause != Weapon_Fire;
        if (isExplosion) ship.Explode(isSeenByEnemy);
        if (IsKeptInList(effect)) ship._CriticalDamage.Add(effect);

        friendlyLog.effect += effect + Separator2;
        friendlyLog.ship = enemyLog.ship = ship;
        if (ship is Carrier carrier && carrier.IsInoperativeForTheRemainderOfTheScenario(false)) ship.StrandAircraftAloftWithoutCarrier();

        string visibleEffect = isExplosion ? CriticalHit_MajorFire : effect;
        if (isSeenByEnemy) ship.ShowToEnemy(visibleEffect, enemyLog);
        return visibleEffect;
    }

    static int ArmorAgainst(Ship ship, string cause) => ship is not Carrier { armoredFlightDeck: true } ? 0 : cause switch
    {
        Weapon_Bomb => 2,
        Weapon_Shell => 1,
        _ => 0,
    };

    /// <summary>Turrets and elevators are counted instead, and a fire enters the list when it breaks out.</summary>
    static bool IsKeptInList(string effect) =>
        effect is not (CriticalHit_DestroyedElevator or CriticalHit_Turret or CriticalHit_MinorFire or CriticalHit_MajorFire);

    void Explode(bool isSeenByEnemy)
    {
        _TempDamage++;
        if (isSeenByEnemy) observedDamage++;
        if (!IsGoingtoSink()) BurnAfterExplosion();
    }

    void ShowToEnemy(string effect, DamageAndRepairLogEvent enemyLog)
    {
        // From afar, a small fire may look like a large one.
        if (effect == CriticalHit_MinorFire)
        {
            if (DiceUtil.DX(3) != 1 || _ObservedCriticalDamage.Contains(CriticalHit_MajorFire)) return;
            effect = CriticalHit_MajorFire;
        }
        if (!observableCriticalDamages.Contains(effect)) return;

        if (!_ObservedCriticalDamage.Contains(effect)) _ObservedCriticalDamage.Add(effect);
        enemyLog.effect += effect + Separator2;
    }
}
