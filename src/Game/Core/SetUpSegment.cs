namespace Zorvik;

/// <summary>A side places its forces before the first turn.</summary>
public class SetUpSegment(SideType side = SideType.None) : Segment(side)
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }
}
