namespace Zorvik.Pictures;

/// <summary>The data of ships and aircraft.</summary>
sealed class Library(string folder)
{
    public readonly Dictionary<string, Fitting> Fittings = Fitting.Read(Path.Combine(folder, "fittings.txt"));
    public readonly Dictionary<string, Block> Ships = Script.Read(Path.Combine(folder, "ships.txt"));
    public readonly Dictionary<string, Block> Planes = Script.Read(Path.Combine(folder, "aircraft.txt"));
}
