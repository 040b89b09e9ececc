namespace Zorvik;

/// <summary>Explains what the counter of a task force shows.</summary>
public sealed class SubWindowForceInfo : SubWindowViewController;
