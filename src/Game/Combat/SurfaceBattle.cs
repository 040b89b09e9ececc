using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>Two task forces within sight of each other.</summary>
public class SurfaceBattle : Battle
{
    // Copies have no forces.
    public Force? attackingForce { get; private set; }
    public Force? defendingForce { get; private set; }
    public string attackingTactic = "", defendingTactic = "";

    /// <summary>Both when neither side has surprised the other.</summary>
    public SideType sideWithSurprise = SideType.Both;

    /// <summary>By how much the surprise is greater than it had to be.</summary>
    public int surprisePointsAboveThreshold;

    /// <summary>The ships in the order in which they are shown.</summary>
    public List<Ship> attackingShips = [], defendingShips = [];

    /// <summary>In copies, the exhaustion of each force at that moment.</summary>
    public int attackingForceDesorganizationPoints, defendingForceDesorganizationPoints;

    /// <summary>What the defender has decided: "Engage" or "Evasion".</summary>
    public string closeReaction = "";

    public int damageInflictedByAttackingForce, damageInflictedByDefendingForce;
    public bool attackingSideMustRetreat, defendingSideMustRetreat, attackingVictory;

    /// <summary>The forces have parted. What is left of the battle is its record, which a loaded game no longer has.</summary>
    public bool isFought;

    public SurfaceBattle() => sequence = new SurfaceBattleSequence();

    public void SetAttackingForce(Force force)
    {
        attackingForce = force;
        attackingSide = force.side;
        force.PrepareForBattle();
    }

    public void SetDefendingForce(Force force)
    {
        defendingForce = force;
        force.PrepareForBattle();
    }

    public SideType AttackingSide() => attackingSide;

    /// <summary>Null for a side that doesn't fight here.</summary>
    public Force? ForceBySide(SideType side) =>
        defendingForce?.side == side ? defendingForce : attackingForce?.side == side ? attackingForce : null;

    /// <summary>The damage of this round counts.</summary>
    public void ApplyDamage()
    {
        defendingForce!.ApplyTempDamage();
        attackingForce!.ApplyTempDamage();
    }

    /// <summary>New lists, as the copies made so far share the old ones.</summary>
    public void ForgetWhoFired()
    {
        foreach (var ship in attackingShips.Concat(defendingShips))
        {
            ship._TargetedByShips = [];
            ship._TargetedMissedByShips = [];
        }
    }

    public override void WriteXML(StringBuilder xml, string step)
    {
        xml.Append("<SurfaceBattle ").Attribute(nameof(step), step);
        WritePlace(xml)
            .Number(nameof(attackingForceDesorganizationPoints), attackingForceDesorganizationPoints)
            .Number(nameof(defendingForceDesorganizationPoints), defendingForceDesorganizationPoints)
            .Flag(nameof(defendingSideMustRetreat), defendingSideMustRetreat)
            .Flag(nameof(attackingSideMustRetreat), attackingSideMustRetreat)
            .Flag(nameof(attackingVictory), attackingVictory);
        if (sideWithSurprise != SideType.Both) xml.Attribute(nameof(sideWithSurprise), sideWithSurprise);
        xml.Flag(nameof(isNight), isNight).Append(" >\n");
        WriteShips(xml, "AttackingShips", attackingShips, forBattle: true);
        WriteShips(xml, "DefendingShips", defendingShips, forBattle: false);
        xml.Append("</SurfaceBattle>\n");
    }

    public override void ReadXML(XmlNode element)
    {
        attackingForceDesorganizationPoints = element.Number(nameof(attackingForceDesorganizationPoints));
        defendingForceDesorganizationPoints = element.Number(nameof(defendingForceDesorganizationPoints));
        defendingSideMustRetreat = element.Flag(nameof(defendingSideMustRetreat));
        attackingSideMustRetreat = element.Flag(nameof(attackingSideMustRetreat));
        attackingVictory = element.Flag(nameof(attackingVictory));
        sideWithSurprise = element.Member(nameof(sideWithSurprise), SideType.Both);
        base.ReadXML(element);
    }

    protected override void ReadUnits(XmlNode element)
    {
        if (element.Name == "AttackingShips") attackingShips = ReadShips(element);
        if (element.Name == "DefendingShips") defendingShips = ReadShips(element);
    }

    public override SurfaceBattle Clone()
    {
        var copy = CopyTo(new SurfaceBattle());
        copy.attackingShips = CopiesOf(attackingShips);
        copy.defendingShips = CopiesOf(defendingShips);
        copy.attackingSideMustRetreat = attackingSideMustRetreat;
        copy.defendingSideMustRetreat = defendingSideMustRetreat;
        copy.attackingVictory = attackingVictory;
        copy.sideWithSurprise = sideWithSurprise;
        copy.surprisePointsAboveThreshold = surprisePointsAboveThreshold;
        return copy;
    }
}
