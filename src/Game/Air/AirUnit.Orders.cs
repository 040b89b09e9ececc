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

    /// <summary>Hexes that the unit could still fly if it went there from the air. Patrols and strikes leave some of their fuel at home.</summary>
    internal int EnduranceLeftOn(AirOpMissionType mission)
    {
        var orders = Orders;
        if (mission == AirOpMissionType.CAPBox) JoinPatrol();
        missionType = mission;
        int left = RemainingEndurance();
        Orders = orders;
        return left;
    }
}

readonly record struct OrdersOfUnit(
    AirOpMissionType Mission, bool Repeats, PayLoadType PayLoad, PayLoadType TargetPayLoad, int EnduranceOfFlight,
    bool IsPayLoadVisible, bool Moved, int TimeAloftWhenMissionStopped, int MaxMissionRadius);
