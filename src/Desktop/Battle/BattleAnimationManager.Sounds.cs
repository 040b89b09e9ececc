using Zorvik.Engine;

namespace Zorvik;

// Each kind of aircraft has a source of its own, so that several are heard together, each from its first aircraft to the stage's end.
public sealed partial class BattleAnimationManager
{
    const string Patrol = "SND_Combat_Air_CAP", DiveBombers = "SND_Combat_Air_DiveBombers", TorpedoBombers = "SND_Combat_Air_TorpedoBombers",
        OtherAircraft = "AMB_Airplane_Fly_Over1", ShotDown = "SND_Combat_Air_PlaneShotDown", Hit = "SND_Combat_Naval_Hit",
        HeavyGuns = "SND_Combat_GunfireHeavy", FastGuns = "SND_Combat_GunfireFast";

    readonly Dictionary<string, SoundSource> engines = [];
    readonly HashSet<string> heard = [];

    void AddSounds()
    {
        foreach (string name in (string[])[Patrol, DiveBombers, TorpedoBombers, OtherAircraft])
        {
            var source = new Node(name, Node);
            engines[name] = source.Add<SoundSource>();
            source.Add<FXSoundControl>();
        }
    }

    /// <summary>Once in a stage, however many there are.</summary>
    void HearEngines(string name)
    {
        if (heard.Add(name) && SoundManager.Instance.LoadAudioClip(name) is { } sound) engines[name].Play(sound);
    }

    void StopEngines()
    {
        heard.Clear();
        foreach (var source in engines.Values) source.Stop();
    }

    static void Hear(string name) => SoundManager.Instance.PlayAudioClip(name);
}
