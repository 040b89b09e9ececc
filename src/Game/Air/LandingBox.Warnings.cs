namespace Zorvik;

/// <summary>What a player sees of the units that wait to land.</summary>
public partial class LandingBox
{
    /// <summary>Seaplanes that fly by themselves do not show.</summary>
    public AirUnitGroup VisibleAirUnits() =>
        GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes()
            ? AirUnits.OperativeUnits()
            : AirUnits.NonSeaPlanesOperativeUnits();

    /// <summary>What will go wrong when the units land here, in the player's language.</summary>
    public List<string> Warnings()
    {
        var warnings = new List<string>();
        bool handlesSeaPlanes = GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();
        int strangers = CountStrangers(seaPlanes: false);
        int strangeSeaPlanes = CountStrangers(seaPlanes: true);
        if (strangers > 0) warnings.Add(Incompatible(strangers));
        if (strangeSeaPlanes > 0 && handlesSeaPlanes) warnings.Add(Incompatible(strangeSeaPlanes));

        var ships = airBase as CarrierAirBase;
        int units = CountLiving(seaPlanes: false);
        if (units > 0)
        {
            if (ships != null) WarnOfFullHangars(warnings, ships, units - strangers, seaPlanes: false);
            if (airBase?.ReasonForNoLanding() is { } reason) warnings.Add(L.Str(reason));
        }
        if (ships == null) return warnings;

        int seaPlanes = CountLiving(seaPlanes: true);
        if (seaPlanes > 0 && handlesSeaPlanes)
        {
            WarnOfFullHangars(warnings, ships, seaPlanes - strangeSeaPlanes, seaPlanes: true);
            if (ships.OperationalFlightDeckCapacity(true) == 0) warnings.Add(L.Str("AirStrike_Warning_InopCV"));
        }
        return warnings;
    }

    int CountLiving(bool seaPlanes) => GetAll(unit => !unit.isDestroyed && unit.isSeaPlane == seaPlanes).count;

    int CountStrangers(bool seaPlanes) =>
        GetAll(unit => !unit.isDestroyed && unit.isSeaPlane == seaPlanes && !unit.MayOperateOnAirBase(airBase)).count;

    static string Incompatible(int units) => L.Str("AirOp_Warning_IncompatibleAirbase", units);

    static void WarnOfFullHangars(List<string> warnings, CarrierAirBase ships, int landing, bool seaPlanes)
    {
        int total = ships.UnitsOnDecksInUse(seaPlanes) + landing;
        int capacity = ships.OperationalFlightDeckCapacityIgnoringTempIssues(seaPlanes);
        if (total > capacity) warnings.Add(L.Str("AirStrike_Warning_HangarCapacity", total, capacity));
    }
}
