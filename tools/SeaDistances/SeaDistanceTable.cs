using System.Text;

namespace Zorvik.SeaDistances;

/// <summary>A stored distance: how many hexes a force sails from the start to the destination.</summary>
public readonly record struct SeaDistanceEntry(string Table, int Destination, bool IsCarrier, int Start, int Distance);

/// <summary>
/// Works out the distances to the great ports of two theatres with the board's own search, in the order in which the
/// maps store them.
/// </summary>
public sealed class SeaDistanceTable
{
    const int Bound = 99;
    const int EspirituSanto = 5436, Efate = 5933, PortMoresby = 3975;
    const int Truk = 5076, Eniwetok = 3956, Kwajalein = 4545, Tarawa = 6432;

    readonly string name;
    readonly HexGrid map;
    readonly List<SeaDistanceEntry> entries = [];

    SeaDistanceTable(string name, HexGrid map)
    {
        this.name = name;
        this.map = map;
    }

    public static List<SeaDistanceEntry> ComputeAll() => [.. SouthWestPacific(), .. MarshallsAndCarolines()];

    static List<SeaDistanceEntry> SouthWestPacific()
    {
        var map = new SWPacificMap();
        var table = new SeaDistanceTable("SWPacific", map);
        foreach (string seaArea in new[] { "6", "5", "2", "4", "3", "1" })
        {
            var starts = table.HexesOf(seaArea);
            table.AddSearched(EspirituSanto, starts);
            table.AddSearched(Efate, starts);
        }

        // Carriers reach Port Moresby by the map's own rule: its harbour lies behind coasts that they keep off.
        var approaches = table.HexesOf("2", "3", "5", "4");
        table.AddSearched(PortMoresby, approaches, isCarrier: false);
        foreach (int start in approaches)
            table.Add(PortMoresby, true, start, map.DistanceByTable(start, PortMoresby, true, PortMoresby));
        return table.entries;
    }

    static List<SeaDistanceEntry> MarshallsAndCarolines()
    {
        var table = new SeaDistanceTable("MarshallCaroline", new MarshallCarolineMap());
        var starts = table.HexesOf("2", "3", "4", "5");
        foreach (int destination in new[] { Truk, Eniwetok, Kwajalein, Tarawa }) table.AddSearched(destination, starts);
        return table.entries;
    }

    // The areas' lists also name hexes beyond the map's edge.
    List<int> HexesOf(params string[] seaAreas) =>
        seaAreas.SelectMany(seaArea => map.GetSeaAreaHexes(seaArea)!).Where(map.IsHexOnMap).ToList();

    void AddSearched(int destination, List<int> starts)
    {
        AddSearched(destination, starts, isCarrier: false);
        AddSearched(destination, starts, isCarrier: true);
    }

    // The force stands in the destination, so the search ends half the bound away.
    void AddSearched(int destination, List<int> starts, bool isCarrier)
    {
        var distances = starts.Distinct().ToDictionary(start => start, _ => Bound);
        map.SearchBySea(distances, destination, Bound, destination, isCarrier);
        foreach (var (start, distance) in distances) Add(destination, isCarrier, start, distance);
    }

    void Add(int destination, bool isCarrier, int start, int distance)
    {
        if (map.SaveSeaDistance(distance, map.mapType, destination, start, isCarrier))
            entries.Add(new SeaDistanceEntry(name, destination, isCarrier, start, distance));
    }

    /// <summary>
    /// A heading for each destination, then the distances hex by hex: each line names its first hex and goes on
    /// westward.
    /// </summary>
    public static string ToText(List<SeaDistanceEntry> entries)
    {
        var text = new StringBuilder();
        string heading = "";
        int next = 0;
        foreach (var entry in entries)
        {
            string itsHeading = $"{entry.Table} {entry.Destination}{(entry.IsCarrier ? " CV" : "")}";
            if (itsHeading != heading) text.Append(text.Length > 0 ? "\n" : "").Append(itsHeading);
            if (itsHeading != heading || entry.Start != next) text.Append('\n').Append(entry.Start);
            text.Append(' ').Append(entry.Distance);
            heading = itsHeading;
            next = entry.Start + 1;
        }
        return text.Append('\n').ToString();
    }
}
