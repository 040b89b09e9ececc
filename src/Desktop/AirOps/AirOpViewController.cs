namespace Zorvik;

/// <summary>The aircraft of one base or carrier, box by box.</summary>
public sealed class AirOpViewController : BaseViewController;
