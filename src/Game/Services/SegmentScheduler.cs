namespace Zorvik;

/// <summary>Turns the game sequence's schedule into work on the main loop: at most one segment each frame.</summary>
public static class SegmentScheduler
{
    /// <summary>Runs the next scheduled segment; false when none is due.</summary>
    public static bool Step() => throw new NotImplementedException();
}
