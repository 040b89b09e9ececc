namespace Zorvik;

/// <summary>News from the makers of the game.</summary>
public sealed class InAppMessageViewController : SubWindowViewController;
