using System.Diagnostics;

namespace Zorvik.WholeGames;

/// <summary>
/// Measures one thread on a busy machine. What other programs delay isn't its work, nor is what the runtime does beside it.
/// </summary>
readonly record struct Work(long Start, TimeSpan Processor)
{
    public static Work Begin() => new(Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);

    public TimeSpan Duration()
    {
        var (elapsed, worked) = (Stopwatch.GetElapsedTime(Start), Environment.CpuUsage.TotalTime - Processor);
        return elapsed < worked ? elapsed : worked;
    }
}

/// <summary>Durations, counted by tenths of a millisecond so that those of a thousand games add up.</summary>
public sealed class Durations
{
    public SortedDictionary<int, int> Tenths { get; set; } = [];

    public void Add(TimeSpan duration)
    {
        int tenths = (int)(duration.TotalMilliseconds * 10);
        Tenths[tenths] = Tenths.GetValueOrDefault(tenths) + 1;
    }

    public void Add(Durations others)
    {
        foreach (var (tenths, count) in others.Tenths) Tenths[tenths] = Tenths.GetValueOrDefault(tenths) + count;
    }

    /// <summary>The duration in milliseconds that so many percent don't exceed.</summary>
    public double Percentile(double percent)
    {
        double left = Tenths.Values.Sum() * percent / 100;
        foreach (var (tenths, count) in Tenths)
        {
            left -= count;
            if (left <= 0) return tenths / 10.0;
        }
        return 0;
    }

    public override string ToString() => $"median {Percentile(50):0.0}, 99 % {Percentile(99):0.0}, worst {Percentile(100):0.0} ms";
}

/// <summary>What took how long, without the time for the checks.</summary>
public sealed class Timings
{
    public const string Segments = "segments", Thinking = "thinking in a phase";

    /// <summary>The steps of the air operations in which the computer decides, as the technical log announces them.</summary>
    static readonly Dictionary<string, string> decisions = new()
    {
        ["AIRebase"] = "rebasing",
        ["AI ASW"] = "patrols against submarines",
        ["SearchForForces"] = "searches",
        ["AILongRangeCAP"] = "long-range patrols",
        ["AICAP"] = "patrols",
        ["ManageMissions"] = "missions and scrambles",
        ["AutoLaunchStrikes"] = "launches",
    };

    static readonly HashSet<string> steps = [.. decisions.Keys, "PrepareForLanding", "CleanAbortedAirUnits"];

    public Dictionary<string, Durations> ByKind { get; set; } = [];
    public double SlowestSegment { get; set; }
    public string SlowestSegmentName { get; set; } = "";

    TimeSpan thinkingThisPhase;
    int entriesRead;

    public void Add(int segment, string when, TimeSpan duration)
    {
        Of(Segments).Add(duration);
        if (duration.TotalMilliseconds > SlowestSegment) (SlowestSegment, SlowestSegmentName) = (duration.TotalMilliseconds, $"{segment} at {when}");

        switch (segment % 100)
        {
            case 0 when thinkingThisPhase > TimeSpan.Zero:
                Of(Thinking).Add(thinkingThisPhase);
                thinkingThisPhase = TimeSpan.Zero;
                break;
            case 10 or 50 when segment is > 100 and < 500:
                Of("attacks and naval moves").Add(duration);
                thinkingThisPhase += duration;
                break;
            case 70:
                thinkingThisPhase += duration;
                AddDecisions();
                break;
        }
    }

    Durations Of(string kind) => ByKind.TryGetValue(kind, out var durations) ? durations : ByKind[kind] = new();

    /// <summary>To the millisecond, as the log has it.</summary>
    void AddDecisions()
    {
        var entries = LogUtil.Instance.EntriesFrom(entriesRead);
        entriesRead += entries.Count;
        var begun = entries.FindAll(entry => steps.Contains(entry.condition));
        foreach (var (step, next) in begun.Zip(begun.Skip(1)))
        {
            if (decisions.TryGetValue(step.condition, out string? decision)) Of(decision).Add(DateTime.Parse(next.dateTime) - DateTime.Parse(step.dateTime));
        }
    }

    public void Add(Timings others)
    {
        foreach (var (kind, durations) in others.ByKind) Of(kind).Add(durations);
        if (others.SlowestSegment > SlowestSegment) (SlowestSegment, SlowestSegmentName) = (others.SlowestSegment, others.SlowestSegmentName);
    }
}
