namespace Zorvik;

/// <summary>The routes that a strike could take, and whether the one it flies is still open.</summary>
public partial class AirStrike
{
    public AirStrikePath Path() => new()
    {
        startAirBase = startAirBase,
        waypointAirBase = waypointAirBase,
        targetAirBase = targetAirBase,
        returnAirBase = returnAirBase,
        returnWaypointAirBase = returnWaypointAirBase,
    };

    public List<AirStrikePath> ValidPathsFromAirbaseWithMaxTimeAloft(int maxTimeAloft) => throw new NotImplementedException();

    /// <summary>Null when no route is open.</summary>
    public AirStrikePath? BestAirStrikePath() => throw new NotImplementedException();

    public int AdvancePreparationOrRefuelingOnAirbase(AirBase? airBase) => throw new NotImplementedException();
    public int AdvancePreparationOrRefuelingOnCurrentAirbase() => throw new NotImplementedException();

    /// <summary>The base where the strike refuels; null while it flies.</summary>
    public AirBase? CurrentAirBaseTheStrikeIs() => throw new NotImplementedException();
    public void CheckPathForAirborneStrike() => throw new NotImplementedException();
}
