using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>Aircraft against an air base.</summary>
public class A2GBattle : AirBattle
{
    // Set by whoever starts the battle.
    public FixedAirBase airbase = null!;

    public A2GBattle()
    {
        sequence = new A2GBattleSequence();
        isCAPCommitted = true;
    }

    public override AirBase? defendingAirBase
    {
        get => airbase;
        set => airbase = (FixedAirBase)value!;
    }

    public SideType AttackingSide() => Side.Opposite(airbase.side);

    public int AttackingA2GFactors() => airStrike.A2GFactors();

    public override int LongRangeAA() => airbase.LongRangeAA() + airbase.ExternalAAAgainstStrike(airStrike);

    public override void WriteXML(StringBuilder xml, string step)
    {
        xml.Append("<A2GBattle ")
            .Attribute(nameof(step), step)
            .Flag(nameof(isCAPCommitted), isCAPCommitted)
            .Attribute(nameof(hexNumber), hexNumber)
            .Attribute(nameof(weather), weather)
            .Attribute(nameof(attackingSide), attackingSide)
            .Flag(nameof(isNight), isNight)
            .Number(nameof(longRangeAA), longRangeAA);
        WriteTolls(xml).Append(" >\n");
        airStrike.WriteXML(xml, shortVersion: true);
        airbase.WriteXML(xml, forLog: false);
        xml.Append("</A2GBattle>\n");
    }

    protected override void ReadUnits(XmlNode element)
    {
        base.ReadUnits(element);
        airbase = FixedAirBaseXMLParser.ReadCopy(element) ?? airbase;
    }

    public override A2GBattle Clone() => CopyAirBattleTo(new A2GBattle());
}
