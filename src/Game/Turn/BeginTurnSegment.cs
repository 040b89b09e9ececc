namespace Zorvik;

/// <summary>Opens a turn.</summary>
public class BeginTurnSegment : TurnSegment;
