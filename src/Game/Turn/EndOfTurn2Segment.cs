namespace Zorvik;

/// <summary>The clock turns to the next turn.</summary>
public class EndOfTurn2Segment : TurnSegment
{
    protected override bool Play()
    {
        GD.GameSequence().RecordNewTurn();
        return true;
    }
}
