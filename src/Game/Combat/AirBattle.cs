using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>An air strike against whatever defends its target.</summary>
public abstract class AirBattle : Battle
{
    // Set by whoever starts the battle.
    public AirStrike airStrike = null!;

    /// <summary>The defender's patrol engages.</summary>
    public bool isCAPCommitted;

    /// <summary>All that flew for the defender at the first shot. Those whose last deck goes down look for another base at once.</summary>
    public AirUnitGroup defenders { get; private set; } = new();

    /// <summary>The patrol was led onto the strike a second time before the bombs fell.</summary>
    public bool secondRoundCAPOccured;

    /// <summary>The long-range anti-aircraft fire that met the strike.</summary>
    public int longRangeAA;

    /// <summary>What the defenders have done to the strike, and what they believe they have.</summary>
    public DefendersToll toll, claimedToll;

    /// <summary>Of each unit that was hit, whether guns were the last to do so.</summary>
    readonly Dictionary<AirUnit, bool> hits = [];

    public override AirStrike? AirStrike => airStrike;

    public override void ReadXML(XmlNode element)
    {
        isCAPCommitted = element.Flag(nameof(isCAPCommitted));
        longRangeAA = element.Number(nameof(longRangeAA));
        toll = DefendersToll.Read(element, nameof(toll));
        claimedToll = DefendersToll.Read(element, nameof(claimedToll));
        base.ReadXML(element);
    }

    protected StringBuilder WriteTolls(StringBuilder xml)
    {
        toll.Write(xml, nameof(toll));
        claimedToll.Write(xml, nameof(claimedToll));
        return xml;
    }

    protected override void ReadUnits(XmlNode element)
    {
        var reader = new AirStrikeXMLParser();
        if (reader.Parse(element)) airStrike = reader.airstrike!;
    }

    // The course of the fight

    /// <summary>Before the first shot: who can see what, and whether the patrol dares to engage.</summary>
    public void TakePositions()
    {
        LookAround();
        longRangeAA = LongRangeAA();
        defenders = defendingAirBase!.CAPUnitsOverTheBaseIncludingDestroyedUnits(true);
        isCAPCommitted = defendingAirBase.ShouldCommitCAPWithDefendingAirUnitsAgainstAttackingAirUnits(Patrol(), airStrike.AirUnits);
    }

    /// <summary>All that fly for the defender and can still fight.</summary>
    public AirUnitGroup Patrol() => defendingAirBase!.CAPUnitsOverTheBaseIncludingDestroyedUnits(false);

    /// <summary>Whether the strike is the first that the defender hears of. He may have taken it for a part of the raid that he has been warned of.</summary>
    public bool HasComeUnwarned(SideType defender)
    {
        const int Phases = 6;
        bool wasWarned = LogEventManager.IsFromLast(Phases, GD.logEventManager.Last<USWarningLogEvent>(warning => warning.side == defender));
        return !airStrike.isDetected && airStrike.side != defender && !wasWarned;
    }

    /// <summary>
    /// The patrol meets the strike on its way in, then the guns do. A patrol that tells friend from foe may be led back in
    /// between.
    /// </summary>
    public void MeetDefenders(int iffRate)
    {
        CAPResult(true);
        int chance = iffRate - (airStrike.CoordinatedAttack() ? 5 : 0) - (airStrike.isDetected ? 0 : 20);
        if (DiceUtil.D100() <= chance)
        {
            CAPResult(false);
            secondRoundCAPOccured = true;
            if (isCAPCommitted && Patrol().Has(static unit => !unit.isDestroyed)) GD.AddLogEvent(new CAPVectoringLogEvent { side = defendingSide });
        }
        AAResult();
    }

    /// <summary>Has the defenders fire, and remembers whom they hit.</summary>
    public void Fire(bool isByGuns, Action fire)
    {
        var before = airStrike.AirUnits.ToList().ConvertAll(static unit => (unit, unit.Harm));
        fire();
        foreach (var (unit, harm) in before)
            if (unit.Harm != harm) hits[unit] = isByGuns;
        (toll, claimedToll) = (DefendersToll.Of(hits, static unit => unit.Harm.Real), DefendersToll.Of(hits, static unit => unit.Harm.Claimed));
    }

    /// <summary>A patrol that was not led back waits for the strike on its way out.</summary>
    public void MeetPatrolOnTheWayOut()
    {
        if (isCAPCommitted && !secondRoundCAPOccured) CAPResult(true);
    }

    /// <summary>Whoever has lost his formation flies home.</summary>
    public void BreakOff()
    {
        foreach (var unit in airStrike.AirUnits)
        {
            unit.isAborted |= unit.isConfused;
            unit.isConfused = false;
        }
    }

    /// <summary>The long-range patrols that other bases have sent here.</summary>
    public List<AirStrike> LongRangePatrols()
    {
        string protectedBase = defendingAirBase!.name;
        return GD.AirStrikesAtHexNumber(hexNumber).FindAll(patrol =>
            patrol.isLongRangeCAPMission && patrol.side == defendingSide && patrol.targetAirBase?.name == protectedBase);
    }

    public void RearmPatrol(AirUnitGroup patrol)
    {
        if (!isCAPCommitted) return;

        foreach (var unit in patrol)
        {
            unit.CheckAmmuntionAfterBattle(this);
            unit.observedDamageStatus = AirUnitDamageStatus.None;
        }
    }

    public void SendStrikeHome()
    {
        airStrike.ReturnToBase();
        foreach (var unit in airStrike.AirUnits)
        {
            unit.CheckAmmuntionAfterBattle(this);
            unit.isOutOfA2AAmmunition = true;
        }
    }

    /// <summary>Shows the defender the attackers as he sees them. By now he knows what they carry.</summary>
    public void UpdateObservedAttackingAirUnits(bool ignoreDestroyedUnits)
    {
        airStrike._ObservedAirUnitsByTheEnemy = airStrike.AirUnits.ObservedClone(ignoreDestroyedUnits);
        airStrike.RevealPayLoad();
    }

    /// <summary>The patrol meets the strike, or only those that can still fight.</summary>
    public void CAPResult(bool takeAllAttackers)
    {
        var attackers = takeAllAttackers ? airStrike.AirUnits : airStrike.AirUnits.OperativeUnits();
        var defenders = Patrol();
        if (attackers.count > 0) ratioCAPvsAttackers = (double)defenders.count / attackers.count;
        if (isCAPCommitted) Fire(isByGuns: false, () => CAP.ResolveAirBattleBetweenAndInBattle(attackers, defenders, this));
    }

    public void AAResult() =>
        Fire(isByGuns: true, () => AA.UnitsEliminatedByAAAaValueLongRangeAAIsRevengeKillAgainstTorpedoPlanes(this, LongRangeAA(), true, false));

    /// <summary>The long-range anti-aircraft fire of all who defend the hex, as it is now.</summary>
    public abstract int LongRangeAA();

    protected T CopyAirBattleTo<T>(T copy) where T : AirBattle
    {
        CopyTo(copy);
        copy.isCAPCommitted = isCAPCommitted;
        copy.secondRoundCAPOccured = secondRoundCAPOccured;
        copy.longRangeAA = longRangeAA;
        (copy.toll, copy.claimedToll) = (toll, claimedToll);
        copy.airStrike = airStrike.CloneWithAirUnits();
        copy.defendingAirBase = defendingAirBase?.CloneForPrediction();
        return copy;
    }
}
