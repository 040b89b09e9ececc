namespace Zorvik;

public class HexCellGroup
{
    readonly List<HexCell> _Group = [];

    public HexCellGroup() { }

    public HexCellGroup(int hexNumber)
    {
        if (GD.HexWithNumber(hexNumber) is { } cell) _Group.Add(cell);
    }

    public int count => _Group.Count;

    public bool Contains(int hexNumber) => _Group.Exists(cell => cell.hexNumber == hexNumber);
}
