namespace Zorvik;

/// <summary>Moves ships from one task force to another.</summary>
public sealed class OrganizeTaskForceViewController : BaseViewController;
