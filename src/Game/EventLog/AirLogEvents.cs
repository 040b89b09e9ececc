namespace Zorvik;

/// <summary>Air units lost for one reason in one phase.</summary>
public class AircraftLossLogEvent() : LogEvent("AircraftLoss", "Log_PlaneLoss")
{
    /// <summary>The lost units themselves.</summary>
    public AirUnitGroup units = new();

    /// <summary>A key.</summary>
    public string? cause;
}

public class AirfieldNeutralizedLogEvent() : LogEvent("UnloadRule", "", isMajor: true)
{
    public LandAirBase? lba;
}

public class AirStrikeIsBackLogEvent() : LogEvent("Help", "Log_USWarning", isMajor: true)
{
    public string? airbaseName;
    public int numberOfUnits;
}

/// <summary>Fighters on patrol were led to the enemy.</summary>
public class CAPVectoringLogEvent() : LogEvent("AircraftLoss", "Log_PlaneLoss");

/// <summary>An enemy scout has seen a force.</summary>
public class EnemyScoutLogEvent() : LogEvent("AirSearchRule", "Log_EnemyScout")
{
    public string? detectingAirBaseTFName;
    public AirUnit? airUnit;
}

/// <summary>An enemy strike is on its way. Coast-watchers report it without a base.</summary>
public class USWarningLogEvent() : LogEvent("USWarning", "Log_USWarning", isMajor: true)
{
    /// <summary>In hexes.</summary>
    public int distance;
    public string? detectingAirBaseName;

    // Those in play, not copies.
    public Force? detectingForce;
    public FixedAirBase? detectingLandAirBase;
}
