namespace Zorvik;

/// <summary>An air attack on a base has begun.</summary>
public class A2GBattleStartedLogEvent() : LogEvent("Battle", "Log_A2GStarted")
{
    public int hexNumber;
    public FixedAirBase? defendingAirfield;
    public int numberOfAirUnits;
    public int battleNumber = -1;
}

/// <summary>An air attack on ships has begun.</summary>
public class A2SBattleStartedLogEvent() : LogEvent("Battle", "Log_A2SStarted")
{
    public int hexNumber;
    public Force? defendingForce;
    public int numberOfAirUnits;
    public int battleNumber = -1;
}

public class SurfaceBattleAvoidedLogEvent() : LogEvent("Battle", "Log_SurfaceBattleAvoided")
{
    public int hexNumber;
    public Force? attackingForce, defendingForce;
}

public class SurfaceBattleStartedLogEvent() : LogEvent("Battle", "Log_SurfaceBattleStarted")
{
    public int hexNumber;
    public int battleNumber = -1;
    public Force? attackingForce, defendingForce;
}

public class SurfaceBattleOutcomeLogEvent() : LogEvent("Battle", "")
{
    public int battleNumber = -1;
    public int hexNumber;

    /// <summary>The key of what became of the loser.</summary>
    public string? outcome;
    public SideType victoriousSide = SideType.Both;
}
