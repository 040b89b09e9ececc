namespace Zorvik;

/// <summary>Where the scouts of a search box look, and how far.</summary>
public sealed class AirOperationSearchWindow : SubWindowViewController;
