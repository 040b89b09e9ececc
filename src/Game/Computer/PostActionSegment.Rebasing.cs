namespace Zorvik;

/// <summary>The computer moves aircraft to where they are needed.</summary>
public partial class PostActionSegment
{
    public static void AIRebase() { }
}
