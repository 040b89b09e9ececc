namespace Zorvik;

/// <summary>The computer's patrols against submarines.</summary>
public partial class PostActionSegment
{
    public static void AIASW() { }
}
