/*
 * Rolls the dice for each operative air unit aimed at one ship, then works out what the hits do to
 * it. The constructor fixes the modifiers that don't depend on the unit. Resolve then goes in
 * order through attacks, pending damage, follow-up effects if the ship still floats, and log
 * entries. The counters and the two entries gather results on the way and are not reset, so an
 * instance serves for one call of Resolve.
 */
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The aircraft that aim at one ship drop their bombs and torpedoes, and the crew fights what follows.</summary>
sealed class AttackOnShip
{
    const int LowestChance = 5;

    readonly A2SBattle battle;
    readonly Force force;
    readonly Ship ship;
    readonly bool isNight = GD.GameSequence().IsNight();
    readonly bool isFogOfWar = GD.scenario.AdvancedFogOfWarInUse();
    readonly WeatherType weather;
    readonly int baseChance, longRangeAA, shortRangeAA, supportingAA;

    /// <summary>Torpedo planes and dive bombers attack together.</summary>
    readonly bool hasBothKinds;
    readonly DamageAndRepairLogEvent friendlyLog, enemyLog;

    int torpedoes, bombs, claimedTorpedoes, claimedBombs;

    /// <summary>
    /// The battle needs its defending force and air base, and the ship its attackers, before this
    /// runs: all are read here once.
    /// </summary>
    public AttackOnShip(A2SBattle battle, Ship ship)
    {
        this.battle = battle;
        this.ship = ship;
        force = battle.defendingForce!;
        weather = GD.map.WeatherAtHex(battle.hexNumber, false);

        // Any other speed, such as 3, gives 25. A DD at speed 5 under an empty patrol box comes to
        // 20 - 5 + 5 = 20.
        int againstSpeed = ship.Speed(false) switch { 0 => 35, 1 or 2 => 30, 5 => 20, _ => 25 };
        baseChance = againstSpeed - (ship is DD ? 5 : 0) + (battle.defendingAirBase!.capBox.isEmpty ? 5 : 0);
        longRangeAA = battle.LongRangeAA();
        shortRangeAA = ship.ShortRangeAA();
        supportingAA = force.CarrierSupportLightAA();

        var attackers = ship.attackedByAirUnitGroup;
        hasBothKinds = attackers.Has(unit => unit.isOperativeWithTorpedo) && attackers.Has(unit => unit is DiveBomber && unit.isOperative);

        friendlyLog = HitReport.NewEntry(ship.side);
        enemyLog = HitReport.NewEntry(Constants.Opposite(ship.side));
    }

    public int Resolve()
    {
        // Only this ship has damage pending: the others are attacked one by one, too.
        foreach (var unit in ship.attackedByAirUnitGroup.OperativeUnits()) Attack(unit);
        force.ApplyTempDamageForShip(ship);

        // Torpedo damage has just been applied, so a ship that it sinks skips the follow-up but is
        // still reported.
        if (IsAfloat)
        {
            for (int hit = 0; hit < torpedoes; hit++) StrikeBelowWaterline();
            for (int hit = 0; hit < bombs; hit++) StrikeDecks();
            CheckCriticalHits(torpedoes, Weapon_Torpedo);
            CheckCriticalHits(bombs, Weapon_Bomb);
            force.ApplyTempDamageForShip(ship);
        }
        Report();
        return torpedoes + bombs;
    }

    bool IsAfloat => !ship.IsGoingtoSink() && !ship.IsSunk();

    void Attack(AirUnit unit)
    {
        int chance = ChanceToHit(unit);
        int toHit = Math.Max(unit.isConfused ? chance - 5 : chance, LowestChance);
        // Confused crews hit less and claim more: a chance of 12 gives them 7 to hit and 37 to
        // claim. At night the chance is below zero, so the floors decide: 5 to hit, 20 to claim.
        int toClaim = Math.Max(unit.isConfused ? chance + 25 : chance + 10, unit.isConfused || isNight ? 20 : 10);
        bool dropsTorpedo = unit.targetPayLoad == PayLoadType.AirUnitPayload_Torpedo;

        for (int dice = unit.A2s(); dice > 0; dice--)
        {
            if (DiceUtil.D100() <= toHit) Hit(dropsTorpedo);
            // Rolled apart from the hit, so a miss can be claimed and a hit go unnoticed.
            if (isFogOfWar && DiceUtil.D100() <= toClaim) Claim(dropsTorpedo);
        }
    }

    int ChanceToHit(AirUnit unit)
    {
        bool isCoordinated = hasBothKinds && unit.MayCoordinate();
        bool fliesHigh = unit is StrategicBomber;

        // In the dark neither the guns nor anything else counts.
        int chance = isNight ? -15 : baseChance + (isCoordinated ? 5 : 0) - AAAgainst(unit, fliesHigh, isCoordinated) / 5;
        // Weather still counts at night: a storm takes -15 down to -30. By day, a base of 25
        // against 24 points of AA in a storm gives 25 - 4 - 15 = 6, as the division drops the
        // remainder.
        chance -= weather switch
        {
            WeatherType.Cloud when fliesHigh => 5,
            WeatherType.Rain when unit is not TorpedoBomber => 5,
            WeatherType.Storm => 15,
            _ => 0,
        };
        // Halves go to the even number: 25 becomes 12, 15 becomes 8.
        return fliesHigh ? (int)Math.Round(chance / 2.0) : chance;
    }

    /// <summary>Light guns have all the time in the world for a torpedo plane, but can't aim at two kinds of attack.</summary>
    int AAAgainst(AirUnit unit, bool fliesHigh, bool isCoordinated)
    {
        if (fliesHigh) return longRangeAA;

        // Each half is rounded down by itself: 5 short-range and 3 supporting count as 8, but as 2
        // + 1 = 3 against a coordinated attack.
        int lightAA = isCoordinated ? shortRangeAA / 2 + supportingAA / 2 : shortRangeAA + supportingAA;
        return longRangeAA + (unit.targetPayLoad == PayLoadType.AirUnitPayload_Torpedo ? 2 : 1) * lightAA;
    }

    void Hit(bool byTorpedo)
    {
        if (byTorpedo)
        {
            torpedoes++;
            ship._TorpedoHitsReceived++;
            // Only torpedoes cost damage points here; bombs work through StrikeDecks and the
            // critical hits.
            force.TempDamageToShip(1, ship);
        }
        else
        {
            bombs++;
            ship._BombHitsReceived++;
        }
    }

    /// <summary>What the crews believe to have hit, whether they have or not.</summary>
    void Claim(bool byTorpedo)
    {
        if (byTorpedo)
        {
            claimedTorpedoes++;
            ship.observedTorpedoHitsReceived++;
            ship.observedDamage++;
        }
        else
        {
            claimedBombs++;
            ship.observedBombHitsReceived++;
            if (DiceUtil.D100() <= 33) ship.observedDamage++;
        }
    }

    void StrikeBelowWaterline()
    {
        if (ship is Carrier && !Has(CriticalHit_List) && !ship.DamageControlTest(0))
        {
            ship._CriticalDamage.Add(CriticalHit_List);
            Tell(CriticalHit_List);
        }
        if (!Has(CriticalHit_DestroyedPropulsion) && !ship.DamageControlTest(0))
            Tell(ship.GetDamageToPropulsion() ? CriticalHit_DestroyedPropulsion : CriticalHit_DamagedPropulsion);
    }

    void StrikeDecks()
    {
        ship.SetRatioAADestroyed(ship.RatioAADestroyed() + 5 * DiceUtil.DX(5 - ship._Length));
        // Ships other than carriers lose only AA to this step.
        if (!IsAfloat || ship is not Carrier carrier || !carrier.HasIntactFlightDeck()) return;

        if (DiceUtil.D100() <= (carrier.armoredFlightDeck ? 25 : 75) && carrier.DamageFlightDeck() is { } damage) Tell(damage);
        carrier.AircraftHitOnCarrier(Weapon_Bomb);
    }

    bool Has(string criticalHit) => ship._CriticalDamage.Contains(criticalHit);

    void Tell(string criticalHit)
    {
        friendlyLog.effect += criticalHit + Separator2;
        if (!Ship.ObservableCriticalDamages().Contains(criticalHit)) return;

        enemyLog.effect += criticalHit + Separator2;
        if (isFogOfWar && !ship._ObservedCriticalDamage.Contains(criticalHit)) ship._ObservedCriticalDamage.Add(criticalHit);
    }

    void CheckCriticalHits(int hits, string weapon)
    {
        for (int hit = 0; hit < hits && IsAfloat; hit++)
            Ship.CheckCriticalHitAgainstShipCauseFriendlyLogEnemyLog(ship, weapon, friendlyLog, enemyLog);
    }

    void Report()
    {
        // Has to come before HitReport.Add, which puts the summary in front of the effect gathered
        // so far and logs the entry.
        ship.TellOfFire(friendlyLog, enemyLog);
        if (torpedoes + bombs > 0) HitReport.Add(friendlyLog, ship, torpedoes, bombs);
        // Under fog of war the enemy reads the claims, so his entry may appear without a hit or be
        // missing despite one.
        var (seenTorpedoes, seenBombs) = isFogOfWar ? (claimedTorpedoes, claimedBombs) : (torpedoes, bombs);
        if (seenTorpedoes + seenBombs > 0) HitReport.Add(enemyLog, ship, seenTorpedoes, seenBombs);
    }
}
