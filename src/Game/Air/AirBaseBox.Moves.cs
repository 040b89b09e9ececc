using static Zorvik.Constants;

namespace Zorvik;

/// <summary>How a unit gets from one box to another.</summary>
public partial class AirBaseBox
{
    /// <summary>The box of the mission type: the base's own, or for the four ground boxes of a task force the ship's.</summary>
    public static AirBaseBox? AirBaseBoxByName(AirOpMissionType missionType, AirBase? airBase, Ship? ship = null) => missionType switch
    {
        AirOpMissionType.StrikeBox => airBase?.strikeBox,
        AirOpMissionType.StrikeBox2 => airBase?.strikeBox2,
        AirOpMissionType.CAPBox => airBase?.capBox,
        AirOpMissionType.SearchBox => airBase?.searchBox,
        AirOpMissionType.SearchBox2 => airBase?.searchBox2,
        AirOpMissionType.ASWBox => airBase?.aswBox,
        AirOpMissionType.LandingBox => airBase?.landingBox,
        AirOpMissionType.TransitBox => airBase?.transitBox,
        AirOpMissionType.HangarBox => airBase is FixedAirBase ground ? ground.hangarBox : DeckOf(airBase, ship)?.hangarBox,
        AirOpMissionType.ServicingBox => ServicingBoxOf(airBase, ship),
        AirOpMissionType.ReadyBox => ReadyBoxOf(airBase, ship),
        AirOpMissionType.UnreadyBox => UnreadyBoxOf(airBase, ship),
        _ => null,
    };

    static Ship? DeckOf(AirBase? airBase, Ship? ship) => airBase is CarrierAirBase ? ship : null;

    static ServicingBox? ServicingBoxOf(AirBase? airBase, Ship? ship) =>
        airBase is FixedAirBase ground ? ground.servicingBox : DeckOf(airBase, ship)?.servicingBox;

    static ReadyBox? ReadyBoxOf(AirBase? airBase, Ship? ship) =>
        airBase is FixedAirBase ground ? ground.readyBox : DeckOf(airBase, ship)?.readyBox;

    static UnreadyBox? UnreadyBoxOf(AirBase? airBase, Ship? ship) =>
        airBase is FixedAirBase ground ? ground.unreadyBox : DeckOf(airBase, ship)?.unreadyBox;

    /// <summary>
    /// Moves the unit and counts the move towards the limits of the phase. <paramref name="ship"/> is the carrier
    /// whose boxes take part, null at a fixed base. Null when nothing moved.
    /// </summary>
    public static AirUnit? MoveAirUnit(AirUnit airUnit, AirBaseBox? originBox, AirBaseBox? destinationBox, Ship? ship = null)
    {
        var unit = ExchangeAirUnit(airUnit, originBox, destinationBox);
        if (unit is not null) CountMove(unit, originBox!, destinationBox!, ship);
        return unit;
    }

    static void CountMove(AirUnit unit, AirBaseBox origin, AirBaseBox destination, Ship? ship)
    {
        var readyBox = ReadyBoxOf((origin is ReadyBox ? origin : destination).airBase, ship);
        if (readyBox != null)
        {
            if (origin.IsRaisingToBox(destination)) readyBox.nbAirUnitsRaised++;
            if (origin.IsLaunchingToBox(destination))
            {
                readyBox.nbAirUnitsLaunched++;
                if (unit is TorpedoBomber) readyBox.nbTorpedoBombersLaunched++;
            }
        }

        var unreadyBox = UnreadyBoxOf((destination is UnreadyBox ? destination : origin).airBase, ship);
        if (unreadyBox != null)
        {
            if (origin.IsLandingToBox(destination)) unreadyBox.nbAirUnitsLanded++;
            if (origin.IsLoweringToBox(destination)) unreadyBox.nbAirUnitsLowered++;
        }

        if (origin.IsServicingToBox(destination) && ServicingBoxOf(destination.airBase, ship) is { } servicingBox)
            servicingBox.nbAirServiced++;
    }

    /// <summary>
    /// Moves the unit without counting it. Null when a box is missing or the unit is not in its origin; a unit that
    /// crashes on landing has moved, though it ends in no box.
    /// </summary>
    public static AirUnit? ExchangeAirUnit(AirUnit? airUnit, AirBaseBox? originBox, AirBaseBox? destinationBox)
    {
        if (airUnit is null || originBox == null || destinationBox == null) return null;
        if (originBox is SearchBox && destinationBox is LandingBox) return originBox.Recall(airUnit);
        if (!originBox.Remove(airUnit)) return null;

        airUnit.moved = originBox.name != destinationBox.name || destinationBox is LandingBox;
        bool lands = originBox.IsLandingToBox(destinationBox);
        if (originBox is not LandingBox && (lands || destinationBox is LandingBox)) airUnit.EndFlight();
        if (lands)
        {
            destinationBox.LandOrCrash(airUnit);
            return airUnit;
        }

        EndMissionOnArrival(airUnit, originBox, destinationBox);
        if (destinationBox is SearchBox searchBox)
        {
            airUnit.moved = true;
            if (airUnit.missionType == searchBox.MissionType) airUnit.maxMissionRadius = searchBox.maxRange;
        }
        SpendFuel(airUnit, originBox, destinationBox);
        destinationBox.Receive(airUnit, originBox);
        destinationBox.Add(airUnit);

        // Only now: a unit that is filed again in its own strike box still needs the target.
        (originBox as StrikeBox)?.CleanTarget();
        return airUnit;
    }

    /// <summary>A scout flies home first. It stays in its box until it is near enough to land.</summary>
    AirUnit? Recall(AirUnit scout)
    {
        if (!Contains(scout)) return null;

        scout.moved = true;
        scout.maxMissionRadius = 0;
        return scout;
    }

    void LandOrCrash(AirUnit airUnit)
    {
        var planned = airUnit.targetPayLoad;
        if (!Land(airUnit)) airUnit.ShootDown(CauseOfCrash(airUnit), observed: false, Place);
        if (airUnit.hasNextOrder) airUnit.targetPayLoad = planned;
        else if (airUnit.isDamaged || airUnit.isAborted || !airUnit.repeatMission) airUnit.AbortMissionOnTheGround();
    }

    /// <summary>The name of the ship or base on which the box stands.</summary>
    string? Place => (airBase as CarrierAirBase)?.Force()?.GetShips().Find(ship => ship.unreadyBox == this)?.name ?? airBase?.NameInLog;

    /// <summary>Brings the unit down into this box; false when it crashed.</summary>
    public bool Land(AirUnit unit)
    {
        int chance = airBase!.ChancesOfCrashingDuringLanding(unit, 0, 0, 0, null);

        // Whom it will hit, nobody foresees.
        if (GD.shared.isInPredictionMode ? chance >= 100 : DiceUtil.D100() <= chance) return false;

        Add(unit);
        unit.RefuelAndResupply();
        return true;
    }

    /// <summary>By day and with fuel left, only bombed runways cost anybody his life.</summary>
    static string CauseOfCrash(AirUnit unit) =>
        unit.RemainingEndurance() < 0 ? AircraftLossCause_LandingFuel
        : GD.GameSequence().IsNight() ? AircraftLossCause_LandingNight
        : AircraftLossCause_LandingRunway;

    /// <summary>Patrols and searches keep their mission while they fly it; the others are done when they arrive.</summary>
    static void EndMissionOnArrival(AirUnit airUnit, AirBaseBox origin, AirBaseBox destination)
    {
        if (destination.IsPatrol) return;

        bool reachedItsBox = airUnit.missionType == destination.MissionType && destination is not ReadyBox;
        bool comesUpUnrepaired = origin is UnreadyBox && destination is ReadyBox && airUnit.missionType == AirOpMissionType.HangarBox;
        if (reachedItsBox || comesUpUnrepaired || origin.IsLaunchingToBox(destination)) airUnit.ResetMissionNumber();
    }

    bool IsPatrol => MissionType
        is AirOpMissionType.CAPBox or AirOpMissionType.SearchBox or AirOpMissionType.SearchBox2 or AirOpMissionType.ASWBox;

    /// <summary>A launch costs a fixed base fuel; a launch taken back returns it.</summary>
    static void SpendFuel(AirUnit airUnit, AirBaseBox origin, AirBaseBox destination)
    {
        if (origin.IsLaunchingToBox(destination))
            (origin.airBase as FixedAirBase)?.ExpandFuelToTakeOff(airUnit, CAPMission: destination is CAPBox, reverse: false);
        else if (origin.isAirborne && destination is ReadyBox)
            (destination.airBase as FixedAirBase)?.UnexpandFuelToTakeOff(airUnit, CAPMission: origin is CAPBox);
    }

    /// <summary>What the kind of box does to a unit that comes in.</summary>
    protected virtual void Receive(AirUnit airUnit, AirBaseBox origin) { }

    /// <summary>A unit that waited on deck gives way for servicing, and is to come back.</summary>
    protected static void KeepPlaceOnDeck(AirUnit airUnit, AirBaseBox origin)
    {
        if (origin is ReadyBox && airUnit.missionType == AirOpMissionType.Wait) airUnit.missionType = AirOpMissionType.ReadyBox;
    }
}
