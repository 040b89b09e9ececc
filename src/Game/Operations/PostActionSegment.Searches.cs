namespace Zorvik;

/// <summary>Who flies searches, and what they find.</summary>
public partial class PostActionSegment
{
    public static void SearchForForces() { }
}
