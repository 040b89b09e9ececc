namespace Zorvik;

public abstract class AirBaseBox
{
    public AirUnitGroup AirUnits = new();
    public AirBase? airBase;
    protected AirOpMissionType MissionType;

    public AirOpMissionType missionType => MissionType;

    public int count => AirUnits.count;

    public void Add(AirUnit unit) => AirUnits.Add(unit);

    public bool Remove(AirUnit unit) => AirUnits.Remove(unit);

    public AirUnitGroup GetAll() => AirUnits;

    public AirUnitGroup GetAll(Predicate<AirUnit> predicate) => AirUnits.GetAll(predicate);

    public void DestroyUnitsCause(int numberOfUnits, string cause) => throw new NotImplementedException();

    public void DestroyAllUnits(string cause) => throw new NotImplementedException();

    public virtual string ToXML() => throw new NotImplementedException();
}
