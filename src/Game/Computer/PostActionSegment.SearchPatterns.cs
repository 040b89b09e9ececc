namespace Zorvik;

/// <summary>Where the computer looks for the enemy.</summary>
public partial class PostActionSegment
{
    public static void PlanSearchPatterns() { }
}
