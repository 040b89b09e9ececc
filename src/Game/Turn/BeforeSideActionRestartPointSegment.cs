namespace Zorvik;

/// <summary>The point from which a saved game goes on.</summary>
public class BeforeSideActionRestartPointSegment(SideType side) : TurnSegment(side);
