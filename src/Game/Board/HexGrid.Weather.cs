namespace Zorvik;

// Weather is made of clouds: what lies on a hex and around it is counted whenever somebody asks.
public partial class HexGrid
{
    const int CloudsOfACluster = 39;
    const int ClusterRadius = 6;

    List<int>? clouds;
    readonly Dictionary<int, int> cloudsPerHex = [];

    /// <summary>The wind of each sea area, by its name; empty until it is determined for the first time.</summary>
    public Dictionary<string, DirectionType> windDirection = [];

    /// <summary>
    /// A hex for each cloud, so a hex under several clouds is listed several times. Null until clouds are dropped. To
    /// move or load clouds, set a new list.
    /// </summary>
    public IReadOnlyList<int>? cloudHexes
    {
        get => clouds;
        set
        {
            clouds = null;
            cloudsPerHex.Clear();
            if (value != null) AddClouds(value);
        }
    }

    void AddClouds(IEnumerable<int> hexes)
    {
        clouds ??= [];
        foreach (int hex in hexes)
        {
            clouds.Add(hex);
            cloudsPerHex[hex] = cloudsPerHex.GetValueOrDefault(hex) + 1;
        }
    }

    public int CloudHexeCountFor(int hex) => hex == 0 ? 0 : cloudsPerHex.GetValueOrDefault(hex);

    /// <summary>Drops a cluster of clouds on the sea around a hex.</summary>
    public void DropCloudsAroundHex(int hex)
    {
        var surroundings = NavalHexesWithinRangeFrom(0, ClusterRadius, hex);
        var dropped = new List<int>();
        for (int cloud = 0; cloud < CloudsOfACluster && surroundings.Count > 0; cloud++)
            dropped.Add(DiceUtil.RandomItemFromCollection(surroundings));
        AddClouds(dropped);
    }

    public void DropOneCloudAnywhere()
    {
        int column = DiceUtil.DX(numberOfHexesInWidth) - 1;
        int row = DiceUtil.DX(numberOfHexesInHeight) - 1;
        AddClouds([HexNumberFromRelativeRowRelativeColumn(row, column)]);
    }

    /// <summary>Drops the clouds of a new game.</summary>
    public virtual void InitClouds() { }

    /// <summary>Drops clusters over each sea area in turn, around hexes drawn from its list.</summary>
    protected void DropClusters(params (string seaArea, int clusters)[] areas)
    {
        foreach (var (seaArea, clusters) in areas)
        {
            for (int cluster = 0; cluster < clusters; cluster++)
                DropCloudsAroundHex(DiceUtil.RandomItemFromCollection(GetSeaAreaHexes(seaArea)));
        }
    }

    /// <summary>The weather over a hex. Air radar sees through one step of it.</summary>
    public WeatherType WeatherAtHex(int hex, bool airRadar)
    {
        int density = CloudHexeCountFor(hex) + (IsSurroundedByClouds(hex) ? 1 : 0);
        return density switch
        {
            > 3 => airRadar ? WeatherType.Rain : WeatherType.Storm,
            > 1 => airRadar ? WeatherType.Cloud : WeatherType.Rain,
            1 => airRadar ? WeatherType.Clear : WeatherType.Cloud,
            _ => WeatherType.Clear,
        };
    }

    /// <summary>What costs everybody time and fuel who flies into it. Most hexes have too few clouds to look around them.</summary>
    public bool IsStormy(int hex) => CloudHexeCountFor(hex) > 2 && WeatherAtHex(hex, airRadar: false) == WeatherType.Storm;

    // A hex without neighbours counts as surrounded.
    bool IsSurroundedByClouds(int hex)
    {
        var cell = HexWithNumber(hex);
        for (int side = 0; side < cell?.neighborCount; side++)
        {
            if (cell.GetNeighbor(side) is { } neighbor && CloudHexeCountFor(neighbor.hexNumber) == 0) return false;
        }
        return true;
    }

    public DirectionType RandomWindDirection() => DiceUtil.DX(6) switch
    {
        1 => DirectionType.W,
        2 => DirectionType.NW,
        3 => DirectionType.NE,
        4 => DirectionType.E,
        5 => DirectionType.SE,
        _ => DirectionType.SW,
    };

    /// <summary>Draws a new wind for every sea area.</summary>
    public void DetermineWindDirection() =>
        windDirection = hexesPerSeaAreas.Keys.ToDictionary(area => area, _ => RandomWindDirection());

    /// <summary>Where the wind over a hex blows to; None outside of every sea area and before the first wind.</summary>
    public DirectionType WindDirectionAtHex(int hex) =>
        GetSeaArea(hex) is { } area ? windDirection.GetValueOrDefault(area.name, DirectionType.None) : DirectionType.None;
}
