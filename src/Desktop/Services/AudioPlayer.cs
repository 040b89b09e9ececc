using Zorvik.Engine;

namespace Zorvik;

/// <summary>Plays the sounds of the program's bundle by name, one at a time, as loud as the player wants it.</summary>
public abstract class AudioPlayer : Component
{
    static readonly string bundle = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.SoundBundleName);

    SoundSource? audioSource;

    protected abstract float VolumeFromUserData { get; }

    protected bool IsPlaying => audioSource is { IsPlaying: true };

    protected override void OnCreate()
    {
        audioSource = Node.Add<SoundSource>();
        AdjustVolumeFromUserData();
        // Which of the two volumes has changed doesn't matter: each player asks for its own.
        var options = GE.GetOrCreate<OptionGameEvent>();
        options.onSoundsVolumeChanged += AdjustVolumeFromUserData;
        options.onMusicVolumeChanged += AdjustVolumeFromUserData;
    }

    protected override void OnDestroy()
    {
        if (!GE.TryGet<OptionGameEvent>(out var options)) return;

        options.onSoundsVolumeChanged -= AdjustVolumeFromUserData;
        options.onMusicVolumeChanged -= AdjustVolumeFromUserData;
    }

    public void AdjustVolumeFromUserData() => Setvolume(VolumeFromUserData);

    /// <summary>0 silent to 1 full.</summary>
    public void Setvolume(float volume) => audioSource?.Volume = volume;

    public Sound? LoadAudioClip(string musicName) => AM.LoadResourceFromBundle<Sound>(bundle, musicName);

    /// <summary>An unknown name plays nothing, and what plays goes on.</summary>
    protected void Play(string soundName)
    {
        if (LoadAudioClip(soundName) is { } clip) audioSource?.Play(clip);
    }

    /// <summary>Stops whatever plays, also when another sound is named.</summary>
    public virtual void StopAudioClip(string? soundName = null) => audioSource?.Stop();
}

/// <summary>Makes the sounds of another source as loud as the player's effects, each time that it is shown.</summary>
public sealed class FXSoundControl : Component
{
    protected override void OnShow() => Node.Find<SoundSource>()?.Volume = UD.shared.soundsVolume;
}
