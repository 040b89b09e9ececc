namespace Zorvik;

/// <summary>What follows from both sides' actions: landings, searches, air attacks.</summary>
public class PostActionSegment : TurnSegment
{
    public override int TimeValue() => 30;
}
