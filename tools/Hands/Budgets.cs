using System.Diagnostics;

namespace Zorvik.Hands;

/// <summary>What a player has to wait for, and what the program takes of his machine.</summary>
/// <param name="Most">In the unit.</param>
public sealed record Budget(string Name, double Most, string Unit)
{
    public static readonly Budget
        Press = new("from a press to the next picture", 100, "ms"),
        Phase = new("from Next to the next input", 100, "ms"),
        DraggedCounter = new("computing a frame with a dragged counter", 1, "ms"),
        DraggedPicture = new("a picture with a dragged counter, on average", 1000 / 28.0, "ms"),
        Rest = new("at rest", 5, "% of a core"),
        Memory = new("memory", 400, "MB"),
        Start = new("from the start to the menu", 1, "s"),
        Game = new("from the press to the game", 3, "s");
}

/// <summary>Keeps how a run has held them, with the worst moments of each by name.</summary>
public sealed class Budgets
{
    const int Named = 3;

    readonly Dictionary<Budget, (List<double> Values, List<(double Value, string When)> Worst)> noted = [];

    /// <summary>For what is done next.</summary>
    public object? Subject { get; set; }

    public void Note(Budget budget, double value, object? when = null)
    {
        if (!noted.TryGetValue(budget, out var entry)) noted[budget] = entry = ([], []);
        entry.Values.Add(value);
        if (entry.Worst.Count == Named && entry.Worst[^1].Value >= value) return;

        entry.Worst.Add((value, $"{when ?? Subject}"));
        entry.Worst.Sort(static (a, b) => b.Value.CompareTo(a.Value));
        if (entry.Worst.Count > Named) entry.Worst.RemoveAt(Named);
    }

    /// <summary>How long it takes, in milliseconds.</summary>
    public static double Milliseconds(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>How long it keeps the program busy, in milliseconds. What the machine does for others doesn't count.</summary>
    public static double BusyMilliseconds(Action action)
    {
        var before = Environment.CpuUsage.TotalTime;
        double taken = Milliseconds(action);
        return Math.Min(taken, (Environment.CpuUsage.TotalTime - before).TotalMilliseconds);
    }

    public override string ToString() => string.Join("\n", noted.Select(static entry => Line(entry.Key, entry.Value.Values, entry.Value.Worst)));

    static string Line(Budget budget, List<double> values, List<(double Value, string When)> worst)
    {
        var sorted = values.Order().ToList();
        int over = values.Count(value => value > budget.Most);
        return $"  {budget.Name}: mostly {sorted[values.Count / 2]:0.##} {budget.Unit}, 99 of 100 below {sorted[values.Count * 99 / 100]:0.##}, "
            + $"{(over == 0 ? "never" : $"{over} of {values.Count} times")} above {budget.Most:0.#}, at most {string.Join(", ", worst.Select(static moment => $"{moment.Value:0.##} ({moment.When})"))}";
    }
}
