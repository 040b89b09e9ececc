namespace Zorvik;

// What lies nearest.
public partial class HexGrid
{
    const int NearestForcesRange = 5;

    /// <summary>The nearest land base from which the side can fly, or null. A die chooses between two equally near.</summary>
    public LandAirBase? ClosestOperativeAirfieldByAirForSide(int hexNumber, SideType side)
    {
        LandAirBase? closest = null;
        int shortest = int.MaxValue;
        foreach (var airBase in AllActiveLandAirBaseForSide(side).FindAll(airBase => airBase.IsOperative()))
        {
            int distance = AirDistance(airBase.hexNumber, hexNumber);
            if (distance > shortest || distance == shortest && DiceUtil.DX(2) != 1) continue;

            closest = airBase;
            shortest = distance;
        }
        return closest;
    }

    /// <summary>
    /// The steps by sea to the nearest enemy force where it was last seen, then to the nearest friendly force; 5 for
    /// none within 5. Submarines meet nobody.
    /// </summary>
    /// <remarks>A force in the same hex is met when the search comes back to it, in ring 2.</remarks>
    public List<int> FindClosestVisibleEnenyAndFriendlyForcesAround(Force force)
    {
        if (force.IsSubmarine()) return [NearestForcesRange, NearestForcesRange];

        var others = GD.GetForces().Where(other => other != force).ToList();
        var friendlyHexes = others.Where(other => other.side == force.side).Select(other => other.hexNumber).ToHashSet();
        var enemyHexes = others.Where(other => other.side != force.side).Select(other => other.lastKnownHex).ToHashSet();

        int enemy = 0, friend = 0;
        HashSet<int> reached = [force.hexNumber];
        List<int> ring = [force.hexNumber];
        for (int steps = 1; steps <= NearestForcesRange && (enemy == 0 || friend == 0); steps++)
        {
            var entered = ring.SelectMany(hex => HexesToEnterFrom(hex, force)).ToList();
            if (enemy == 0 && entered.Exists(enemyHexes.Contains)) enemy = steps;
            if (friend == 0 && entered.Exists(friendlyHexes.Contains)) friend = steps;
            ring = entered.FindAll(reached.Add);
        }
        return [enemy == 0 ? NearestForcesRange : enemy, friend == 0 ? NearestForcesRange : friend];
    }

    // Storms slow a force down, and a slow force can't fight its way through the enemy. So the force is asked as if it
    // stood in that hex.
    List<int> HexesToEnterFrom(int hex, Force force)
    {
        int ownHex = force.hexNumber;
        try
        {
            force.hexNumber = hex;
            return AdjacentHexesForNavalMoveAsInt(force);
        }
        finally
        {
            force.hexNumber = ownHex;
        }
    }
}
