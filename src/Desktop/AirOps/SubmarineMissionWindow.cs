namespace Zorvik;

/// <summary>What the submarines hunt.</summary>
public sealed class SubmarineMissionWindow : SubWindowViewController;
