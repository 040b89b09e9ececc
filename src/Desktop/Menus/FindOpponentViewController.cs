namespace Zorvik;

/// <summary>Whom an online game is played against.</summary>
public sealed class FindOpponentViewController : SubWindowViewController;
