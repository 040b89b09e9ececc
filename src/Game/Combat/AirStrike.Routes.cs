using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The routes that a strike could take.</summary>
public partial class AirStrike
{
    /// <summary>Phases that a strike spends at a waypoint, if the base is not crowded half as many.</summary>
    public const int RefuelingPhases = 6;

    /// <summary>Units that a runway or flight deck can prepare at full speed.</summary>
    const int UnitsPerDeck = 8;

    public AirStrikePath Path() => new()
    {
        startAirBase = startAirBase,
        waypointAirBase = waypointAirBase,
        targetAirBase = targetAirBase,
        returnAirBase = returnAirBase,
        returnWaypointAirBase = returnWaypointAirBase,
    };

    /// <summary>The route that lets the strike hit hardest; null when none is open.</summary>
    public AirStrikePath? BestAirStrikePath() => BestAirStrikePath(out _);

    /// <summary>Also tells what the route is worth.</summary>
    internal AirStrikePath? BestAirStrikePath(out int highest)
    {
        var judge = new RouteJudge(this, startAirBase!);
        AirStrikePath? best = null;
        highest = -9999;
        foreach (var route in ValidPathsFromAirbaseWithMaxTimeAloft(MaxTimeAloft(judge)))
        {
            // An equally good route wins by the toss of a coin.
            int value = judge.ValueOf(route);
            if (value + DiceUtil.DX(2) - 1 <= highest) continue;

            highest = value;
            best = route;
        }
        return best;
    }

    /// <summary>A plan without units is for those that have nothing else to do.</summary>
    AirUnitGroup UnitsThatWouldFly() => HasLivingUnits || isLongRangeCAPMission ? _AirUnits : FreeUnits(startAirBase!);

    /// <summary>After dark only those are free that find their way.</summary>
    internal static AirUnitGroup FreeUnits(AirBase airBase)
    {
        var clock = GD.GameSequence();
        bool isLate = clock.IsNight() || clock.IsSunset();
        return airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber()
            .GetAll(unit => unit.isOperative && (!isLate || unit.MayFlightAtNight()));
    }

    int MaxTimeAloft(RouteJudge judge)
    {
        if (!isProbe && HasLivingUnits) return MaximumEnduranceLeftAmongNonDestroyedUnitsForAirstrike();

        return startAirBase is FixedAirBase
            ? judge.Candidates.MaximumEnduranceAmongNonDestroyedBombersForAirstrike(this)
            : nation.MaxRangeOfCarrierAttack();
    }

    /// <summary>
    /// The routes on which no leg between two landings is longer. Each base gives one on which the strike refuels there on
    /// the way out, and one on which it does both ways. The start base is among them, so the direct route comes again.
    /// </summary>
    public List<AirStrikePath> ValidPathsFromAirbaseWithMaxTimeAloft(int maxTimeAloft)
    {
        var routes = new List<AirStrikePath>();
        bool usesWaypoints = startAirBase is LandAirBase && !isLongRangeCAPMission
            && !(GD.scenario.strategicSurprise && side == SideType.Japanese);
        List<AirBase> candidates = [startAirBase!];
        if (usesWaypoints) candidates.AddRange(GD.ActiveLandAirBases().FindAll(MayRefuelAt));

        int patience = DiceUtil.D100();
        bool needsDaylight = UnitsThatWouldFly().Has(unit => !unit.MayFlightAtNight());
        foreach (var candidate in candidates)
        {
            if (!IsOnTheWay(candidate, maxTimeAloft)) continue;

            var direct = new AirStrikePath { startAirBase = startAirBase, returnAirBase = startAirBase, targetAirBase = targetAirBase };
            bool isStop = candidate.name != startAirBase!.name && candidate.name != targetAirBase?.name;
            var wayOut = direct.Clone();
            if (isStop) wayOut.waypointAirBase = candidate;

            int phasesToAttack = PhasesToAttack(wayOut);
            if (needsDaylight && GD.GameSequence().WillBeNight(phasesToAttack)) continue;

            // Only an airfield has lights for those who come back in the dark.
            int phasesToReturn = phasesToAttack + PhasesBetween(startAirBase.hexNumber, TargetHexNumber());
            bool mayReturn = startAirBase is LandAirBase || !needsDaylight || !GD.GameSequence().WillBeNight(phasesToReturn);
            if (mayReturn && IsOpen(wayOut)) routes.Add(wayOut);
            if (!usesWaypoints) continue;

            var bothWays = wayOut.Clone();
            bothWays.returnWaypointAirBase = bothWays.waypointAirBase;
            if (IsOpen(bothWays)) routes.Add(bothWays);
        }
        return routes;

        bool IsOpen(AirStrikePath route) => route.EstimatedEnduranceNeeded() <= maxTimeAloft && EnoughMayFollow(route, patience);
    }

    bool MayRefuelAt(LandAirBase airBase) =>
        airBase.side == startAirBase!.side && !airBase.IsInoperative() && !GD.map.IsStormy(airBase.hexNumber) && MayLandOnAirBase(airBase);

    /// <summary>Whether the base may be part of a route. No strike lands farther from its target than it is now.</summary>
    bool IsOnTheWay(AirBase airBase, int maxTimeAloft)
    {
        if (airBase is LandAirBase { type: AirBaseType_Fighter } || airBase is LandAirBase && !MayLandOnAirBase(airBase)) return false;

        int target = TargetHexNumber();
        int toTarget = GD.map.AirDistance(airBase.hexNumber, target);
        return GD.map.AirDistance(hexNumber, airBase.hexNumber) <= maxTimeAloft
            && toTarget <= maxTimeAloft
            && GD.map.AirDistance(hexNumber, target) >= toTarget;
    }

    int PhasesToAttack(AirStrikePath route)
    {
        int preparation = IsAirborne() ? 0 : AdvancePreparationOrRefuelingOnCurrentAirbase() == 1 ? 4 : 2;
        int start = startAirBase!.hexNumber;
        int target = TargetHexNumber();
        if (route.waypointAirBase is not { } waypoint) return preparation + PhasesBetween(start, target);

        return preparation + PhasesBetween(start, waypoint.hexNumber)
            + RefuelingPhases / AdvancePreparationOrRefuelingOnAirbase(waypoint) + PhasesBetween(waypoint.hexNumber, target);
    }

    /// <summary>A route that only a part of the units can follow is worth it as often as that part is large.</summary>
    bool EnoughMayFollow(AirStrikePath route, int patience)
    {
        int units = LivingUnits().count;
        if (units == 0) return true;

        var able = route.AirUnitsAbleToFollowThisPathForAirStrike(this);
        bool isOfUse = targetAirBase == null || able.Has(unit => unit.CanHarm(targetAirBase));
        return isOfUse && Math.Round(100.0 * able.count / units) >= patience;
    }

    /// <summary>The work that the base does on the strike in a phase: 2, or 1 if that is more than it can handle at once.</summary>
    public int AdvancePreparationOrRefuelingOnAirbase(AirBase? airBase)
    {
        if (airBase == null) return 1;
        if (airBase is SeaPlaneBase) return 2;

        int decks = (airBase as LandAirBase)?.NumberOfOperativeRunways() ?? ((CarrierAirBase)airBase).NumberofOperativeFlightDecks();
        double load = count == 0 ? strength : LivingUnits().count;
        return load > UnitsPerDeck * decks ? 1 : 2;
    }

    /// <summary>0 while the strike flies.</summary>
    public int AdvancePreparationOrRefuelingOnCurrentAirbase() =>
        CurrentAirBaseTheStrikeIs() is { } airBase ? AdvancePreparationOrRefuelingOnAirbase(airBase) : 0;

    /// <summary>The base where the strike refuels; null while it flies.</summary>
    public AirBase? CurrentAirBaseTheStrikeIs()
    {
        if (refuelingPhases < 1) return null;
        return hasReachedReturnWayPoint ? returnWaypointAirBase : waypointAirBase;
    }
}
