using static Zorvik.Constants;

namespace Zorvik;

// Whether the computer arms a strike, against what, how strong and in how many waves. It takes off later, as the strike
// box tells.
public partial class AirStrike
{
    /// <summary>Tells why the plan became what it is; null unless somebody asks.</summary>
    internal DecisionLog? log;

    internal static AirStrike ProbeFrom(AirBase airBase, double strength) => new()
    {
        side = airBase.side,
        startAirBase = airBase,
        returnAirBase = airBase,
        hexNumber = airBase.hexNumber,
        previousHexNumber = airBase.hexNumber,
        strength = strength,
        isProbe = true,
    };

    /// <summary>
    /// Fills a strike box of the base, if the computer finds a target. A mandatory one commands nothing: the dice still
    /// choose the kind of target, and any other target is refused.
    /// </summary>
    /// <returns>The strike that was prepared; null for none.</returns>
    public static AirStrike? CheckAirStrikeFromMandaotyrTarget(AirBase airBase, AirBase? mandatoryTarget)
    {
        if (!GD.IsSidePlayedByComputer(airBase.side) || airBase is FixedAirBase { status: AirBase_Status_Abandonned }) return null;
        if (airBase.ThereIsAnAirThreatWithinTimeOffset(2) || airBase.IsInoperative()) return null;
        if (airBase is CarrierAirBase { } carriers && !ForceCouldStrike(carriers.Force()!)) return null;

        using var eyes = GD.SeenBy(airBase.side);
        var plan = ProbeFrom(airBase, 1);
        plan.log = DecisionLog.Of(airBase, "strike");

        var nearForce = mandatoryTarget == null ? SelectTargetNearbySurfaceForceFromAirBase(airBase) : null;
        if (nearForce != null) plan.log?.Weigh($"{DecisionLog.NameOf(nearForce)} close by");
        int busy = CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(airBase).Count
            + (airBase.strikeBox.CountWaitingUnits() > 0 ? 1 : 0) + (airBase.strikeBox2.CountWaitingUnits() > 0 ? 1 : 0);
        if (nearForce == null && busy > 1) return null;

        // The strike that keeps the base busy may still be arming in the second box.
        var box = busy == 1 && airBase.strikeBox2.CountWaitingUnits() == 0 ? airBase.strikeBox2 : airBase.strikeBox;
        string? orders = nearForce == null ? null : box.targetAirBaseName;
        box.targetAirBaseName = null;

        var strike = nearForce == null ? PlanByTable() : InitiateStrikeFrom(box, nearForce.airBase, true, false);
        if (strike == null) return null;

        strike.CheckStrengthForEndurance(strike.minimumEnduranceNeeded);
        if (strike.strength <= 0)
        {
            plan.log?.Decide($"{DecisionLog.NameOf(strike.targetAirBase)} too strong");
            MissChance(airBase, busy);
        }
        else if (strike.Arm(box))
        {
            plan.log?.Decide($"{DecisionLog.NameOf(strike.targetAirBase)}, {strike.count} units, {box.launchMode}");
            return strike;
        }
        else
        {
            plan.log?.Decide($"{DecisionLog.NameOf(strike.targetAirBase)}, nobody to send");
        }
        box.targetAirBaseName = orders;
        return null;

        AirStrike? PlanByTable()
        {
            var table = airBase is LandAirBase land
                ? LandAirBaseAirAttackTableDieRollRange(land, 0, 0)
                : CarrierAirAttackTableDieRollRange(airBase, 0, 0);
            for (int order = 1; order <= 2; order++)
            {
                var type = table.Priority(order);
                plan.log?.Weigh($"{type} {table.Sum(order)}");
                if (type == TargetType.None)
                {
                    plan.log?.Decide("none");
                    return null;
                }
                if (SelectTarget(plan, type, order, table) is not { } target) continue;
                if (mandatoryTarget != null && target.name != mandatoryTarget.name) continue;

                var strike = InitiateStrikeFrom(box, target, true, false)!;
                strike.isPartialAttack = IsPartial(strike, type, table.Partial(order));
                strike.minimumEnduranceNeeded = plan.minimumEnduranceNeeded;
                return strike;
            }
            plan.log?.Decide("no target");
            MissChance(airBase, busy);
            return null;
        }
    }

    // Counted only while the base had nothing else to do.
    static void MissChance(AirBase airBase, int busy)
    {
        if (busy == 0 && airBase is LandAirBase land) land.missedAttacksIndex++;
    }

    static bool IsPartial(AirStrike strike, TargetType type, bool isPartialByTable)
    {
        if (GD.scenario is TutorialScenario) return true;
        if (type is TargetType.CV or TargetType.BlockingSurface) return false;
        if (type == TargetType.Airfield && strike.targetAirBase is FixedAirBase { shoreDefenseGuns: >= 1 }) return false;
        return IsJapaneseSurprise(strike.side) || isPartialByTable;
    }

    static AirBase? SelectTarget(AirStrike plan, TargetType type, int order, AIAirAttackTableResult table) => type switch
    {
        TargetType.CV => SelectTargetCarrierForceForPriorityOrderJapaneseAirAttackTableResult(plan, order, table)?.airBase,
        TargetType.TRS => SelectTargetTransportForPriorityOrderJapaneseAirAttackTableResult(plan, order, table)?.airBase,
        TargetType.LargeSurface or TargetType.NonCV =>
            SelectTargetTransportOrLargeSurfaceForPriorityOrderCheckInterdictionJapaneseAirAttackTableResult(
                plan, order, type == TargetType.LargeSurface, table)?.airBase,
        TargetType.BlockingSurface => SelectBlockingSurfaceForPriorityOrderJapaneseAirAttackTableResult(plan, order, table)?.airBase,
        TargetType.Closest => SelectClosestTargetForPriorityOrderJapaneseAirAttackTableResult(plan, order, table),
        _ => SelectTargetAirfieldForPriorityOrderJapaneseAirAttackTableResult(plan, order, table) is { } airfield
            ? ShipsUnloadingAt(airfield, plan.side) ?? airfield
            : null,
    };

    /// <summary>Ships that bring troops or seaplanes to a base are worth more than the base.</summary>
    static AirBase? ShipsUnloadingAt(FixedAirBase airfield, SideType side)
    {
        int hex = airfield.VisibleHexNumberForSide(side);
        var forces = airfield is LandAirBase
            ? GD.GetForces().With(force => force.IsTransport())
            : GD.GetNonSubmarineForces().With(force => force.OperativeSeaPlaneTenders().Count > 0);
        var unloading = forces.With(force => force.side != side && force.hexNumber == hex && force.IsLocated() && force.MayUnload());
        return unloading.count == 0 ? null : unloading[DiceUtil.DX(unloading.count) - 1]!.airBase;
    }

    /// <summary>From a working deck, and at night only with who finds his way back to it.</summary>
    public static bool ForceCouldStrike(Force force)
    {
        if (!force.IsCarrier() || force.NumberOfOperativeCarriers() == 0) return false;
        return !GD.GameSequence().IsDark() || force.airBase.GroundedAirUnits().Has(unit => unit.MayFlightAtNight());
    }

    /// <summary>Strikes against airfields that come back to where they took off.</summary>
    public static int CurrentLandAirStrikesButLongRangeCAPReturningTo(AirBase airBase) =>
        CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(airBase).Count(strike => strike.IsLandStrike());

    // Strength: the number of bombers, with a second wave in the hundredths. 6.04 is six, then four.

    public void CheckStrengthForEndurance(int minimumEndurance)
    {
        // Who can be hit before he reaches the enemy's carriers dares a little more or less.
        bool isRace = GD.IsSidePlayedByComputer(side) && !nation.HasCarrierRangeAdvantage()
            && TargetForce() is { } force && force.DisplayedAsCarrier();
        if (isRace) minimumEndurance += 1 - DiceUtil.DX(3);

        if (startAirBase is CarrierAirBase or LandAirBase)
        {
            strength = AirAttackStrengthTableL3L4AdjustedAirValueIsPartialTargetAirBaseMinimumEnduranceRequired(
                startAirBase, startAirBase.AdjustedAirValueForMinimumEndurance(minimumEndurance, targetAirBase), isPartialAttack, targetAirBase!, minimumEndurance);
        }
        if (!isPartialAttack) return;

        strength = Math.Floor(strength);
        if (GD.scenario is TutorialScenario) strength = Math.Ceiling(strength / 2);
    }

    public static double AirAttackStrengthTableL3L4AdjustedAirValueIsPartialTargetAirBaseMinimumEnduranceRequired(
        AirBase airBase, int adjustedAirValue, bool isPartialAttack, AirBase target, int minimumEndurance)
    {
        int least = LeastBombersAgainst(target, airBase, minimumEndurance);
        if (adjustedAirValue < least) return 0;
        if (adjustedAirValue < 2 * least) return adjustedAirValue;

        int first = Roll(), second = Roll(), third = Roll();
        if (GD.scenario.aiSurpriseAttackByCVAgainstFixedAirBases.Contains(target.name)) return Math.Max(first, Math.Max(second, third));

        bool isBusy = CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(airBase).Count > 0;
        if (!isBusy && first + second <= adjustedAirValue) return first + second / 100.0;

        int wave = OneWave();
        return !isBusy && adjustedAirValue - wave < least ? adjustedAirValue : wave;

        int Roll() => Math.Max(least, DiceUtil.DX(adjustedAirValue));

        int OneWave()
        {
            if (isPartialAttack || IsJapaneseSurprise(airBase.side)) return Math.Min(first, second);

            bool isPrize = (target as CarrierAirBase)?.Force() is { } force && (force.DisplayedAsCarrier() || force.ShipsWithCargo().Count > 0);
            return isPrize || GD.scenario.AILongRangeNavalInterdictionForSide(airBase.side)
                ? Math.Max(first, second)
                : (int)Math.Round((first + second) / 2.0);
        }
    }

    /// <summary>Fewer than the patrol and the guns there are expected to bring down achieve nothing.</summary>
    static int LeastBombersAgainst(AirBase target, AirBase start, int minimumEndurance)
    {
        int escorts = FreeUnits(start).NonDestroyedFightersWithAmmoAndWithMinRemainingEndurance(minimumEndurance).count;
        int patrol = target.ExpectedCAPFighters();
        double lossPerFighter = start.nation.HasFragilePlanes() ? 0.2 : 0.1;
        double losses = lossPerFighter * (patrol <= escorts ? patrol : escorts + 3 * (patrol - escorts));

        int guns = target switch
        {
            FixedAirBase fixedBase => fixedBase.LongRangeAA() + fixedBase.ShortRangeAA(),
            CarrierAirBase ships => ships.Force()?.LongRangeAAAgainstAirStrike(!target.nation.HasWeakRadar()) ?? 0,
            _ => 0,
        };
        return (int)Math.Round(losses) + 1 + (int)Math.Ceiling(4 * guns / 100.0);
    }

    /// <summary>Gives the chosen units their mission, and the box its orders.</summary>
    bool Arm(StrikeBox box)
    {
        double bombersFirst = Math.Floor(strength);
        int bombersAfter = (int)Math.Round((strength - bombersFirst) * 100);
        strikeBox = box;
        isProbe = false;
        strength = bombersFirst + bombersAfter;

        // The crews load for this target.
        box.targetAirBaseName = targetAirBase!.name;
        InitiateAirUnits(false);
        if (!HasLivingUnits) return false;

        box.launchMode = bombersAfter >= 1
            ? AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves
            : AirStrikeLaunchModeType.AirStrike_LaunchMode_SingleWave;
        box.minimumNumberOfBombersPerSecondWave = bombersAfter >= 1 ? Math.Min((int)bombersFirst, bombersAfter) : 3;
        box.waypointAirBase = waypointAirBase;
        box.returnWaypointAirBase = returnWaypointAirBase;
        foreach (var unit in _AirUnits) unit.missionType = box.MissionType;
        return true;
    }
}
