using System.Reflection;
using System.Text.Json;

namespace Zorvik.Sheets;

/// <summary>All names that a translator may write otherwise, each with what bears it. Two ships of one name have a line each.</summary>
public static class NameSheet
{
    /// <summary>A name that a force has in one battle only. Most languages have none.</summary>
    public const string InBattle = "force in a battle";

    public static void Print(TextWriter paper)
    {
        paper.WriteLine("Name;Kind;In English");
        foreach (var (name, kind) in Names()) paper.WriteLine($"{name};{kind};{L.Name(name)}");
    }

    /// <summary>Every game is set up for it, and none is left.</summary>
    public static List<(string Name, string Kind)> Names()
    {
        L.SetLocale(LanguageType.English);
        var choice = new GameChoice([]);
        var names = new List<(string Name, string Kind)>();
        foreach (var title in Enum.GetValues<ScenarioTitle>().Where(static title => title != ScenarioTitle.None))
        {
            var scenario = choice.SetUp(title);
            if (scenario is HistoricalScenario { date: { } date }) names.Add((date, $"date of {title}"));
            names.AddRange(NamesOn(GD.map));
            names.AddRange(Force.Forces(SideType.Japanese).Select(force => ($"{title} {force.TaskForceName()}", InBattle)));
        }
        names.AddRange(NamesOnCharts().Select(static name => (name, "on the chart")));
        names.AddRange(ForceNames().Select(static name => (name, "force")));
        names.AddRange(Ship.AllShips().Values.Concat(ShipSheet.ClassesWithoutNamedShips())
            .Select(static ship => (ship.EnglishName(), ship is Submarine ? "class of submarines" : $"{ship.Class()}, {ship.side}")));
        names.AddRange(AircraftTypes.Names.Select(static name => (AirUnit.BuildAirUnit(name)!.nickName ?? "", $"aircraft, {name}")));

        GD.Clear();
        return [.. names.Where(static entry => entry.Name != "").Distinct()];
    }

    static IEnumerable<string> NamesOnCharts() =>
        from file in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "assets", "Theatres"), "names.json", SearchOption.AllDirectories)
        from name in JsonDocument.Parse(File.ReadAllBytes(file)).RootElement.EnumerateArray()
        select name.GetProperty("text").GetString()!.Replace('\n', ' ');

    static IEnumerable<string> ForceNames() => typeof(Constants).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(static field => field.Name.StartsWith("TF_", StringComparison.Ordinal)).Select(static field => $"{field.GetValue(null)}")
        .Append("Tokyo Ex.").Append(Submarine.SubmarineTFName);

    static IEnumerable<(string Name, string Kind)> NamesOn(HexGrid map) =>
    [
        .. map.GetLandAirBases().Select(static airBase => (airBase.name, "airfield")),
        .. map.GetSeaPlaneBases().Select(static airBase => (airBase.name, "seaplane base")),
        .. (map.GetObjectives() ?? []).SelectMany(static place => new[] { (place.name, "objective"), (place.transportHexName, "objective") }),
    ];
}
