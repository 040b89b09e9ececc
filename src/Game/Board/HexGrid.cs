using System.Numerics;

namespace Zorvik;

/// <summary>The board of one theatre.</summary>
public class HexGrid
{
    public MapType mapType = MapType.Undefined;
    readonly Dictionary<string, LandAirBase> _LandAirBases = [];
    readonly Dictionary<string, SeaPlaneBase> _SeaPlaneBases = [];
    readonly Dictionary<string, Objective> _Objectives = [];

    /// <summary>A new board; null for a type without one.</summary>
    public static HexGrid? BuildMap(MapType type) =>
        type is >= MapType.SwPacific and < MapType.Undefined ? new HexGrid { mapType = type } : null;

    public virtual int NightTurns() => 7;
    public virtual void InitClouds() { }

    public void AddLandAirBase(LandAirBase? airBase)
    {
        if (airBase != null) _LandAirBases[airBase.name] = airBase;
    }

    public void AddSeaPlaneBase(SeaPlaneBase? airBase)
    {
        if (airBase != null) _SeaPlaneBases[airBase.name] = airBase;
    }

    public List<LandAirBase> GetLandAirBases() => [.. _LandAirBases.Values];
    public List<SeaPlaneBase> GetSeaPlaneBases() => [.. _SeaPlaneBases.Values];
    public LandAirBase? GetLandAirBase(string name) => _LandAirBases.GetValueOrDefault(name);
    public SeaPlaneBase? GetSeaPlaneBase(string name) => _SeaPlaneBases.GetValueOrDefault(name);
    public FixedAirBase? GetFixedAirBase(string name) => (FixedAirBase?)GetLandAirBase(name) ?? GetSeaPlaneBase(name);

    public void SetObjective(string name, Objective objective) => _Objectives[name] = objective;
    public Objective? GetObjective(string name) => _Objectives.GetValueOrDefault(name);
    public List<Objective> GetObjectives() => [.. _Objectives.Values];

    public int RowFromHex(int hexNumber) => hexNumber / 100;
    public int ColumnFromHex(int hexNumber) => hexNumber % 100;

    public HexCell? HexWithNumber(int hexNumber) => throw new NotImplementedException();
    public bool IsGroundHex(int hex) => throw new NotImplementedException();
    public bool IsCoastalHex(int hex) => throw new NotImplementedException();
    public bool IsHexsideProhibited(int hex1, int hex2) => throw new NotImplementedException();
    public Vector2 CenterPointFromHexNumber(int hex) => throw new NotImplementedException();
    public int AirDistance(int hex1, int hex2) => throw new NotImplementedException();
    public List<int> HexesByAirBetweenAnde(int hex1, int hex2) => throw new NotImplementedException();
    public int HexFromHexDirectionDistance(int startHex, DirectionType direction, int distance, bool flag) => throw new NotImplementedException();
    public WeatherType WeatherAtHex(int hex, bool airRadar) => throw new NotImplementedException();
    public List<int> CoastWatchersHexesForSide(SideType side) => throw new NotImplementedException();
}
