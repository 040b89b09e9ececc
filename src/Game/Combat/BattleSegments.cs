using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// A battle, from its first shot until the war goes on. Much of that runs outside of the game's schedule: when the player sails into
/// an enemy, and when he has seen enough.
/// </summary>
public abstract class BattleSequence : Sequence
{
    public override void Run()
    {
        bool isReplay = GD.shared.IsReplayingABattle();
        try
        {
            base.Run();
        }
        catch when (!isReplay)
        {
            GameData.Instance.Stop();
            throw;
        }
    }
}

/// <summary>Fights a whole battle at once, or replays one, and shows it to whoever watches.</summary>
public abstract class BattleInitSegment(BattleModeType mode) : Segment
{
    /// <summary>The game's battle of this kind.</summary>
    protected abstract Battle Battle { get; }

    protected abstract void Fight();

    public override void Run()
    {
        base.Run();
        bool isLive = !GD.shared.IsReplayingABattle();
        if (isLive)
        {
            // After the battle his phase begins anew.
            GD.GameSequence().isPlayerActing = false;
            Fight();
        }

        // Nobody watches the computer play itself, but its old battles can still be replayed.
        if (isLive && GD.AISide() == SideType.Both) GD.GameSequence().Resume();
        else if (!GD.screen.ShowBattle(mode)) Battle.sequence.Run();
    }
}

/// <summary>The battle has been watched: back to the event log, or to the game segment that started the battle.</summary>
public abstract class BattleEndSegment : Segment
{
    public override void Run()
    {
        base.Run();
        if (GD.shared.IsReplayingABattle())
        {
            bool backToLog = GD.shared.currentBattleViewMode == BattleView_Mode_LogReview;
            GD.shared.EndReplay();
            GD.screen.CloseBattle(backToLog);
            return;
        }

        GD.shared.currentBattleViewMode = BattleView_Mode_Live;
        GE.GetOrCreate<HUDGameEvent>().SendBattleEnd();
        GD.GameSequence().Resume();
    }
}
