using static Zorvik.Constants;

namespace Zorvik;

/// <summary>One shot, and one torpedo attack.</summary>
partial class SurfaceFire
{
    const int LowestChance = 5, MostTorpedoes = 2;

    /// <summary>One gun shot at a ship: 1 for a hit, else 0. Without a firing ship it comes from the shore.</summary>
    public static int InflictedDamageToTargetShipByGunFrom(Ship targetShip, Ship? firingShip)
    {
        if (targetShip.IsSunk() || firingShip?.IsSunk() == true) return 0;

        // Shore guns fire outside battles and have nothing to do with the last one.
        int chance = AimAt(targetShip, firingShip) + (firingShip == null ? 0 : BattleConditions(firingShip));
        if (DiceUtil.D100() > Math.Max(chance, LowestChance))
        {
            if (firingShip != null) targetShip._TargetedMissedByShips.Add(firingShip.name);
            return 0;
        }

        targetShip._ShellHitsReceived++;
        targetShip._TempShellHitsReceivedDuringBattleRound++;
        targetShip.SetRatioAADestroyed(targetShip.RatioAADestroyed() + 5 * DiceUtil.DX(4 - targetShip._Length));
        if (firingShip != null) targetShip._TargetedByShips.Add(firingShip.name);
        if (targetShip is Carrier carrier && !carrier.IsGoingtoSink() && !carrier.IsSunk()) carrier.AircraftHitOnCarrier(Weapon_Shell);
        return 1;
    }

    static int AimAt(Ship target, Ship? firingShip)
    {
        int chance = firingShip?.HasAnOperationalFireControl() == true ? 35 : 25;
        if (target.Speed(false) == 0) chance += 10;
        if (GD.GameSequence().IsNight() && target.IsBurning(false)) chance += 10;
        return chance + AgainstArmor(target, firingShip);
    }

    static int AgainstArmor(Ship target, Ship? firingShip)
    {
        if (target.IsTakenFor<BB>()) return firingShip switch { CA => -5, CL => -10, DD => -15, _ => 0 };
        if (target.IsTakenFor<CA>()) return firingShip switch { CL or null => -5, DD => -10, _ => 0 };
        if (target.IsTakenFor<CL>()) return firingShip is DD ? -5 : 0;
        return firingShip == null && target.IsTakenFor<TRS>() ? 10 : 0;
    }

    static int BattleConditions(Ship firingShip)
    {
        var battle = GD.currentSurfaceBattle;
        int chance = Visibility(battle);
        var force = firingShip.side == battle.attackingSide ? battle.attackingForce : battle.defendingForce;
        return force!.surfaceBattleExhaust >= 2 ? chance - 5 : chance;
    }

    /// <summary>Bad weather spoils the aim, and whoever evades is hard to hit.</summary>
    static int Visibility(SurfaceBattle battle)
    {
        int chance = GD.map.WeatherAtHex(battle.hexNumber, false) switch
        {
            WeatherType.Rain => -5,
            WeatherType.Storm => -10,
            _ => 0,
        };
        return battle.closeReaction == CloseReaction_EV ? chance - 10 : chance;
    }

    /// <summary>One ship fires its torpedoes at another. Answers those that hit.</summary>
    public static int InflictedDamageToTargetShipWithTorpedoFrom(Ship targetShip, Ship firingShip)
    {
        if (targetShip.IsSunk() || firingShip.IsSunk()) return 0;

        var battle = GD.currentSurfaceBattle;
        var force = battle.ForceBySide(firingShip.side)!;
        var enemy = battle.ForceBySide(Side.Opposite(firingShip.side))!;
        int torpedoes = Torpedoes(firingShip, targetShip, force, enemy);
        int chance = ChanceToHitWithTorpedo(targetShip, firingShip, enemy);

        int hits = 0;
        for (int torpedo = 0; torpedo < torpedoes; torpedo++)
        {
            if (DiceUtil.D100() > chance)
            {
                targetShip._TargetedMissedByShips.Add(firingShip.name);
                continue;
            }

            hits++;
            enemy.TempDamageToShip(1, targetShip);
            targetShip._TorpedoHitsReceived++;
            targetShip._TempNavalTorpedoHitsReceivedDuringBattleRound++;
            if (GD.scenario.AdvancedFogOfWarInUse())
            {
                targetShip.observedTorpedoHitsReceived++;
                targetShip.observedDamage++;
            }
            targetShip._TargetedByShips.Add(firingShip.name);
        }
        firingShip.ExpandTorpedoes(torpedoes);
        return hits;
    }

    /// <summary>How many the ship risks: it keeps some for later, and shuns an enemy far stronger than its own force.</summary>
    static int Torpedoes(Ship firingShip, Ship target, Force force, Force enemy)
    {
        int torpedoes = 1;
        if (GD.GameSequence().IsNight() && DiceUtil.D100() <= 25 * GD.currentSurfaceBattle.surprisePointsAboveThreshold) torpedoes = 2;

        int left = firingShip.TorpedoAmmoLeft();
        int ratio = RatioOf(enemy.SurfaceFactors(), force.SurfaceFactors()) + (left == 1 ? 1 : 0);
        if (ratio > 6) torpedoes = 0;
        else if (ratio > 2 && DiceUtil.D100() <= 50) torpedoes = 1;

        if (left <= 2) torpedoes = Math.Min(torpedoes, 1);
        if (target.IsTakenFor<Carrier>() || target.IsTakenFor<BB>()) torpedoes = Math.Min(torpedoes + 1, MostTorpedoes);
        return Math.Max(Math.Min(torpedoes, left), 0);
    }

    static int RatioOf(int enemyFactors, int ownFactors) => ownFactors > 0 ? enemyFactors / ownFactors : enemyFactors > 0 ? 10 : 0;

    static int ChanceToHitWithTorpedo(Ship target, Ship firingShip, Force enemy)
    {
        int chance = target.Speed(false) switch { 0 => 45, 1 or 2 => 35, 5 => 20, _ => 25 } + Visibility(GD.currentSurfaceBattle);
        if (target is DD) chance -= 5;
        if (GD.GameSequence().IsNight()) chance += 10;
        if (Side.MainNation(firingShip.side).HasDudTorpedoes()) chance -= 20;
        if (enemy.surfaceBattleExhaust >= 1) chance -= 5;
        return Math.Max(chance, LowestChance);
    }
}
