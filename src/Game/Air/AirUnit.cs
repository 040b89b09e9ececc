namespace Zorvik;

public class AirUnit : GameEntity
{
    public int number;
    public bool isSeaPlane;
    public bool isDestroyed;
    public bool _IsDamaged;
    public bool isAborted;
    public PayLoadType payLoad;
    public PayLoadType targetPayLoad;
    public AirOpMissionType missionType;

    /// <summary>The ship to whose air group the unit belongs.</summary>
    public string? originCV;

    public AirUnit()
    {
        GD.shared.Register(this);
        name = GetType().Name;
        side = SideType.US;
    }

    public bool isDamaged => _IsDamaged && !isDestroyed;

    public bool isOperative => !isDestroyed && !isDamaged && !isAborted;

    public bool isOperativeWithBombOrTorpedo => throw new NotImplementedException();

    public bool hasNoMissionType => missionType == AirOpMissionType.None;

    public bool HasMissionType(AirOpMissionType mission) => missionType == mission;

    public bool HasNotMissionType(AirOpMissionType mission) => missionType != mission;

    /// <summary>A new unit of an aircraft type; null for a name of no type.</summary>
    public static AirUnit? BuildAirUnit(string typeName) => throw new NotImplementedException();

    public static AirUnitGroup BuildAirUnitQuantity(string typeName, int quantity) => throw new NotImplementedException();

    public int MissionEndurance() => throw new NotImplementedException();
}
