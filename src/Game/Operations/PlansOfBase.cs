using Mission = Zorvik.AirOpMissionType;

namespace Zorvik;

/// <summary>What the player has chosen for the strikes of a base. He gets it back when he settles on no target after all.</summary>
public sealed class PlansOfBase
{
    readonly AirBase airBase;
    readonly OrdersOfStrike[] strikes;
    readonly Mission priority;

    public PlansOfBase(AirBase airBase)
    {
        this.airBase = airBase;
        strikes = Array.ConvertAll(airBase.StrikeBoxes, static box => box.Orders);
        priority = airBase.priorityMissionNumber;
    }

    public void Restore()
    {
        for (int i = 0; i < strikes.Length; i++) airBase.StrikeBoxes[i].Orders = strikes[i];
        airBase.priorityMissionNumber = priority;
    }
}
