namespace Zorvik;

/// <summary>Stands between the menus and a game, while that is built or taken down.</summary>
public sealed class LoadingScreenViewController : BaseViewController;
