namespace Zorvik.Sounds;

/// <summary>What one ear hears. Nothing changes a sound: each operation gives a new one.</summary>
sealed class Sound(float[] samples)
{
    public const int Rate = OggFile.Rate;

    public float[] Samples { get; } = samples;

    public double Seconds => (double)Samples.Length / Rate;

    public static int Count(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>A sound whose strength at each time the function tells. It is asked in order.</summary>
    public static Sound Of(double seconds, Func<double, double> strength)
    {
        float[] samples = new float[Count(seconds)];
        for (int i = 0; i < samples.Length; i++) samples[i] = (float)strength((double)i / Rate);
        return new(samples);
    }

    /// <summary>How strong it is at a time, also between two samples; nothing before its start and after its end.</summary>
    public double Sample(double time)
    {
        double place = time * Rate;
        int before = (int)Math.Floor(place);
        if (before < 0 || before + 1 >= Samples.Length) return 0;

        return Samples[before] + (Samples[before + 1] - Samples[before]) * (place - before);
    }

    /// <summary>Both at once.</summary>
    public static Sound operator +(Sound a, Sound b)
    {
        var (longer, shorter) = a.Samples.Length >= b.Samples.Length ? (a, b) : (b, a);
        float[] sum = [.. longer.Samples];
        for (int i = 0; i < shorter.Samples.Length; i++) sum[i] += shorter.Samples[i];
        return new(sum);
    }

    public static Sound operator *(Sound sound, double loudness) => sound.Each((_, sample) => sample * loudness);

    /// <summary>One rules the loudness of the other.</summary>
    public static Sound operator *(Sound a, Sound b)
    {
        int i = 0;
        return a.Each((_, sample) => sample * b.Samples[i++]);
    }

    /// <summary>The same, so many seconds later.</summary>
    public Sound At(double seconds) => new([.. new float[Count(seconds)], .. Samples]);

    /// <summary>The same with this loudness from moment to moment.</summary>
    public Sound Shape(Curve loudness) => Each((time, sample) => sample * loudness.At(time));

    /// <summary>Dies away by 60 dB in so many seconds.</summary>
    public Sound Dying(double seconds) => Each((time, sample) => sample * Math.Pow(0.001, time / seconds));

    /// <summary>Only what lies below, above or around a pitch.</summary>
    public Sound Low(Curve hertz) => Filter(hertz, 0.7, (low, _, _) => low);

    public Sound High(Curve hertz) => Filter(hertz, 0.7, (_, _, high) => high);

    /// <param name="sharpness">The pitch divided by the width of the band that stays.</param>
    public Sound Band(Curve hertz, double sharpness) => Filter(hertz, sharpness, (_, band, _) => band);

    /// <summary>Squeezes loud moments, which roughens the sound: as a thing does that is driven hard.</summary>
    public Sound Driven(double strength) => Each((_, sample) => Math.Tanh(sample * strength));

    /// <summary>Exactly so long; if there is more, it fades out at the end.</summary>
    public Sound Cut(double seconds, double fading) =>
        new Sound([.. Samples.Take(Count(seconds)), .. new float[Math.Max(0, Count(seconds) - Samples.Length)]])
            .Shape([(seconds - fading, 1), (seconds, 0)]);

    /// <summary>So long that the end passes over into the start. It takes what follows after that time.</summary>
    public Sound Looped(double seconds)
    {
        int count = Count(seconds), rest = Samples.Length - count;
        float[] loop = Samples[..count];
        for (int i = 0; i < rest; i++)
        {
            double turn = Math.PI / 2 * i / rest;
            loop[i] = (float)(loop[i] * Math.Sin(turn) + Samples[count + i] * Math.Cos(turn));
        }
        return new(loop);
    }

    public Sound Each(Func<double, double, double> change)
    {
        int i = 0;
        return Of(Seconds, time => change(time, Samples[i++]));
    }

    /// <summary>A state-variable filter after Zavalishin: it stays stable while its pitch moves.</summary>
    Sound Filter(Curve hertz, double sharpness, Func<double, double, double, double> choose)
    {
        const int StepsBetweenTurns = 16;
        double first = 0, second = 0, g = 0, damping = 1 / sharpness;
        int step = 0;
        return Each((time, sample) =>
        {
            if (step++ % StepsBetweenTurns == 0) g = Math.Tan(Math.PI * Math.Clamp(hertz.At(time), 5, Rate * 0.45) / Rate);
            double high = (sample - (g + damping) * first - second) / (1 + g * (g + damping));
            double band = g * high + first, low = g * band + second;
            first = g * high + band;
            second = g * band + low;
            return choose(low, damping * band, high);
        });
    }
}
