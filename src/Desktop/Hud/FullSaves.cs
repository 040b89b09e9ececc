using Zorvik.Engine;

namespace Zorvik;

/// <summary>All places for saved games may be taken. No game gives way without a question.</summary>
static class FullSaves
{
    /// <param name="except">The slot of the game that is copied; 0 for a new one.</param>
    public static void AskThen(Action goOn, int except = 0)
    {
        if (FileManager.GameThatMakesRoom(except) is not { } oldest)
        {
            goOn();
            return;
        }

        string name = oldest.nickName.IsNotNullOrEmpty() ? oldest.nickName : oldest.scenario?.DisplayTitle() ?? oldest.fileName ?? "";
        GD.hud?.ShowMessage(L.Str("SavedGames_Full"), L.Str("SavedGames_Full_Text", RichText.Escape(name), oldest.slotNumber),
            goOn, static () => { }, UIGameMessageBox.GameMessageBoxIconType.Warning);
    }
}
