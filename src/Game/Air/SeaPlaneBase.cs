using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>An anchorage for seaplanes. Tenders add to what it can maintain, damage takes away.</summary>
public partial class SeaPlaneBase : FixedAirBase
{
    /// <summary>Units that the anchorage itself services in a phase.</summary>
    public int baseMaintenanceCapacity = 2;

    /// <summary>The historical anchorage of that name; null for any other name.</summary>
    public static SeaPlaneBase? BuildSeaPlaneBase(string name)
    {
        if (!HistoricalAirBases.SeaPlane.TryGetValue(name, out var build)) return null;

        var airBase = build();
        airBase.name = name;
        return airBase;
    }

    /// <summary>Then the player gives no orders there, and the base has no counter.</summary>
    public bool IsLedByCaptains => !GD.scenario.MaySideInteractWithOwnedSeaPlanes(side);

    /// <summary>Without a counter, its airfield stands for it.</summary>
    public FixedAirBase OnMap => IsLedByCaptains && GD.LandAirBaseAtHexNumber(hexNumber, false) is { } airfield ? airfield : this;

    public string NameOnMap => OnMap.DisplayName();

    public override string NameOfScouts => IsLedByCaptains ? L.Str("Map_SeaPlanesOf", NameOnMap) : DisplayName();

    public int MaintenanceCapacity()
    {
        int tenders = 0;
        foreach (var force in GD.GetForces())
        {
            if (force.side == side && force.hexNumber == hexNumber) tenders += force.SeaPlaneTenders().Count;
        }
        return Math.Max(baseMaintenanceCapacity + tenders - damage, 0);
    }

    public int DisplayedMaintenanceCapacity() => MaintenanceCapacity();
    public override int ServicingLimit() => MaintenanceCapacity();
    public override int RaiseLimit() => MaintenanceCapacity();
    public override int LowerLimit() => MaintenanceCapacity();
    public override bool IsInoperative() => MaintenanceCapacity() < 1;

    public override int LongRangeAA() => baseMaintenanceCapacity;
    public override int ShortRangeAA() => Math.Max(5 * baseMaintenanceCapacity, 1);
    public override int FightersKeptForLongRangeCAP() => 1;
    public override bool IsAirSource() => false;
    public override void InitSearchPattern() => SetSearchPattern(DirectionType.W);

    public override bool ShouldCommitCAPWithDefendingAirUnitsAgainstAttackingAirUnits(
        AirUnitGroup defendingAirGroup, AirUnitGroup attackingAirGroup) => true;

    public override bool HasRoomForSeaPlane() => true;
    protected override int Drawbacks() => NoRefuge;

    /// <summary>The anchorage that needs the force most: much to protect, little to maintain it, and near. Null when none has units.</summary>
    public static SeaPlaneBase? FindNewSeaPlaneBaseToSupportForForce(Force force)
    {
        SeaPlaneBase? best = null;
        int highest = int.MinValue;
        foreach (var airBase in GD.ActiveSeaPlaneBases())
        {
            int units = airBase.GroundedAirUnits().count + airBase.AirborneUnits().count;
            if (units < 1 || airBase.side != force.side) continue;

            int score = units - 10 * airBase.baseMaintenanceCapacity - 5 * airBase.threatIndex
                - GD.map.AirDistance(force.hexNumber, airBase.hexNumber);
            if (force.objective != null) score -= 2 * GD.map.AirDistance(force.objective.transportHexNumber, airBase.hexNumber);
            if (score <= highest) continue;

            highest = score;
            best = airBase;
        }
        return best;
    }

    public override SeaPlaneBase? CloneForPrediction()
    {
        if (BuildSeaPlaneBase(name) is not { } clone) return null;

        CopyStateTo(clone);
        clone.baseMaintenanceCapacity = baseMaintenanceCapacity;
        return clone;
    }

    public override void WriteXML(StringBuilder xml, bool forLog)
    {
        xml.Append("<SeaPlaneBase ").Attribute(nameof(name), name);
        if (baseMaintenanceCapacity != ((SeaPlaneBase)WhenNew).baseMaintenanceCapacity)
            xml.Attribute(nameof(baseMaintenanceCapacity), baseMaintenanceCapacity);
        WriteFixedAirBase(xml, forLog);
        xml.Append("</SeaPlaneBase>\n");
    }

    protected override FixedAirBase BuildAnew() => BuildSeaPlaneBase(name) ?? new SeaPlaneBase { name = name };

    public override void ReadXML(XmlNode element)
    {
        if (element.Flag(nameof(baseMaintenanceCapacity))) baseMaintenanceCapacity = element.Number(nameof(baseMaintenanceCapacity));
        base.ReadXML(element);
    }
}
