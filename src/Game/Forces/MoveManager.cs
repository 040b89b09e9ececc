namespace Zorvik;

/// <summary>Where a force may sail in this phase, and the player's moves.</summary>
public static class MoveManager
{
    /// <summary>
    /// The hexes within reach, and some that are not: they are marked as <see cref="CellMoveStatusType.MoveError"/>.
    /// </summary>
    public static Dictionary<int, CellMoveStatusType> ReachableHexesByNavalMovement(Force force) => throw new NotImplementedException();

    /// <summary>Sails the player's force towards the hex, and starts the battle when it is met on its way.</summary>
    public static void MoveOnMapByPlayer(Force force, int hex) => throw new NotImplementedException();

    public static void SetUpMove(Force force, int hex) => throw new NotImplementedException();
    public static void UndoMove(Force force) => throw new NotImplementedException();
}
