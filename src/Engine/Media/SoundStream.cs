using Microsoft.Xna.Framework.Audio;
using NVorbis;

namespace Zorvik.Engine;

/// <summary>A sound on its way to the loudspeakers, read piece by piece.</summary>
sealed class SoundStream : IDisposable
{
    /// <summary>Three pieces are always waiting, so that the sound goes on through a frame of more than a second.</summary>
    const float PieceSeconds = 0.5f;

    readonly VorbisReader reader;
    readonly DynamicSoundEffectInstance output;
    readonly float[] samples;
    readonly byte[] piece;
    bool isRead;

    SoundStream(VorbisReader reader, DynamicSoundEffectInstance output)
    {
        this.reader = reader;
        this.output = output;
        samples = new float[(int)(reader.SampleRate * PieceSeconds) * reader.Channels];
        piece = new byte[samples.Length * sizeof(short)];
        output.BufferNeeded += (_, _) => Guard.Run(SendPiece);
    }

    public bool IsPlaying => !isRead || output.PendingBufferCount > 0;

    public float Volume { set => output.Volume = value; }

    /// <summary>Lets a sound be heard; null when there is no sound device or the file can no longer be read.</summary>
    public static SoundStream? Start(Sound sound, float volume)
    {
        VorbisReader? reader = null;
        try
        {
            reader = sound.Open();
            var channels = reader.Channels == 1 ? AudioChannels.Mono : AudioChannels.Stereo;
            var stream = new SoundStream(reader, new(reader.SampleRate, channels)) { Volume = volume };
            for (int i = 0; i < 3; i++) Guard.Run(stream.SendPiece);
            stream.output.Play();
            return stream;
        }
        catch (Exception e) when (e is NoAudioHardwareException or InstancePlayLimitException or IOException or UnauthorizedAccessException)
        {
            reader?.Dispose();
            return null;
        }
    }

    public void Dispose()
    {
        output.Dispose();
        reader.Dispose();
    }

    void SendPiece()
    {
        if (isRead) return;

        isRead = true; // also if the rest turns out to be damaged
        int count = reader.ReadSamples(samples, 0, samples.Length);
        isRead = count < samples.Length;
        for (int i = 0; i < count; i++) BitConverter.TryWriteBytes(piece.AsSpan(i * 2), (short)(samples[i] * short.MaxValue));
        if (count > 0) output.SubmitBuffer(piece, 0, count * 2);
    }
}
