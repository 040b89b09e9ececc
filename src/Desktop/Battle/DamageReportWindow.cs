namespace Zorvik;

/// <summary>The ships of a force or a battle with their damage.</summary>
public sealed class DamageReportWindow : SubWindowViewController;
