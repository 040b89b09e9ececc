namespace Zorvik;

/// <summary>Keeps what the map shows of air units and their bases in step with the game.</summary>
public static class AirUnitDisplayManager
{
    public static void Synchronize(FixedAirBase airBase)
    {
        if (GD.mapView is not { hexCellsCreated: true } map || map.GetOrCreateHexCellView(airBase.hexNumber) is not { } view) return;

        DisplayAtHex(airBase, view);
        map.RedrawMarks();
    }

    /// <summary>Marks the hex of a base; one that is given up loses its mark.</summary>
    public static void DisplayAtHex(FixedAirBase airBase, HexCellView view) => view.FindOrAdd<HexCellComponentAirBase>().Set(airBase);
}
