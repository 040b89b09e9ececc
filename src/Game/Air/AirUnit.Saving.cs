using System.Text;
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
        xml.Attribute("n", className).Number("ta", timeAloft);
        if (full)
        {
            xml.Number("tams", timeAloftWhenMissionStopped)
                .Number("stf", shadowedTFNumber)
                .Number("bf", battlesFoughtThisMission)
                .Number("mn", MissionNumber())
                .Flag("rm", repeatsMission);
        }
        if (payLoad != PayLoadType.None) xml.Attribute("pl", payLoad.ShortName());
        if (full && targetPayLoad != PayLoadType.None) xml.Attribute("tpl", targetPayLoad.ShortName());
        xml.Flag("plv", isPayLoadVisible);
        if (full) xml.Flag("ooa", isOutOfA2AAmmunition).Flag("tr", isTransferring);
        xml.Flag("c", isConfused).Flag("a", isAborted).Flag("x", isDestroyed).Flag("d", isDamaged);
        if (observedDamageStatus != AirUnitDamageStatus.None) xml.Attribute("ods", observedDamageStatus);
        xml.Text("ocv", originCV);
    }
}
