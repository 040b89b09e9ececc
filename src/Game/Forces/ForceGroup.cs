namespace Zorvik;

public class ForceGroup : UnitGroup<Force>
{
    public ForceGroup() { }

    public ForceGroup(Force[]? forces) : base(forces) { }

    public ForceGroup(List<Force>? forces) : base(forces) { }

    public static implicit operator List<Force>(ForceGroup group) => [.. group.ToList()];

    public static implicit operator ForceGroup(List<Force> forces) => new(forces);

    public ForceGroup With(Predicate<Force> predicate) => With<ForceGroup>(predicate);

    public ForceGroup Remove(Predicate<Force> predicate) => Remove<ForceGroup>(predicate);

    /// <summary>The forces of a side; all of them for <see cref="SideType.Both"/>.</summary>
    public ForceGroup Side(SideType side) => With(force => side.Includes(force.side));

    /// <summary>The forces that have an air base of their own.</summary>
    public ForceGroup CV() => With(force => force.airBase != null);

    /// <summary>
    /// A copy of each force without the ships for which the predicate fails, the last force first. The forces of the
    /// group keep their ships.
    /// </summary>
    public ForceGroup ForEachKeep(Predicate<Ship> predicate)
    {
        var copies = new ForceGroup();
        for (int i = count - 1; i >= 0; i--)
        {
            var copy = new Force(this[i]!, true);
            copy.RemoveShips(copy.GetAllShips(ship => !predicate(ship)));
            copies.Add(copy);
        }
        return copies;
    }

    public void SortByName() => ToList().Sort(CompareByName);

    /// <summary>By the names of the task forces, those without one first.</summary>
    public static int CompareByName(Force force, Force other) =>
        string.CompareOrdinal(force.taskForceName, other.taskForceName);
}
