using Mission = Zorvik.AirOpMissionType;

namespace Zorvik;

/// <summary>What a base is about to do. The crews prepare for a target as soon as the player looks at it, so he gets this back when he settles on none.</summary>
public sealed class PlansOfBase
{
    readonly AirBase airBase;
    readonly List<(AirUnit Unit, OrdersOfUnit Orders)> units;
    readonly OrdersOfStrike[] strikes;
    readonly Mission priority;

    public PlansOfBase(AirBase airBase)
    {
        this.airBase = airBase;
        units = [.. airBase.GroundedAirUnits().Concat(airBase.StrikeBoxes.SelectMany(static box => box.AirUnits)).Select(static unit => (unit, unit.Orders))];
        strikes = Array.ConvertAll(airBase.StrikeBoxes, static box => box.Orders);
        priority = airBase.priorityMissionNumber;
    }

    public void Restore()
    {
        foreach (var (unit, orders) in units) unit.Orders = orders;
        for (int i = 0; i < strikes.Length; i++) airBase.StrikeBoxes[i].Orders = strikes[i];
        airBase.priorityMissionNumber = priority;
    }
}
