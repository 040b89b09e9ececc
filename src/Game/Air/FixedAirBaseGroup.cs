namespace Zorvik;

public class FixedAirBaseGroup : UnitGroup<FixedAirBase>
{
    public FixedAirBaseGroup() { }

    public FixedAirBaseGroup(FixedAirBase[]? bases) : base(bases) { }

    public FixedAirBaseGroup(FixedAirBaseGroup? bases) : base(bases?.ToList()) { }

    public static implicit operator List<FixedAirBase>?(FixedAirBaseGroup? group) => group == null ? null : [.. group.ToList()];

    public static implicit operator FixedAirBaseGroup(List<FixedAirBase>? bases) => new(bases?.ToArray());

    public FixedAirBaseGroup With(Predicate<FixedAirBase> predicate) => With<FixedAirBaseGroup>(predicate);

    public FixedAirBaseGroup Remove(Predicate<FixedAirBase> predicate) => Remove<FixedAirBaseGroup>(predicate);

    /// <summary>The bases of a side; all of them for <see cref="SideType.Both"/>.</summary>
    public FixedAirBaseGroup Side(SideType side) => With(airBase => side.Includes(airBase.side));

    public FixedAirBaseGroup Active(bool state) => With(airBase => airBase.isActive == state);

    public void SortByColumnNumberDesc() => ToList().Sort(CompareByColumnNumberDesc);

    /// <summary>From west to east: the higher column first, and in one column the higher row.</summary>
    public static int CompareByColumnNumberDesc(FixedAirBase airBase, FixedAirBase other)
    {
        int byColumn = GD.map.ColumnFromHex(other.hexNumber).CompareTo(GD.map.ColumnFromHex(airBase.hexNumber));
        return byColumn != 0 ? byColumn : GD.map.RowFromHex(other.hexNumber).CompareTo(GD.map.RowFromHex(airBase.hexNumber));
    }
}
