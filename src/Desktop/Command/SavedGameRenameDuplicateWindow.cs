namespace Zorvik;

/// <summary>A new name for a saved game, or a copy of it.</summary>
public sealed class SavedGameRenameDuplicateWindow : SubWindowViewController;
