namespace Zorvik;

/// <summary>The steps of a tutorial, over the map.</summary>
public sealed class MapTutorialStepsViewController : BaseViewController;
