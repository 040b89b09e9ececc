using System.Xml;

namespace Zorvik.WholeGames;

/// <summary>The units that a saved game tells of: ships and bases by name, all else by number.</summary>
public static class UnitCount
{
    /// <summary>What the second game lacks of the first; empty for nothing.</summary>
    public static string Missing(Dictionary<string, int> before, Dictionary<string, int> after) =>
        string.Join(", ", before.Where(unit => after.GetValueOrDefault(unit.Key) < unit.Value).Select(unit => $"{unit.Value - after.GetValueOrDefault(unit.Key)} {unit.Key}"));

    public static Dictionary<string, int> Of(string game)
    {
        BattleMovie.TakeFrom(ref game);
        var root = XMLParser.RootOf(new StringReader(game));
        return root.ChildNodes.Cast<XmlNode>().Where(part => part.Name != "Logs").SelectMany(Units).CountBy(unit => unit).ToDictionary();
    }

    static IEnumerable<string> Units(XmlNode element)
    {
        string? unit = element.Name switch
        {
            "AU" when !element.Flag("x") && element.ParentNode!.Name != "ObservedAirUnits" => "aircraft",
            "S" when element.ParentNode!.Name == "F" && !element.Flag("sunk") => element.Flag("n") ? element.Text("n") : "submarines",
            "F" => "forces",
            "LandAirBase" or "SeaPlaneBase" when element.Flag("isActive") => element.Text("name"),
            _ => null,
        };
        return element.ChildNodes.Cast<XmlNode>().SelectMany(Units).Concat(unit == null ? [] : [unit]);
    }
}
