namespace Zorvik;

// Battles that have been fought, for whoever wants to watch them.
public sealed partial class GameScreen
{
    BaseViewController? before;

    public bool ShowBattle(BattleModeType mode)
    {
        if (GD.hud is not { } hud || hud.GetWindow<BattleViewController>() is not { } view) return false;

        if (hud.CurrentWindow() != view) before = hud.CurrentWindow();
        hud.ShowWindow(view); // First: the counters of a battle show more than others.
        view.Set(mode);
        return view.isVisible;
    }

    /// <summary>A battle is over. After a replay, the player goes on reading the log where he has left it, unless he has opened something else.</summary>
    public void CloseBattle(bool backToLog)
    {
        if (GD.hud is not { } hud) return;

        if (hud.CurrentWindow() is BattleViewController) hud.HideCurrentWindow();
        if (backToLog && hud.CurrentWindow() == null && before is LogViewController log) log.GoOnReading();
    }
}
