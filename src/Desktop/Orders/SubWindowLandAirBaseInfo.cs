namespace Zorvik;

/// <summary>Explains what the counter of an airfield or seaplane base shows.</summary>
public sealed class SubWindowLandAirBaseInfo : SubWindowViewController;
