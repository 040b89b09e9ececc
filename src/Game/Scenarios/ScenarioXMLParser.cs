using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

public class ScenarioXMLParser : XMLParser
{
    // Older games name some scenarios as the player reads them.
    static readonly Dictionary<string, ScenarioTitle> displayTitles = new()
    {
        ["Revenge Raids"] = ScenarioTitle.RevengeRaids,
        ["Indian Ocean Raid"] = ScenarioTitle.IndianOcean,
        ["Coral Sea"] = ScenarioTitle.CoralSea,
        ["Operation FS"] = ScenarioTitle.OperationFS,
        ["Watch Tower"] = ScenarioTitle.Watchtower,
        ["Eastern Solomons"] = ScenarioTitle.EasternSolomons,
        ["Torpedo Alley"] = ScenarioTitle.TorpedoAlley,
        ["Santa Cruz"] = ScenarioTitle.SantaCruz,
        ["Operation Ke"] = ScenarioTitle.OperationKe,
        ["Bismarck Sea"] = ScenarioTitle.BismarckSea,
        ["The end of Rabaul"] = ScenarioTitle.BombingOfRabaul,
    };

    /// <summary>Null when the element names no scenario that can be played.</summary>
    public Scenario? scenario;

    public static ScenarioTitle TitleOf(string text) =>
        displayTitles.TryGetValue(text, out var title) ? title : MemberNamed(text, ScenarioTitle.Help);

    public override bool Parse(XmlNode element)
    {
        if (element.Name != "Scenario") return false;

        var title = TitleOf(element.Text("title"));
        if (title is ScenarioTitle.Help or ScenarioTitle.None) return false;

        scenario = Scenario.BuildScenario(title);
        scenario.strategicSurprise = element.Flag("strategicSurprise");
        scenario.hasBeenExtendedByOneDay = element.Flag("hasBeenExtendedByOneDay");
        scenario.aiStrategy = element.Text("aiStrategy");
        scenario.optionsAtRandom = element.Flag("optionsAtRandom");
        scenario.aiSide = element.Member("aiSide", SideType.None);
        scenario.finalResult = element.Text("finalResult");
        scenario.finalVictor = element.Member("finalVictor", SideType.None);
        scenario.aiSurpriseAttackByCVAgainstFixedAirBases.AddRange(element.Items("AISurpriseAttackByCVAgainstFixedAirBases"));
        foreach (var (key, value) in element.Entries("events"))
        {
            if (key != "" && value != "") scenario.events[key] = value;
        }
        ReadFleets(element);
        element.ReadNumbers("reserveSubmarines", scenario.reserveSubmarines);
        element.ReadNumbers("sunkSubmarines", scenario.sunkSubmarines);
        element.ReadNumbers("observedSunkSubmarines", scenario.observedSunkSubmarines);
        foreach (XmlNode child in element.ChildNodes) ReadChild(child);
        return true;
    }

    void ReadFleets(XmlNode element)
    {
        ReadFleetNumbers(element, "fleetRetirementIndex", scenario!.fleetRetirementIndex);
        ReadFleetNumbers(element, "fleetRetirementLimit", scenario.fleetRetirementLimit);

        var retire = element.Entries("fleetRetires").Select(entry => MemberNamed(entry.key, SideType.None)).ToList();
        if (!element.Flag("fleetRetires") && OlderSide(element, "fleetRetires") is var older and not SideType.None) retire.Add(older);
        foreach (var side in retire.Where(side => side != SideType.None)) scenario.fleetRetires[side] = true;
    }

    static void ReadFleetNumbers(XmlNode element, string name, Dictionary<SideType, int> numbers)
    {
        if (element.Flag(name)) element.ReadNumbers(name, numbers);
        else if (OlderSide(element, name) is var side and not SideType.None) numbers[side] = element.Number(OlderName(name, side));
    }

    // Older games have an attribute for each side. Of two, only the first was ever read.
    static SideType OlderSide(XmlNode element, string name) =>
        Array.Find([SideType.Japanese, SideType.US], side => element.Flag(OlderName(name, side)));

    static string OlderName(string name, SideType side) => name + (side == SideType.Japanese ? "_Japan" : "_US");

    void ReadChild(XmlNode child)
    {
        string name = child.Text("name");
        if (name == "") return;
        if (child.Name == "discoveredUSCarrier") scenario!.discoveredUSCarriers[name] = name;
        if (child.Name != "Option" || Option.BuildOptionFromName(name) is not { } option) return;

        option.toBeConfirmed = child.Flag("toBeConfirmed");
        scenario!.options[option.name] = option;
    }
}
