namespace Zorvik;

/// <summary>The turn has passed to the other player.</summary>
public class EnemyTurnLogEvent : LogEvent
{
    public EnemyTurnLogEvent() : base("TimeRule", "Log_EnemyTurn", isMajor: true)
    {
        playSoundWhenMajor = false;
        willBeSaved = false;
    }
}

/// <summary>What one player writes to the other.</summary>
public class MessageLogEvent() : LogEvent("Forum", "Log_Messaging")
{
    public SideType sendingSide;

    /// <summary>Written while the opponent plays; not yet part of the game's own log.</summary>
    public bool isTemp;
}

/// <summary>Something that a scenario's special rules brought about.</summary>
public class ScenarioLogEvent : LogEvent
{
    public ScenarioLogEvent() : base("Advanced", "Log_ScenarioEvent") => translateMessage = true;
}

public class SurrenderLogEvent() : LogEvent("Surrender", "Log_Surrender", isMajor: true)
{
    public SideType surrenderedSide;
}

/// <summary>A tip of the day.</summary>
public class TipLogEvent : LogEvent
{
    /// <summary>The key of the tip.</summary>
    public string? code;

    public TipLogEvent() { }

    public TipLogEvent(SideType side, string code) : base("Help", "Log_Tips")
    {
        this.side = side;
        this.code = code;
    }
}
