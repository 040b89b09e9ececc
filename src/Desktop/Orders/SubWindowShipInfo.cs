namespace Zorvik;

/// <summary>Explains what the counter of a ship shows.</summary>
public sealed class SubWindowShipInfo : SubWindowViewController;
