using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>
/// The record of a battle: where it is fought, by whom, and what has come of it so far. The fight works on the record;
/// its movie keeps copies, which need nothing but themselves to be shown.
/// </summary>
public class Battle
{
    /// <summary>Fights the battle, and ends it once it has been watched. All copies share it.</summary>
    public Sequence sequence = new();

    public int hexNumber;
    public SideType attackingSide;
    public WeatherType weather = WeatherType.Clear;
    public bool isNight;

    /// <summary>A surface battle ended before its gunfire.</summary>
    public bool isOver;
    public bool isHelpDemo;

    /// <summary>Fighters on patrol for each attacking unit.</summary>
    public double ratioCAPvsAttackers;

    public SideType defendingSide => Side.Opposite(attackingSide);

    public virtual AirStrike? AirStrike => null;

    public virtual AirBase? defendingAirBase { get => null; set { } }

    public AirUnitGroup? AttackingAirUnits => AirStrike?.AirUnits;

    public bool IsA2GBattle() => this is A2GBattle;

    public bool IsA2SBattle() => this is A2SBattle;

    public bool IsSurfaceBattle() => this is SurfaceBattle;

    public bool IsSubmarineBattle() => this is SubmarineBattle;

    /// <summary>Notes the weather and the light in which the battle is fought.</summary>
    public void LookAround()
    {
        weather = GD.map.WeatherAtHex(hexNumber, false);
        isNight = GD.GameSequence().IsNight();
    }

    /// <summary>A copy for the movie. What the fight does later doesn't change it.</summary>
    public virtual Battle Clone() => CopyTo(new Battle());

    /// <summary>Writes the copy as a step of its movie. Whoever reads it takes missing attributes for their defaults.</summary>
    public virtual void WriteXML(StringBuilder xml, string step) { }

    protected StringBuilder WritePlace(StringBuilder xml) => xml
        .Append(' ')
        .Attribute(nameof(hexNumber), hexNumber)
        .Attribute(nameof(attackingSide), attackingSide)
        .Attribute(nameof(weather), weather);

    /// <summary>Takes over a step of a saved movie. Its units are copies of their own.</summary>
    public virtual void ReadXML(XmlNode element)
    {
        hexNumber = element.Number(nameof(hexNumber));
        attackingSide = element.Member(nameof(attackingSide), SideType.None);
        weather = element.Member(nameof(weather), WeatherType.Clear);
        isNight = element.Flag(nameof(isNight));
        foreach (XmlNode child in element.ChildNodes) ReadUnits(child);
    }

    protected virtual void ReadUnits(XmlNode element) { }

    protected static List<Ship> ReadShips(XmlNode element)
    {
        var reader = new ShipsXMLParser { shouldReadAndWriteDataInGameData = false };
        reader.Parse(element);
        return reader.ships;
    }

    protected static void WriteShips(StringBuilder xml, string name, List<Ship> ships, bool forBattle)
    {
        xml.Append('<').Append(name).Append(">\n");
        foreach (var ship in ships)
        {
            // The others are never written.
            ship._HasBeenBroughtIntoPlay = true;
            ship.WriteXML(xml, forLog: false, forBattle);
        }
        xml.Append("</").Append(name).Append(">\n");
    }

    protected T CopyTo<T>(T copy) where T : Battle
    {
        copy.sequence = sequence;
        copy.hexNumber = hexNumber;
        copy.attackingSide = attackingSide;
        copy.weather = weather;
        copy.isNight = isNight;
        copy.isOver = isOver;
        copy.isHelpDemo = isHelpDemo;
        return copy;
    }

    /// <summary>
    /// Copies that also tell what the enemy takes the ships for, which other copies don't need. A force that has been
    /// copied already gives its ships.
    /// </summary>
    protected static List<Ship> CopiesOf(List<Ship> ships, Force? copiedForce = null) => ships.ConvertAll(ship =>
    {
        var copy = copiedForce?.ShipWithName(ship.name) ?? ship.Clone();
        copy.observedName = ship.observedName;
        copy._ObservedCriticalDamage = [.. ship._ObservedCriticalDamage];
        copy.propulsionDamage = ship.propulsionDamage;
        return copy;
    });
}
