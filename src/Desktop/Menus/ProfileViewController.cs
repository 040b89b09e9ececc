namespace Zorvik;

/// <summary>The player's account.</summary>
public sealed class ProfileViewController : SubWindowViewController;
