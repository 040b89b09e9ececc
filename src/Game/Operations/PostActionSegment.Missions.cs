namespace Zorvik;

/// <summary>The missions of all bases, and the strikes that take off by themselves.</summary>
public partial class PostActionSegment
{
    public static void ManageMissions() { }
    public static void AutoLaunchStrikes() { }
}
