namespace Zorvik;

/// <summary>The settings of the program.</summary>
public sealed class SettingsViewController : BaseViewController;
