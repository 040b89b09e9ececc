using System.Collections;

namespace Zorvik;

/// <summary>
/// An ordered set of units, as rules hand them to each other. Groups made from a list, and lists made from a group,
/// are copies; filters give new groups.
/// </summary>
public class UnitGroup<TGameEntity> : IEnumerable<TGameEntity> where TGameEntity : GameEntity
{
    readonly List<TGameEntity> _Units;

    public UnitGroup() => _Units = [];

    public UnitGroup(TGameEntity[]? units) => _Units = [.. units ?? []];

    public UnitGroup(List<TGameEntity>? units) => _Units = [.. units ?? []];

    /// <summary>Null for an index outside the group.</summary>
    public TGameEntity? this[int index] => index >= 0 && index < _Units.Count ? _Units[index] : null;

    public int count => _Units.Count;

    public int Count => count;

    public static implicit operator List<TGameEntity>(UnitGroup<TGameEntity> group) => [.. group._Units];

    public static implicit operator UnitGroup<TGameEntity>(List<TGameEntity> units) => new(units);

    /// <summary>The group's own list: what changes it changes the group.</summary>
    public List<TGameEntity> ToList() => _Units;

    public TGameEntity? RandomItem() => DiceUtil.RandomItemFromCollection(_Units);

    public void Add(TGameEntity unit) => _Units.Add(unit);

    public void Add(UnitGroup<TGameEntity> group) => _Units.AddRange(group._Units);

    public void Remove(TGameEntity unit)
    {
        int position = _Units.FindIndex(other => ReferenceEquals(other, unit));
        if (position >= 0) _Units.RemoveAt(position);
    }

    public void Clear() => _Units.Clear();

    public bool Has(Predicate<TGameEntity> predicate) => _Units.Exists(predicate);

    public bool Contains(TGameEntity unit) => _Units.Exists(other => ReferenceEquals(other, unit));

    /// <summary>A new group of the units for which the predicate holds.</summary>
    public TUnitGroup With<TUnitGroup>(Predicate<TGameEntity> predicate) where TUnitGroup : UnitGroup<TGameEntity>, new()
    {
        var group = new TUnitGroup();
        group._Units.AddRange(_Units.FindAll(predicate));
        return group;
    }

    /// <summary>Takes the units for which the predicate holds out of this very group.</summary>
    public TUnitGroup Remove<TUnitGroup>(Predicate<TGameEntity> predicate) where TUnitGroup : UnitGroup<TGameEntity>
    {
        for (int i = _Units.Count - 1; i >= 0; i--)
            if (predicate(_Units[i]))
                _Units.RemoveAt(i);
        return (TUnitGroup)this;
    }

    public void Shuffle() => _Units.Shuffle();

    public List<TGameEntity>.Enumerator GetEnumerator() => _Units.GetEnumerator();

    IEnumerator<TGameEntity> IEnumerable<TGameEntity>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
