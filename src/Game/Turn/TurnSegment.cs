namespace Zorvik;

/// <summary>A segment of the game's turn.</summary>
public abstract class TurnSegment(SideType side = SideType.None) : Segment(side)
{
    public sealed override void Run()
    {
        base.Run();
        // A game that was loaded amid his phase leaves the player all that he has done in it.
        if (GD.GameSequence().isPlayerActing) WaitForPlayer();
        else if (Play()) GD.GameSequence().Run();
    }

    /// <summary>The player acts until he ends his phase.</summary>
    protected static void WaitForPlayer()
    {
        // The one at the other device acts there.
        GD.GameSequence().isPlayerActing = !GD.IsMultiPlayerGame() || !GD.ReadOnlyMode();
        Notices.Choose(GD.SidePlayedByHumanPlayerOnThisDevice()); // Also who waits reads what has happened.
        GE.GetOrCreate<RuntimeGameEvent>().SendPlayerPhase();
    }

    /// <summary>
    /// Does the segment's work. The game moves on when it answers true. False waits: for the player, a battle or the
    /// other device, which later run the sequence on or resume it.
    /// </summary>
    protected virtual bool Play() => true;

    /// <summary>One step of that work, told in the technical log before it begins.</summary>
    protected static void Step(string label, Action step)
    {
        LogUtil.LogMessage(label);
        step();
    }

    /// <summary>Counts a force that has left the hex towards its moves since the last special turn.</summary>
    protected static void CountMove(Force force, int start)
    {
        if (force.hexNumber == start) return;

        force.nbTurnsMove++;
        if (GD.map.SeaDistance(force, start, 2) >= 2) force.nbTurnsFastMove++;
    }
}
