namespace Zorvik;

/// <summary>What the map shows and what it leaves out.</summary>
public sealed class MapFilterWindow : SubWindowViewController;
