namespace Zorvik.Music;

/// <summary>What ears would notice in a finished recording.</summary>
sealed class Hearing(Recording recording)
{
    const int Step = Recording.Rate / 20;

    /// <summary>In dBFS, also between the samples (after ITU-R BS.1770, four times as fine).</summary>
    public double TruePeak { get; } = 20 * Math.Log10(Math.Max(Peak(recording.Left), Peak(recording.Right)));

    public double Loudness { get; } = recording.Loudness();

    IReadOnlyList<double> Levels { get; } =
        [.. Enumerable.Range(0, recording.Length / Step).Select(i => Level(recording.Left, i) + Level(recording.Right, i))];

    /// <summary>All that a listener would complain of.</summary>
    public IEnumerable<string> Faults()
    {
        if (Math.Abs(Loudness + 18) > 0.5) yield return $"{Loudness:0.0} LUFS instead of -18";
        if (TruePeak > -1) yield return $"a peak of {TruePeak:0.0} dBFS";

        const double silent = 1e-6; // -60 dBFS
        var pauses = Pauses(silent).ToList();
        foreach (var (from, length) in pauses.Where(pause => pause.Length > 1)) yield return $"silent for {length:0.0} s from {from:0.0} s on";

        double left = Enumerable.Range(0, recording.Length / Step).Sum(i => Level(recording.Left, i));
        double right = Enumerable.Range(0, recording.Length / Step).Sum(i => Level(recording.Right, i));
        if (Math.Abs(10 * Math.Log10(left / right)) > 3) yield return "one side much louder than the other";
        if (Levels[^1] > 1e-5) yield return "cut off at its end";
    }

    IEnumerable<(double From, double Length)> Pauses(double silent)
    {
        for (int i = 0; i < Levels.Count; i++)
        {
            int from = i;
            while (i < Levels.Count && Levels[i] < silent) i++;
            if (i > from) yield return (from / 20.0, (i - from) / 20.0);
        }
    }

    static double Level(float[] side, int block) => side.AsSpan(block * Step, Step).ToArray().Average(sample => (double)sample * sample);

    static double Peak(float[] side)
    {
        const int reach = 12;
        var between = Enumerable.Range(1, 3).Select(quarter => Enumerable.Range(1 - reach, 2 * reach).Select(k =>
        {
            double x = Math.PI * (k - quarter / 4.0);
            return Math.Sin(x) / x * (0.5 + 0.5 * Math.Cos(x / reach));
        }).ToArray()).ToArray();
        double peak = 0;
        for (int i = reach - 1; i < side.Length - reach; i++)
        {
            peak = Math.Max(peak, Math.Abs(side[i]));
            // Only beside a loud sample can it be louder still.
            if (Math.Abs(side[i]) < 0.5) continue;
            foreach (var weights in between)
            {
                double sum = 0;
                for (int k = 0; k < weights.Length; k++) sum += weights[k] * side[i + 1 - reach + k];
                peak = Math.Max(peak, Math.Abs(sum));
            }
        }
        return peak;
    }
}
