namespace Zorvik;

/// <summary>Who flies searches, and what they find.</summary>
public partial class PostActionSegment
{
    /// <summary>Sends scouts out where nobody else decides it, then lets each side look for the forces of the other.</summary>
    public static void SearchForForces()
    {
        PlanSearchPatterns();
        new ScoutAssignment().AssignScouts();
        foreach (var force in GD.GetForces())
        {
            if (!force.hasBeenRemovedFromPlay) SearchBox.Search(force);
        }
    }
}
