namespace Zorvik;

/// <summary>Explains what the counter of an air unit shows.</summary>
public sealed class SubWindowAirUnitInfo : SubWindowViewController;
