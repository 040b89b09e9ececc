namespace Zorvik;

/// <summary>The rule book.</summary>
public sealed class RulePageViewController : BaseViewController;
