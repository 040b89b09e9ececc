using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Landing, and what becomes of the air units of a base that is given up or lost.</summary>
public abstract partial class AirBase
{
    /// <summary>Hexes that units fly at most to a new base, and the patrol over the lost one.</summary>
    const int RebasingRange = 50;
    const int PatrolRebasingRange = 99;

    /// <summary>Of equally near bases, the scores of those that can take nobody in.</summary>
    protected const int NoRefuge = 9_999_999;
    protected const int WorstRefuge = 9900;

    /// <summary>
    /// Chance in percent that the unit crashes when it lands here after a flight that still takes so many phases and
    /// hexes, and starts so many phases from now.
    /// </summary>
    public int ChancesOfCrashingDuringLanding(
        AirUnit unit, int flytimeOffset, int enduranceOffset, int launchTimeOffset, AirStrike? landingairStrike)
    {
        int hexesTooFar = enduranceOffset + unit.timeAloft - unit.MissionEndurance();
        if (hexesTooFar > 4) return 100;

        // Single precision at every step and truncated: the odds that the game has always shown.
        float survival = hexesTooFar switch { 4 => 0.3f, 3 => 0.5f, 2 => 0.7f, 1 => 0.9f, _ => 1 };
        if (this is LandAirBase land && land.UseEmergencyLanding()) survival *= 0.7f;
        if (!unit.HasSurfaceSearchRadar() && GD.GameSequence().WillBeNight(flytimeOffset + launchTimeOffset))
            survival *= 1 - ChancesOfCrashingAtNight(unit.MayFlightAtNight());
        return (int)(100 - 100 * survival);
    }

    /// <summary>0 to 1. Seaplanes find calm water even in the dark, a carrier is the hardest to find.</summary>
    public float ChancesOfCrashingAtNight(bool radar) => this switch
    {
        SeaPlaneBase => 0,
        _ when radar => 0.1f,
        LandAirBase => 0.2f,
        _ => 0.4f,
    };

    public AirBase? NearestFriendlyAirBaseWithinRangeSide(int range, SideType friendlySide) =>
        NearestFriendlyAirBaseWithinRangeFromHexIgnoreThisSide(range, hexNumber, this, friendlySide);

    /// <summary>The nearest land or carrier base that can take units in; null when there is none within the range.</summary>
    public static AirBase? NearestFriendlyAirBaseWithinRangeFromHexIgnoreThisSide(
        int range, int hexNumber, AirBase? airbaseToIgnore, SideType side)
    {
        AirBase? nearest = null;
        int lowest = WorstRefuge;
        foreach (var candidate in GD.AllActiveLandAndCarrierAirbases())
        {
            if (candidate.side != side || candidate == airbaseToIgnore) continue;

            int distance = GD.map.AirDistance(hexNumber, candidate.hexNumber);
            if (distance > range) continue;

            int score = distance * 100 + DiceUtil.DX(50) + candidate.Drawbacks();
            if (score >= lowest) continue;

            lowest = score;
            nearest = candidate;
        }
        return nearest;
    }

    /// <summary>Hundredths of a hex by which a base seems farther than it is to units that look for a new one.</summary>
    protected abstract int Drawbacks();

    /// <summary>A unit that has lost its base cannot expect a place here.</summary>
    public abstract bool HasNoRoomForMoreAirUnits();
    public virtual bool HasRoomForSeaPlane() => false;

    /// <summary>The base is given up: all that can fly leaves for a base within reach.</summary>
    public void Evacuate()
    {
        if (GD.GameSequence().IsDark()) return;

        strikeBox.targetAirBaseName = null;
        strikeBox2.targetAirBaseName = null;
        var leaving = RemainingUnitsOntheGroundWithoutAnyMissionNumber().OperativeUnits();
        foreach (var unit in leaving)
        {
            unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Transfer;
            unit.missionType = strikeBox.MissionType;
        }

        int range = leaving.count == 0 ? 0 : leaving.Min(unit => unit.MissionEndurance());
        if (DrawNewBase(range) is { } newBase) LeaveFor(newBase, leaving);
        else StandDown();
    }

    LandAirBase? DrawNewBase(int range)
    {
        var lots = new List<LandAirBase>();
        foreach (var candidate in GD.ActiveLandAirBases())
        {
            if (candidate.side != side || candidate == this || candidate.status == AirBase_Status_Abandonned) continue;

            int distance = GD.map.AirDistance(hexNumber, candidate.hexNumber);
            if (distance > range || GD.GameSequence().WillBeNight(distance + 3)) continue;

            int weight = DiceUtil.D10() + candidate.OperativeAirUnits().count + candidate.NumberOfOperativeRunways()
                - distance - candidate.threatIndex;
            if (this is LandAirBase land && land.preferredLandAirBaseNamesToRebaseTo.Contains(candidate.name)) weight += 1000;
            for (int i = 0; i < weight; i++) lots.Add(candidate);
        }
        return DiceUtil.RandomItemFromCollection(lots);
    }

    void LeaveFor(LandAirBase newBase, AirUnitGroup leaving)
    {
        foreach (var unit in strikeBox.GetAll().OperativeUnits())
            unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Transfer;
        strikeBox.launchMode = AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves;
        strikeBox.targetAirBaseName = newBase.name;
        foreach (var unit in leaving)
        {
            if (!unit.MayOperateOnAirBase(newBase)) unit.ResetMissionNumber();
        }
    }

    /// <summary>Nowhere to go. Whoever can scout makes himself useful.</summary>
    void StandDown()
    {
        foreach (var unit in GroundedAirUnits().OperativeUnits())
        {
            unit.AbortMissionOnTheGround();
            if (unit.MayScout()) unit.missionType = AirOpMissionType.SearchBox;
        }
    }

    /// <summary>The base is lost for good: its units in the air look for another, in this order.</summary>
    public void EffectsOfDefinitivelyInoperativeAirBaseOnAirborneUnits()
    {
        bool seaPlanesMustLeave = NumberOfSeaPlanesWithoutPlace() > 0;
        SendPatrolToAnotherBase();
        GatherForLanding();
        SendLandingUnitsToAnotherBase();
        searchBox.ReactionAfterSinkingOfCarrierairBase(seaPlanesMustLeave);
        searchBox2.ReactionAfterSinkingOfCarrierairBase(seaPlanesMustLeave);
        aswBox.ReactionAfterSinkingOfCarrierairBase(seaPlanesMustLeave);
        RedirectStrikes();

        // A lost airfield is never asked again; a carrier force as long as it has ships.
        if (this is FixedAirBase) LoseUnitsStillAloft();
    }

    /// <summary>Nobody has taken them in, and there is nothing left to land on.</summary>
    public void LoseUnitsStillAloft()
    {
        foreach (var box in AirborneBoxes) box.DestroyAllUnits(AircraftLossCause_NoWhereToRebase, NameInLog);
        LeaveStrikesToOthers();
    }

    /// <summary>
    /// Who has left for another base still lands there, who comes from one turns back, and seaplanes look for the nearest place. That
    /// counts for those that a player steers, too: they would be lost before his next order.
    /// </summary>
    protected void LeaveStrikesToOthers()
    {
        foreach (var strike in GD.GetAirStrikes(side).FindAll(EndsHere))
        {
            bool isOutbound = strike is { isTransferMission: true, isReturning: false };
            if (isOutbound && IsOtherHome(strike.targetAirBase)) strike.SetNewHome(strike.targetAirBase);
            else if (isOutbound && IsOtherHome(strike.startAirBase)) strike.ReturnToBase();
            else if (strike.AirUnits[0] is { } unit && RefugeFor(unit, strike.hexNumber) is { } refuge)
            {
                if (isOutbound) strike.ReturnToBase();
                strike.SetNewHome(refuge);
            }
            else Lose(strike, NameInLog);
            GD.screen.Synchronize(strike);
        }
    }

    bool IsOtherHome(AirBase? airBase) => airBase != this && airBase?.side == side && airBase is not FixedAirBase { isActive: false };

    /// <summary>The nearest anchorage or task force with room that the seaplane can just reach.</summary>
    protected AirBase? RefugeFor(AirUnit seaPlane, int from)
    {
        int reach = seaPlane.RemainingEndurance() + 4;
        AirBase? nearest = null;
        int lowest = WorstRefuge;
        foreach (var candidate in GD.shared.AllActiveAirbasesIncludingNonCarriers())
        {
            if (candidate == this || candidate.side != side || !seaPlane.MayOperateOnAirBase(candidate)) continue;

            int distance = GD.map.AirDistance(from, candidate.hexNumber);
            if (distance > reach) continue;

            int score = 100 * distance + DiceUtil.DX(reach);
            if (score >= lowest || !candidate.HasRoomForSeaPlane()) continue;

            lowest = score;
            nearest = candidate;
        }
        return nearest;
    }

    /// <summary>Seaplanes in the air for which the ships of the force have no room left; not above 0 when all have one.</summary>
    protected virtual int NumberOfSeaPlanesWithoutPlace() => 0;

    /// <summary>The patrol stays over the lost base as long as it can, and lands elsewhere.</summary>
    void SendPatrolToAnotherBase()
    {
        if (capBox.isEmpty || NearestFriendlyAirBaseWithinRangeSide(PatrolRebasingRange, side) is not { } newBase) return;
        if (AirStrike.LaunchStrikeFromToLongRangeCAP(capBox, this, isLongRangeCAP: true, ignoreSeaPlanes: true) is not { } patrol) return;

        patrol.SetNewHome(newBase);
    }

    void GatherForLanding()
    {
        GatherForLanding(strikeBox, unit => true);
        GatherForLanding(strikeBox2, unit => true);

        // Fighters without ammunition are no patrol, and scouts that have just taken off are nowhere yet.
        GatherForLanding(capBox, unit => true);
        GatherForLanding(searchBox, unit => searchBox.PotentialHexesForSearchingAirUnit(unit).Count == 0);
        GatherForLanding(searchBox2, unit => searchBox2.PotentialHexesForSearchingAirUnit(unit).Count == 0);
    }

    void GatherForLanding(AirBaseBox box, Predicate<AirUnit> isLeftBehind)
    {
        for (int i = box.count - 1; i >= 0; i--)
        {
            if (box[i] is not { isSeaPlane: false, isDestroyed: false } unit || !isLeftBehind(unit)) continue;

            // Not an order to land: a scout would first fly home to the base that is lost.
            box.Remove(unit);
            landingBox.Add(unit);
        }
        (box as StrikeBox)?.CleanTarget();
    }

    void SendLandingUnitsToAnotherBase()
    {
        var seaPlanes = landingBox.GetAll(unit => unit.isSeaPlane);
        if (seaPlanes.count == landingBox.count) return;

        landingBox.Remove(seaPlanes);
        if (NearestFriendlyAirBaseWithinRangeSide(RebasingRange, side) is { } newBase)
            AirStrike.LaunchStrikeFromToLongRangeCAP(landingBox, newBase, isLongRangeCAP: false, ignoreSeaPlanes: true);
        else
            landingBox.DestroyAllUnits(AircraftLossCause_NoWhereToRebase, NameInLog);
        landingBox.Add(seaPlanes);
    }

    protected void RedirectStrikes()
    {
        foreach (var strike in GD.GetAirStrikes(side))
        {
            if (EndsHere(strike) && strike.AtLeastANonSeaPlaneAllocatedToThisMission()) Redirect(strike);
        }
    }

    protected bool EndsHere(AirStrike strike) =>
        strike.returnAirBase == this || strike.isTransferMission && strike.targetAirBase == this;

    void Redirect(AirStrike strike)
    {
        int turningPoint = strike.isReturning || strike.isTransferMission ? strike.hexNumber : strike.TargetHexNumber();
        var newBase = NearestFriendlyAirBaseWithinRangeFromHexIgnoreThisSide(RebasingRange, turningPoint, this, side);
        strike.SetNewHome(newBase);
        if (newBase == null)
        {
            Lose(strike, NameInLog);
            return;
        }

        if (strike.isTransferMission) strike.SetTargetAirBase(newBase);
        if (strike.isTransferMission || strike.isReturning) strike.targetLastKnownPosition = newBase.hexNumber;
        GD.screen.Synchronize(strike);
    }

    /// <summary>Nobody is left who could take in the strike.</summary>
    public static void Lose(AirStrike strike, string? boundFor = null)
    {
        strike.AirUnits.DestroyAllUnits(AircraftLossCause_NoWhereToRebase, boundFor);
        strike.Disband();
    }
}
