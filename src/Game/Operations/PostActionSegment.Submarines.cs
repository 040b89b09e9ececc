namespace Zorvik;

/// <summary>Submarines and their hunters.</summary>
public partial class PostActionSegment
{
    public static void DepthCharging() { }
    public static void SubmarineEncounter() { }
    public static void SubmarineMove() { }
    public static void UnlocateSubmarines() { }
}
