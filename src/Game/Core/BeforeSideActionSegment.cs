namespace Zorvik;

/// <summary>Prepares a side's action: its airborne units fly on, its quota of moves is set.</summary>
public class BeforeSideActionSegment(SideType side) : Segment(side)
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }

    public override int TimeValue() => 10;
}
