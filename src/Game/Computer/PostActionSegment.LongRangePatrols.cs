using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The computer's patrols over forces that need cover: transports, and whoever is shadowed by a scout.</summary>
public partial class PostActionSegment
{
    public static void AILongRangeCAP()
    {
        if (GD.IsMultiPlayerGame() || GD.GameSequence().IsNight()) return;

        var bases = BasesForLongRangePatrols();
        bases.Shuffle();
        var forces = GD.GetNonSubmarineForces().With(NeedsLongRangePatrol);
        forces.Shuffle();
        foreach (var force in forces) CoverFromAfar(force, bases);
    }

    static List<AirBase> BasesForLongRangePatrols()
    {
        var bases = new List<AirBase>();
        foreach (var airBase in GD.ActiveFixedAirBases())
        {
            if (GD.IsSidePlayedByComputer(airBase.side) && CanSpareFighters(airBase) && airBase.capStrategy != AirBase_CAPStrategy_Escort)
                bases.Add(airBase);
        }
        foreach (var force in GD.GetNonSubmarineForces())
        {
            if (GD.IsSidePlayedByComputer(force.side) && HasEscortCarrier(force) && CanSpareFighters(force.airBase))
                bases.Add(force.airBase);
        }
        return bases;
    }

    static bool CanSpareFighters(AirBase airBase)
    {
        if (airBase is CarrierAirBase && AirStrike.CurrentAirStrikesBuLongrangeCAPStartingAndReturningTo(airBase).Count >= 2) return false;
        if (GD.scenario.AIStrategicTransportMissionForSide(airBase.side)) return true;
        if (airBase is FixedAirBase && airBase.ThereIsAnAirThreatWithinTimeOffset(2)) return false;

        Predicate<AirUnit> isReadyToFight = unit => unit is Fighter && unit.isOperative;
        int fighters = airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().GetAll(isReadyToFight).count
            + airBase.CountOnTheGround(AirOpMissionType.CAPBox, isReadyToFight)
            + airBase.CountOnTheGround(AirOpMissionType.ReadyBox, isReadyToFight)
            + airBase.CountOnTheGround(AirOpMissionType.Wait, isReadyToFight)
            + airBase.capBox.GetAll(unit => unit.isOperative).count;
        return fighters > airBase.FightersKeptInReserveForCAP();
    }

    /// <summary>Fleet carriers keep their fighters for themselves.</summary>
    static bool HasEscortCarrier(Force force)
    {
        using (GD.SeenBy(force.side))
        {
            return force.NumberOfOperativeCVE() > 0
                || GD.scenario.AIStrategicTransportMissionForSide(force.side) && force.NumberOfOperativeCVL() > 0
                || force.IsUS() && force.NumberOf<CVL>() > 0;
        }
    }

    static bool NeedsLongRangePatrol(Force force)
    {
        if (!GD.IsSidePlayedByComputer(force.side)) return false;
        if (!force.IsTransport() && !force.hasObservedAShadowingScoutThisPhase) return false;
        if (GD.LandAirBaseAtHexNumber(force.hexNumber, true) != null) return false;

        int cargo = force.CargoValueForSide(force.side);
        int wanted = cargo < 1 || !GD.scenario.AIStrategicTransportMissionForSide(force.side) ? 1 : cargo < 10 ? 2 : 3;
        return LongRangePatrolsOver(force) < wanted;
    }

    static int LongRangePatrolsOver(Force force)
    {
        string covered = force.airBase.name;
        return GD.GetAirStrikes().Values.Count(strike =>
            strike.isLongRangeCAPMission && !strike.isReturning && strike.targetAirBase?.name == covered);
    }

    /// <summary>The base with the most fighters up, less the way, sends a patrol, if the dice agree.</summary>
    static void CoverFromAfar(Force force, List<AirBase> bases)
    {
        var side = force.side;
        bool protectsTransports = GD.scenario.AIStrategicTransportMissionForSide(side);
        int reach = protectsTransports ? PatrolEndurance(side) / 2 : GD.scenario.AILongRangeNavalInterdictionForSide(side) ? 5 : 7;
        int danger = DiceUtil.DX(2) + 5;
        if (protectsTransports) danger = DiceUtil.DX(3) + 8;

        int chance = side == SideType.US ? 50 : 40;
        bool isEnemyNear = GD.shared.AllActiveAirBases().Exists(airBase => airBase.side != side && airBase.IsOperative()
            && airBase.VisibleHexNumberForSide(side) is > 0 and var hex && GD.map.AirDistance(hex, force.hexNumber) <= danger);
        bool isFirstCover = !protectsTransports || LongRangePatrolsOver(force) == 0;
        int bonus = isFirstCover ? force.CargoValueForSide(side) : 0;
        var log = DecisionLog.Of(force, "cover from afar");

        AirBase? best = null;
        int bestScore = -999;
        foreach (var airBase in bases)
        {
            if (airBase.side != side || HasEnoughPatrolsOut(airBase)) continue;

            int distance = GD.map.AirDistance(airBase.hexNumber, force.hexNumber);
            int fighters = airBase.capBox.GetAll(unit => unit.IsNonDestroyedCAPWithAmmoAndWithMinRemainingEndurance(2 * distance)).count;
            if (fighters < 1 || distance > reach || GD.GameSequence().PhasesLeftTillTheNightIncludingThisOne() < 2 * distance) continue;

            int score = 3 * fighters - distance;
            if (score < bestScore || score == bestScore && DiceUtil.DX(2) != 1) continue;

            int chanceOfBase = chance + (GD.scenario.AIStrategicTransportMissionForSide(airBase.side) ? 20 : 0);
            if (isEnemyNear) chanceOfBase *= 2;
            int roll = DiceUtil.D100();
            log?.Weigh($"{DecisionLog.NameOf(airBase)} {score}, rolled {roll} for {chanceOfBase + bonus}");

            // Only who agrees to fly raises the score to beat.
            if (roll > chanceOfBase + bonus) continue;
            best = airBase;
            bestScore = score;
        }
        int launched = best == null ? 0 : LaunchLongRangePatrol(best, force);
        log?.Decide(launched > 0 ? $"{launched} from {DecisionLog.NameOf(best)}" : "none");
    }

    static int PatrolEndurance(SideType side)
    {
        var fighter = Side.MainNation(side).Dummyfighter();
        fighter.payLoad = fighter.targetPayLoad = PayLoadType.AirUnitPayload_CAP;
        return fighter.MissionEndurance();
    }

    static bool HasEnoughPatrolsOut(AirBase airBase)
    {
        if (airBase is not CarrierAirBase carriers) return false;

        int limit = carriers.OperativeCarriers().Count;
        switch (carriers.capStrategy)
        {
            case AirBase_CAPStrategy_Classic: break;
            case AirBase_CAPStrategy_LRCAP: limit++; break;
            default: return false;
        }
        return GD.GetAirStrikes().Values.Count(strike =>
            strike.isLongRangeCAPMission && !strike.isReturning && strike.startAirBase == airBase) >= limit;
    }

    /// <summary>Gives the number of units that took off.</summary>
    static int LaunchLongRangePatrol(AirBase airBase, Force force)
    {
        var plan = AirStrike.InitiateStrikeFrom(airBase.capBox, force.airBase, true, true, false, 1);
        if (plan == null) return 0;

        plan.isPartialAttack = false;
        plan.minimumEnduranceNeeded = 2 * GD.map.AirDistance(airBase.hexNumber, force.hexNumber);
        plan.strength = 0;
        plan.isLongRangeCAPMission = true;
        plan.InitiateAirUnits(false);

        int units = plan.LivingUnits().count;
        if (units == 0) return 0;

        LogUtil.LogMessage($"launch AI long range CAP From {DecisionLog.NameOf(airBase)}, {units} units");
        AirStrike.LaunchStrikeFromToLongRangeCAPNumberOfUnits(airBase.capBox, force.airBase, true, false, units);
        return units;
    }
}
