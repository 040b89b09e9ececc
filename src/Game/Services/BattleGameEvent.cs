namespace Zorvik;

/// <summary>The replay of a battle moves on.</summary>
public sealed class BattleGameEvent : GameEvent
{
    public HandlerList? onNextBattleSegment;

    public void SendNextBattleSegment() => onNextBattleSegment.Tell();
}
