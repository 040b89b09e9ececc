/*
 * Gives seaplane bases their constructors and a deferred action that sets maintenance capacity
 * when invoked.
 */
namespace Zorvik;

public partial class SeaPlaneBase
{
    public SeaPlaneBase() { }

    protected SeaPlaneBase(string shortName, string area, SideType side) : base(shortName, area, side) { }

    protected Action Maintains(int units) => () => baseMaintenanceCapacity = units;
}
