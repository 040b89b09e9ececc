namespace Zorvik;

// What the player has ordered is still there tomorrow, however he leaves.
public sealed partial class HUDManager
{
    /// <summary>Saves while the player on this device acts, otherwise does nothing. False when it couldn't.</summary>
    public bool SaveOrders()
    {
        if (GD.shared.gameSequence is not { isPlayerActing: true } || GD.ReadOnlyMode()) return true;

        // Ships that are being regrouped are in no force that a save keeps. They go back when their window closes.
        HideAllSubWindows();
        HideCurrentWindow();
        GD.Save();
        return !GD.shared.isUnsaved;
    }

    /// <summary>On to the online game in which the opponent has played.</summary>
    public void GoToNextGame() { }
}
