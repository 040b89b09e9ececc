namespace Zorvik;

/// <summary>Explains what the counter of an air strike shows.</summary>
public sealed class SubWindowAirStrikeInfo : SubWindowViewController;
