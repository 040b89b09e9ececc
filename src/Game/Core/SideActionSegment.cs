namespace Zorvik;

/// <summary>A side acts: the computer at once, a human at leisure.</summary>
public class SideActionSegment(SideType side) : Segment(side)
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }

    public override int TimeValue() => 10;
}
