using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Zorvik.WholeGames;

/// <summary>
/// Measures one thread on a busy machine. What other programs delay isn't its work, nor is what the runtime does beside it.
/// </summary>
readonly record struct Work(long Start, TimeSpan Processor)
{
    const int ThreadClock = 3;

    public static Work Begin() => new(Stopwatch.GetTimestamp(), Worked());

    public TimeSpan Duration()
    {
        var (elapsed, worked) = (Stopwatch.GetElapsedTime(Start), Worked() - Processor);
        return elapsed < worked ? elapsed : worked;
    }

    /// <summary>Elsewhere than on Linux, the work of the other threads counts, too.</summary>
    static TimeSpan Worked()
    {
        if (!OperatingSystem.IsLinux() || GetTime(ThreadClock, out var time) != 0) return Environment.CpuUsage.TotalTime;
        return TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000.0);
    }

    [StructLayout(LayoutKind.Sequential)]
    struct SystemTime
    {
        public nint Seconds, Nanoseconds;
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int GetTime(int clock, out SystemTime time);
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
                AddDecisions(duration);
                break;
        }
    }

    Durations Of(string kind) => ByKind.TryGetValue(kind, out var durations) ? durations : ByKind[kind] = new();

    /// <summary>To the millisecond, as the log has it. What they waited for other programs is left out where the segment shows it.</summary>
    void AddDecisions(TimeSpan segment)
    {
        var entries = LogUtil.Instance.EntriesFrom(entriesRead);
        entriesRead += entries.Count;
        var begun = entries.FindAll(entry => steps.Contains(entry.condition));
        foreach (var (step, next) in begun.Zip(begun.Skip(1)))
        {
            var duration = DateTime.Parse(next.dateTime) - DateTime.Parse(step.dateTime);
            if (decisions.TryGetValue(step.condition, out string? decision)) Of(decision).Add(duration < segment ? duration : segment);
        }
    }

    public void Add(Timings others)
    {
        foreach (var (kind, durations) in others.ByKind) Of(kind).Add(durations);
        if (others.SlowestSegment > SlowestSegment) (SlowestSegment, SlowestSegmentName) = (others.SlowestSegment, others.SlowestSegmentName);
    }
}
