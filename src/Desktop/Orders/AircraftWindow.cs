using Zorvik.Engine;

namespace Zorvik;

/// <summary>Opens the window of air operations at a base or ship of the player.</summary>
static class AircraftWindow
{
    static AirOperationGameEvent Selection => GE.GetOrCreate<AirOperationGameEvent>();

    static bool HandlesSeaplanes => GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();

    /// <summary>At sea, the aircraft of the first carrier are shown, or seaplanes that the player commands.</summary>
    public static void Open(AirBase airBase)
    {
        if (airBase is FixedAirBase field) Open(field);
        else if (airBase is CarrierAirBase ships && ships.Force() is { } force && (ships.Carriers().Find(MayOpen) ?? force.GetShips().Find(MayOpen)) is { } ship)
        {
            var counter = PM.Get<MapPieceUIShip>(new Node("Chosen", GD.hud!.GetWindow<AirOpViewController>()!.Node) { Active = false })!;
            counter.Set(ship);
            Open(force, counter);
            counter.Node.Parent!.Destroy(); // The window has one of its own.
        }
    }

    public static void Open(FixedAirBase airBase)
    {
        if (airBase.side != GD.SidePlayedByHumanPlayerOnThisDevice() || GD.mapView?.GetMapPiece(airBase) is not { } piece) return;

        Selection.SetAirBase(piece.GetUI());
        Selection.SetMode(airBase.IsSeaPlaneBase() ? AirOpModeType.SeaPlaneBases : AirOpModeType.Default);
        Open();
    }

    /// <summary>Whether the ship has aircraft that the player commands. Seaplanes mostly fly by themselves.</summary>
    public static bool MayOpen(Ship ship) =>
        GD.hud?.GetWindow<AirOpViewController>() != null && ship.side == GD.SidePlayedByHumanPlayerOnThisDevice()
            && (ship is Carrier || HandlesSeaplanes && ship.MayOperateSeaPlanes(false));

    public static void Open(Force force, MapPieceUIShip ship)
    {
        if (ship.Entity == null || !MayOpen(ship.Entity)) return;

        Selection.SetAirBase(force, ship);
        Selection.SetMode(HandlesSeaplanes ? AirOpModeType.TF : AirOpModeType.Default);
        Open();
    }

    static void Open()
    {
        if (GD.hud is { } hud && hud.GetWindow<AirOpViewController>() != null) hud.ShowWindow<AirOpViewController>();
    }
}
