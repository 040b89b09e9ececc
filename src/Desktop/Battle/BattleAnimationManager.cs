using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// Shows what happens between two steps of a battle, in stages. Each begins with an action for its end, which runs once: when the last
/// effect is over, or when the player has seen enough. Nothing here changes the game, and nothing tells what the player can't know.
/// </summary>
public sealed partial class BattleAnimationManager : Component
{
    const string Stage = "Stage";

    BattleViewAttackSide _AttackSide = null!;
    BattleViewDefendSide _DefendSide = null!;

    /// <summary>Below the aircraft, and above them.</summary>
    BattleEffects _FXSea = null!, _FXAir = null!;
    Node _AirStrikeRoot = null!;

    /// <summary>Only for what a battle looks like. The game has dice of its own.</summary>
    Random chance = new();
    Action? onEnd;
    float length;
    bool isNight;

    protected override void OnCreate()
    {
        Node.PassPointer = true;
        _FXSea = new Node("FX_Sea", Node).Fill().Add<BattleEffects>();
        _AirStrikeRoot = new Node("AirStrikeRoot", Node).Fill();
        _FXAir = new Node("FX_Air", Node).Fill().Add<BattleEffects>();
        AddSounds();
    }

    /// <summary>The counters of both sides, between which all happens.</summary>
    public void Set(BattleViewAttackSide attackSide, BattleViewDefendSide defendSide) => (_AttackSide, _DefendSide) = (attackSide, defendSide);

    public bool AnimationInProgress => onEnd != null;

    /// <summary>Cuts a stage short, and goes on as if it had been watched. False when none is played.</summary>
    public bool CancelAnimation()
    {
        if (!AnimationInProgress) return false;

        ClearStage();
        End();
        return true;
    }

    /// <summary>Forgets the battle with all that burns. A stage that is being played has no end then.</summary>
    public void Clear()
    {
        onEnd = null;
        fires.Clear();
        ClearStage();
    }

    /// <summary>Begins a stage: <paramref name="play"/> says what happens when. Where nothing does, the stage is over at once.</summary>
    void Begin(Battle battle, Action onEnd, Action play)
    {
        this.onEnd = onEnd;
        isNight = battle.isNight;
        length = 0;
        chance = new(1942); // A battle looks the same whenever it is watched.
        play();
        if (length > 0) Call(Stage, length, End);
        else End();
    }

    /// <summary>Has something happen in the stage, which goes on at least until that is over.</summary>
    void At(float seconds, float lasts, Action action)
    {
        length = MathF.Max(length, seconds + lasts);
        Call(Stage, seconds, action);
    }

    void End()
    {
        StopStage();
        var ended = onEnd;
        onEnd = null;
        ended?.Invoke();
    }

    void StopStage()
    {
        Cancel(Stage);
        StopEngines();
        LightUp();
        _AirStrikeRoot.DestroyChildren();
    }

    /// <summary>Also takes away smoke and water that would still hang there. What burns goes on burning.</summary>
    void ClearStage()
    {
        StopStage();
        _FXAir.Clear();
        _FXSea.Clear();
        foreach (var fire in fires.Values) _FXSea.Add(fire);
    }

    /// <summary>The time between two of so many things that shall all begin within some seconds.</summary>
    static float Gap(int count, float within, float widest) => count < 2 ? 0 : MathF.Min(widest, within / (count - 1));

    BattlePlace PlaceAt(Vector2 point) => new(Node, (point - Node.Rect.Corner) / Node.Rect.Size);
}
