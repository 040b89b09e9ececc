using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A game without forces, to look at a theatre as its scenarios find it: weather, bases and what is fought for.</summary>
public sealed class TheatrePreview : Scenario
{
    const int DayTurn = 8, NightTurn = 17;

    /// <summary>For each theatre a month of its war, and what was fought for then.</summary>
    static readonly Dictionary<MapType, (string Month, string Period, string[] Objectives)> campaigns = new()
    {
        [MapType.SwPacific] = ("194307", TimePeriod_43, ["Port Moresby", "New Georgia"]),
        [MapType.Midway] = ("194206", TimePeriod_JanJuly42, ["Midway"]),
        [MapType.Marshall] = ("194311", TimePeriod_Late43, ["Tarawa"]),
        [MapType.Carolines] = ("194402", TimePeriod_Late43, ["Truk"]),
        [MapType.IndianOcean] = ("194204", TimePeriod_JanJuly42, ["Colombo"]),
    };

    public TheatrePreview(MapType map, bool isNight)
    {
        this.map = map;
        (YYYYMM, string period, _) = campaigns[map];
        SetTimePeriod(period);
        startTurn = isNight ? NightTurn : DayTurn;
        enforceUseOfSeaPlanes = true;
        options[ScenarioOption_Wind] = new Option_Wind();

        // The player's own choice of options stays as it is.
        optionsAtRandom = true;
    }

    public override void DetermineObjectives()
    {
        foreach (string name in campaigns[map].Objectives) GD.map.GetObjective(name)!.isActive = true;
    }

    public override void InitAirBases()
    {
        GD.map.GetLandAirBases().ForEach(airBase => airBase.isActive = true);
        GD.map.GetSeaPlaneBases().ForEach(airBase => airBase.isActive = true);
        GD.map.DetermineWindDirection();
    }
}
