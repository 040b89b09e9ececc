namespace Zorvik;

/// <summary>Units come home.</summary>
public partial class PostActionSegment
{
    public static void MissionRoundForAirBase_Air(AirBase airbase) { }
}
