namespace Zorvik;

/// <summary>What the map shows of air bases and of aircraft on their way. Counters follow at the end of the frame.</summary>
public static class AirUnitDisplayManager
{
    const int Nowhere = -1;

    public static void Synchronize(FixedAirBase airBase)
    {
        GD.mapView?.Note(airBase);
        Synchronize(airBase.landingBox);
    }

    public static void Synchronize(AirStrike strike) => GD.mapView?.Note(strike);

    public static void Synchronize(LandingBox box) => GD.mapView?.Note(box);

    /// <summary>-1 for a base that has been given up, and for one that the player doesn't know.</summary>
    internal static int HexOf(FixedAirBase airBase) => airBase.isActive ? airBase.VisibleHexNumberForSide(GD.SidePlayedByHumanPlayerOnThisDevice()) : Nowhere;

    internal static int HexOf(AirStrike strike) =>
        GD.GetAirStrikes().GetValueOrDefault(strike.number) == strike && strike.IsVisibleOnMap() ? strike.hexNumber : Nowhere;

    /// <summary>Only the player's own aircraft are seen to wait.</summary>
    internal static int HexOf(LandingBox box) =>
        box.airBase is { } airBase && airBase.side == GD.SidePlayedByHumanPlayerOnThisDevice() && box.VisibleAirUnits().count > 0 ? airBase.hexNumber : Nowhere;
}
