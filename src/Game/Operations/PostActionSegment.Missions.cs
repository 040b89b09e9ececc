namespace Zorvik;

/// <summary>The missions of all bases, and the strikes that take off by themselves.</summary>
public partial class PostActionSegment
{
    /// <summary>Stands down whoever can't fly, then lets the crews of every base work.</summary>
    public static void ManageMissions()
    {
        TellOfNightfall();
        foreach (var airBase in Bases())
        {
            if (!GD.shared.isInPredictionMode) ForgetDelays(airBase);
            StandDownLatePatrols(airBase);
            StandDownWhoCannotFly(airBase);
            if (airBase is FixedAirBase { isHavingFuelLimits: true, fuelPoints: <= 0 }) StandDown(airBase.GroundedAirUnits());
            if (GD.IsSidePlayedByComputer(airBase.side) && airBase.ThereIsAnAirThreatWithinTimeOffset(2) && !airBase.IsInoperative())
                ScrambleAt(airBase);
            ForgetDeadTargets(airBase);
            RunBoxes(airBase);
        }
    }

    /// <summary>
    /// Patrols end without an order, and none goes on by itself in the morning. Enemies vanish from the map much sooner than by day.
    /// Who lets hours pass reads of it later, in the log.
    /// </summary>
    static void TellOfNightfall()
    {
        var clock = GD.GameSequence();
        if (GD.shared.isInPredictionMode || !clock.IsFirstPhaseOfSunset() || clock.day == GD.scenario.numberOfDays) return;

        foreach (var side in GD.scenario.Sides().FindAll(GD.IsSidePlayedByHuman))
        {
            bool isConcerned = GD.GetNonSubmarineForces().Has(enemy => enemy.side != side && enemy.IsLocated())
                || GD.AllActiveAirBases().Exists(airBase => airBase.side == side && HasTasksByDay(airBase));
            if (!isConcerned) continue;

            bool isMajor = clock.skipActionPhases.GetValueOrDefault(side) <= 1;
            GD.AddLogEvent(new TipLogEvent(side, TipLogEvent.Nightfall) { isMajor = isMajor });
        }
    }

    /// <summary>In the air, or ready on deck.</summary>
    static bool HasTasksByDay(AirBase airBase)
    {
        AirBaseBox[] patrols = [airBase.capBox, airBase.aswBox, airBase.searchBox, airBase.searchBox2];
        return Array.Exists(patrols, box => box.GetAll(EndsAtNight).count > 0)
            || patrols.Select(static box => box.MissionType).Concat([AirOpMissionType.ReadyBox, AirOpMissionType.Wait]).Any(IsOrdered);

        bool IsOrdered(AirOpMissionType mission) => airBase.RemainingUnitsOnTheGroundWithMissionNumber(mission).Has(EndsAtNight);

        static bool EndsAtNight(AirUnit unit) => !unit.MayFlightAtNight();
    }

    static void ForgetDelays(AirBase airBase)
    {
        foreach (var unit in airBase.GroundedAirUnits()) unit.isHeldUp = false;
        if (airBase is FixedAirBase field) field.airOpTraffic = 0;
        else if (airBase is CarrierAirBase carriers) carriers.Force()?.GetShips().ForEach(ship => ship.airOpTraffic = 0);
    }

    /// <summary>Who takes off at sunset is called home a phase later and lands in the dark. Only a raid is worth that.</summary>
    static void StandDownLatePatrols(AirBase airBase)
    {
        var clock = GD.GameSequence();
        if (!clock.IsFirstPhaseOfSunset() || airBase.ThereIsAnAirThreatWithinTimeOffset(clock.PhasesLeftTillTheNightIncludingThisOne())) return;

        StandDown(airBase.GroundedAirUnits().GetAll(unit =>
            !unit.MayFlightAtNight() && unit.missionType is AirOpMissionType.CAPBox or AirOpMissionType.ASWBox));
    }

    /// <summary>For the night, while the runways are out of use, and on crippled carriers.</summary>
    static void StandDownWhoCannotFly(AirBase airBase)
    {
        var clock = GD.GameSequence();
        int phasesLeft = clock.PhasesLeftTillTheNightIncludingThisOne();
        if (!clock.IsDawn() && phasesLeft <= 1)
        {
            // The last patrols of the day still meet a raid that is about to arrive.
            bool needsPatrol = phasesLeft == 1 && airBase.ThereIsAnAirThreatWithinTimeOffset(0);
            StandDown(airBase.GroundedAirUnits().GetAll(unit =>
                !unit.MayFlightAtNight() && !(needsPatrol && !unit.isDamaged && unit.missionType == AirOpMissionType.CAPBox)));
        }
        else if (airBase is FixedAirBase)
        {
            if (airBase.IsInoperative()) StandDown(airBase.GroundedAirUnits());
        }
        else if (airBase is CarrierAirBase carriers)
        {
            foreach (var carrier in carriers.Carriers())
            {
                if (!carrier.IsOperative(false)) StandDown(carrier.GroundedAirUnits());
            }
        }
    }

    static void StandDown(AirUnitGroup grounded)
    {
        foreach (var unit in grounded) unit.AbortMissionOnTheGround();
    }

    static void ForgetDeadTargets(AirBase airBase)
    {
        foreach (var strike in Array.FindAll(airBase.StrikeBoxes, static strike => !strike.HasTarget()))
        {
            strike.CleanTarget();

            // A human player may still think of another target.
            if (GD.IsSidePlayedByComputer(airBase.side)) StandDown(strike.AirUnitsWithAGroundedMissionToThisBox());
        }
    }

    static void RunBoxes(AirBase airBase)
    {
        bool isLandingFirst = IsLandingFirst(airBase);
        if (isLandingFirst) CAPTurnOverForAirBase(airBase);
        WorkOnTheGround(airBase, topPriority: true);
        if (isLandingFirst) MissionRoundForAirBase_Air(airBase);
        WorkOnTheGround(airBase, topPriority: false);
        if (isLandingFirst) return;

        MissionRoundForAirBase_Air(airBase);
        CAPTurnOverForAirBase(airBase);
    }

    static void WorkOnTheGround(AirBase airBase, bool topPriority)
    {
        if (airBase is not CarrierAirBase carriers)
        {
            MissionRoundForAirBase_GroundShipTopPriority(airBase, null, topPriority);
            return;
        }

        foreach (var ship in carriers.Force()?.GetShips() ?? [])
        {
            if (ship.NbAirUnitsOnCV() > 0) MissionRoundForAirBase_GroundShipTopPriority(airBase, ship, topPriority);
        }
    }

    /// <summary>Sends off the strikes that have gathered.</summary>
    public static void AutoLaunchStrikes()
    {
        foreach (var airBase in Bases())
        {
            foreach (var strike in airBase.StrikeBoxes) AutoLaunch(strike, airBase);
        }
    }

    static void AutoLaunch(StrikeBox strike, AirBase airBase)
    {
        if (strike.TargetAirBase() is not { } target)
        {
            if (GD.IsSidePlayedByComputer(airBase.side)) GiveUp(strike);
            return;
        }
        if (strike.isEmpty) return;
        if (GD.IsSidePlayedByComputer(airBase.side) && !CanHarm(strike, target))
        {
            if (strike.CountWaitingUnits() == 0) GiveUp(strike);
            return;
        }
        if (ReasonToLaunch(strike, target, airBase) is not { } reason) return;

        if (!GD.shared.isInPredictionMode) LogUtil.LogMessage(reason);
        AirStrike.LaunchStrikeFromToLongRangeCAP(strike, target, isLongRangeCAP: false);

        // All who are left are the second wave.
        if (strike.isEmpty && target.side != airBase.side) strike.launchMode = AirStrikeLaunchModeType.AirStrike_LaunchMode_SingleWave;
    }

    /// <summary>Escorts alone are no strike: they wait for their bombers, and land if none will come.</summary>
    static bool CanHarm(StrikeBox strike, AirBase target) =>
        target.side == strike.airBase!.side || strike.AirUnits.Has(unit => unit.CanHarm(target));

    static void GiveUp(StrikeBox strike)
    {
        strike.CleanTarget();
        StandDown(strike.AirUnitsWithAGroundedMissionToThisBox());
        foreach (var unit in strike.AirUnits) unit.missionType = AirOpMissionType.HangarBox;
    }

    /// <summary>Null while the strike waits for more units, or for the player.</summary>
    static string? ReasonToLaunch(StrikeBox strike, AirBase target, AirBase airBase)
    {
        if (GD.IsSidePlayedByComputer(airBase.side) && airBase.ThereIsAnAirThreatWithinTimeOffset(2)) return "Japanese scramble";
        if (target.side == airBase.side) return "launch transfer";

        var left = strike.AirUnitsWithAGroundedMissionToThisBox();
        return strike.launchMode switch
        {
            AirStrikeLaunchModeType.AirStrike_LaunchMode_SingleWave => left.count == 0 ? "nothing left : launch airstrike" : null,
            AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves when left.count == 0 => "nothing left : launch in 2 mode waves",
            AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves when IsEnoughForTwoWaves(strike, left, target) => target is FixedAirBase
                ? "launch airstrike 2 waves against land air base and enough bombers left for next wave"
                : "launch airstrike 2 waves against carrier air base and enough bomber slet for next wave",
            _ => null,
        };
    }

    static bool IsEnoughForTwoWaves(StrikeBox strike, AirUnitGroup left, AirBase target)
    {
        int minimum = strike.minimumNumberOfBombersPerSecondWave;
        return strike.GetAll(unit => unit.CanHarm(target)).count >= minimum
            && left.GetAll(unit => unit.CanHarm(target)).count >= minimum;
    }
}
