namespace Zorvik;

/// <summary>The sea's share of the end of a turn: autopilots, bombardment, unloading.</summary>
public partial class EndOfTurn1Segment : TurnSegment
{
    public override int TimeValue() => 10;
}
