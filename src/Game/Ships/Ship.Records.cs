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

    /// <summary>Empty for a ship that has not entered play, except in the log.</summary>
    public string ToXMLBody(bool forLog, bool forBattle)
    {
        if (!_HasBeenBroughtIntoPlay && !forLog) return "";

        var xml = new StringBuilder("<S ");
        xml.Append(Text("on", observedName));
        xml.Append(_Name != "" ? Attribute("n", _Name) : Attribute("cn", className));
        xml.Append(Flag("pod", forBattle && PlanesOnDeck()));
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
        // A transport starts loaded, so it also has to say that it is empty.
        bool tellsCargo = CargoCapacity() > 0 && (_CargoLoaded > 0 || this is TRS);
        return string.Concat(
            Number("aop", airOpPts),
            Number("d", _Damage),
            Number("od", observedDamage),
            Number("pd", propulsionDamage),
            Number("raad", _RatioAADestroyed),
            Number("ts", _TorpedoAmmoSpent),
            Number("dcs", depthChargesSpent),
            Number("dt", _DestroyedTurrets),
            Number("bh", _BombHitsReceived),
            Number("sh", _ShellHitsReceived),
            Number("th", _TorpedoHitsReceived),
            Number("obh", observedBombHitsReceived),
            Number("osh", observedShellHitsReceived),
            Number("oth", observedTorpedoHitsReceived),
            tellsCargo ? Attribute("cargo", _CargoLoaded) : "",
            Flag(" hb", _HasBombarded),
            Flag(" fs", _IsUsingFullSpeed),
            Text("cd", string.Join(Separator2, _CriticalDamage)),
            Text("ocd", string.Join(Separator2, _ObservedCriticalDamage)),
            Text("atBySh", EachWithSeparator(_TargetedByShips)),
            Text("atByShM", EachWithSeparator(_TargetedMissedByShips)),
            Number("de", destroyedElevators),
            mission != ForceMissionType.None ? Attribute("mission", mission) : "");
    }

    static string EachWithSeparator(List<string> names) =>
        string.Concat(names.Where(name => name != "").Select(name => name + Separator2));
}
