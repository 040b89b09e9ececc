using System.Collections;

namespace Zorvik;

/// <summary>
/// Cells in order. A list handed in may hold gaps, as the neighbours of an edge hex do; no operation trips over them.
/// </summary>
public sealed class HexCellGroup : IEnumerable<HexCell>
{
    readonly List<HexCell> cells;

    public HexCellGroup() => cells = [];

    public HexCellGroup(HexCell cell) => cells = [cell];

    /// <summary>The cell of that number on the map being played, if it has one.</summary>
    public HexCellGroup(int hexNumber) : this() => Add(hexNumber);

    /// <summary>Takes over the list itself: what the group adds or removes, its former owner sees too.</summary>
    public HexCellGroup(List<HexCell>? cells) => this.cells = cells ?? [];

    public HexCellGroup(HexCellGroup other) : this()
    {
        foreach (var cell in other.cells) Add(cell);
    }

    public static implicit operator HexCellGroup(List<HexCell>? cells) => new(cells);

    public int count => cells.Count;

    public HexCell? this[int index] => index >= 0 && index < cells.Count ? cells[index] : null;

    public void Add(HexCell? cell)
    {
        if (cell != null && !cells.Contains(cell)) cells.Add(cell);
    }

    public void Add(int hexNumber) => Add(GD.HexWithNumber(hexNumber));

    public void Add(List<int> hexNumbers)
    {
        foreach (int hexNumber in hexNumbers) Add(hexNumber);
    }

    /// <summary>Appends the list as it is, repetitions and gaps included.</summary>
    public void Add(List<HexCell> added) => cells.AddRange(added);

    public void Remove(HexCell? cell)
    {
        if (cell != null) cells.Remove(cell);
    }

    public void Remove(int index)
    {
        if (index >= 0 && index < cells.Count) cells.RemoveAt(index);
    }

    public void Clear() => cells.Clear();

    public void RemoveGround() => cells.RemoveAll(cell => cell != null && cell.HasStatus(CellStatusType.Ground));

    /// <summary>Removes the cells whose side towards the given one is closed.</summary>
    public void RemoveProhibited(HexCell withCell) => cells.RemoveAll(cell => cell != null && cell.IsProhibited(withCell));

    public bool Contains(HexCell? cell) => cell != null && cells.Contains(cell);

    public bool Contains(int hexNumber) => Contains(GD.HexWithNumber(hexNumber));

    public List<int> GetHexNumbers() => cells.ConvertAll(cell => cell?.hexNumber ?? 0);

    public IEnumerator<HexCell> GetEnumerator() => cells.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
