using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Time goes on for all who are in the air.</summary>
partial class BeforeSideActionSegment
{
    public static void IncreaseTimeAloftInAirbases()
    {
        foreach (var airBase in GD.shared.AllActiveAirbasesIncludingNonCarriers()) SpendAPhaseAloft(airBase);
    }

    static void SpendAPhaseAloft(AirBase airBase)
    {
        foreach (var box in new AirBaseBox[] { airBase.landingBox, airBase.strikeBox, airBase.strikeBox2, airBase.capBox, airBase.aswBox })
            SpendAPhaseAloft(box, airBase);
        for (int leg = 1; leg <= 2; leg++)
        {
            FlyOn(airBase.searchBox, airBase, leg);
            FlyOn(airBase.searchBox2, airBase, leg);
        }
    }

    static void SpendAPhaseAloft(AirBaseBox box, AirBase airBase)
    {
        if (box.isEmpty) return;

        bool isStormy = GD.map.IsStormy(airBase.hexNumber);
        for (int i = box.count - 1; i >= 0; i--)
        {
            var unit = box[i]!;
            if (isStormy) unit.timeAloft++;
            if (unit.IncreaseTimeAloftandCheckForElimination())
            {
                unit.ShootDown(AircraftLossCause_Fuel, observed: false, airBase.NameInLog);
                box.Remove(unit);
            }
            else if (box.EndsPatrolOf(unit)) EndMission(unit, box, airBase);
        }
    }

    static void EndMission(AirUnit unit, AirBaseBox box, AirBase airBase)
    {
        box.Remove(unit);
        airBase.landingBox.TakeIn(unit);
    }

    /// <summary>Fast scouts fly a second leg, unless they shadow a force.</summary>
    static void FlyOn(SearchBox box, AirBase airBase, int leg)
    {
        for (int i = box.count - 1; i >= 0; i--)
        {
            var unit = box[i]!;
            if (unit.missionSpeed < leg || leg == 2 && unit.shadowedTFNumber >= 1) continue;

            if (unit.IncreaseTimeAloftandCheckForElimination())
            {
                unit.ShootDown(AircraftLossCause_Fuel, observed: false, airBase.NameInLog);
                box.Remove(unit);
                continue;
            }

            int radius = unit.CurrentSearchRadius();
            if (unit.shadowedTFNumber != 0 && HasLostTheShadowed(unit, radius, airBase)) unit.shadowedTFNumber = -1;

            // At dawn the others see nothing yet, but the sun is about to rise.
            bool waitsForTheSun = !unit.MayFlightAtNight() && GD.GameSequence().IsDawn();
            if (radius < 1 && !waitsForTheSun) EndMission(unit, box, airBase);
        }
    }

    static bool HasLostTheShadowed(AirUnit unit, int radius, AirBase airBase) =>
        !unit.isOperative
        || GD.GetForce(unit.shadowedTFNumber) is not { hasBeenRemovedFromPlay: false } force
        || GD.map.AirDistance(airBase.hexNumber, force.hexNumber) > radius + 1;

    // Strikes

    /// <summary>Strikes split, land and vanish on the way, so each pass walks a list of its own, the newest first.</summary>
    public static void AdvanceAirStrikes()
    {
        foreach (var strike in StrikesInFlight()) SpendFuel(strike);
        foreach (var strike in StrikesInFlight())
        {
            if (GD.GetAirStrikes().ContainsKey(strike.number)) FlyOn(strike);
        }
        AirStrike.WarnDefenders();
        foreach (var strike in StrikesInFlight()) strike.followTFMove = IsOverItsTargetForce(strike);
    }

    static List<AirStrike> StrikesInFlight() => [.. GD.GetAirStrikes().Values.Reverse()];

    static void SpendFuel(AirStrike strike)
    {
        // Who is being refuelled stands on the ground, if need be for a whole night.
        bool isFlying = strike.IsAirborne();
        if (isFlying && GD.map.IsStormy(strike.hexNumber)) strike.IncreaseTimeAloft();
        strike.CheckPathForAirborneStrike();
        if (isFlying) strike.SpendFuelForOneHex();
    }

    static void FlyOn(AirStrike strike)
    {
        int start = strike.hexNumber;
        if (HasReached(strike, strike.waypointAirBase, strike.isReturning || strike.hasReachedWayPoint))
        {
            strike.hasReachedWayPoint = true;
            StopAt(strike.waypointAirBase!, strike);
        }
        else if (HasReached(strike, strike.returnWaypointAirBase, !strike.isReturning || strike.hasReachedReturnWayPoint))
        {
            strike.hasReachedReturnWayPoint = true;
            StopAt(strike.returnWaypointAirBase!, strike);
        }
        else if (strike.refuelingPhases > 0)
        {
            Refuel(strike);
        }

        if (strike.refuelingPhases < 1)
        {
            if (GD.GameSequence().IsDark() && !strike.isTransferMission) strike.ReturnToBaseAtNight();
            strike.Move();
            if (GD.map.AirDistance(strike.hexNumber, start) >= 2) strike.SpendFuelForOneHex();
        }
        GD.screen.Synchronize(strike);
    }

    static bool HasReached(AirStrike strike, AirBase? waypoint, bool isPast) =>
        !isPast && waypoint != null && strike.hexNumber == waypoint.hexNumber && !waypoint.ThereIsAnAirThreatWithinTimeOffset(2);

    static void StopAt(AirBase waypoint, AirStrike strike)
    {
        strike.refuelingPhases = AirStrike.RefuelingPhases;
        var clock = GD.GameSequence();
        if ((clock.IsDark() || clock.IsSunset()) && strike.MayLandOnAirBase(waypoint))
        {
            strike.Land(waypoint);
            return;
        }
        foreach (var unit in strike.AirUnits) unit.Refuel();
    }

    static void Refuel(AirStrike strike)
    {
        var waypoint = strike.CurrentAirBaseTheStrikeIs();
        int phasesLeft = strike.refuelingPhases - strike.AdvancePreparationOrRefuelingOnCurrentAirbase();
        strike.refuelingPhases = Math.Max(phasesLeft, GD.GameSequence().IsDark() ? 1 : 0);
        if (strike.IsAirborne()) strike.SpendFuelForOneHex();
        if (waypoint == null) return;

        foreach (var unit in strike.GetAll(unit => unit.isDamaged && unit.MayOperateOnAirBase(waypoint)))
        {
            strike.Remove(unit);
            waypoint.landingBox.TakeIn(unit);
        }
    }

    static bool IsOverItsTargetForce(AirStrike strike) =>
        strike.TargetForce() is { } force
        && force.hexNumber == strike.hexNumber
        && strike.targetLastKnownPosition == strike.hexNumber
        && force.IsLocated();
}
