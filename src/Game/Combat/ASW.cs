namespace Zorvik;

/// <summary>Submarines, and those who hunt them.</summary>
public static class ASW
{
    /// <summary>The enemy submarines in the hex that a force of the side could hunt.</summary>
    public static ForceGroup GetSubmarineForcesWhichCouldBeEngageByASWShipsInHex(int hex, SideType aswSide) =>
        throw new NotImplementedException();

    /// <summary>Above 0 the submarine has so many points of surprise, below 0 its hunters.</summary>
    public static int DetermineTheSideWithSurprise(SearchBox? searchBox, Force? force, Force sub) => throw new NotImplementedException();

    public static Ship? TargetShipForSubmarineAttack(Force submarineForce, Force targetForce, bool shortRange) =>
        throw new NotImplementedException();

    public static int SubmarineAttack(Ship targetShip, Submarine sub, int torpedoes, bool shortRange) => throw new NotImplementedException();

    /// <summary>1 when the submarine is sunk or believed to be, else 0.</summary>
    public static int AttackOnSub(SearchBox? searchBox, Force? force, Submarine sub, bool depthCharge) => throw new NotImplementedException();

    /// <summary>Whether the hunters still hear the submarine. If so, they have located it anew.</summary>
    public static bool KeepSonarContact(Force force, Force submarine) => throw new NotImplementedException();

    /// <summary>Gives the force a way of hunting submarines that its ships allow.</summary>
    public static void AdaptASWTFBehavior(Force force) => throw new NotImplementedException();

    /// <summary>The computer chooses how a force hunts submarines; a player's forces keep theirs.</summary>
    public static void AIASWTFBehavior(Force force) => throw new NotImplementedException();
}
