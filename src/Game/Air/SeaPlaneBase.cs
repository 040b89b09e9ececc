namespace Zorvik;

public class SeaPlaneBase : FixedAirBase
{
    public int baseMaintenanceCapacity = 2;

    public static SeaPlaneBase? BuildSeaPlaneBase(string name) => new() { name = name };
}
