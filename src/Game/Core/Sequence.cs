namespace Zorvik;

/// <summary>
/// Numbered steps that run in the order of their numbers: a turn of the game, or a battle. Running moves on to the
/// next step, resuming repeats the present one.
/// </summary>
public class Sequence
{
    const int NoSegment = 999;

    public Dictionary<int, Segment> segments = [];

    /// <summary>Runs once the sequence is over. Only the game itself has one.</summary>
    public Segment? finalSegment;

    /// <summary>The segment that runs or ran last; 0 before the first.</summary>
    public int segmentNumber;

    public Sequence()
    {
        LoadSegments();
        segmentNumber = 0;
    }

    public virtual void Run()
    {
        int next = NextSegment();
        if (!segments.TryGetValue(next, out var segment)) return;

        segmentNumber = next;
        segment.Run();
    }

    public virtual void Resume()
    {
        if (segments.TryGetValue(segmentNumber, out var segment))
            segment.Run();
        else
            Run();
    }

    public virtual void LoadSegments() => segments = [];

    /// <summary>The next higher number; 999 after the last.</summary>
    public int NextSegment()
    {
        int next = NoSegment;
        foreach (int number in segments.Keys)
            if (number > segmentNumber && number < next)
                next = number;
        return next;
    }
}
