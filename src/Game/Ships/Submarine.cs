namespace Zorvik;

/// <summary>A submarine. It sails alone in a force of its own and has no name, so it is shown under that of its class.</summary>
public abstract class Submarine : Ship
{
    /// <summary>Hexes that a submarine may stray from its patrol hex.</summary>
    public const int PatrolAreaRadius = 4;

    public const string SubmarineTFName = "Sub";

    public int underwaterSpeed = 1;

    public bool coastal => Spec.Coastal;

    public override string EnglishName() => className;

    /// <summary>
    /// Builds forces of one boat each. Without a hex, each is set up on one drawn from those that the scenario gives it.
    /// </summary>
    public static List<Force> BuildForces<T>(int quantity, bool addIntoPlay, int hex) where T : Submarine, new()
    {
        var forces = new List<Force>();
        for (int built = 0; built < quantity; built++)
        {
            var submarine = new T();
            var force = new Force { side = submarine.side };
            force.AddShip(submarine);

            if (hex >= 1) force.hexNumber = hex;
            else if (GD.scenario.ForceSetUpHexes(force) is { Count: > 0 } hexes)
                force.hexNumber = hexes[DiceUtil.DX(hexes.Count) - 1];

            force.RebuildIntelligenceHistoryAndUpdateDisplayedLevel();
            if (addIntoPlay) GD.SetNewForceInPlay(force);
            forces.Add(force);
        }
        return forces;
    }

    public static Force? BuildForce<T>(bool addIntoPlay, int hex) where T : Submarine, new() =>
        BuildForces<T>(1, addIntoPlay, hex).FirstOrDefault();

    /// <summary>Brings one of the side's submarines in reserve into play; null when none is left.</summary>
    public static Force? BuildReserveSubmarineForce(SideType side, int hex)
    {
        if (!GD.scenario.SideHasReserveSubmarines(side)) return null;

        GD.scenario.ExpandOneReserveSubmarine(side);
        var force = side switch
        {
            SideType.Japanese => BuildForce<Kaidai6>(true, hex),
            SideType.US => BuildForce<Gato>(true, hex),
            _ => null,
        };
        if (force != null) force.patrolHex = hex;
        return force;
    }

    /// <summary>The submarine closes in on a force, or is found by aircraft where it is, and the two fight at once.</summary>
    /// <param name="searchBox">The box whose aircraft have met the submarine; null for none.</param>
    public static void Encounter(Force submarineForce, Force? targetForce, SearchBox? searchBox)
    {
        if (targetForce != null) submarineForce.Move(targetForce.hexNumber, false);
        submarineForce.hasMoved = true;

        GD.currentSubmarineBattle = new SubmarineBattle
        {
            hexNumber = targetForce?.hexNumber ?? submarineForce.hexNumber,
            submarineForce = submarineForce,
            defendingForce = targetForce,
            searchBox = searchBox,
        };
        GD.currentSubmarineBattle.StartBattle();
    }
}
