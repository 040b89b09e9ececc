using System.Xml;

namespace Zorvik;

/// <summary>Finds the base that an element names, or builds a copy, and reads the element into it.</summary>
public abstract class FixedAirBaseXMLParser(string elementName) : XMLParser
{
    /// <summary>The map's base stays as it is: a battle's record and the log have bases of their own.</summary>
    public bool useCloneOfAirBase;

    /// <summary>Null for an element without a name.</summary>
    public FixedAirBase? airbase;

    /// <summary>The base that a battle's record or the log holds; null for another element.</summary>
    public static FixedAirBase? ReadCopy(XmlNode element)
    {
        FixedAirBaseXMLParser reader = element.Name == "SeaPlaneBase" ? new SeaPlaneBaseXMLParser() : new LandAirBaseXMLParser();
        reader.useCloneOfAirBase = true;
        return reader.Parse(element) ? reader.airbase : null;
    }

    protected abstract FixedAirBase? OnMap(string name);

    protected abstract FixedAirBase Build(string name);

    public override bool Parse(XmlNode element)
    {
        string name = element.Text("name");
        if (element.Name != elementName || name == "") return false;

        var onMap = OnMap(name);
        if (useCloneOfAirBase)
        {
            airbase = Build(name);
            airbase.hexNumber = onMap?.hexNumber ?? 0;
        }
        else
        {
            airbase = onMap ?? throw element.Unknown();
        }
        airbase.ReadXML(element);
        return true;
    }
}

public class LandAirBaseXMLParser() : FixedAirBaseXMLParser("LandAirBase")
{
    protected override FixedAirBase? OnMap(string name) => GD.map.GetLandAirBase(name);

    protected override FixedAirBase Build(string name) => LandAirBase.BuildLandAirbase(name);
}

public class SeaPlaneBaseXMLParser() : FixedAirBaseXMLParser("SeaPlaneBase")
{
    protected override FixedAirBase? OnMap(string name) => GD.map.GetSeaPlaneBase(name);

    protected override FixedAirBase Build(string name) => SeaPlaneBase.BuildSeaPlaneBase(name) ?? new SeaPlaneBase { name = name };
}

public class CarrierAirBaseXMLParser : XMLParser
{
    public CarrierAirBase? airbase;

    public override bool Parse(XmlNode element)
    {
        if (element.Name != "CarrierAirBase") return false;

        airbase = new CarrierAirBase();
        airbase.ReadXML(element);
        return true;
    }
}
