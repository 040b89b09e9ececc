/*
 * Finds the force or airfield that a base of the computer attacks, once the kind of target is
 * known. SelectTargetNearbySurfaceForceFromAirBase stands apart and looks only at enemies close to
 * the base. The other selectors take a plan, get its range for the kind from MaximumRange, and let
 * BestForce or a TargetSearch of their own compare the scores of what lies within it. Most scores
 * hold a die roll, and forces of unknown kind are judged by a fresh roll at each question, so the
 * same situation can lead to different targets. Null means that nothing suitable was found.
 */
namespace Zorvik;

// Which target of a kind the computer strikes. An enemy is where he is located, and is what he is shown as.
public partial class AirStrike
{
    const int NearLandBase = 2;

    /// <summary>In percent: how likely the computer takes a force of unknown kind for a target worth the flight.</summary>
    public static int ChanceToConsiderStrikingAnUndefinedL1Force(Force force)
    {
        // Comes before the table, so under strategic surprise an American force of unknown kind is
        // not taken for a target by this roll, day or night.
        if (GD.scenario.strategicSurprise && force.IsUS()) return 0;

        int chance = force.displayedIntelligence switch
        {
            Constants.L1_Large => 60,
            Constants.L1_Medium => 40,
            Constants.L1_Small => 20,
            _ => 0,
        };
        var clock = GD.GameSequence();
        // At night or sunset 60, 40 and 20 become 90, 60 and 30.
        return clock.IsNight() || clock.IsSunset() ? chance * 3 / 2 : chance;
    }

    /// <summary>The chance tells whether a force of unknown kind is taken for a worthy target.</summary>
    static bool IsWorthTheFlight(Force force) => ChanceToConsiderStrikingAnUndefinedL1Force(force) >= DiceUtil.D100();

    static ForceGroup LocatedEnemies(SideType side) => GD.GetNonSubmarineForces().With(force => force.side != side && force.IsLocated());

    /// <summary>A force so close that it leaves no choice.</summary>
    public static Force? SelectTargetNearbySurfaceForceFromAirBase(AirBase airBase)
    {
        Force? best = null;
        int highest = 0;
        foreach (var force in LocatedEnemies(airBase.side))
        {
            // On equal danger the force found first stays.
            if (DangerOf(force, airBase) is not { } danger || danger <= highest) continue;

            best = force;
            highest = danger;
        }
        return best;
    }

    /// <summary>Null for a force that isn't near enough, or not worth it.</summary>
    static int? DangerOf(Force force, AirBase airBase)
    {
        // Steps far larger than a force's count plus a roll, so the class of a force decides first
        // and its size only within the class.
        const int first = 10_000, second = 1000;
        if (airBase is not CarrierAirBase carriers)
        {
            if (GD.map.AirDistance(airBase.hexNumber, force.hexNumber) > NearLandBase) return null;

            int danger = force.count + DiceUtil.D10();
            // A force of unknown kind that fails this roll gets another one in the next line. At a
            // chance of 40 it lands in the first class in 40 percent of cases, and in the second
            // in 60 x 40 = 24 percent if it hasn't bombarded.
            if (force.DisplayedAsTransport() || IsWorthTheFlight(force)) return danger + first;
            return (force.DisplayedAsSurface() || IsWorthTheFlight(force)) && !force.HasBombarded() ? danger + second : danger;
        }

        var own = carriers.Force()!;
        // Carriers use a narrower test than land bases: the same hex or a neighbouring one reached
        // by sea, not a distance by air.
        if (!own.IsAdjacentOrSameHexBySeaThanHexNumner(force.hexNumber)) return null;

        if (own.IsSmallNonAICarrier())
        {
            int danger = force.count + DiceUtil.D10();
            if (force.DisplayedAsCarrier() || IsWorthTheFlight(force)) return danger + first;
            return force.DisplayedAsSurface() || IsWorthTheFlight(force) ? danger + second : danger;
        }
        // For other carriers there are no classes: a force either counts with its size and a roll,
        // or is left out.
        return force.DisplayedAsLargeSurface() || IsWorthTheFlight(force) ? force.count + DiceUtil.D10() : null;
    }

    // How far the base goes for a target

    /// <summary>Carriers are home before dark, and go for gun ships only when these are close.</summary>
    public int MaximumStrikeRangeFromAICarrier(TargetType type)
    {
        const int anyRange = 99_999, rangeToGunShips = 4;
        // A range of 0 still admits a target at distance 0, since the selectors compare with <=.
        if (type is TargetType.NonCV or TargetType.None) return 0;

        int range = type == TargetType.LargeSurface ? rangeToGunShips : anyRange;
        // One unit that can't fly at night is enough to bind the whole strike to daylight. With 5
        // phases left and a national limit of 8, carriers are sought up to 5, but large surface
        // forces only up to 4.
        if (UnitsThatWouldFly().Has(unit => !unit.MayFlightAtNight()))
        {
            var clock = GD.GameSequence();
            if (clock.IsDark()) return 0;
            if (clock.IsDay()) range = Math.Min(range, clock.PhasesLeftTillTheNightIncludingThisOne());
        }
        return Math.Min(range, nation.MaxRangeOfCarrierAttack());
    }

    /// <summary>
    /// The type is not read: the range was rolled together with the table, and order tells which of
    /// its ranges applies.
    /// </summary>
    public static int MaximumStrikeRangeFromAILandAirBasePriorityOrderJapaneseAirAttackTableResultTargetType(
        int order, AIAirAttackTableResult table, TargetType type) => Math.Min(99_999, table.MaxRange(order));

    int MaximumRange(int order, AIAirAttackTableResult table, TargetType type) => startAirBase is CarrierAirBase
        ? MaximumStrikeRangeFromAICarrier(type)
        : MaximumStrikeRangeFromAILandAirBasePriorityOrderJapaneseAirAttackTableResultTargetType(order, table, type);

    // One selector for each kind of target. The plan is a strike that only stands for the base.

    public static Force? SelectTargetCarrierForceForPriorityOrderJapaneseAirAttackTableResult(
        AirStrike plan, int order, AIAirAttackTableResult table)
    {
        int range = plan.MaximumRange(order, table, TargetType.CV);
        // A displayed carrier weighs 2, or 3 if operative, and each step of distance costs 1. Two
        // carriers, one of them operative, at distance 4 with a roll of 6 score 6 + 4 + 1 - 4 = 7.
        return plan.BestForce(
            force => (force.DisplayedAsCarrier() || IsWorthTheFlight(force)) && plan.DistanceTo(force.lastKnownHex) <= range,
            force => DiceUtil.D10() + 2 * force.DisplayedNumberOfCarriers() + force.DisplayedNumberofOperativeCarriers()
                - plan.DistanceTo(force.lastKnownHex));
    }

    public static Force? SelectTargetTransportForPriorityOrderJapaneseAirAttackTableResult(
        AirStrike plan, int order, AIAirAttackTableResult table)
    {
        int range = plan.MaximumRange(order, table, TargetType.TRS);
        // Distance only admits or excludes a force here; within range, the number of TRS and the
        // roll make the score.
        return plan.BestForce(
            force => !force.IsRetiring() && (force.DisplayedAsTransport() || IsWorthTheFlight(force)) && plan.DistanceTo(force.hexNumber) <= range,
            force => force.ShipsOfGivenClass<TRS>(true, true).Count + DiceUtil.D10());
    }

    /// <summary>Transports come first where the side is out to cut supplies, or whenever the mission isn't checked.</summary>
    public static Force? SelectTargetTransportOrLargeSurfaceForPriorityOrderCheckInterdictionJapaneseAirAttackTableResult(
        AirStrike plan, int order, bool checkInterdiction, AIAirAttackTableResult table)
    {
        if (!checkInterdiction || GD.scenario.IsInterdictionMissionForSide(plan.side))
        {
            if (SelectTargetTransportForPriorityOrderJapaneseAirAttackTableResult(plan, order, table) is { } transports) return transports;
        }

        // Asked again because the limit depends on the kind: a carrier may reach far for
        // transports but only 4 for large surface forces.
        int range = plan.MaximumRange(order, table, TargetType.LargeSurface);
        return plan.BestForce(
            force => (force.DisplayedAsLargeSurface() || IsWorthTheFlight(force)) && plan.DistanceTo(force.hexNumber) <= range,
            force => GunShips(force) + DiceUtil.D10());
    }

    public static Force? SelectBlockingSurfaceForPriorityOrderJapaneseAirAttackTableResult(
        AirStrike plan, int order, AIAirAttackTableResult table)
    {
        int range = plan.MaximumRange(order, table, TargetType.BlockingSurface);
        // Collected once, before the enemies are gone through. Without transports of its own the
        // side gets null, as no force can then block one or share its goal.
        var transports = Force.Forces(plan.side).With(force => force.IsTransport());
        return plan.BestForce(
            force => force.DisplayedAsLargeSurface() && transports.Any(own => own.IsBlockedByForce(force) || HaveOneGoal(own, force))
                && plan.DistanceTo(force.hexNumber) <= range,
            force => GunShips(force) + DiceUtil.D10());
    }

    /// <summary>
    /// An enemy without an objective gives null, which equals no hex number. Without the test of
    /// own.objective the last comparison would fail on null.
    /// </summary>
    static bool HaveOneGoal(Force own, Force enemy) =>
        enemy.IsTransport() && own.objective != null && enemy.objective?.transportHexNumber == own.objective.transportHexNumber;

    public static AirBase? SelectClosestTargetForPriorityOrderJapaneseAirAttackTableResult(
        AirStrike plan, int order, AIAirAttackTableResult table)
    {
        int range = plan.MaximumRange(order, table, TargetType.Closest);
        // Nearness is only one part of the score: each inoperative ship makes up for 3 steps of
        // distance, and the roll can turn a close result. Only when no located force is in range
        // does the search go on to airfields.
        var closest = plan.BestForce(
            force => plan.DistanceTo(force.hexNumber) <= range,
            force => DiceUtil.D10() + 3 * force.NumberOfInoperativeSurfaceShips(true) - plan.DistanceTo(force.hexNumber));
        return closest?.airBase ?? (AirBase?)SelectTargetAirfieldForPriorityOrderJapaneseAirAttackTableResult(plan, order, table);
    }

    /// <summary>
    /// Inoperative ships count three times: 3 operative and 1 inoperative give 6, more than 5 sound
    /// ones.
    /// </summary>
    static int GunShips(Force force) => force.NumberOfOperativeSurfaceShips(true) + 3 * force.NumberOfInoperativeSurfaceShips(true);

    Force? BestForce(Predicate<Force> isEligible, Func<Force, int> scoreOf)
    {
        var search = new TargetSearch(this);
        foreach (var force in LocatedEnemies(side))
        {
            // The score is passed as a function and only for eligible forces, so its die is not
            // rolled for the others.
            if (isEligible(force)) search.Consider(force.airBase, () => scoreOf(force));
        }
        // The search compares air bases, so the winner has to be turned back into its force; an
        // empty search gives null.
        return (search.Best as CarrierAirBase)?.Force();
    }

    public static FixedAirBase? SelectTargetAirfieldForPriorityOrderJapaneseAirAttackTableResult(
        AirStrike plan, int order, AIAirAttackTableResult table)
    {
        // Matches the carrier dice table, which gives a retiring force no dice for Airfield. The
        // test is needed here too, because the search for the closest target also ends in this
        // method.
        if (plan.startAirBase is CarrierAirBase carriers && carriers.Force()!.IsRetiring()) return null;

        int range = plan.MaximumRange(order, table, TargetType.Airfield);
        var search = new TargetSearch(plan);
        foreach (var airfield in GD.ActiveFixedAirBases())
        {
            if (airfield.side != plan.side && plan.MayStrike(airfield) && plan.DistanceTo(airfield.hexNumber) <= range)
                search.Consider(airfield, () => ValueOf(airfield, plan.side) + DiceUtil.DX(15));
        }
        return (FixedAirBase?)search.Best;
    }

    bool MayStrike(FixedAirBase airfield)
    {
        var surprised = GD.scenario.aiSurpriseAttackByCVAgainstFixedAirBases;
        // The list binds only carriers, and only when it has entries; it is matched by the
        // airfield's name.
        if (startAirBase is CarrierAirBase && surprised.Count > 0 && !surprised.Contains(airfield.name)) return false;
        if (airfield is SeaPlaneBase && !GD.scenario.MayPlayerOnThisDeviceInteractWithAllSeaPlanes()) return false;
        return !airfield.isConcealed && !airfield.IsInoperative();
    }

    /// <summary>What the airfield matters to the objectives of both sides.</summary>
    static int ValueOf(FixedAirBase airfield, SideType side)
    {
        var scenario = GD.scenario;
        var enemy = Side.Opposite(side);
        var primary = scenario.PrimaryObjective(side);
        var enemyPrimary = scenario.PrimaryObjective(enemy);

        // An airfield 4 steps from the enemy's primary objective gets 15 - 4 = 11, and 5 more in
        // the same area. If it is no air source and the side has no interdiction mission, 15 go
        // off again, leaving 1. The value can fall below zero.
        int value = LiesAt(airfield, primary) ? 15 : NearnessTo(enemyPrimary, airfield, 15);
        if (airfield.area is { } area && (area == primary?.area || area == enemyPrimary?.area)) value += 5;
        value += LiesAt(airfield, scenario.SecondaryObjective(side)) ? 5 : NearnessTo(scenario.SecondaryObjective(enemy), airfield, 5);
        if (!airfield.IsAirSource() && !scenario.IsInterdictionMissionForSide(side)) value -= 15;
        return value;
    }

    static bool LiesAt(FixedAirBase airfield, Objective? objective) =>
        objective != null && (airfield.hexNumber == objective.combatHexNumber || airfield.hexNumber == objective.transportHexNumber);

    static int NearnessTo(Objective? objective, FixedAirBase airfield, int most)
    {
        if (objective == null) return 0;

        // The nearer of the objective's two hexes counts. From a distance of most onwards the
        // result is 0, so far airfields gain nothing but lose nothing either.
        int distance = Math.Min(
            GD.map.AirDistance(airfield.hexNumber, objective.combatHexNumber),
            GD.map.AirDistance(airfield.hexNumber, objective.transportHexNumber));
        return Math.Max(0, most - distance);
    }
}
