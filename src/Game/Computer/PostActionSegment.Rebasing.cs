using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The computer moves aircraft to where they are needed.</summary>
public partial class PostActionSegment
{
    /// <summary>
    /// Orders units to fly to other bases: those of airfields towards the enemy, seaplanes to new anchorages. The orders
    /// go to a free strike box, which then takes off like any transfer.
    /// </summary>
    public static void AIRebase()
    {
        var clock = GD.GameSequence();
        if (GD.IsMultiPlayerGame() || clock.IsDark() || clock.IsSunset()) return;

        foreach (var side in GD.scenario.Sides())
        {
            if (GD.IsSidePlayedByComputer(side)) new RebasePlanner(side).MoveTowardsTheEnemy();
        }
        SupplyNewSeaPlaneBases();
        SendFighterFromRabaul();
    }

    static void SupplyNewSeaPlaneBases()
    {
        var anchorages = GD.ActiveSeaPlaneBases().FindAll(anchorage => GD.IsSidePlayedByComputer(anchorage.side));
        var empty = anchorages.FindAll(anchorage => IsNewWithout(anchorage, LargeSeaPlanesOf));
        if (empty.Count == 0) return;

        foreach (var source in anchorages)
        {
            if (source.status == AirBase_Status_New || source.IsInoperative()) continue;

            var seaPlanes = source.hangarBox.GetAll().LargeOperativeSeaPlanes();
            var destinations = empty.FindAll(anchorage => anchorage.side == source.side);
            if (seaPlanes.count == 0 || LargeSeaPlanesOf(source) < 2 || destinations.Count == 0) continue;

            SendOne(source, destinations, seaPlanes);
        }
    }

    static void SendFighterFromRabaul()
    {
        if (!GD.IsSidePlayedByComputer(SideType.Japanese)) return;
        if (GD.SeaPlaneBaseByName("Rabaul SeaPlane Base") is not { isActive: true } source) return;

        var fighters = source.hangarBox.GetAll().Fighters();
        var destinations = GD.ActiveSeaPlaneBases().FindAll(anchorage =>
            anchorage.side == source.side && GD.IsSidePlayedByComputer(anchorage.side) && IsNewWithout(anchorage, FightersOf));
        if (fighters.count > 0 && destinations.Count > 0) SendOne(source, destinations, fighters);
    }

    static bool IsNewWithout(SeaPlaneBase anchorage, Func<AirBase, int> aircraft) =>
        anchorage.status == AirBase_Status_New && anchorage.MaintenanceCapacity() > 0 && aircraft(anchorage) == 0;

    static int LargeSeaPlanesOf(AirBase airBase) =>
        airBase.GroundedAirUnits().LargeSeaPlanes().count + airBase.AirborneUnits().LargeSeaPlanes().count;

    static int FightersOf(AirBase airBase) =>
        airBase.GroundedAirUnits().Fighters().count + airBase.AirborneUnits().Fighters().count;

    static void SendOne(SeaPlaneBase source, List<SeaPlaneBase> destinations, AirUnitGroup units)
    {
        if (source.FreeStrikeBox() is not { } box) return;

        string destination = destinations.RandomItem()!.name;
        if (Array.Exists(source.StrikeBoxes, other => !other.targetAirBaseName.IsNullOrEmpty() && other.targetAirBaseName != destination)) return;

        var unit = units.GetRandomUnit()!;
        OrderTransfer(unit, box, destination);
        DecisionLog.Of(source, "transfer")?.Decide($"{unit.name} to {destination}");
    }

    internal static void OrderTransfer(AirUnit unit, StrikeBox box, string destination)
    {
        box.targetAirBaseName = destination;
        box.launchMode = AirStrikeLaunchModeType.AirStrike_LaunchMode_TwoWaves;
        unit.targetPayLoad = PayLoadType.AirUnitPayload_Transfer;
        unit.missionType = box.MissionType;
    }
}
