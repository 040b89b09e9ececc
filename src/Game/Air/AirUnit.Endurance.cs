namespace Zorvik;

/// <summary>How far a unit flies with its payload, and how far a scout can see.</summary>
public abstract partial class AirUnit
{
    /// <summary>Hexes past its endurance that a unit glides and prays before it is lost.</summary>
    internal const int FuelReserve = 4;

    /// <summary>Even a short-legged type reaches a base this far away when it carries nothing else.</summary>
    protected const int ShortestTransfer = 20;

    /// <summary>Hexes that the unit can fly with the payload planned for its mission.</summary>
    public virtual int MissionEnduranceByPayLoad() =>
        targetPayLoad == Transfer ? Math.Max(HalfToEven(endurance * 3), ShortestTransfer) : endurance;

    /// <summary>
    /// What the unit took off with, from the end of its flight until it is refuelled; 0 at all other times. What its player plans for it
    /// meanwhile gives it no other fuel.
    /// </summary>
    int enduranceOfFlight;

    public int MissionEndurance() => enduranceOfFlight > 0 ? enduranceOfFlight : MissionEnduranceByPayLoad();
    public int RemainingEndurance() => MissionEndurance() - timeAloft;

    /// <summary>It has still to be refuelled.</summary>
    internal bool hasEndedItsFlight => enduranceOfFlight > 0;

    public void KeepEndurance() => enduranceOfFlight = MissionEndurance();

    /// <summary>Patrols lighten their load, so they don't stay up as long as others.</summary>
    internal void JoinPatrol()
    {
        targetPayLoad = CAP;
        enduranceOfFlight = 0;
    }

    /// <summary>Half of a whole number, to the even neighbour when it lies between two.</summary>
    protected static int HalfToEven(int doubled) => (int)Math.Round(doubled / 2.0);

    /// <summary>What the unit would answer if it planned to carry something else.</summary>
    internal int With(PayLoadType other, Func<int> question)
    {
        var planned = targetPayLoad;
        targetPayLoad = other;
        int answer = question();
        targetPayLoad = planned;
        return answer;
    }

    int MissionEnduranceWith(PayLoadType other) => With(other, MissionEnduranceByPayLoad);

    /// <summary>Flies one hex more; true when that was one too many for the fuel.</summary>
    public bool IncreaseTimeAloftandCheckForElimination()
    {
        timeAloft++;
        return timeAloft > MissionEndurance() + FuelReserve;
    }

    /// <summary>The payload that hits hardest of those that reach far enough; None when none does.</summary>
    public PayLoadType BestA2GPayLoadForMinimumEndurance(int minimumendurance) => BestPayLoad(minimumendurance, A2g);

    public PayLoadType BestA2SPayLoadForMinimumEndurance(int minimumendurance) => BestPayLoad(minimumendurance, A2s);

    /// <summary>Whether some payload takes the unit so far and still does harm there.</summary>
    public bool MayHit(AirBase target, int minimumEndurance)
    {
        Func<int> rating = target is FixedAirBase ? A2g : A2s;
        var best = BestPayLoad(minimumEndurance, rating);
        return best != PayLoadType.None && With(best, rating) > 0;
    }

    PayLoadType BestPayLoad(int minimumEndurance, Func<int> currentRating)
    {
        var best = (payLoad: PayLoadType.None, rating: 0, endurance: 0);
        foreach (var candidate in AvailablePayLoads())
        {
            int reach = MissionEnduranceWith(candidate);
            if (reach < minimumEndurance) continue;

            int rating = With(candidate, currentRating);
            if (rating > best.rating || rating == best.rating && reach > best.endurance) best = (candidate, rating, reach);
        }
        return best.payLoad;
    }

    /// <summary>The endurance that the unit has on the strike, loaded as it will be when it takes off.</summary>
    public int MaxMissionEnduranceforAirStrike(AirStrike airstrike) =>
        airstrike.IsAirborne() || enduranceOfFlight > 0 ? MissionEndurance() : MissionEnduranceWith(PayLoadForStrike(airstrike));

    PayLoadType PayLoadForStrike(AirStrike airstrike)
    {
        if (this is Fighter) return airstrike.isLongRangeCAPMission ? CAP : Fuel;
        if (airstrike.IsSeaStrike()) return BestA2SPayLoadForMinimumEndurance(airstrike.Path().EstimatedEnduranceNeeded());
        if (airstrike.IsLandStrike()) return BestA2GPayLoadForMinimumEndurance(airstrike.Path().EstimatedEnduranceNeeded());
        return targetPayLoad;
    }

    /// <summary>Hexes around its base that a scout looks at now: as many as it has flown, until it must turn for home.</summary>
    public int CurrentSearchRadius()
    {
        if (IsBlind) return 0;

        int radius = Math.Min(timeAloft, RemainingEndurance());
        radius = Math.Min(radius, Math.Min(maxMissionRadius, 2 * maxMissionRadius - timeAloft));
        if (!HasSurfaceSearchRadar())
            radius = Math.Min(radius, missionSpeed * (GD.GameSequence().PhasesLeftTillTheNightIncludingThisOne() - 1));
        if (timeAloftWhenMissionStopped > 0) radius = Math.Min(radius, 2 * timeAloftWhenMissionStopped - timeAloft);
        return Math.Max(radius, 0);
    }

    /// <summary>The farthest that a scout can still look before it turns for home.</summary>
    public int MaxSearchRadiusReachable()
    {
        if (IsBlind) return 0;

        int radius = CurrentSearchRadius();
        int wayOut = (int)Math.Floor((RemainingEndurance() - radius) / 2.0);
        int reachable = Math.Min(radius + Math.Max(wayOut, 0), maxMissionRadius);
        if (HasSurfaceSearchRadar()) return reachable;

        return Math.Min(reachable, GD.GameSequence().PhasesLeftTillTheNightIncludingThisOne() + radius / 2 - 1);
    }

    bool IsBlind => isDestroyed || !HasSurfaceSearchRadar() && GD.GameSequence().IsNight();

    public SearchLegType SearchLeg(SearchBox? searchBox)
    {
        if (searchBox == null) return SearchLegType.None;

        int radius = CurrentSearchRadius();
        int enduranceNow = MissionEndurance();
        if (radius == searchBox.maxRange || 2 * timeAloft == enduranceNow) return SearchLegType.CrossLeg;
        if (Math.Max(radius, timeAloft) > searchBox.maxRange || enduranceNow < 2 * timeAloft) return SearchLegType.ReturnLeg;
        return SearchLegType.InitialLeg;
    }
}
