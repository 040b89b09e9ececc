namespace Zorvik;

/// <summary>All that has happened, as the player's side knows it.</summary>
public sealed class LogViewController : BaseViewController;
