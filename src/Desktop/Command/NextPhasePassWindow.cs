namespace Zorvik;

/// <summary>How many hours pass at once.</summary>
public sealed class NextPhasePassWindow : SubWindowViewController;
