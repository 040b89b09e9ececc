namespace Zorvik;

/// <summary>One line of a scenario's victory tally.</summary>
public class VictoryItem
{
    public virtual bool IsApplicable(SideType side) => true;
    public virtual double Score(SideType side) => 0;
    public virtual string Description() => "";
    public virtual string Title() => "";
}

/// <summary>Scores the capture of a place on the map.</summary>
public abstract class VictoryItem_Objective : VictoryItem
{
    public virtual int VPForControl() => 10;

    /// <summary>The troops that must be landed to capture it.</summary>
    public virtual int CaptureThreshold() => 10;
    public abstract string ObjectiveName();
}
