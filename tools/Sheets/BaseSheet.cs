namespace Zorvik.Sheets;

/// <summary>Every airfield and anchorage as it stands in a month, map by map. With a scenario's title only its map.</summary>
static class BaseSheet
{
    public static void Print(string month, GameChoice choice, TextWriter paper)
    {
        paper.WriteLine($"# Air bases in {month}: {choice}");
        foreach (var map in Enum.GetValues<MapType>())
        {
            var scenario = choice.Build();
            if (map == MapType.Undefined || choice.Title != ScenarioTitle.None && scenario.map != map) continue;

            scenario.map = map;
            scenario.YYYYMM = month;
            GD.Clear();
            GD.shared.scenario = scenario;
            DiceUtil.Seed(choice.Seed);
            FixedAirBase.InitAirBases();
            paper.WriteLine($"\n## {map}\n");
            foreach (var land in GD.map.GetLandAirBases())
                Print(land, $"{land.runways} runways, {land.type}, linked {land.linkedSeaPlaneBaseName ?? "none"}", paper);
            foreach (var anchorage in GD.map.GetSeaPlaneBases()) Print(anchorage, $"maintains {anchorage.baseMaintenanceCapacity}", paper);
        }
    }

    static void Print(FixedAirBase airBase, string size, TextWriter paper)
    {
        string guns = airBase.shoreDefenseGuns > 0 ? $", guns {airBase.shoreDefenseGuns} of {airBase.shoredefenseCaliber}" : "";
        string fuel = airBase.isHavingFuelLimits ? $"fuel {airBase.fuelPoints}" : "fuel unlimited";
        paper.WriteLine($"- {airBase.name} \"{airBase.shortName}\" ({airBase.area}, {airBase.hexNumber}, {airBase.side}, "
            + $"{(airBase.isActive ? "active" : "inactive")}{(airBase.mayBeAbandonned ? "" : ", never abandoned")}): {size}, {fuel}, "
            + $"searches {Pattern(airBase.searchBox)} and {Pattern(airBase.searchBox2)}, radar {(airBase.HasAirRadar() ? "yes" : "no")}, "
            + $"AA {airBase.LongRangeAA()} and {airBase.ShortRangeAA()}{guns}");
        string aircraft = Aircraft(airBase.hangarBox.GetAll());
        if (aircraft != "") paper.WriteLine($"  {aircraft}");
    }

    static string Pattern(SearchBox box) => $"{box.arc}/{box.startDirection}/{box.maxRange}";

    /// <summary>In the order of their first unit; damaged ones by themselves.</summary>
    static string Aircraft(IEnumerable<AirUnit> units) => string.Join(", ", units
        .GroupBy(unit => unit.name + (unit.isDamaged ? " damaged" : ""))
        .Select(type => $"{type.Key} {type.Count()}"));
}
