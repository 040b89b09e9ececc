namespace Zorvik;

/// <summary>Turns the game sequence's schedule into work on the main loop: at most one segment each frame.</summary>
public static class SegmentScheduler
{
    /// <summary>
    /// Runs the next scheduled segment; false when none is due. A segment that throws is not run again.
    /// </summary>
    public static bool Step()
    {
        // Not GD.GameSequence, which makes a new sequence at every call while there is no game.
        if (GameData.Instance.gameSequence is not { scheduledSegmentsCount: > 0 } sequence) return false;

        sequence.RunNextScheduledSegment();
        return true;
    }
}
