namespace Zorvik;

/// <summary>The game behind the examples of the rule book.</summary>
public class HelpScenario : Scenario;
