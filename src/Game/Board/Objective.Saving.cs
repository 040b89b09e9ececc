using System.Text;
using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

partial class Objective
{
    public string ToXML() => Written(WriteXML);

    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<Objective ")
            .Attribute(nameof(name), name)
            .Attribute(nameof(priority), priority)
            .Attribute(nameof(side), side);
        if (controlledBy != SideType.None) xml.Attribute(nameof(controlledBy), controlledBy);
        xml.Numbers(nameof(unloadedTroops), unloadedTroops)
            .Numbers(nameof(maxCargoUnloadThisTurn), maxCargoUnloadThisTurn)
            .Number(nameof(remainingCombatForcesToArrive), remainingCombatForcesToArrive)
            .Number(nameof(remainingTransportForcetoArrive), remainingTransportForcetoArrive)
            .Append("/>\n");
    }

    /// <summary>Only the objectives of the scenario are saved.</summary>
    public void ReadXML(XmlNode element)
    {
        isActive = true;
        priority = element.Number(nameof(priority));
        side = element.Member(nameof(side), SideType.None);
        controlledBy = element.Member(nameof(controlledBy), SideType.None);
        element.ReadNumbers(nameof(maxCargoUnloadThisTurn), maxCargoUnloadThisTurn);
        remainingCombatForcesToArrive = element.Number(nameof(remainingCombatForcesToArrive));
        remainingTransportForcetoArrive = element.Number(nameof(remainingTransportForcetoArrive));
        if (element.Flag(nameof(unloadedTroops))) element.ReadNumbers(nameof(unloadedTroops), unloadedTroops);
        else ReadOlderTroops(element);
    }

    // Older games tell the troops of one side only.
    void ReadOlderTroops(XmlNode element)
    {
        var owner = Array.Find([SideType.Japanese, SideType.US], side => element.Flag(nameof(unloadedTroops) + side));
        if (owner != SideType.None) unloadedTroops[owner] = element.Number(nameof(unloadedTroops) + owner);
    }
}
