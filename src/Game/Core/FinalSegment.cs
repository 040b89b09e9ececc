namespace Zorvik;

/// <summary>Ends the game.</summary>
public class FinalSegment : Segment;
