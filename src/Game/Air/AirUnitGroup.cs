using System.Collections;

namespace Zorvik;

public class AirUnitGroup : GameEntity, IEnumerable<AirUnit>
{
    readonly List<AirUnit> _Units = [];

    public int count => _Units.Count;

    public AirUnit? this[int index] => index >= 0 && index < count ? _Units[index] : null;

    public void Add(AirUnit? airUnit)
    {
        if (airUnit != null) _Units.Add(airUnit);
    }

    public void Add(AirUnitGroup? airUnits)
    {
        if (airUnits != null) _Units.AddRange(airUnits._Units);
    }

    public bool Remove(AirUnit airUnit) => _Units.Remove(airUnit);

    public bool Contains(AirUnit airUnit) => _Units.Contains(airUnit);

    public AirUnitGroup GetAll(Predicate<AirUnit> predicate)
    {
        var group = new AirUnitGroup();
        group._Units.AddRange(_Units.FindAll(predicate));
        return group;
    }

    public AirUnitGroup Clone() => throw new NotImplementedException();

    public string ToXML(bool shortVersion) => throw new NotImplementedException();

    public AirUnitGroup UnitsWithoutMissionNumber(AirOpMissionType missionNumber) => throw new NotImplementedException();

    public IEnumerator<AirUnit> GetEnumerator() => _Units.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
