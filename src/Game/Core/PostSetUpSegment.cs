namespace Zorvik;

/// <summary>Ends the set-up of both sides.</summary>
public class PostSetUpSegment : Segment
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }
}
