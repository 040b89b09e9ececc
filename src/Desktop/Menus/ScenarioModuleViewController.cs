namespace Zorvik;

/// <summary>The rules that a scenario can be played with.</summary>
public sealed class ScenarioModuleViewController : SubWindowViewController;
