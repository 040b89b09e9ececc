using Zorvik.Engine;

namespace Zorvik;

/// <summary>A sound that was played under an alias.</summary>
public sealed class AudioClipEntity
{
    public float duration = -1;
    public float startTime;
    public string soundName = "";
    public string alias = "";
}

/// <summary>Plays one sound effect at a time: a new one cuts off the last.</summary>
public sealed class SoundManager : AudioPlayer
{
    const float ToItsEnd = -1;

    readonly Dictionary<string, AudioClipEntity> audioClipEntities = [];

    float duration = ToItsEnd, timeStart;

    public static SoundManager Instance => Stage.Single<SoundManager>();

    protected override float VolumeFromUserData => UD.shared.soundsVolume;

    protected override void OnFrame()
    {
        if (duration > 0 && Scene.Time - timeStart >= duration) StopAudioClip();
    }

    /// <summary>Plays an effect to its end, or for so many seconds. An unknown one plays nothing.</summary>
    public void PlayAudioClip(string soundName, float duration = ToItsEnd)
    {
        this.duration = duration;
        timeStart = Scene.Time;
        Play(soundName);
    }

    public void PlayAudioClip(string soundName, float duration, string alias)
    {
        RecordAudioClipEntity(alias, new AudioClipEntity { duration = duration, soundName = soundName, alias = alias });
        PlayAudioClip(soundName, duration);
    }

    public override void StopAudioClip(string? soundName = null)
    {
        base.StopAudioClip(soundName);
        duration = ToItsEnd;
        timeStart = 0;
    }

    public AudioClipEntity? GetAudioClipEntity(string alias) => audioClipEntities.GetValueOrDefault(alias);

    public void RecordAudioClipEntity(string alias, AudioClipEntity entity) => audioClipEntities[alias] = entity;

    public void KillAudioClipEntity(string alias) => audioClipEntities.Remove(alias);
}
