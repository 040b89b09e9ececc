namespace Zorvik;

/// <summary>Before the first turn, a side places its forces.</summary>
public class SetUpSegment(SideType side) : TurnSegment(side);
