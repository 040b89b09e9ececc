namespace Zorvik;

/// <summary>What the map shows of task forces.</summary>
public static partial class ForceDisplayManager
{
    const int Nowhere = -1;

    /// <summary>The force has changed: its counter follows at the end of the frame.</summary>
    public static void Synchronize(Force force) => GD.mapView?.Note(force);

    /// <summary>Shows or hides the frame around a force's counter, if it has one.</summary>
    public static void SetEmphasize(int forceNumber, bool state)
    {
        if (GD.GetForce(forceNumber) is { } force) GD.mapView?.GetMapPiece(force)?.SetSelected(state);
    }

    public static bool ForceShouldBeVisibleOnMap(Force force)
    {
        if (force.hasBeenRemovedFromPlay || force.count == 0) return false;
        if (force.side != GD.SidePlayedByHumanPlayerOnThisDevice()) return force.IsLocated();

        // Nobody orders submarines about during the game.
        return !force.IsSubmarine() || !GD.GameSequence().SetUpDone() || GD.GameSequence().GameEnds();
    }

    /// <summary>Where the player believes the force to be; -1 when he sees none.</summary>
    internal static int HexOf(Force force) =>
        GD.GetForce(force.number) == force && ForceShouldBeVisibleOnMap(force) ? force.VisibleHexNumberForSide(GD.SidePlayedByHumanPlayerOnThisDevice()) : Nowhere;
}
