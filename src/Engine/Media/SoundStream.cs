using System.Threading.Channels;
using Microsoft.Xna.Framework.Audio;

namespace Zorvik.Engine;

/// <summary>A sound on its way to the loudspeakers. It is decoded piece by piece beside the main loop.</summary>
sealed class SoundStream : IDisposable
{
    /// <summary>Three pieces are always waiting, so that the sound goes on through a frame of more than a second.</summary>
    const int Waiting = 3;
    const float PieceSeconds = 0.5f;

    readonly DynamicSoundEffectInstance output;
    readonly Channel<byte[]> pieces = Channel.CreateBounded<byte[]>(1);
    readonly CancellationTokenSource end = new();

    SoundStream(Sound sound, DynamicSoundEffectInstance output)
    {
        this.output = output;
        Task.Run(() => Decode(sound));
        output.Play();
    }

    public bool IsPlaying => !pieces.Reader.Completion.IsCompleted || output.PendingBufferCount > 0;

    public bool IsHeard => output.PendingBufferCount > 0;

    public float Volume { set => output.Volume = value; }

    /// <summary>Null when there is no sound device.</summary>
    public static SoundStream? Start(Sound sound, float volume)
    {
        try
        {
            return new(sound, new(sound.Rate, sound.Channels == 1 ? AudioChannels.Mono : AudioChannels.Stereo) { Volume = volume });
        }
        catch (Exception e) when (e is NoAudioHardwareException or InstancePlayLimitException)
        {
            return null;
        }
    }

    /// <summary>Hands over what has been decoded meanwhile.</summary>
    public void Feed()
    {
        while (output.PendingBufferCount < Waiting && pieces.Reader.TryRead(out byte[]? piece)) output.SubmitBuffer(piece);
    }

    public void Dispose()
    {
        end.Cancel();
        output.Dispose();
    }

    /// <summary>A damaged file ends where it can no longer be read.</summary>
    async Task Decode(Sound sound)
    {
        try
        {
            using var reader = sound.Open();
            var samples = new float[(int)(sound.Rate * PieceSeconds) * sound.Channels];
            for (int count = samples.Length; count == samples.Length;)
            {
                count = reader.ReadSamples(samples, 0, samples.Length);
                var piece = new byte[count * sizeof(short)];
                for (int i = 0; i < count; i++) BitConverter.TryWriteBytes(piece.AsSpan(i * 2), (short)(samples[i] * short.MaxValue));
                if (count > 0) await pieces.Writer.WriteAsync(piece, end.Token);
            }
        }
        catch (Exception e)
        {
            if (e is not OperationCanceledException) Guard.Report(e);
        }
        finally
        {
            pieces.Writer.Complete();
        }
    }
}
