namespace Zorvik;

/// <summary>A segment of the game's turn.</summary>
public abstract class TurnSegment(SideType side = SideType.None) : Segment(side)
{
    public sealed override void Run()
    {
        base.Run();
        if (Play()) GD.GameSequence().Run();
    }

    /// <summary>
    /// Does the segment's work. The game moves on when it answers true. False waits: for the player, a battle or the
    /// other device, which later run the sequence on or resume it.
    /// </summary>
    protected virtual bool Play() => true;
}
