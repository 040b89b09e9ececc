using System.Text;
using System.Xml;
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
            .Number("aot", airOpTraffic)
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

    /// <summary>Takes over what an element tells. All else stays as the ship was built, which for most ships is empty.</summary>
    public void ReadXML(XmlNode element)
    {
        observedName = element.Text("on", "observedName");
        airOpPts = element.Number("aop");
        airOpTraffic = element.Number("aot");
        SetRatioAADestroyed(element.Number("raad", "ratioAADestroyed"));
        _TorpedoAmmoSpent = element.Number("ts", "torpedoAmmoSpent");
        depthChargesSpent = element.Number("dcs", "depthChargesSpent");
        _BombHitsReceived = element.Number("bh", "bombHitsReceived");
        _ShellHitsReceived = element.Number("sh", "shellHitsReceived");
        _TorpedoHitsReceived = element.Number("th", "torpedoHitsReceived");
        observedBombHitsReceived = element.Number("obh", "observedBombHitsReceived");
        observedShellHitsReceived = element.Number("osh", "observedShellHitsReceived");
        observedTorpedoHitsReceived = element.Number("oth", "observedTorpedoHitsReceived");
        _DestroyedTurrets = element.Number("dt", "destroyedTurrets");
        propulsionDamage = element.Number("pd", "propulsionDamage");
        _CargoLoaded = element.Number("cargo", "cargoLoaded");
        destroyedElevators = element.Number("de", "destroyedElevators");
        _CriticalDamage = ReadList("cd", "criticalDamage");
        _ObservedCriticalDamage = ReadList("ocd", "observedCriticalDamage");
        _TargetedByShips = ReadList("atBySh", "targetedByShips");
        _TargetedMissedByShips = ReadList("atByShM", "targetedMissedByShips");
        _Damage = element.Flag("sunk") ? HpInitial() : element.Number("d", "damage");
        observedDamage = element.Number("od", "observedDamage");
        _HasBombarded = element.Flag("hb", "hasBombarded");
        _IsUsingFullSpeed = element.Flag("fs", "isUsingFullSpeed");
        mission = element.Member("mission", ForceMissionType.None);
        planesOnDeck = element.Flag("pod");

        foreach (var child in element.SingleChildren())
        {
            if (child.Name is "AtByAir" or "AttackedByAirUnitGroup") attackedByAirUnitGroup = AirUnitXMLParser.ReadGroup(child);
            else AirBaseBox.Read(GroundBoxes(), child);
        }

        List<string> ReadList(string name, string olderName) =>
            [.. element.Text(name, olderName).Split(Separator2, StringSplitOptions.RemoveEmptyEntries)];
    }
}

public class ShipXMLParser : XMLParser
{
    public Ship? ship;

    /// <summary>Reads into the game's own ship; otherwise into a new one, as battles' records and the log have them.</summary>
    public bool shouldReadAndWriteDataInGameData = true;

    public override bool Parse(XmlNode element)
    {
        if (element.Name is not ("S" or "Ship")) return false;

        string name = element.Text("n", "name"), shipClass = element.Text("cn", "className");
        ship = (shouldReadAndWriteDataInGameData ? GD.GetShip(name) : null)
            ?? (name != "" ? Ship.BuildShipFromName(name) : Ship.BuildShipFromClass(shipClass))
            ?? throw element.Unknown();
        if (shouldReadAndWriteDataInGameData)
        {
            if (ship._HasBeenBroughtIntoPlay) throw element.Twice();
            ship._HasBeenBroughtIntoPlay = true;
        }
        ship.ReadXML(element);
        return true;
    }
}

public class ShipsXMLParser : XMLParser
{
    public List<Ship> ships = [];
    public bool shouldReadAndWriteDataInGameData = true;

    /// <summary>Reads the ships below an element of any name, which holds nothing else.</summary>
    public override bool Parse(XmlNode element)
    {
        foreach (XmlNode child in element.ChildNodes)
        {
            var reader = new ShipXMLParser { shouldReadAndWriteDataInGameData = shouldReadAndWriteDataInGameData };
            ships.Add(reader.Parse(child) ? reader.ship! : throw child.Unknown());
        }
        return true;
    }
}
