using static Zorvik.XmlExtensions;

namespace Zorvik;

/// <summary>The saved element of a unit. Its type's numbers are not in it: reading builds a new unit of the type.</summary>
public abstract partial class AirUnit
{
    /// <summary>The short version leaves out the unit's mission; the event log needs no more.</summary>
    public string ToXML(bool shortVersion) => $"<AU {ToXMLWithoutHeaders(shortVersion)}/>\n";

    public string ToXMLWithoutHeaders(bool shortVersion) => string.Concat(SavedAttributes(full: !shortVersion));

    IEnumerable<string> SavedAttributes(bool full)
    {
        yield return Attribute("n", className);
        yield return Number("ta", timeAloft);
        if (full)
        {
            yield return Number("tams", timeAloftWhenMissionStopped);
            yield return Number("stf", shadowedTFNumber);
            yield return Number("bf", battlesFoughtThisMission);
            yield return Number("mn", MissionNumber());
            yield return Flag("rm", repeatsMission);
        }
        if (payLoad != PayLoadType.None) yield return Attribute("pl", payLoad.ShortName());
        if (full && targetPayLoad != PayLoadType.None) yield return Attribute("tpl", targetPayLoad.ShortName());
        yield return Flag("plv", isPayLoadVisible);
        if (full)
        {
            yield return Flag("ooa", isOutOfA2AAmmunition);
            yield return Flag("tr", isTransferring);
        }
        yield return Flag("c", isConfused);
        yield return Flag("a", isAborted);
        yield return Flag("x", isDestroyed);
        yield return Flag("d", isDamaged);
        if (observedDamageStatus != AirUnitDamageStatus.None) yield return Attribute("ods", observedDamageStatus);
        yield return Text("ocv", originCV);
    }
}
