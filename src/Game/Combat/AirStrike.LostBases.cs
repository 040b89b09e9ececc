using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Each phase the crews ask whether they can still do what they are to do.</summary>
public partial class AirStrike
{
    /// <summary>Turns back whoever has only just the fuel for it, and finds other ways for those whose bases are lost.</summary>
    public void CheckPathForAirborneStrike()
    {
        if (isProbe || !HasLivingUnits) return;

        if (StillHasToAttack) TurnBackWhoeverIsShortOfFuel();
        if (!isReturning && !hasReachedWayPoint && waypointAirBase?.IsInoperative() == true) ReplaceWaypoint(waypointAirBase);
        else if (refuelingPhases > 0) LeaveLostWaypoint();
        else if (!isReturning) return;
        else if (returnWaypointAirBase != null && !hasReachedReturnWayPoint)
        {
            if (returnWaypointAirBase.IsInoperative()) ReplaceReturnWaypoint(returnWaypointAirBase);
        }
        else if (returnAirBase?.IsInoperative() == true) FindRefuge(returnAirBase);
        else SendStrangersElsewhere();
    }

    void TurnBackWhoeverIsShortOfFuel()
    {
        var leaving = UnitsThatTurnBack();
        if (leaving.count == 0) return;

        LogUtil.LogMessage("RTB checkpathforairbaorneairstrike");
        SplitOff(leaving, part =>
        {
            part.contactResult = ContactAttempt_Failed;
            part.GiveUp("Log_AirStrikeHome_Fuel");
        });
    }

    AirUnitGroup UnitsThatTurnBack()
    {
        bool mayReturn = returnAirBase is CarrierAirBase ships ? ships.NumberofOperativeFlightDecks() > 0 : returnAirBase?.IsInoperative() == false;
        if (!mayReturn) return new AirUnitGroup();

        int wayHome = IsNearerHomeThanItsStop()
            ? DistanceTo(returnAirBase!)
            : Path().EstimatedEnduranceNeededToComeBackNowForAirborneAirStrikeForAirUnitTimeALoft(this, 0);
        return UnitsMissingEndurance(useFuelReserve: false).GetAll(unit =>
            unit.RemainingEndurance() <= wayHome && wayHome <= unit.RemainingEndurance() + FuelReserve);
    }

    /// <summary>Whether nobody's fuel lasts for the mission, even with the reserve.</summary>
    public bool IsTargetOutOfReach() => NbAirUnitsMissingEnduranceToCompleteTheMissionUseFuelReserve(true) >= LivingUnits().count;

    /// <summary>Whether none of them would reach the target, if neither it nor their ships come closer.</summary>
    public bool WouldTurnBack()
    {
        if (IsTargetOutOfReach()) return true;
        if (waypointAirBase != null && !hasReachedWayPoint) return false;

        // Around it, the crews come near the target at another distance from home.
        if (IsStormAhead) return false;

        return AtLastLook().UnitsThatTurnBack().count >= LivingUnits().count;
    }

    /// <summary>A copy a phase before the target: whoever hasn't turned back by then attacks it.</summary>
    AirStrike AtLastLook()
    {
        int flown = Math.Max(0, PhasesToTarget() - 1) * CruiseSpeedInHexPerPhase();
        var way = GD.map.HexesByAirBetweenAnde(hexNumber, TargetHexNumber());
        var copy = CloneWithAirUnits();
        (copy.isProbe, copy.hexNumber) = (true, way[Math.Min(flown, way.Count - 1)]);
        copy.returnAirBase = returnAirBase?.After(PhasesToTarget());
        foreach (var unit in copy._AirUnits) unit.timeAloft += flown;
        return copy;
    }

    /// <summary>Who can takes another way to the target, the others fly home, or to the lost waypoint if they must.</summary>
    void ReplaceWaypoint(AirBase lostWaypoint)
    {
        if (BestAirStrikePath() is not { } route) return;

        SplitOff(UnitsThatMayTake(route), part =>
        {
            part.waypointAirBase = route.waypointAirBase;
            part.returnWaypointAirBase = route.returnWaypointAirBase;
        });
        ReturnToBase();

        int wayHome = GD.map.AirDistance(hexNumber, returnAirBase!.hexNumber);
        SplitOff(GetAll(unit => !unit.isDestroyed && unit.RemainingEndurance() < wayHome), part => part.ReturnToBase(lostWaypoint));
    }

    AirUnitGroup UnitsThatMayTake(AirStrikePath route) => GetAll(unit => !unit.isDestroyed
        && unit.MissionEndurance() >= route.EstimatedEnduranceNeededForAirborneAirStrikeForAirUnitTimeALoft(this, unit.timeAloft));

    /// <summary>Whoever refuels at a base that is lost stays there.</summary>
    void LeaveLostWaypoint()
    {
        AirBase?[] waypoints = [waypointAirBase, returnWaypointAirBase];
        if (Array.Find(waypoints, airBase => airBase?.hexNumber == hexNumber && airBase.IsInoperative()) is not { } lost) return;

        refuelingPhases = 0;
        ReturnToBase(lost);
    }

    void ReplaceReturnWaypoint(AirBase lostWaypoint)
    {
        if (BestAirStrikePath() is not { } route) return;

        SplitOff(UnitsThatMayTake(route), part => part.returnWaypointAirBase = route.returnWaypointAirBase);
        ReturnToBase(lostWaypoint);
    }

    /// <summary>The base at the end of the way can take in nobody: who reaches the nearest other airfield lands there.</summary>
    void FindRefuge(AirBase lostBase)
    {
        var refuge = GD.ActiveLandAirBases()
            .Where(airBase => airBase.side == side && !airBase.IsInoperative() && airBase.name != lostBase.name)
            .MinBy(DistanceTo);
        if (refuge == null) return;

        // Nobody risks his last drops for a base that is farther away than the old one.
        SendTo(refuge, _AirUnits, DistanceTo(refuge) <= DistanceTo(lostBase) ? FuelReserve : 0);
    }

    /// <summary>Those who are too large for the base at the end of the way would circle over it until their tanks are empty.</summary>
    void SendStrangersElsewhere()
    {
        var strangers = GetAll(unit => !unit.isDestroyed && !unit.MayOperateOnAirBase(returnAirBase));
        if (strangers.count == 0) return;

        var refuge = GD.ActiveFixedAirBases()
            .Where(airBase => airBase.side == side && !airBase.IsInoperative() && strangers.Has(unit => unit.MayOperateOnAirBase(airBase)))
            .MinBy(DistanceTo);
        if (refuge != null) SendTo(refuge, strangers, FuelReserve);
    }

    void SendTo(AirBase refuge, AirUnitGroup units, int reserve) => SplitOff(
        units.GetAll(unit => !unit.isDestroyed && unit.RemainingEndurance() + reserve >= DistanceTo(refuge) && unit.MayOperateOnAirBase(refuge)),
        part => part.returnAirBase = refuge);

    int DistanceTo(AirBase airBase) => DistanceTo(airBase.hexNumber);
    int DistanceTo(int hex) => GD.map.AirDistance(hexNumber, hex);
}
