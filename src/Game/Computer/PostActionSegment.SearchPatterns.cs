namespace Zorvik;

/// <summary>Where the computer looks for the enemy.</summary>
public partial class PostActionSegment
{
    /// <summary>
    /// Turns an idle search of each of the computer's bases to where most enemies were last seen. Seaplanes that a human
    /// leaves to themselves search in the same way.
    /// </summary>
    public static void PlanSearchPatterns()
    {
        var planners = new Dictionary<SideType, SearchPlanner>();
        foreach (var airBase in GD.AllActiveAirBases())
        {
            bool isLeftToItself = GD.IsSidePlayedByComputer(airBase.side)
                || airBase is SeaPlaneBase && !GD.scenario.MaySideInteractWithOwnedSeaPlanes(airBase.side);
            if (!isLeftToItself) continue;

            if (!planners.TryGetValue(airBase.side, out var planner))
                planners[airBase.side] = planner = new SearchPlanner(airBase.side);
            planner.Plan(airBase);
        }
    }
}
