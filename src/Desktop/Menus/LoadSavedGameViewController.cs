namespace Zorvik;

/// <summary>The saved games.</summary>
public sealed class LoadSavedGameViewController : BaseViewController;
