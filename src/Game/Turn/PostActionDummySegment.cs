namespace Zorvik;

/// <summary>Keeps how all forces stood when both sides had acted.</summary>
public class PostActionDummySegment : TurnSegment;
