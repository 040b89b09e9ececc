using System.Text;
using static Zorvik.Constants;
using static Zorvik.XmlExtensions;

namespace Zorvik;

/// <summary>
/// The ship as it is written: in the saved game with the aircraft aboard, in a battle's record with those that attacked
/// it, in the event log alone.
/// </summary>
partial class Ship
{
    public string ToXML() => ToXMLBody(forLog: false, forBattle: false);

    public string ToXMLForBattle() => ToXMLBody(forLog: false, forBattle: true);

    public string ToXMLForLog() => ToXMLBody(forLog: true, forBattle: false);

    public string ToXMLBody(bool forLog, bool forBattle) => Written(xml => WriteXML(xml, forLog, forBattle));

    /// <summary>Nothing for a ship that has not entered play, except in the log.</summary>
    public void WriteXML(StringBuilder xml, bool forLog, bool forBattle)
    {
        if (!_HasBeenBroughtIntoPlay && !forLog) return;

        xml.Append("<S ").Text("on", observedName);
        if (_Name != "") xml.Attribute("n", _Name);
        else xml.Attribute("cn", className);
        WriteState(xml.Flag("pod", forBattle && PlanesOnDeck()));
        xml.Append('>');

        if (forBattle)
        {
            if (attackedByAirUnitGroup.count > 0)
            {
                xml.Append("\n<AtByAir>\n");
                attackedByAirUnitGroup.WriteXML(xml, shortVersion: true);
                xml.Append("</AtByAir>\n");
            }
        }
        else if (!forLog)
        {
            unreadyBox.WriteXML(xml);
            hangarBox.WriteXML(xml);
            servicingBox.WriteXML(xml);
            readyBox.WriteXML(xml);
        }
        xml.Append("</S>\n");
    }

    /// <summary>The attributes that tell the ship's state, without its name.</summary>
    public string ToXMLWithoutHeaders() => Written(WriteState);

    void WriteState(StringBuilder xml)
    {
        xml.Number("aop", airOpPts)
            .Number("d", _Damage)
            .Number("od", observedDamage)
            .Number("pd", propulsionDamage)
            .Number("raad", _RatioAADestroyed)
            .Number("ts", _TorpedoAmmoSpent)
            .Number("dcs", depthChargesSpent)
            .Number("dt", _DestroyedTurrets)
            .Number("bh", _BombHitsReceived)
            .Number("sh", _ShellHitsReceived)
            .Number("th", _TorpedoHitsReceived)
            .Number("obh", observedBombHitsReceived)
            .Number("osh", observedShellHitsReceived)
            .Number("oth", observedTorpedoHitsReceived);

        // A transport starts loaded, so it also has to say that it is empty.
        if (CargoCapacity() > 0 && (_CargoLoaded > 0 || this is TRS)) xml.Attribute("cargo", _CargoLoaded);
        xml.Flag(" hb", _HasBombarded)
            .Flag(" fs", _IsUsingFullSpeed)
            .Text("cd", string.Join(Separator2, _CriticalDamage))
            .Text("ocd", string.Join(Separator2, _ObservedCriticalDamage))
            .Text("atBySh", EachWithSeparator(_TargetedByShips))
            .Text("atByShM", EachWithSeparator(_TargetedMissedByShips))
            .Number("de", destroyedElevators);
        if (mission != ForceMissionType.None) xml.Attribute("mission", mission);
    }

    static string EachWithSeparator(List<string> names) =>
        string.Concat(names.Where(name => name != "").Select(name => name + Separator2));
}
