using System.Text;
using System.Xml;
using static Zorvik.Constants;
using static Zorvik.XmlExtensions;

namespace Zorvik;

partial class Scenario
{
    public string ToXML() => Written(WriteXML);

    /// <summary>What the scenario is, and what its rules remember. Its constructor knows the rest.</summary>
    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<Scenario ")
            .Attribute(nameof(title), title)
            .Flag(nameof(strategicSurprise), strategicSurprise)
            .Flag(nameof(hasBeenExtendedByOneDay), hasBeenExtendedByOneDay);
        if (GD.AISide() is not SideType.None and var computer) xml.Attribute(nameof(aiSide), computer);
        xml.Text("AISurpriseAttackByCVAgainstFixedAirBases", List(aiSurpriseAttackByCVAgainstFixedAirBases))
            .Text(nameof(events), List(events.Select(entry => entry.Key + Separator2 + entry.Value)))
            .Numbers(nameof(fleetRetirementIndex), fleetRetirementIndex)
            .Numbers(nameof(fleetRetirementLimit), fleetRetirementLimit)
            .Text(nameof(fleetRetires), Sides(fleetRetires))
            .Numbers(nameof(reserveSubmarines), reserveSubmarines)
            .Numbers(nameof(sunkSubmarines), sunkSubmarines)
            .Numbers(nameof(observedSunkSubmarines), observedSunkSubmarines)
            .Text(nameof(aiStrategy), aiStrategy)
            .Flag(nameof(optionsAtRandom), optionsAtRandom);
        if (GD.GameSequence().GameEnds()) xml.Attribute(nameof(finalResult), Result()).Attribute(nameof(finalVictor), VictoriusSide());
        foreach (var (name, sides) in Plans) xml.Text(name, Sides(sides));
        foreach (var (name, numbers) in Commitments) xml.Numbers(name, numbers);
        xml.Append(" >\n");
        foreach (var option in options.Values) option.WriteXML(xml);
        foreach (string carrier in discoveredUSCarriers.Values)
            xml.Append("<discoveredUSCarrier ").Attribute("name", carrier).Append(" />\n");
        xml.Append("</Scenario>\n");
    }

    // What the set-up has decided for the whole game

    (string name, Dictionary<SideType, bool> sides)[] Plans =>
    [
        (nameof(aILongRangeNavalInterdiction), aILongRangeNavalInterdiction),
        (nameof(aIStrategicTransportMission), aIStrategicTransportMission),
        (nameof(aINavalBombardmentMission), aINavalBombardmentMission),
        (nameof(aIDecoyCV), aIDecoyCV),
        (nameof(aiSeekAirfieldShelter), aiSeekAirfieldShelter),
        (nameof(aiStayCloserToFriendlyObjectives), aiStayCloserToFriendlyObjectives),
        (nameof(isInterdictionMission), isInterdictionMission),
    ];

    (string name, Dictionary<SideType, int> numbers)[] Commitments =>
    [
        (nameof(carrierCommitmentLimit), carrierCommitmentLimit),
        (nameof(surfaceCommitmentLimit), surfaceCommitmentLimit),
        (nameof(transportCommitmentLimit), transportCommitmentLimit),
        (nameof(carrierCommitmentIndex), carrierCommitmentIndex),
        (nameof(surfaceCommitmentIndex), surfaceCommitmentIndex),
        (nameof(transportCommitmentIndex), transportCommitmentIndex),
        (nameof(carrierComplementRatio), carrierComplementRatio),
    ];

    static string Sides(Dictionary<SideType, bool> sides) =>
        List(sides.Where(entry => entry.Value).Select(entry => entry.Key + Separator2 + "YES"));

    /// <summary>Older games leave these to <see cref="Reload"/>.</summary>
    public void ReadPlans(XmlNode element)
    {
        foreach (var (name, sides) in Plans)
        {
            var named = element.Entries(name).Select(entry => entry.key).ToHashSet();
            foreach (var side in sides.Keys.ToList()) sides[side] = named.Contains(side.ToString());
        }
        foreach (var (name, numbers) in Commitments) element.ReadNumbers(name, numbers);
    }

    // Forces and aircraft that were announced, but have yet to arrive. A force may already be in play.

    public void WriteReinforcements(StringBuilder xml)
    {
        if (reinforcementForces.Count + reinforcementAirUnitGroups.Count + reinforcementLocations.Count == 0) return;

        xml.Append("<Reinforcements>\n");
        foreach (var (name, force) in reinforcementForces)
        {
            bool isInPlay = GD.GetForce(force.number) == force;
            xml.Append("<Arrival ").Attribute(nameof(name), name);
            if (isInPlay) xml.Attribute("force", force.number);
            xml.Append(">\n");
            if (!isInPlay) force.WriteXML(xml);
            xml.Append("</Arrival>\n");
        }
        foreach (var (name, units) in reinforcementAirUnitGroups)
        {
            xml.Append("<ArrivalByAir ").Attribute(nameof(name), name).Append(">\n");
            units.WriteXML(xml, shortVersion: false);
            xml.Append("</ArrivalByAir>\n");
        }
        foreach (var (name, place) in reinforcementLocations)
            xml.Append("<Destination ").Attribute(nameof(name), name).Attribute("place", place).Append("/>\n");
        xml.Append("</Reinforcements>\n");
    }

    public void ReadReinforcements(XmlNode element)
    {
        foreach (XmlNode arrival in element.ChildNodes)
        {
            string name = arrival.Text("name");
            bool isNew = arrival.Name switch
            {
                "Arrival" => reinforcementForces.TryAdd(name, ExpectedForce(arrival)),
                "ArrivalByAir" => reinforcementAirUnitGroups.TryAdd(name, AirUnitXMLParser.ReadGroup(arrival)),
                "Destination" => reinforcementLocations.TryAdd(name, arrival.Text("place")),
                _ => throw arrival.Unknown(),
            };
            if (!isNew) throw arrival.Twice();
        }

        // Who comes under another name never comes.
        if (reinforcementLocations.Keys.FirstOrDefault(name => !reinforcementForces.ContainsKey(name) && !reinforcementAirUnitGroups.ContainsKey(name)) is { } nobody)
            throw new XmlException($"Nobody arrives as {nobody}.");
    }

    static Force ExpectedForce(XmlNode arrival)
    {
        if (arrival.Flag("force")) return GD.GetForce(arrival.Number("force")) ?? throw arrival.Unknown();

        var reader = new ForceXMLParser { isExpected = true };
        return arrival.FirstChild is { } element && reader.Parse(element) ? reader.force! : throw arrival.Unknown();
    }

    static string List(IEnumerable<string> items) => string.Concat(items.Select(item => item + Separator));
}
