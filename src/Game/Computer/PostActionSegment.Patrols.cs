namespace Zorvik;

/// <summary>The computer's patrols over its own bases.</summary>
public partial class PostActionSegment
{
    public static void AICAP() { }
    public static void ScrambleAt(AirBase airbase) { }
}
