namespace Zorvik;

/// <summary>Takes the picture of all forces that the post-action segment compares with.</summary>
public class PostActionDummySegment : Segment
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }
}
