namespace Zorvik;

/// <summary>Who leads, or who has won, and by which points.</summary>
public sealed class VictoryViewController : BaseViewController;
