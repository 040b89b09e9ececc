namespace Zorvik;

/// <summary>Another online game waits for the player.</summary>
public sealed class YourTurnToPlaySubWindow : SubWindowViewController;
