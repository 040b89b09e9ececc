using static Zorvik.Constants;

namespace Zorvik;

/// <summary>All means by which a side finds the forces of the other.</summary>
public partial class SearchBox
{
    /// <summary>Who has found a force, from how far away, and how much he could tell.</summary>
    readonly record struct Sighting(string? DetectorName, int Distance, bool TellsMore, bool IsPartial = false);

    /// <summary>The other side looks for the force; true when it has found it.</summary>
    public static bool Search(Force? force)
    {
        if (force == null) return false;

        if (GD.scenario.automaticDetection) force.Locate(false);
        force.hasObservedAShadowingScoutThisPhase = false;

        if (force.IsSubmarine())
        {
            MeetSubmarine(force);
            return false;
        }
        if ((SightingFromTheCoast(force) ?? SightingFromBases(force) ?? SightingFromForces(force) ?? SightingFromTheAir(force)) is not { } sighting)
            return false;

        var lookout = new Lookout(force);
        force.Locate(sighting.IsPartial, sighting.Distance);
        if (sighting.TellsMore) Intelligence.IntelligenceIncreaseByOneLevel(force);
        CheckSurprise(force);

        if (GD.IsSidePlayedByComputer(Side.Opposite(force.side)) && lookout.FindsCarriers && (!GD.scenario.strategicSurprise || force.IsJapanese()))
        {
            AirBase.ReactToTheDiscoverOfEnemyCarrierForce(force);
        }
        lookout.Tell(sighting.DetectorName);
        return true;
    }

    /// <summary>The scouts of a base see the force without fail.</summary>
    public static void Find(Force force, AirBase scouts)
    {
        var lookout = new Lookout(force);
        force.Locate();
        lookout.Tell(scouts.Name());
    }

    static Sighting? SightingFromTheCoast(Force force)
    {
        var watchers = GD.map.CoastWatchersHexesForSide(Side.Opposite(force.side));
        if (watchers.Count == 0) return null;

        int distance = watchers.Min(hex => GD.map.AirDistance(hex, force.hexNumber));
        return force.DetectFromGroundAtRangeBy(distance, null) ? new Sighting(null, distance, TellsMore(force)) : null;
    }

    static Sighting? SightingFromBases(Force force)
    {
        foreach (var airBase in GD.ActiveFixedAirBases())
        {
            if (IsSeenFrom(airBase, force) is { } distance) return new Sighting(airBase.Name(), distance, TellsMore(force));
        }
        return null;
    }

    static Sighting? SightingFromForces(Force force)
    {
        foreach (var other in GD.GetNonSubmarineForces())
        {
            if (!other.hasBeenRemovedFromPlay && IsSeenFrom(other.airBase, force) is { } distance)
                return new Sighting(other.TaskForceName(), distance, TellsMore(force, detectingForce: other));
        }
        return null;
    }

    /// <summary>The distance at which an enemy next to the force sees it; null when he doesn't.</summary>
    static int? IsSeenFrom(AirBase airBase, Force force)
    {
        if (airBase.side == force.side || !force.IsAdjacentOrSameHexBySeaThanHexNumner(airBase.hexNumber)) return null;

        int distance = GD.map.AirDistance(airBase.hexNumber, force.hexNumber);
        return force.DetectFromGroundAtRangeBy(distance, airBase) ? distance : null;
    }

    static bool TellsMore(Force force, AirUnit? detectingAirUnit = null, Force? detectingForce = null) =>
        Intelligence.CheckIntelligenceIncreaseOnDetectingAirUnitDetectingForce(force, detectingAirUnit, detectingForce, false);

    /// <summary>Every box searches, also when another has found the force. The best report counts.</summary>
    static Sighting? SightingFromTheAir(Force force)
    {
        const int farthestPartialReport = 98;

        Sighting? best = null;
        foreach (var box in BoxesOver(force))
        {
            string result = SearchResultSearchBox(force, box);
            int distance = GD.map.AirDistance(box.airBase!.hexNumber, force.hexNumber);
            bool isPartial = result == PartlyDetected;
            if (result == NotDetected || isPartial && distance > farthestPartialReport) continue;
            if (best is { IsPartial: false } complete && (isPartial || complete.TellsMore)) continue;

            var scout = box.AirUnits.ToList().FindLast(unit => unit.shadowedTFNumber == force.number) ?? box[0];
            bool tellsMore = best?.TellsMore == true || TellsMore(force, scout);
            best = new Sighting(box.airBase.Name(), distance, tellsMore, isPartial);
        }
        return best;
    }

    static IEnumerable<SearchBox> BoxesOver(Force force) =>
        GD.shared.AllSearchBoxesIncludingSunkCarrierWithRemainingAirborneUnits().Where(box =>
            box.airBase!.side != force.side
            && (box.IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(box.AngleToSearchedHex(force.hexNumber))
                || force.IsShadowedBySearchBox(box)));

    /// <summary>The scouts that find a submarine attack it. For the boat that is its move of the turn.</summary>
    static void MeetSubmarine(Force submarine)
    {
        var finder = BoxesOver(submarine).Where(box => box.Finds(submarine)).LastOrDefault();
        if (finder != null && !submarine.hasMoved) Submarine.Encounter(submarine, null, finder);
    }

    /// <summary>A surprise is over once the American carriers have been found.</summary>
    static void CheckSurprise(Force force)
    {
        var scenario = GD.scenario;
        if (!scenario.strategicSurprise || !force.IsUS()) return;

        int level = force.DisplayedLevel();
        if (level == 4)
        {
            foreach (var carrier in force.Carriers()) scenario.discoveredUSCarriers[carrier.name] = carrier.name;
        }
        if (level == 4 && scenario.discoveredUSCarriers.Count > 0 || level > 2 && Lookout.ShowsAsCarrier(force))
            scenario.EndStrategicSurprise();
    }

    // Strikes on their way keep their eyes open, too

    /// <summary>The name of the first base whose strike sees the force; null for none.</summary>
    public static string? DetectingEnemyAirStrikesOver(Force force)
    {
        if (!force.MayBeDetectedFromTheAir()) return null;

        var detecting = GD.GetAirStrikes().Values.FirstOrDefault(strike => strike.side != force.side && Sees(strike, force));
        return detecting?.startAirBase?.Name();
    }

    /// <summary>Whether the strike sees an enemy force on its way.</summary>
    public static bool DetectionOfNavalForcesByAirStrike(AirStrike airstrike)
    {
        if (airstrike.count == 0) return false;

        foreach (var force in GD.GetNonSubmarineForces())
        {
            if (force.side == airstrike.side || !Sees(airstrike, force)) continue;

            var lookout = new Lookout(force);
            force.Locate(false);
            Intelligence.CheckIntelligenceIncreaseOnDetectingAirUnitDetectingForce(force, airstrike[0], null, true);
            lookout.Tell(airstrike.startAirBase?.Name());
            return true;
        }
        return false;
    }

    static bool Sees(AirStrike strike, Force force)
    {
        if (!strike.IsAirborne()) return false;

        bool isEnRoute = strike.hexNumber != strike.targetLastKnownPosition && strike.hexNumber != strike.previousHexNumber;
        double chance = strike.ChanceOfDetectionInHex(force.hexNumber, isEnRoute) * force.SearchModifiersAgainstIt();
        return (int)Math.Round(100 * chance) >= DiceUtil.D100();
    }
}
