namespace Zorvik.Engine;

/// <summary>Plays one sound at a time, also while its node is hidden. Where nothing can be heard, it stays silent for as long as
/// the sound takes.</summary>
public sealed class SoundSource : Component
{
    float volume = 1;
    SoundStream? stream;
    double silentUntil;

    /// <summary>From 0, silent, to 1.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            stream?.Volume = volume;
        }
    }

    /// <summary>What it plays, or has played last.</summary>
    public Sound? Sound { get; private set; }

    public bool IsPlaying => stream?.IsPlaying ?? (Node?.Scene?.Clock < silentUntil);

    /// <summary>Plays the sound from its start; what played before ends.</summary>
    public void Play(Sound sound)
    {
        Stop();
        Sound = sound;
        if (Scene.Host.HasSound) stream = SoundStream.Start(sound, volume);
        if (stream == null) silentUntil = Scene.Clock + sound.Length;
        else Feed();
    }

    void Feed()
    {
        stream!.Feed();
        if (stream.IsPlaying) Call(nameof(Feed), stream.IsHeard ? 0.1f : 0, Feed);
    }

    public void Stop()
    {
        Cancel(nameof(Feed));
        stream?.Dispose();
        stream = null;
        silentUntil = 0;
    }

    protected internal override void OnDestroy() => Stop();
}
