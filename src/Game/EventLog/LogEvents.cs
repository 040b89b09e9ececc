namespace Zorvik;

public class EnemyTurnLogEvent : LogEvent;

public class MessageLogEvent : LogEvent
{
    public SideType sendingSide;

    /// <summary>Written while the opponent plays; not yet part of the game's own log.</summary>
    public bool isTemp;
}

/// <summary>Something that a scenario's special rules brought about.</summary>
public class ScenarioLogEvent : LogEvent;

public class AircraftLossLogEvent : LogEvent
{
    public AirUnitGroup units = new();
    public string? cause;
}

public class DamageAndRepairLogEvent : LogEvent
{
    public Ship? ship;

    /// <summary>Keys, each followed by " ; ".</summary>
    public string effect = "";

    public DamageAndRepairLogEvent()
    {
        imageName = "DamageRule";
        title = L.Str("Log_Repair");
    }
}

public class EnemyScoutLogEvent : LogEvent
{
    public string? detectingAirBaseTFName;
    public AirUnit? airUnit;
}

public class IntelligenceLogEvent : LogEvent
{
    public int hexNumber;
    public string? detectingAirBaseName;
    public string? effect;
    public Force? detectedForceBefore;
    public Force? detectedForceAfter;
}
