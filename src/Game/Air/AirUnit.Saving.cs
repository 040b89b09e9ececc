using System.Text;
using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

/// <summary>The saved element of a unit. Its type's numbers are not in it: reading builds a new unit of the type.</summary>
public abstract partial class AirUnit
{
    /// <summary>The short version leaves out the unit's mission; the event log needs no more.</summary>
    public void WriteXML(StringBuilder xml, bool shortVersion)
    {
        xml.Append("<AU ");
        WriteAttributes(xml, full: !shortVersion);
        xml.Append("/>\n");
    }

    public string ToXML(bool shortVersion) => Written(xml => WriteXML(xml, shortVersion));

    public string ToXMLWithoutHeaders(bool shortVersion) => Written(xml => WriteAttributes(xml, full: !shortVersion));

    void WriteAttributes(StringBuilder xml, bool full)
    {
        xml.Attribute("n", className).Number("ta", timeAloft).Number("eof", enduranceOfFlight);
        if (full)
        {
            xml.Number("tams", timeAloftWhenMissionStopped)
                .Number("stf", shadowedTFNumber)
                .Number("bf", battlesFoughtThisMission)
                .Number("mn", MissionNumber())
                .Flag("rm", repeatsMission)
                .Flag("wr", waitsForRepair)
                .Flag("m", moved)
                .Number("mmr", maxMissionRadius);
        }
        if (payLoad != PayLoadType.None) xml.Attribute("pl", payLoad.ShortName());
        if (full && targetPayLoad != PayLoadType.None) xml.Attribute("tpl", targetPayLoad.ShortName());
        xml.Flag("plv", isPayLoadVisible);
        if (full) xml.Flag("ooa", isOutOfA2AAmmunition).Flag("tr", isTransferring);
        xml.Flag("c", isConfused).Flag("a", isAborted).Flag("x", isDestroyed).Flag("d", isDamaged);
        if (observedDamageStatus != AirUnitDamageStatus.None) xml.Attribute("ods", observedDamageStatus);
        xml.Text("ocv", originCV);
    }

    /// <summary>Takes over what a saved element tells of the unit's mission and state.</summary>
    public void ReadXML(XmlNode element)
    {
        payLoad = ReadPayLoad("pl", "payLoad", defaultPayLoad);
        targetPayLoad = ReadPayLoad("tpl", "targetPayLoad", payLoad);
        isPayLoadVisible = element.Flag("plv", "isPayLoadVisible");
        timeAloft = element.Number("ta", "timeAloft");
        enduranceOfFlight = element.Number("eof");
        timeAloftWhenMissionStopped = element.Number("tams", "timeAloftWhenMissionStopped");
        battlesFoughtThisMission = element.Number("bf", "battlesFoughtThisMission");
        if (element.Flag("stf", "shadowedTFNumber")) shadowedTFNumber = element.Number("stf", "shadowedTFNumber");
        missionType = (AirOpMissionType)element.Number("mn", "missionNumber");
        isTransferring = element.Flag("tr", "isTransferring");
        isOutOfA2AAmmunition = element.Flag("ooa", "isOutOfA2AAmmunition");
        isAborted = element.Flag("a", "isAborted");
        isConfused = element.Flag("c", "isConfused");
        _IsDamaged = element.Flag("d", "isDamaged");
        // Not by the order, which is only for missions that can be repeated: this one may have ended since.
        repeatsMission = element.Flag("rm", "repeatMission");
        waitsForRepair = element.Flag("wr");
        moved = element.Flag("m");
        maxMissionRadius = element.Number("mmr");
        isDestroyed = element.Flag("x", "isDestroyed");
        observedDamageStatus = MemberNamed(element.Text("ods", "observedDamageStatus"), AirUnitDamageStatus.None);
        originCV = element.Text("ocv", "originCV");

        // Older games write the whole name.
        PayLoadType ReadPayLoad(string name, string olderName, PayLoadType otherwise)
        {
            string text = element.Flag(olderName) ? element.Text(olderName) : PayLoadTypeExtensions.Prefix + element.Text(name);
            return MemberNamed(text, PayLoadType.None) is not PayLoadType.None and var payLoad ? payLoad : otherwise;
        }
    }
}

public class AirUnitXMLParser : XMLParser
{
    public AirUnit? airUnit;

    public override bool Parse(XmlNode element)
    {
        if (element.Name is not ("AU" or "AirUnit")) return false;

        airUnit = AirUnit.BuildAirUnit(element.Text("n", "name")) ?? throw element.Unknown();
        airUnit.ReadXML(element);
        return true;
    }

    /// <summary>The units below an element that holds nothing else.</summary>
    public static AirUnitGroup ReadGroup(XmlNode element)
    {
        var group = new AirUnitGroup();
        var reader = new AirUnitXMLParser();
        foreach (XmlNode child in element.ChildNodes)
            group.Add(reader.Parse(child) ? reader.airUnit : throw child.Unknown());
        return group;
    }
}
