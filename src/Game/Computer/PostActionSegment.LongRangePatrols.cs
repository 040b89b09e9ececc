namespace Zorvik;

/// <summary>The computer's patrols over forces and bases far away.</summary>
public partial class PostActionSegment
{
    public static void AILongRangeCAP() { }
}
