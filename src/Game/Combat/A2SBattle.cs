using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>Aircraft against ships.</summary>
public class A2SBattle : AirBattle
{
    /// <summary>The base whose patrol defends the force.</summary>
    public CarrierAirBase? _DefendingAirBase;

    /// <summary>Copies have none.</summary>
    public Force? defendingForce { get; private set; }

    /// <summary>The defending ships in the order in which they are shown and attacked.</summary>
    public List<Ship> ships = [];

    public A2SBattle() => sequence = new A2SBattleSequence();

    public override AirBase? defendingAirBase
    {
        get => _DefendingAirBase;
        set => _DefendingAirBase = (CarrierAirBase?)value;
    }

    public void SetDefendingForce(Force force)
    {
        defendingForce = force;
        force.PrepareForBattle();
    }

    public SideType AttackingSide() => airStrike.side;

    public int AttackingA2SFactors() => airStrike.A2SFactors();

    public void AlertOn()
    {
        foreach (var ship in defendingForce!._Ships) ship._IsUnderDetectedAirAttack = true;
    }

    /// <summary>Also for those whom the battle has parted from the force.</summary>
    public void AlertOff()
    {
        foreach (var ship in ships) ship._IsUnderDetectedAirAttack = false;
    }

    public override int LongRangeAA() =>
        defendingForce!.LongRangeAAAgainstAirStrike(airStrike.isDetected) + defendingForce.ExternalAA();

    public override void WriteXML(StringBuilder xml, string step)
    {
        xml.Append("<A2SBattle ").Attribute(nameof(step), step).Flag(nameof(isCAPCommitted), isCAPCommitted);
        WritePlace(xml).Attribute(nameof(longRangeAA), longRangeAA).Flag(nameof(isNight), isNight);
        WriteTolls(xml).Append(" >\n");
        airStrike.WriteXML(xml, shortVersion: true);
        WriteShips(xml, "Ships", ships, forBattle: true);
        defendingAirBase?.WriteXML(xml, forLog: false);
        xml.Append("</A2SBattle>\n");
    }

    protected override void ReadUnits(XmlNode element)
    {
        base.ReadUnits(element);
        var reader = new CarrierAirBaseXMLParser();
        if (reader.Parse(element)) defendingAirBase = reader.airbase;
        if (element.Name == "Ships") ships = ReadShips(element);
    }

    public override A2SBattle Clone()
    {
        var copy = CopyAirBattleTo(new A2SBattle());
        copy.ships = CopiesOf(ships, copy._DefendingAirBase?.dummyForceForPrediction);
        return copy;
    }
}
