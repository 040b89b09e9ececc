namespace Zorvik;

public partial class StrikeBox
{
    /// <summary>All that the player chooses for a strike.</summary>
    internal OrdersOfStrike Orders
    {
        get => new(
            targetAirBaseName, returnAirBaseName, launchMode, alertWhenLanded, waypointAirBase, returnWaypointAirBase,
            minimumNumberOfBombersPerSecondWave, distribution, minimumPercentCoreTarget);
        set => (
            targetAirBaseName, returnAirBaseName, launchMode, alertWhenLanded, waypointAirBase, returnWaypointAirBase,
            minimumNumberOfBombersPerSecondWave, distribution, minimumPercentCoreTarget) = value;
    }
}

readonly record struct OrdersOfStrike(
    string? Target, string? Return, AirStrikeLaunchModeType LaunchMode, bool AlertWhenLanded, AirBase? Waypoint, AirBase? ReturnWaypoint,
    int MinimumNumberOfBombersPerSecondWave, TacticAirStrikeDistributionType Distribution, int MinimumPercentCoreTarget);
