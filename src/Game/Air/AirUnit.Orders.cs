namespace Zorvik;

/// <summary>What a unit has been told, and what it carries for that.</summary>
public abstract partial class AirUnit
{
    /// <summary>All that an order changes, to be given back when the player thinks better of it.</summary>
    internal OrdersOfUnit Orders
    {
        get => new(missionType, repeatsMission, payLoad, targetPayLoad, enduranceOfFlight, isPayLoadVisible, moved, timeAloftWhenMissionStopped, maxMissionRadius);
        set => (missionType, repeatsMission, payLoad, targetPayLoad, enduranceOfFlight, isPayLoadVisible, moved, timeAloftWhenMissionStopped, maxMissionRadius) = value;
    }
}

readonly record struct OrdersOfUnit(
    AirOpMissionType Mission, bool Repeats, PayLoadType PayLoad, PayLoadType TargetPayLoad, int EnduranceOfFlight,
    bool IsPayLoadVisible, bool Moved, int TimeAloftWhenMissionStopped, int MaxMissionRadius);
