namespace Zorvik;

/// <summary>The route of a strike: out, to its target and back.</summary>
public class AirStrikePath
{
    public AirBase? startAirBase;

    /// <summary>Where the strike refuels on the way out; null when it doesn't.</summary>
    public AirBase? waypointAirBase;
    public AirBase? targetAirBase;
    public AirBase? returnAirBase;

    /// <summary>Where the strike refuels on the way back; null when it doesn't.</summary>
    public AirBase? returnWaypointAirBase;

    public AirStrikePath Clone() => (AirStrikePath)MemberwiseClone();

    static int Distance(AirBase? from, int hex) => from == null ? 0 : GD.map.AirDistance(from.hexNumber, hex);
    static int Distance(AirBase? from, AirBase? to) => to == null ? 0 : Distance(from, to.hexNumber);

    /// <summary>The longest leg between two landings, as planned before the launch.</summary>
    public int EstimatedEnduranceNeeded()
    {
        int target = targetAirBase?.VisibleHexNumberForSide(startAirBase!.side) ?? 0;
        if (waypointAirBase == null) return 2 * Distance(startAirBase, target);

        int wayOut = Distance(startAirBase, waypointAirBase);
        int attack = Distance(waypointAirBase, target);
        if (returnWaypointAirBase == null) return Math.Max(wayOut, attack + Distance(returnAirBase, target));

        int wayBack = Distance(returnAirBase, returnWaypointAirBase);
        return Math.Max(Math.Max(wayOut, wayBack), attack + Distance(returnWaypointAirBase, target));
    }

    /// <summary>
    /// What a unit that has flown so long needs to finish the mission from where the strike is: the longest leg between
    /// two landings that is left.
    /// </summary>
    public int EstimatedEnduranceNeededForAirborneAirStrikeForAirUnitTimeALoft(AirStrike strike, int timeAloft)
    {
        if (strike.isReturning)
            return EstimatedEnduranceNeededToComeBackNowForAirborneAirStrikeForAirUnitTimeALoft(strike, timeAloft);

        int target = strike.targetLastKnownPosition;
        int fromTarget = Distance(returnWaypointAirBase ?? returnAirBase, target);
        int lastLeg = Distance(returnWaypointAirBase, returnAirBase);
        if (waypointAirBase == null || strike.hasReachedWayPoint)
            return Math.Max(timeAloft + GD.map.AirDistance(strike.hexNumber, target) + fromTarget, lastLeg);

        int toWaypoint = timeAloft + Distance(waypointAirBase, strike.hexNumber);
        return Math.Max(Math.Max(toWaypoint, Distance(waypointAirBase, target) + fromTarget), lastLeg);
    }

    /// <summary>The same for turning back at once.</summary>
    public int EstimatedEnduranceNeededToComeBackNowForAirborneAirStrikeForAirUnitTimeALoft(AirStrike strike, int timeAloft) =>
        returnWaypointAirBase == null || strike.hasReachedReturnWayPoint
            ? timeAloft + Distance(returnAirBase, strike.hexNumber)
            : Math.Max(
                timeAloft + Distance(returnWaypointAirBase, strike.hexNumber),
                Distance(returnWaypointAirBase, returnAirBase));

    public AirUnitGroup AirUnitsAbleToFollowThisPathForAirStrike(AirStrike strike) => strike.GetAll(unit =>
        !unit.isDestroyed
        && unit.MaxMissionEnduranceforAirStrike(strike)
            >= EstimatedEnduranceNeededForAirborneAirStrikeForAirUnitTimeALoft(strike, unit.timeAloft));

    public int ValueForAirStrike(AirStrike strike) => new RouteJudge(strike, startAirBase!).ValueOf(this);
}

/// <summary>Scores routes of one strike. What doesn't depend on the route is looked up once.</summary>
sealed class RouteJudge(AirStrike strike, AirBase start)
{
    const float SeaPlaneBaseWeight = 0.33f;

    public AirUnitGroup Candidates { get; } = AirStrike.FreeUnits(start);

    int? weatherPenalty, expectedPatrol;

    public int ValueOf(AirStrikePath route)
    {
        int endurance = route.EstimatedEnduranceNeeded();
        int value = strike.IsLandStrike()
            ? Candidates.A2GFactorsWithMinEndurance(endurance)
            : Candidates.A2SFactorsWithMinEndurance(endurance);
        if (route.waypointAirBase != null) value -= 2;
        if (route.returnWaypointAirBase != null) value--;
        value -= weatherPenalty ??= WeatherPenalty();

        int escorts = Candidates.OperativeFightersWithAmmoAndWithMinRemainingEndurance(endurance).count;
        expectedPatrol ??= route.targetAirBase?.ExpectedCAPFighters() ?? 0;
        value -= Math.Max(expectedPatrol.Value - escorts, 0);
        return strike.targetAirBase is SeaPlaneBase ? (int)MathF.Round(value * SeaPlaneBaseWeight) : value;
    }

    int WeatherPenalty()
    {
        int target = strike.targetAirBase?.VisibleHexNumberForSide(strike.side) ?? 0;
        return GD.map.WeatherAtHex(target, airRadar: false) switch { WeatherType.Storm => 4, WeatherType.Rain => 2, _ => 0 };
    }
}
