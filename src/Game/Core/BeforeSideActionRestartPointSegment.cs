namespace Zorvik;

/// <summary>The point at which a saved game begins again.</summary>
public class BeforeSideActionRestartPointSegment(SideType side) : Segment(side)
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }
}
