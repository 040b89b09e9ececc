namespace Zorvik;

/// <summary>One hex of the board.</summary>
public class HexCell(int hexNumber)
{
    public int hexNumber = hexNumber;
    CellStatusType _Status;

    public void AddStatus(CellStatusType status) => _Status |= status;

    public bool HasStatus(CellStatusType status) => (_Status & status) == status;
}
