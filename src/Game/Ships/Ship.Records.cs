using System.Text;
using static Zorvik.Constants;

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

    /// <summary>Empty for a ship that has not entered play, except in the log.</summary>
    public string ToXMLBody(bool forLog, bool forBattle)
    {
        if (!_HasBeenBroughtIntoPlay && !forLog) return "";

        var xml = new StringBuilder("<S ");
        if (observedName != "") xml.Append(XmlExtensions.Attribute("on", observedName));
        xml.Append(_Name != "" ? XmlExtensions.Attribute("n", _Name) : XmlExtensions.Attribute("cn", className));
        if (forBattle && PlanesOnDeck()) xml.Append(XmlExtensions.Attribute("pod", "YES"));
        xml.Append(ToXMLWithoutHeaders()).Append('>');

        if (forBattle)
        {
            if (attackedByAirUnitGroup.count > 0)
                xml.Append("\n<AtByAir>\n").Append(attackedByAirUnitGroup.ToXML(true)).Append("</AtByAir>\n");
        }
        else if (!forLog)
        {
            xml.Append(unreadyBox.ToXML()).Append(hangarBox.ToXML()).Append(servicingBox.ToXML()).Append(readyBox.ToXML());
        }
        return xml.Append("</S>\n").ToString();
    }

    /// <summary>The attributes that tell the ship's state, without its name.</summary>
    public string ToXMLWithoutHeaders()
    {
        var xml = new StringBuilder();
        AppendNumber("aop", airOpPts);
        AppendNumber("d", _Damage);
        AppendNumber("od", observedDamage);
        AppendNumber("pd", propulsionDamage);
        AppendNumber("raad", _RatioAADestroyed);
        AppendNumber("ts", _TorpedoAmmoSpent);
        AppendNumber("dcs", depthChargesSpent);
        AppendNumber("dt", _DestroyedTurrets);
        AppendNumber("bh", _BombHitsReceived);
        AppendNumber("sh", _ShellHitsReceived);
        AppendNumber("th", _TorpedoHitsReceived);
        AppendNumber("obh", observedBombHitsReceived);
        AppendNumber("osh", observedShellHitsReceived);
        AppendNumber("oth", observedTorpedoHitsReceived);

        // A transport starts loaded, so it also has to say that it is empty.
        if (CargoCapacity() > 0 && (_CargoLoaded > 0 || this is TRS)) xml.Append(XmlExtensions.Attribute("cargo", _CargoLoaded));
        if (_HasBombarded) xml.Append(' ').Append(XmlExtensions.Attribute("hb", "YES"));
        if (_IsUsingFullSpeed) xml.Append(' ').Append(XmlExtensions.Attribute("fs", "YES"));
        AppendList("cd", string.Join(Separator2, _CriticalDamage));
        AppendList("ocd", string.Join(Separator2, _ObservedCriticalDamage));
        AppendList("atBySh", EachWithSeparator(_TargetedByShips));
        AppendList("atByShM", EachWithSeparator(_TargetedMissedByShips));
        AppendNumber("de", destroyedElevators);
        if (mission != ForceMissionType.None) xml.Append(XmlExtensions.Attribute("mission", mission));
        return xml.ToString();

        void AppendNumber(string attribute, int value)
        {
            if (value > 0) xml.Append(XmlExtensions.Attribute(attribute, value));
        }

        void AppendList(string attribute, string entries)
        {
            if (entries != "") xml.Append(XmlExtensions.Attribute(attribute, entries));
        }
    }

    static string EachWithSeparator(List<string> names) =>
        string.Concat(names.Where(name => name != "").Select(name => name + Separator2));
}
