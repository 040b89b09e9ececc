namespace Zorvik.Tests;

public class TheatreMapTests
{
    /// <summary>What a map holds, in the order of the charts' own inventories.</summary>
    public sealed record Inventory(
        MapType Map, int Offset, int Width, int Height, int Objectives, int LandBases, int SeaPlaneBases,
        int ClosedSides, int Coasts, int Land, int SeaPlaneSpots, int AllHexes, string SeaAreas);

    static readonly Inventory[] inventories =
    [
        new(MapType.SwPacific, 2016, 65, 53, 17, 25, 15, 238, 339, 321, 5, 3445, "1:202 2:1176 3:61 4:262 5:1112 6:978"),
        new(MapType.Midway, 1040, 32, 25, 1, 1, 2, 0, 5, 0, 1, 800, "3:216 2:119 1:465"),
        new(MapType.Marshall, 1018, 50, 81, 5, 11, 8, 0, 99, 0, 0, 4814, "1:1150 2:1474 3:668 4:758"),
        new(MapType.Carolines, 3025, 57, 43, 3, 10, 8, 20, 99, 0, 0, 2451, "5:1032 2:1474 3:668 4:878"),
        new(MapType.IndianOcean, 3014, 71, 48, 3, 7, 4, 20, 66, 521, 0, 3744, "1:912 2:461 3:1304 4:732"),
    ];

    [TestCaseSource(nameof(inventories))]
    public void Maps_hold_what_they_state(Inventory stated)
    {
        var map = HexGrid.BuildMap(stated.Map)!;
        var seaAreas = Enumerable.Range(1, 6).Select(name => $"{name}")
            .Where(name => map.GetSeaAreaHexes(name) != null)
            .ToDictionary(name => name, name => map.GetSeaAreaHexes(name)!.Count);

        Assert.That(stated with { SeaAreas = "" }, Is.EqualTo(new Inventory(
            map.mapType, map.hexOffset, map.numberOfHexesInWidth, map.numberOfHexesInHeight,
            map.GetObjectives()!.Count, map.GetLandAirBases().Count, map.GetSeaPlaneBases().Count,
            map.GetProhibitedHexSides()?.Length ?? 0, map.GetCoastalHexes().Length, map.GetGroundHexes()?.Length ?? 0,
            map.GetSeaPlaneSpotHexes().Length, map.AllOnMapNavalHexes().Count, "")));
        Assert.That(seaAreas.Select(area => $"{area.Key}:{area.Value}"), Is.EquivalentTo(stated.SeaAreas.Split(' ')));
    }
}
