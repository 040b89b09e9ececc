namespace Zorvik;

/// <summary>Explains the marks of the map.</summary>
public sealed class SubWindowMapLegend : SubWindowViewController;
