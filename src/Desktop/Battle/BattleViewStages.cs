using Zorvik.Engine;

namespace Zorvik;

/// <summary>How far a battle has come.</summary>
enum BattleStage
{
    Start,

    /// <summary>Fighters and guns meet the aircraft, or ships launch their torpedoes.</summary>
    Approach,

    /// <summary>The bombers, or the guns of ships.</summary>
    Attack,
    End,
}

/// <summary>The stages of a battle side by side, and the present one lit up.</summary>
sealed class BattleViewStages : Component
{
    public void UpdateView(BattleModeType mode, BattleStage now)
    {
        string[] stages = mode == BattleModeType.Surface
            ? ["SurfaceBattle_Screen_Torpedo", "SurfaceBattle_Screen_Fire", "A2SBattle_EndOfBattle"]
            : ["Battle_CAPAndAAStepTitle", mode == BattleModeType.A2S ? "A2SBattle_BombingTitle" : "A2GBattle_BombingTitle", "A2SBattle_EndOfBattle"];
        string lit = Scene.Theme.AccentLit.ToHex();
        Node.Get<TextLabel>()!.Text = string.Join("     –     ", stages.Select((stage, i) =>
            (BattleStage)(i + 1) == now ? $"<color={lit}><b>{L.Str(stage)}</b></color>" : L.Str(stage)));
    }
}
