namespace Zorvik;

/// <summary>What task forces do at a coast when the turn ends.</summary>
public partial class EndOfTurn1Segment
{
    public static bool SomethingToBombardOrToUnload() => false;
}
