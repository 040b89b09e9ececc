namespace Zorvik;

/// <summary>Ships change from one force to another, and all that hangs on them goes with them.</summary>
public partial class Force
{
    /// <summary>The ship joins the other force as it is, and counts there as one that set out with it.</summary>
    public void GiveShipTo(Force other, Ship ship)
    {
        RemoveShip(ship);
        other.AddShip(ship);
        if (ship is not SurfaceShip) return;

        initialSurfaceShipsNumber--;
        other.initialSurfaceShipsNumber++;
    }

    /// <summary>
    /// Puts the forces that were split off this one into play. They take over its state, orders included: what they are
    /// to do otherwise (autopilot, refuelling, fuel limits) is set afterwards.
    /// </summary>
    public void DetachTaskForces(ForceGroup taskForces) => throw new NotImplementedException();

    /// <summary>After ships were moved among the forces of one hex: those left without any leave play.</summary>
    public static void MergeTaskForcesCleanUp(ForceGroup? taskForces) => throw new NotImplementedException();

    public void MergeTaskForcesIntoThisOne(ForceGroup taskForces) => throw new NotImplementedException();
    public void CheckAIMerging() => throw new NotImplementedException();
    public bool SatistyMergeRequirement() => throw new NotImplementedException();
    public bool MayMerge() => throw new NotImplementedException();
    public bool HasSimilarMissionThanForce(Force anotherForce) => throw new NotImplementedException();

    /// <summary>What the force weighs when it is drawn which of several the enemy keeps in sight.</summary>
    public int IntelligenceValue() => throw new NotImplementedException();

    public bool MayDetach() => throw new NotImplementedException();
    public bool MayDetachASWShips(int number) => throw new NotImplementedException();
}
