namespace Zorvik;

/// <summary>Turns the clock to the next turn.</summary>
public class EndOfTurn2Segment : Segment
{
    public override void Run()
    {
        base.Run();
        GD.GameSequence().RecordNewTurn();
        GD.GameSequence().Run();
    }
}
