using System.Buffers.Binary;

namespace Zorvik.Sounds;

/// <summary>What a sound is for decides how loud it is. The numbers are LUFS, for its loudest moment.</summary>
enum Purpose { Event = -18, Interface = -24, Ambience = -28 }

/// <summary>A sound effect of the game.</summary>
/// <param name="Seconds">Its length. What is longer fades out.</param>
/// <param name="Loops">Whether it can be played round and round.</param>
sealed record Effect(string Name, Purpose Purpose, double Seconds, Func<Studio, Sound> Play, bool Loops = false)
{
    /// <summary>Peaks stay below -1 dB of full scale, also after the file's compression.</summary>
    const double Ceiling = 0.8;

    /// <summary>As <see cref="OggFile"/> takes it.</summary>
    public byte[] Record()
    {
        int seed = Name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
        var left = Hear(seed, -1);
        var right = Hear(seed, 1);

        // Rounding off the peaks costs loudness, so ask again.
        double gain = 1;
        for (int i = 0; i < 8; i++)
            gain *= Math.Pow(10, ((int)Purpose - Loudness.Loudest(Limited(left, gain), Limited(right, gain))) / 20);
        return Samples(Limited(left, gain), Limited(right, gain));
    }

    static byte[] Samples(Sound left, Sound right)
    {
        byte[] samples = new byte[left.Samples.Length * 4];
        for (int i = 0; i < left.Samples.Length; i++)
        {
            BinaryPrimitives.WriteInt16LittleEndian(samples.AsSpan(i * 4), (short)Math.Round(left.Samples[i] * short.MaxValue));
            BinaryPrimitives.WriteInt16LittleEndian(samples.AsSpan(i * 4 + 2), (short)Math.Round(right.Samples[i] * short.MaxValue));
        }
        return samples;
    }

    Sound Hear(int seed, int ear)
    {
        var sound = Room.Around(Play(new Studio(seed, ear)), ear).High(25);
        sound = Loops ? sound.Looped(Seconds) : sound.Cut(Seconds, fading: Math.Min(0.3, Seconds * 0.3));
        // No click at either end; in a loop the gap is too short for the ear.
        return sound.Shape([(0, 0), (0.001, 1), (Seconds - 0.001, 1), (Seconds, 0)]);
    }

    /// <summary>Quiet samples stay as they are, loud ones bend towards the ceiling.</summary>
    static Sound Limited(Sound sound, double gain) => sound.Each((_, sample) =>
    {
        const double Knee = 0.45;
        double loud = Math.Abs(sample * gain);
        if (loud > Knee) loud = Knee + (Ceiling - Knee) * Math.Tanh((loud - Knee) / (Ceiling - Knee));
        return Math.CopySign(loud, sample);
    });
}
