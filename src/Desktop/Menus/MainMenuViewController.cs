namespace Zorvik;

/// <summary>The first screen.</summary>
public sealed class MainMenuViewController : BaseViewController;
