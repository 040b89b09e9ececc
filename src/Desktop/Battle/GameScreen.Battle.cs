namespace Zorvik;

// Battles that have been fought, for whoever wants to watch them.
public sealed partial class GameScreen
{
    public bool ShowBattle(BattleModeType mode)
    {
        if (GD.hud is not { } hud || hud.GetWindow<BattleViewController>() is not { } view) return false;

        view.Set(mode);
        hud.ShowWindow(view);
        return view.isVisible;
    }

    /// <summary>A replay is over. The player goes on reading the log, unless he has opened something else.</summary>
    public void CloseBattle(bool backToLog)
    {
        if (GD.hud is not { } hud) return;

        if (hud.CurrentWindow() is BattleViewController) hud.HideCurrentWindow();
        if (backToLog && hud.CurrentWindow() == null) hud.ShowWindow<LogViewController>();
    }
}
