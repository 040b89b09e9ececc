namespace Zorvik;

/// <summary>Guns and torpedoes between ships, and the guns of the shore.</summary>
public static class SurfaceFire
{
    public static SideType DetermineTheSideWithSurprise() => throw new NotImplementedException();

    public static int SurfaceFireFromAgainstWithTacticRefreshShipsAfterTorpedoAttack(
        Force firingForce, Force targetForce, string tactic, bool refresh, bool torpedoAttack) =>
        throw new NotImplementedException();

    /// <summary>The guns of an air base's shore defence fire at a force. Answers the number of hits.</summary>
    public static int ShoreDefenseFromTo(FixedAirBase lba, Force targetForce) => throw new NotImplementedException();
}
