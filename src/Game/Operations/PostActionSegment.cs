namespace Zorvik;

/// <summary>What follows from both sides' actions: landings, searches, air attacks.</summary>
public class PostActionSegment : Segment
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }

    public override int TimeValue() => 30;
}
