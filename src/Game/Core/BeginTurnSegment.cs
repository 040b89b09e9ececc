namespace Zorvik;

/// <summary>Opens a turn: tips, reinforcements, and the victory items of the day.</summary>
public class BeginTurnSegment : Segment
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().Run();
    }
}
