namespace Zorvik;

/// <summary>What follows from both sides' actions: landings, searches, air attacks.</summary>
public partial class PostActionSegment : TurnSegment
{
    public override int TimeValue() => 30;

    /// <summary>A human's undone moves and the strikes that follow a task force.</summary>
    public static void CancelUndoMove() { }
    public static void FollowEnemyTF() { }
    public static void WindAirOp() { }
    public static void CleanAbortedAirUnits() { }
    public static void PhaseRepair() { }
    public static void MarkAirUnitsAsUnmoved() { }
}
