namespace Zorvik;

/// <summary>Ends the set-up of both sides.</summary>
public class PostSetUpSegment : TurnSegment;
