using System.Runtime.InteropServices;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Chooses the music: once when it appears, and anew when a game begins or ends.</summary>
public class SceneMusic : Component
{
    bool init, readyToStart;

    protected override void OnCreate() => StartMusic();

    /// <summary>Lets the music begin in the next frame.</summary>
    public void StartMusic() => readyToStart = true;

    protected override void OnFrame()
    {
        if (!readyToStart || init) return;

        GE.GetOrCreate<OptionGameEvent>().onMusicVolumeChanged += ResetVolume;
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        runtime.onBeginGame += ResetPlayList;
        runtime.onEndGame += ResetPlayList;
        ResetVolume();
        ResetPlayList();
        init = true;
    }

    protected override void OnHide() => MusicManager.Instance.StopPlayList();

    protected override void OnDestroy()
    {
        if (GE.TryGet<OptionGameEvent>(out var options)) options.onMusicVolumeChanged -= ResetVolume;
        if (!GE.TryGet<RuntimeGameEvent>(out var runtime)) return;

        runtime.onBeginGame -= ResetPlayList;
        runtime.onEndGame -= ResetPlayList;
    }

    public void ResetVolume() => MusicManager.Instance.Setvolume(UD.shared.musicVolume);

    public void ResetPlayList()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        var side = runtime.gameBegan || runtime.gameEnded ? GD.SidePlayedByHumanPlayerOnThisDevice() : SideType.None;
        MusicManager.Instance.PlayList(MusicPlayList(side));
    }

    protected virtual List<string> MusicPlayList(SideType side) => ["CMN_Main_Theme"];

    /// <summary>The marches of the side in a new order, then two tracks that all sides hear.</summary>
    protected static List<string> MusicOfGame(SideType side)
    {
        var tracks = GD.scenario.MusicPlayList(side);
        // Not with the dice of the game: the music must not change how a game goes.
        Random.Shared.Shuffle(CollectionsMarshal.AsSpan(tracks));
        return [.. tracks, "CMN_Prepared_For_Action", "CMN_Commander_of_the_Fleet"];
    }
}

/// <summary>The main theme in the menus, the scenario's music in a game.</summary>
public sealed class MainMenuMusic : SceneMusic
{
    bool isGameHeard;

    // A scenario alone tells nothing: that of the last game stays, and a theatre that is only flown over has one, too.
    static bool IsInGame => GE.GetOrCreate<RuntimeGameEvent>() is { gameBegan: true } or { gameEnded: true };

    protected override void OnFrame()
    {
        base.OnFrame();
        // Nobody tells of a game that is left in its midst.
        if (isGameHeard && !IsInGame) ResetPlayList();
    }

    protected override List<string> MusicPlayList(SideType side)
    {
        isGameHeard = IsInGame;
        return isGameHeard ? MusicOfGame(side) : base.MusicPlayList(side);
    }
}

public sealed class MapSceneMusic : SceneMusic
{
    protected override List<string> MusicPlayList(SideType side) => MusicOfGame(side);
}
