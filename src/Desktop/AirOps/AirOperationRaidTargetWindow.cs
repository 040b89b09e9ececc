namespace Zorvik;

/// <summary>A target with its hours, chances and dangers, before the strike is ordered.</summary>
public sealed class AirOperationRaidTargetWindow : SubWindowViewController;
