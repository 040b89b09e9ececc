namespace Zorvik;

/// <summary>What a list of saved games shows of one of them.</summary>
public class SavedGameSummary
{
    public int slotNumber;
    public string? nickName;
}
