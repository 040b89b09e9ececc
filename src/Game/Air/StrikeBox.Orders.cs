namespace Zorvik;

public partial class StrikeBox
{
    /// <summary>The player settles on a target. Who couldn't land there gives the mission up, and the crews load what the flight takes.</summary>
    public void Order(AirBase target, AirStrikeLaunchModeType waves)
    {
        (targetAirBaseName, launchMode) = (target.name, waves);
        airBase!.PrepareForNewTargets();
    }

    /// <summary>All that the player chooses for a strike.</summary>
    public OrdersOfStrike Orders
    {
        get => new(
            IsServedFirst,
            targetAirBaseName, returnAirBaseName, launchMode, alertWhenLanded, waypointAirBase, returnWaypointAirBase,
            minimumNumberOfBombersPerSecondWave, distribution, minimumPercentCoreTarget);
        set
        {
            (bool isFirst, targetAirBaseName, returnAirBaseName, launchMode, alertWhenLanded, waypointAirBase, returnWaypointAirBase,
                minimumNumberOfBombersPerSecondWave, distribution, minimumPercentCoreTarget) = value;
            if (isFirst) airBase!.priorityMissionNumber = MissionType;
        }
    }
}

public readonly record struct OrdersOfStrike(
    bool IsFirst, string? Target, string? Return, AirStrikeLaunchModeType LaunchMode, bool AlertWhenLanded, AirBase? Waypoint, AirBase? ReturnWaypoint,
    int MinimumNumberOfBombersPerSecondWave, TacticAirStrikeDistributionType Distribution, int MinimumPercentCoreTarget);
