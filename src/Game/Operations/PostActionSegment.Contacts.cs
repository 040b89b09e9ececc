namespace Zorvik;

/// <summary>Strikes that may find their target.</summary>
public partial class PostActionSegment
{
    /// <summary>Whether the strike makes contact. The battle itself waits for the segment, which triggers it.</summary>
    public static bool AirStrikeContactStep(AirStrike strike, bool triggerImmediateFight) => false;

    public static void InitBattleWithAirStrike(AirStrike strike) => throw new NotImplementedException();
}
