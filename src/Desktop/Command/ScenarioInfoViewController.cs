namespace Zorvik;

/// <summary>The briefing: what the scenario is about and what it asks of the player.</summary>
public sealed class ScenarioInfoViewController : BaseViewController;
