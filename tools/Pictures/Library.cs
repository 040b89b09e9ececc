namespace Zorvik.Pictures;

/// <summary>The data of ships and aircraft.</summary>
sealed class Library
{
    public readonly Dictionary<string, Fitting> Fittings;
    public readonly Dictionary<string, Block> Ships, Planes;

    public Library(string folder)
    {
        Fittings = Fitting.Read(Path.Combine(folder, "fittings.txt"));
        Ships = Script.Read(Path.Combine(folder, "ships.txt"), [.. ShipPainter.Parts, .. ShipPainter.Words, .. Fittings.Keys]);
        Planes = Script.Read(Path.Combine(folder, "aircraft.txt"), PlanePainter.Words);
    }
}
