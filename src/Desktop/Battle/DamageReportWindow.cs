namespace Zorvik;

/// <summary>The ships of a force or a battle with their damage.</summary>
public sealed class DamageReportWindow : SubWindowViewController
{
    public List<Ship> Ships { get; private set; } = [];

    public DamageReportModeType Mode { get; private set; } = DamageReportModeType.TaskForce;

    public void SetMode(DamageReportModeType mode) => Mode = mode;

    public void Set(Force force) => Ships = force.GetShips();
}
