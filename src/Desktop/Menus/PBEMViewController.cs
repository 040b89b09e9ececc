namespace Zorvik;

/// <summary>The opponent of a game by e-mail.</summary>
public sealed class PBEMViewController : SubWindowViewController;
