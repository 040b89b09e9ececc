using static Zorvik.Constants;

namespace Zorvik;

// From one step of the movie to the next.
public sealed partial class BattleViewController
{
    public string step { get; private set; } = "";

    Battle? Current => battleMode switch
    {
        BattleModeType.A2S => GD.currentA2SBattle,
        BattleModeType.A2G => GD.currentA2GBattle,
        BattleModeType.Surface => GD.currentSurfaceBattle,
        _ => null,
    };

    BattleMovie? Movie => battleMode switch
    {
        BattleModeType.A2S => GD.currentA2SBattleMovie,
        BattleModeType.A2G => GD.currentA2GBattleMovie,
        BattleModeType.Surface => GD.currentSurfaceBattleMovie,
        _ => null,
    };

    string[] Steps => battleMode == BattleModeType.Surface
        ? [Surface_Step_Start, Surface_Step_Gun, Surface_Step_End]
        : [A2S_Step_Start, A2S_Step_Bombing, A2S_Step_End];

    void Begin()
    {
        GoTo(Steps[0]);
        _Background.UpdateView(battleMode);
    }

    /// <summary>Makes the step the current battle, or the next one that the movie has.</summary>
    void GoTo(string wanted)
    {
        step = Steps.SkipWhile(name => name != wanted).FirstOrDefault(name => Movie?.Battle(name) != null) ?? Steps[^1];
        if (Movie?.Battle(step) == null) return;

        if (battleMode == BattleModeType.A2S) GD.SetCurrentA2SBattleMovieStep(step);
        else if (battleMode == BattleModeType.A2G) GD.SetCurrentA2GBattleMovieStep(step);
        else GD.SetCurrentSurfaceBattleMovieStep(step);
        UpdateView();
    }

    /// <summary>The player wants to see what comes next.</summary>
    public void OnChangeSegment()
    {
        GD.hud?.HideAllSubWindows();
        if (step == Steps[^1]) GD.hud?.HideCurrentWindow();
        else GoTo(Steps[Array.IndexOf(Steps, step) + 1]);
    }

    public override void UpdateView()
    {
        if (Current is not { } battle) return;

        _AttackSide.UpdateView(battleMode);
        _DefendSide.UpdateView(battleMode);
        _CAP.UpdateView(battleMode);
        _HexInfo.Text = $"<b>{battle.hexNumber}</b>\n{L.Str(battle.weather.ToString())}";
        SetTitle(battleMode switch
        {
            BattleModeType.A2S => "A2SBattle_Title",
            BattleModeType.A2G => "A2GBattle_Title",
            _ => "SurfaceBattle_Screen_Title",
        });
    }

    void SetTitle(string title, string stage = "") => (_Title.Text, _Stage.Text) = (L.Str(title), stage);
}
