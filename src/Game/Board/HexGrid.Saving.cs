using System.Text;
using System.Xml;
using static Zorvik.Constants;
using static Zorvik.XmlExtensions;

namespace Zorvik;

// What play changes on the board. All else is built anew with it.
partial class HexGrid
{
    public string ToXML() => Written(WriteXML);

    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<HexGrid ")
            .Attribute("name", mapType)
            .Text(nameof(cloudHexes), string.Join(Separator, cloudHexes ?? []))
            .Text("windDirections", string.Join(Separator, windDirection.Select(wind => wind.Key + Separator2 + wind.Value)))
            .Append(">\n");
        foreach (var airBase in landAirBases.Values.Concat<FixedAirBase>(seaPlaneBases.Values))
        {
            if (airBase.IsWorthSaving) airBase.WriteXML(xml, forLog: false);
        }
        foreach (var objective in objectives.Values)
        {
            if (objective.isActive) objective.WriteXML(xml);
        }
        xml.Append("</HexGrid>\n");
    }

    /// <summary>Takes over what a saved element tells.</summary>
    public void ReadXML(XmlNode element)
    {
        if (element.Flag(nameof(cloudHexes))) cloudHexes = [.. element.Items(nameof(cloudHexes)).Select(hex => hex.ToInt())];
        if (element.Flag("windDirections"))
        {
            windDirection = [];
            foreach (var (area, direction) in element.Entries("windDirections"))
                windDirection[area] = MemberNamed(direction, DirectionType.None);
        }

        // Of bases that have yet to open there is little to tell.
        foreach (var airBase in landAirBases.Values.Concat<FixedAirBase>(seaPlaneBases.Values)) airBase.BeginWarEmpty();
        var places = new HashSet<(string, string)>();
        foreach (XmlNode child in element.ChildNodes)
        {
            if (!places.Add((child.Name, child.Text("name")))) throw child.Twice();
            if (!ReadPlace(child)) throw child.Unknown();
        }
    }

    bool ReadPlace(XmlNode element)
    {
        if (element.Name != "Objective") return new LandAirBaseXMLParser().Parse(element) || new SeaPlaneBaseXMLParser().Parse(element);
        if (GetObjective(element.Text("name")) is not { } objective) return false;

        objective.ReadXML(element);
        return true;
    }
}
