namespace Zorvik;

/// <summary>One step of a sequence, and the side whose step it is.</summary>
public partial class Segment(SideType side = SideType.None)
{
    public SideType side = side;

    /// <summary>Does the step's work. A step that has finished runs its sequence on; one that waits does not.</summary>
    public virtual void Run() => LogUtil.LogMessage("Segment " + GetType().Name);

    /// <summary>Runs just before the game moves on to the next segment.</summary>
    public virtual void BeforeNextSegment() { }

    /// <summary>The segment's share of the progress shown while the computer works.</summary>
    public virtual int TimeValue() => 5;
}
