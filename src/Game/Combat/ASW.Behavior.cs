using Behavior = Zorvik.ASWTFBehaviorType;

namespace Zorvik;

/// <summary>How a force hunts: with one destroyer, with two, with all of its ships or not at all.</summary>
partial class ASW
{
    /// <summary>The farthest enemy, in hexes by sea, for whom the escorts stay with their force.</summary>
    const int FarthestThreat = 4;

    /// <summary>What comes of the force's order with the ships that it has at the moment.</summary>
    public static Behavior BehaviorOf(Force force)
    {
        if (force.ASWShips().Count == 0) return Behavior.None;

        return force.aswOrder switch
        {
            Behavior.DDx2 when force.MayDetachASWShips(2) => Behavior.DDx2,
            Behavior.DDx1 or Behavior.DDx2 => force.MayDetachASWShips(1) ? Behavior.DDx1 : Behavior.All,
            var order => order,
        };
    }

    /// <summary>The computer chooses anew, and whoever can't hunt any more gives up.</summary>
    public static void AdaptASWTFBehavior(Force force)
    {
        AIASWTFBehavior(force);
        if (force.aswBehavior == Behavior.None) force.StopASW();
    }

    /// <summary>The computer chooses how a force hunts submarines; a player's forces keep theirs.</summary>
    public static void AIASWTFBehavior(Force force)
    {
        if (GD.IsSidePlayedByHuman(force.side)) return;

        // Only to give up the present hunt: even an express chooses like the others.
        if (force.isTokyoExpress) force.SetASWBehavior(Behavior.None);

        int threat = Threat(force);
        bool isCoastal = GD.map.IsCoastalHex(force.hexNumber);
        int weakness = force.nation.HasWeakASW() ? 1 : 0;
        (Behavior Behavior, int Dice)[] choices =
        [
            (Behavior.DDx1, (isCoastal ? 2 : 1) + weakness + threat),
            (Behavior.DDx2, isCoastal ? 3 : 1),
            (Behavior.All, (isCoastal ? 3 : 1) + 2 * threat),
            (Behavior.None, 1 + weakness + 2 * threat),
        ];

        // The first of equal sums wins.
        force.SetASWBehavior(choices.MaxBy(choice => DiceUtil.SumDX(10, choice.Dice)).Behavior);
    }

    /// <summary>Each enemy near by is one reason to stay together; a large one and a close one count for two.</summary>
    static int Threat(Force force)
    {
        int threat = 0;
        foreach (var enemy in GD.GetNonSubmarineForces())
        {
            if (enemy.side == force.side) continue;

            // A distance beyond the search is answered with its limit.
            int distance = GD.map.SeaDistance(force, enemy.VisibleHexNumberForSide(force.side), FarthestThreat + 1);
            if (distance is < 0 or > FarthestThreat) continue;

            threat += 1 + (enemy.DisplayedAsLargeSurface() ? 1 : 0) + (distance < 2 ? 1 : 0);
        }
        return threat;
    }
}
