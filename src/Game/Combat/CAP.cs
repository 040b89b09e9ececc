/*
 * Splits patrol and strike into pairs of stacks and fights each pair with one roll per side on a
 * shared table. Both rolls are made before either side takes its hits, so losses in the exchange
 * don't weaken the answer. Nothing is returned: the outcome lies in the air units themselves,
 * which are hit or marked as confused. A confused unit later has a lower chance to hit in
 * AttackOnShip.
 */
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Fighters on patrol against a strike and its escort.</summary>
public static class CAP
{
    /// <summary>
    /// Subtracted from a differential, it gives the line of the table: -4 is index 0, 0 is index 4,
    /// and 7 or more is the last, index 11.
    /// </summary>
    const int LowestDifferential = -4;

    /// <summary>The highest roll of a hundred for each result. A differential of -4 or less reads the first line.</summary>
    static readonly (int TwoLosses, int Bomber, int Fighter, int Confusion)[] combatTable =
    [
        (0, 5, 10, 15),
        (0, 10, 15, 25),
        (0, 10, 20, 35),
        (0, 10, 25, 45),
        (0, 15, 35, 55),
        (0, 20, 40, 65),
        (5, 30, 50, 70),
        (10, 35, 55, 75),
        (15, 40, 60, 80),
        (20, 50, 70, 85),
        (25, 60, 80, 90),
        (25, 65, 90, 95),
    ];

    /// <summary>
    /// Deals the patrol out over the attacking bombers, and the escort over those bombers that are met. Each pair of
    /// stacks then fights by itself.
    /// </summary>
    public static void ResolveAirBattleBetweenAndInBattle(AirUnitGroup attackingAirUnits, AirUnitGroup defendingAirUnits, Battle battle)
    {
        var attackers = StackForEach(attackingAirUnits.GetAll(unit => unit.isOperative && !unit.IsPureFighter()));
        var escort = attackingAirUnits.NonDestroyedNonAbortedPureFighters();
        if (attackers.Count == 0)
        {
            // Without bombers the fighters themselves are met, and the escort is emptied so that
            // none of them is dealt out twice.
            attackers = StackForEach(attackingAirUnits.OperativeUnits());
            escort.Empty();
        }
        // Only the first stacks are met, so the shuffle decides which bombers get past the patrol.
        attackers.Shuffle();

        var patrol = defendingAirUnits.NonDestroyedCAPUnitsWithAmmunition();
        // One stack for each bomber met: 3 fighters against 5 bombers make 3 pairs, and 2 bombers
        // go unfought. The return below also keeps DealOut from dividing by zero.
        var defenders = attackers.Take(patrol.count).Select(_ => new AirUnitGroup()).ToList();
        if (defenders.Count == 0) return;

        DealOut(patrol, defenders);
        // The range is a new list of the same groups, so the escort joins the very stacks that
        // fight below.
        DealOut(escort, attackers[..defenders.Count]);
        for (int pair = 0; pair < defenders.Count; pair++)
            ResolveAirBattleWithAttackingStackDefendingStackInBattle(attackers[pair], defenders[pair], battle);
    }

    static List<AirUnitGroup> StackForEach(AirUnitGroup units) => units.ToList().ConvertAll(unit => new AirUnitGroup(unit));

    static void DealOut(AirUnitGroup units, List<AirUnitGroup> stacks)
    {
        for (int i = 0; i < units.count; i++) stacks[i % stacks.Count].Add(units[i]);
    }

    public static void ResolveAirBattleWithAttackingStackDefendingStackInBattle(
        AirUnitGroup attackingBattleStack, AirUnitGroup defendingBattleStack, Battle battle)
    {
        var (attackers, defenders) = (attackingBattleStack, defendingBattleStack);
        if (attackers.count == 0 || defenders.count == 0) return;

        int bestEscort = attackers.BestPureFighterA2A(), bestDefender = defenders.BestCombatA2A();
        bool isEscorted = bestEscort >= 1;
        // Seen from the attackers; the defenders roll with its negative, while bad weather lowers
        // both. An advantage of 2 under cloud gives the attackers 1 and the defenders -3.
        int advantage = AttackValue(attackers, bestEscort, bestDefender) - DefenceValue(defenders, bestDefender, isEscorted);
        int weather = GD.map.WeatherAtHex(battle.hexNumber, false) switch
        {
            WeatherType.Cloud => -1,
            WeatherType.Rain => -2,
            _ => 0,
        };
        int withoutFighters = defenders.NonDestroyedFighters().count == 0 ? -2 : 0;

        string defendersResult = AirCombatTableWithDifferential(-advantage + weather + withoutFighters);
        string attackersResult = AirCombatTableWithDifferential(advantage + weather);
        // Defenders go first because their losses can depend on the attackers' fighters, which
        // HitAttackers may destroy.
        HitDefenders(defenders, attackers, attackersResult, isEscorted);
        HitAttackers(attackers, defendersResult, attackersResult, isEscorted);
    }

    static int AttackValue(AirUnitGroup attackers, int bestEscort, int bestDefender)
    {
        if (bestEscort < 1) return attackers.All().First()!.A2a();

        int furtherFighters = attackers.NonDestroyedNonAbortedPureFighters().count - 1;
        // A best of 4 with two more fighters is worth 6, or 8 against defenders whose best is 0.
        return bestEscort + furtherFighters * (bestDefender == 0 ? 2 : 1);
    }

    static int DefenceValue(AirUnitGroup defenders, int bestDefender, bool isEscorted)
    {
        if (bestDefender < 1) return defenders.All().First()!.A2a();

        int value = bestDefender + defenders.NonDestroyedNonAbortedPureFighters().count - 1;
        // Against an unescorted stack further units count again: two pure fighters with a best of
        // 4 make 5, then 6.
        return isEscorted ? value : value + defenders.OperativeUnits().count - 1;
    }

    /// <summary>One roll on the table: what a stack does to the other.</summary>
    public static string AirCombatTableWithDifferential(int differential)
    {
        var line = combatTable[Math.Clamp(differential - LowestDifferential, 0, combatTable.Length - 1)];
        int roll = DiceUtil.D100();
        // The limits build on each other: with 5, 30, 50 and 70, a roll up to 5 means two losses,
        // 6 to 30 a B, 31 to 50 an F and 51 to 70 a C.
        if (roll <= line.TwoLosses) return AirBattleResult_2;
        if (roll <= line.Bomber) return AirBattleResult_B;
        if (roll <= line.Fighter) return AirBattleResult_F;
        return roll <= line.Confusion ? AirBattleResult_C : AirBattleResult_NE;
    }

    static void HitDefenders(AirUnitGroup defenders, AirUnitGroup attackers, string attackersResult, bool isEscorted)
    {
        int losses = attackersResult switch
        {
            AirBattleResult_2 => 2,
            AirBattleResult_F => 1,
            AirBattleResult_B when attackers.NonDestroyedFighters().count > 0 => 1,
            _ => 0,
        };
        string cause = isEscorted ? AircraftLossCause_Fighters : AircraftLossCause_Bombers;

        // A single fighter is spared by a result of two losses.
        for (; losses > 0 && defenders.OperativeUnits() is var operative && operative.count >= losses; losses--) HitOne(operative, cause);
    }

    static void HitAttackers(AirUnitGroup attackers, string defendersResult, string attackersResult, bool isEscorted)
    {
        var bombers = attackers.NonDestroyedBombersOrFighterBombers();
        var fighters = attackers.NonDestroyedNonAbortedPureFighters();
        switch (defendersResult)
        {
            case AirBattleResult_B:
                HitOne(bombers.count > 0 ? bombers : fighters, AircraftLossCause_Fighters);
                break;
            case AirBattleResult_F:
                HitOne(isEscorted ? fighters : bombers, AircraftLossCause_Fighters);
                break;
            case AirBattleResult_2:
                // A lone unit takes no hit. In a larger stack, a unit that outlives the first hit
                // may be drawn for the second.
                for (int losses = 2; losses > 0 && losses <= attackers.count; losses--) HitOne(attackers, AircraftLossCause_Fighters);
                break;
            default:
                // The attackers' own result: in the turmoil a bomber loses its formation.
                if (attackersResult == AirBattleResult_C && bombers.First() is { } bomber) bomber.isConfused = true;
                break;
        }
    }

    /// <summary>Hits one unit that still flies.</summary>
    static void HitOne(AirUnitGroup units, string cause)
    {
        // With no unit left to hit, the draw below would never end.
        if (!units.Has(unit => !unit.isDestroyed)) return;

        AirUnit target;
        do target = units.GetRandomUnit()!;
        while (target.isDestroyed);
        target.Hit(cause);
    }
}
