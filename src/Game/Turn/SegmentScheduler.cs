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
        bool isDue = GameData.Instance.gameSequence is { scheduledSegmentsCount: > 0 };
        if (isDue) Run(GameData.Instance.gameSequence!);

        // Also while the player acts: his commands run outside the schedule.
        GameData.Instance.SaveIfDue();
        return isDue;
    }

    static void Run(GameSequence sequence)
    {
        try
        {
            sequence.RunNextScheduledSegment();
        }
        catch
        {
            GameData.Instance.Stop();
            throw;
        }
    }
}
