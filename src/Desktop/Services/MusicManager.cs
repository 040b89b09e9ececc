namespace Zorvik;

/// <summary>Plays a list of tracks one after the other, and again from its top.</summary>
public sealed class MusicManager : AudioPlayer
{
    List<string> audioClips = [];
    List<string> audioClipsLeftToPlay = [];
    bool isPlayListActive;

    public static MusicManager Instance => Stage.Single<MusicManager>();

    /// <summary>The track of the list that was begun last; empty when there is no list.</summary>
    public string currentAudioClip { get; private set; } = "";

    protected override float VolumeFromUserData => UD.shared.musicVolume;

    protected override void OnFrame()
    {
        // A track that is missing gives way to the next one in the same manner.
        if (isPlayListActive && currentAudioClip != "" && !IsPlaying) PlayNextClip();
    }

    /// <summary>Ends what plays, also when the first track is missing.</summary>
    public void PlayList(List<string> audioClipNames)
    {
        StopAudioClip();
        audioClips = audioClipNames;
        audioClipsLeftToPlay = [.. audioClips];
        PlayNextClip();
    }

    public void PlayNextClip()
    {
        if (audioClipsLeftToPlay.Count == 0) audioClipsLeftToPlay = [.. audioClips];
        if (audioClipsLeftToPlay.Count == 0) return;

        currentAudioClip = audioClipsLeftToPlay[0];
        audioClipsLeftToPlay.RemoveAt(0);
        PlayAudioClip(currentAudioClip);
        isPlayListActive = true;
    }

    public void PausePlayList()
    {
        if (currentAudioClip != "") StopAudioClip();
        isPlayListActive = false;
    }

    public void StopPlayList()
    {
        PausePlayList();
        audioClips = [];
        audioClipsLeftToPlay = [];
        currentAudioClip = "";
    }

    /// <summary>Plays a track to its end, whatever duration is asked for.</summary>
    public void PlayAudioClip(string soundName, float duration = -1) => Play(soundName);
}
