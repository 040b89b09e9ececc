namespace Zorvik;

/// <summary>The scenarios, one of which begins.</summary>
public sealed class HistoricalScenariosViewController : BaseViewController;
