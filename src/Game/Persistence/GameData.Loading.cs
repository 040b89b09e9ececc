namespace Zorvik;

partial class GameData
{
    /// <summary>Why the last game could not be loaded: the key of a sentence for the player.</summary>
    public string? loadProblem;

    public bool LoadSavedGame_1P(int slotNumber) => throw new NotImplementedException();
}
