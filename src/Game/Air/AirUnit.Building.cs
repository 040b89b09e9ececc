namespace Zorvik;

/// <summary>New units by the name of their type, copies included.</summary>
public abstract partial class AirUnit
{
    /// <summary>A new unit of the type; null for a name that is no type in the table.</summary>
    public static AirUnit? BuildAirUnit(string? name) =>
        name != null && AircraftTypes.TryGet(name, out var build) ? build() : null;

    public static AirUnit? BuildAirUnitDamaged(string? name)
    {
        var unit = BuildAirUnit(name);
        if (unit is not null) unit._IsDamaged = true;
        return unit;
    }

    public static AirUnitGroup BuildAirUnitQuantity(string? name, int quantity) => Repeat(quantity, () => BuildAirUnit(name));

    public static AirUnitGroup BuildAirUnitDamagedQuantity(string? name, int quantity) =>
        Repeat(quantity, () => BuildAirUnitDamaged(name));

    /// <summary>Squadrons as large as the type's own side makes them, and never nothing.</summary>
    public static AirUnitGroup BuildAirUnitsSquadrons(string name, double squadrons)
    {
        var sample = BuildAirUnit(name)
            ?? throw new ArgumentException($"\"{name}\" is no aircraft type.", nameof(name));

        int count = (int)Math.Round(sample.SquadronSize(sample.side) * squadrons);
        return BuildAirUnitQuantity(name, count == 0 ? 1 : count);
    }

    static AirUnitGroup Repeat(int quantity, Func<AirUnit?> build)
    {
        var group = new AirUnitGroup();
        for (int i = 0; i < quantity; i++) group.Add(build());
        return group;
    }

    public static AirUnit? BuildAirUnit(AirUnit airUnit) => BuildAirUnit(airUnit.name);

    /// <summary>A copy in the midst of its mission, for screens and predictions.</summary>
    public static AirUnit? BuildAirUnitWithAirUnit(AirUnit? airUnit)
    {
        if (airUnit is null || BuildObservedAirUnitWithAirUnit(airUnit) is not { } copy) return null;

        copy.timeAloft = airUnit.timeAloft;
        copy.timeAloftWhenMissionStopped = airUnit.timeAloftWhenMissionStopped;
        copy.enduranceOfFlight = airUnit.enduranceOfFlight;
        copy.moved = airUnit.moved;
        copy.targetPayLoad = airUnit.targetPayLoad;
        copy.isPayLoadVisible = airUnit.isPayLoadVisible;
        copy.battlesFoughtThisMission = airUnit.battlesFoughtThisMission;
        copy.isOutOfA2AAmmunition = airUnit.isOutOfA2AAmmunition;
        copy.missionSpeed = airUnit.missionSpeed;
        copy.missionType = airUnit.missionType;
        copy.maxMissionRadius = airUnit.maxMissionRadius;
        copy.repeatsMission = airUnit.repeatsMission;
        copy.shadowedTFNumber = airUnit.shadowedTFNumber;
        copy.originCV = airUnit.originCV;
        if (GD.shared.isInPredictionMode) copy.original = airUnit.original ?? airUnit;
        return copy;
    }

    /// <summary>A copy with what the enemy can see of the unit.</summary>
    public static AirUnit? BuildObservedAirUnitWithAirUnit(AirUnit airUnit)
    {
        if (BuildAirUnit(airUnit) is not { } copy) return null;

        copy.payLoad = airUnit.payLoad;
        copy.isDestroyed = airUnit.isDestroyed;
        copy._IsDamaged = airUnit.isDamaged;
        copy.isAborted = airUnit.isAborted;
        copy.isConfused = airUnit.isConfused;
        copy.observedDamageStatus = airUnit.observedDamageStatus;
        return copy;
    }
}
