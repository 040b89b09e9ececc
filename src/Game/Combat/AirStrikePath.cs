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

    public int EstimatedEnduranceNeeded() => throw new NotImplementedException();
    public int EstimatedEnduranceNeededForAirborneAirStrikeForAirUnitTimeALoft(AirStrike strike, int timeAloft) => throw new NotImplementedException();
    public int EstimatedEnduranceNeededToComeBackNowForAirborneAirStrikeForAirUnitTimeALoft(AirStrike strike, int timeAloft) => throw new NotImplementedException();
    public AirUnitGroup AirUnitsAbleToFollowThisPathForAirStrike(AirStrike strike) => throw new NotImplementedException();
    public int ValueForAirStrike(AirStrike strike) => throw new NotImplementedException();
}
