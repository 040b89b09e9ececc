using System.Text;
using System.Xml;
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>An airfield. All that it can do in a phase follows from its runways, and most from those still in use.</summary>
public partial class LandAirBase : FixedAirBase
{
    public const int runwayHP = 5;

    public int runways = 1;
    public string type = AirBaseType_LightBomber;

    /// <summary>The seaplane base that goes with the airfield.</summary>
    public string? linkedSeaPlaneBaseName;

    /// <summary>Where the computer sends its aircraft first when it gives the base up. Copies share the list.</summary>
    public List<string> preferredLandAirBaseNamesToRebaseTo = [];

    /// <summary>The historical base of that name; for any other name a plain one.</summary>
    public static LandAirBase BuildLandAirbase(string name)
    {
        var airBase = HistoricalAirBases.Land.TryGetValue(name, out var build) ? build() : new LandAirBase();
        airBase.name = name;
        return airBase;
    }

    public static LandAirBase BuildLandAirbase(LandAirBase lba) => BuildLandAirbase(lba.name);

    // Runways

    public int TotalHP() => runwayHP * runways;
    public int HP() => TotalHP() - damage - DamageDueToEnemyTrooops();
    public int NumberOfOperativeRunways() => Math.Max(ConvertUtil.DivideUp(HP(), runwayHP), 0);
    public override bool IsInoperative() => NumberOfOperativeRunways() < 1;

    /// <summary>What the log tells of a field stays true when troops land later. Null for the field itself.</summary>
    int? troopsWhenCopied;

    /// <summary>Enemy troops ashore harass the field, each like a point of damage.</summary>
    public int DamageDueToEnemyTrooops() => troopsWhenCopied ??
        (GD.shared.HasMap ? GD.map.ActiveObjectiveWithLandingAt(hexNumber)?.UnloadedTroopByside(Side.Opposite(side)) ?? 0 : 0);

    // Units that may move in a phase. Craters don't hinder those who push aircraft over the grass.

    public int BaseLimitPerRunway() => 8;
    public int OptimalCapabilityToOperateAirUnitsPerPhasePerRunway() => 8;
    public override int ServicingLimit() => 8 * NumberOfOperativeRunways();
    public override int LaunchAndLandingLimit() => 8 * NumberOfOperativeRunways();
    public override int LaunchAndLandingDeckLimit() => 12 * NumberOfOperativeRunways();
    public override int RaiseLimit() => 8 * runways;
    public override int LowerLimit() => 8 * runways;

    /// <summary>With every runway out of use, units in the air come down all the same.</summary>
    public override bool UseEmergencyLanding() => runways > 0 && IsInoperative();
    public override int EmergencyLandingLimit() => 8 * runways - LaunchAndLandingDeckLimit();
    public override int EmergencyLaunchAndLandingDeckLimit() => 12 * runways;

    // Defence

    public override int LongRangeAA() => nation.HasSuperiorAA() ? runways : 1;
    public override int ShortRangeAA() => nation.HasSuperiorAA() ? 20 : 10;
    public override bool HasAirRadar() => hasAirRadar;

    /// <summary>Units stationed here, those on strikes included but for their escorts.</summary>
    public int NumberOfAirnitsBelongingToThisBase()
    {
        int units = hangarBox.count + servicingBox.count + unreadyBox.count + readyBox.count
            + capBox.count + strikeBox.count + searchBox.count + searchBox2.count;
        foreach (var strike in GD.shared.AirStrikes().Values)
        {
            if (strike.startAirBase == this && strike.returnAirBase == this) units += strike.GetAll(unit => unit is not Fighter).count;
        }
        return units;
    }

    public override bool IsAirSource() =>
        !GD.GameSequence().SafetyHourForSurfaceForce()
        && !(isHavingFuelLimits && fuelPoints <= 0)
        && !IsInoperative()
        && NumberOfAirnitsBelongingToThisBase() > 5;

    public override int FightersKeptInReserveForCAP()
    {
        int fighters = ConvertUtil.DivideUp(GroundedAirUnits().count, 6);
        if (GD.GetNonSubmarineForces().Has(force => force.side == side && force.hexNumber == hexNumber)) fighters += DiceUtil.DX(runways);
        if (ThereIsAnAirThreat()) fighters += DiceUtil.DX(runways);
        return capStrategy switch
        {
            AirBase_CAPStrategy_LRCAP => fighters + 1,
            AirBase_CAPStrategy_Escort => fighters - 1,
            _ => fighters,
        };
    }

    public override int FightersKeptForLongRangeCAP()
    {
        int forForces = FightersForForcesInReach();
        return capStrategy switch
        {
            AirBase_CAPStrategy_LRCAP => forForces + 2,
            AirBase_CAPStrategy_Escort => forForces / 2,
            _ => forForces,
        };
    }

    /// <summary>Patrols for task forces within 70 % of a patrol's endurance. The last force in the list decides.</summary>
    int FightersForForcesInReach()
    {
        var reference = AirUnit.BuildAirUnit(IsJapanese() ? nameof(A6M) : nameof(F4F))!;
        reference.payLoad = reference.targetPayLoad = PayLoadType.AirUnitPayload_CAP;
        int reach = 7 * reference.MissionEndurance();

        int fighters = 0;
        foreach (var force in GD.GetNonSubmarineForces())
        {
            if (force.side != side || 10 * GD.map.AirDistance(hexNumber, force.hexNumber) > reach) continue;
            fighters = GD.scenario.AIStrategicTransportMissionForSide(side) ? DiceUtil.DX(runways) + 2 : 1;
        }
        return fighters;
    }

    public override bool ShouldCommitCAPWithDefendingAirUnitsAgainstAttackingAirUnits(
        AirUnitGroup defendingAirGroup, AirUnitGroup attackingAirGroup) =>
        DaresToEngage(defendingAirGroup, attackingAirGroup, (4, 75), (3, 50), (2, 25));

    public override int ExpectedCAPFighters()
    {
        int fighters = base.ExpectedCAPFighters();
        if (!IsInoperative()) return fighters;

        int damageBeyondRepair = damage + DamageDueToEnemyTrooops() - TotalHP();
        return Math.Max(fighters - 5 * damageBeyondRepair - 5, 0);
    }

    protected override int Drawbacks() => 50 + (IsInoperative() ? (damage - HP()) * 100 : 0);

    public override LandAirBase CloneForPrediction()
    {
        var clone = BuildLandAirbase(this);
        CopyStateTo(clone);
        clone.numberOfCAPLaunchedThisPhase = numberOfCAPLaunchedThisPhase;
        clone.runways = runways;
        clone.troopsWhenCopied = DamageDueToEnemyTrooops();
        clone.type = type;
        clone.linkedSeaPlaneBaseName = linkedSeaPlaneBaseName;
        clone.preferredLandAirBaseNamesToRebaseTo = preferredLandAirBaseNamesToRebaseTo;
        return clone;
    }

    public override void WriteXML(StringBuilder xml, bool forLog)
    {
        xml.Append("<LandAirBase ")
            .Attribute(nameof(name), name)
            .Attribute(nameof(runways), runways)
            .Attribute(nameof(type), type)
            .Text(nameof(linkedSeaPlaneBaseName), linkedSeaPlaneBaseName);
        if (forLog) xml.Attribute(nameof(troopsWhenCopied), DamageDueToEnemyTrooops());
        WriteFixedAirBase(xml, forLog);
        xml.Append("</LandAirBase>\n");
    }

    protected override FixedAirBase BuildAnew() => BuildLandAirbase(name);

    public override void ReadXML(XmlNode element)
    {
        type = element.Text(nameof(type));
        if (type is not ("" or AirBaseType_Fighter or AirBaseType_LightBomber or AirBaseType_HeavyBomber)) throw element.Unknown();

        runways = element.Number(nameof(runways));
        linkedSeaPlaneBaseName = element.Text(nameof(linkedSeaPlaneBaseName));
        if (element.Text(nameof(troopsWhenCopied)) is { Length: > 0 }) troopsWhenCopied = element.Number(nameof(troopsWhenCopied));
        base.ReadXML(element);
    }
}
