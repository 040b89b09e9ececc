namespace Zorvik;

/// <summary>The turns that history might have taken.</summary>
public sealed class ScenarioOptionViewController : SubWindowViewController;
