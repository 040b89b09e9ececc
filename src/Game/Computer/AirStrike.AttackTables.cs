/*
 * Rolls dice for what kind of target an air base of the computer goes for, with a first choice and
 * an alternate. Both public methods build a list of kinds with a number of dice for each, from the
 * scenario, the state of their own side and the enemy carriers, and Contest rolls the sums. For a
 * land base two maximum ranges are then rolled into the result, while the carrier table sets none.
 * Nothing is kept between calls, so asking twice can give two different answers.
 */
using static Zorvik.Constants;

namespace Zorvik;

// Which kind of target the computer looks for: each kind rolls its dice, and the highest sum wins.
public partial class AirStrike
{
    static bool IsJapaneseSurprise(SideType side) => side == SideType.Japanese && GD.scenario.strategicSurprise;

    /// <summary>Neither the roll nor the range is read: the table rolls its own dice.</summary>
    public static AIAirAttackTableResult CarrierAirAttackTableDieRollRange(AirBase airBase, int dieRoll, int range) =>
        Contest(CarrierDice((CarrierAirBase)airBase));

    /// <summary>
    /// The base must belong to a force. With no extra dice, no surprise and two enemy carrier
    /// forces, CV gets 4 + 0 + 2 = 6 dice, and None gets 2 plus what the state of the base adds.
    /// </summary>
    static List<(TargetType Type, int Dice)> CarrierDice(CarrierAirBase airBase)
    {
        var scenario = GD.scenario;
        var side = airBase.side;
        var force = airBase.Force()!;
        bool isSurprise = IsJapaneseSurprise(side);
        bool interdicts = scenario.AILongRangeNavalInterdictionForSide(side);
        bool transports = scenario.AIStrategicTransportMissionForSide(side);
        bool isDecoy = scenario.AIDecoyCVForSide(side);
        // Kept as a number so that it can be subtracted below: a retiring force loses one die for
        // LargeSurface and one for NonCV, gains one for None, and gets none for Airfield.
        int retires = force.IsRetiring() ? 1 : 0;
        int enemyCarriers = GD.GetForces().Count(enemy => IsEnemyCarrierForce(enemy, side) && MayHoldFleetCarriers(enemy));

        int carriers = 4 + Extra(TargetType.CV, side) + enemyCarriers;
        // Only provisional: the row below puts 0 in its place while the force retires or a land
        // strike is still on its way back to this base.
        int airfield = Extra(TargetType.Airfield, side) + (isDecoy ? 0 : 1)
            + (scenario.aiSurpriseAttackByCVAgainstFixedAirBases.Count > 0 ? 2 : 0)
            - (scenario.events.ContainsKey(ScenarioEvent_RevengeRaids_SurpriseLost) ? 1 : 0)
            + (isSurprise ? 2 : 0);
        int nothing = Extra(TargetType.None, side) + (isDecoy ? 1 : 0) + enemyCarriers + (isSurprise ? 2 : 0)
            + (CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(airBase).Count > 1 ? 1 : 0)
            + (airBase.CountOnTheGround(AirOpMissionType.HangarBox, unit => !unit.isDestroyed && AirUnitGroup.DropsBombs(unit)) <= 2 ? 2 : 0)
            + (transports && force.NumberOf<CVE>() > 0 ? 1 : 0) + retires;
        // Surprise takes two dice from CV but leaves at least one: 5 become 3, and 2 become 1.
        // Here the enemy carrier forces are already in the number that is cut.
        return
        [
            (TargetType.CV, isSurprise ? Math.Max(1, carriers - 2) : carriers),
            (TargetType.TRS, Extra(TargetType.TRS, side) + (interdicts || scenario.IsInterdictionMissionForSide(side) ? 3 : 2)),
            (TargetType.LargeSurface, Extra(TargetType.LargeSurface, side) + (interdicts ? 2 : 1) - retires),
            (TargetType.BlockingSurface, DiceAgainstBlockingForces(side)),
            (TargetType.Airfield, retires > 0 || CurrentLandAirStrikesButLongRangeCAPReturningTo(airBase) > 0 ? 0 : airfield),
            (TargetType.NonCV, Extra(TargetType.NonCV, side) + 1 - retires),
            (TargetType.None, nothing),
        ];
    }

    /// <summary>Neither the roll nor the range is read: the table rolls its own dice.</summary>
    public static AIAirAttackTableResult LandAirBaseAirAttackTableDieRollRange(LandAirBase airBase, int dieRoll, int range)
    {
        var result = Contest(LandBaseDice(airBase));
        // Two separate rolls, so the alternate target may be allowed a longer range than the
        // priority one.
        result.priorityMaxRange = LandBaseRange(airBase.side);
        result.alternateMaxRange = LandBaseRange(airBase.side);
        return result;
    }

    /// <summary>
    /// Unlike in the carrier table, the enemy carriers are added after the surprise cut. With
    /// interdiction, surprise and two of them, CV gets Math.Max(1, 4 - 2) + 2 = 4 dice. The coin in
    /// the last row makes the number of dice itself vary from call to call.
    /// </summary>
    static List<(TargetType Type, int Dice)> LandBaseDice(LandAirBase airBase)
    {
        var scenario = GD.scenario;
        var side = airBase.side;
        bool isSurprise = IsJapaneseSurprise(side);
        bool interdicts = scenario.AILongRangeNavalInterdictionForSide(side);
        bool transports = scenario.AIStrategicTransportMissionForSide(side);
        bool fleetRetires = scenario.fleetRetires[side];
        int enemyCarriers = EnemyCarriersCountedFromLand(side);

        int carriers = Extra(TargetType.CV, side) + (interdicts ? 4 : 3);
        int nothing = Extra(TargetType.None, side) + 1 + (isSurprise ? 2 : 0) + enemyCarriers
            + (CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(airBase).Count > 2 ? 1 : 0)
            + (FreeUnits(airBase).OperativeBombersOrFighterBombers().count < 3 ? 1 : 0) + (fleetRetires ? 1 : 0);
        return
        [
            (TargetType.CV, (isSurprise ? Math.Max(1, carriers - 2) : carriers) + enemyCarriers),
            (TargetType.TRS, Extra(TargetType.TRS, side) + 2
                + (scenario.IsInterdictionMissionForSide(side) ? 1 : 0) + (interdicts && !transports ? 1 : 0)),
            (TargetType.LargeSurface, Extra(TargetType.LargeSurface, side)
                + (!interdicts ? 1 : transports ? 3 : 2) - (fleetRetires ? 1 : 0)),
            (TargetType.BlockingSurface, DiceAgainstBlockingForces(side)),
            (TargetType.Airfield, fleetRetires ? 0 : Extra(TargetType.Airfield, side) + (interdicts ? 1 : 2) + (isSurprise ? 1 : 0)),
            (TargetType.Closest, fleetRetires ? 0 : Extra(TargetType.Closest, side) + 2),
            (TargetType.None, nothing + (transports && DiceUtil.DX(2) == 1 ? 1 : 0)),
        ];
    }

    /// <summary>
    /// Interdiction is asked first and so overrides surprise. It keeps the better of two rolls and
    /// adds 10, which gives 11 to 30; surprise keeps the worse of two and adds nothing, 1 to 20;
    /// otherwise one roll plus 10.
    /// </summary>
    static int LandBaseRange(SideType side)
    {
        if (GD.scenario.AILongRangeNavalInterdictionForSide(side)) return Math.Max(DiceUtil.DX(20), DiceUtil.DX(20)) + 10;
        return IsJapaneseSurprise(side) ? Math.Min(DiceUtil.DX(20), DiceUtil.DX(20)) : DiceUtil.DX(20) + 10;
    }

    static int Extra(TargetType type, SideType side) => GD.scenario.ExtraDiceWhenDeterminingATargetForTargetType(type, side);

    static bool IsEnemyCarrierForce(Force force, SideType side) => force.side != side && force.DisplayedAsCarrier();

    static bool MayHoldFleetCarriers(Force force) => force.DisplayedLevel() <= 3 || force.NumberOf<CV>() > 0;

    // A carrier force known in full counts only as the first one.
    static int EnemyCarriersCountedFromLand(SideType side)
    {
        int counted = 0;
        foreach (var force in GD.GetNonSubmarineForces())
        {
            // && binds before ||: levels up to 3 count in any case, higher ones only while the
            // counter is 0. The order of the forces therefore matters: level 4 with a CV and then
            // level 2 gives 2, the reverse gives 1.
            if (IsEnemyCarrierForce(force, side) && (force.DisplayedLevel() <= 3 || counted == 0 && MayHoldFleetCarriers(force))) counted++;
        }
        return counted;
    }

    /// <summary>Gun ships that bar the way of own transports become a target of their own.</summary>
    static int DiceAgainstBlockingForces(SideType side)
    {
        bool isBlocked = Force.Forces(side).Any(force =>
            force.IsTransport() && !force.IsRetiring() && force.ShipsWithCargo().Count > 0 && force.IsBlockedEnemySurface());
        // The scenario's extra dice are used only when no transport is blocked; otherwise the
        // fixed 2 or 3 replaces them.
        if (!isBlocked) return Extra(TargetType.BlockingSurface, side);
        return GD.scenario.AIStrategicTransportMissionForSide(side) ? 3 : 2;
    }

    /// <summary>
    /// Keeps the two highest sums in one pass. With 14, 17, 17 the second kind pushes the first
    /// down to alternate; on the tie a coin decides which 17 leads, and the loser still beats 14
    /// and becomes the alternate.
    /// </summary>
    static AIAirAttackTableResult Contest(List<(TargetType Type, int Dice)> table)
    {
        (TargetType Type, int Sum) best = (TargetType.None, 0), second = best;
        foreach (var (type, dice) in table)
        {
            int sum = DiceUtil.SumDX(6, dice);
            if (sum > best.Sum || sum == best.Sum && DiceUtil.DX(2) == 1)
            {
                // A leading None is not handed down to second place. The tables list None last, so
                // no later kind can push it out and lose its sum.
                if (best.Type != TargetType.None) second = best;
                best = (type, sum);
            }
            else if (sum > second.Sum)
            {
                second = (type, sum);
            }
            else if (sum == second.Sum && DiceUtil.DX(2) == 1)
            {
                second.Type = type;
            }
        }
        return new AIAirAttackTableResult
        {
            priority = best.Type, prioritySum = best.Sum,
            alternate = second.Type, alternateSum = second.Sum, alternatePartialAttack = true,
        };
    }
}
