namespace Zorvik;

/// <summary>Explains what the counter of a task force shows.</summary>
public sealed class SubWindowForceInfo : CounterInfoWindow
{
    public Force? Force { get; private set; }

    public void Set(Force force)
    {
        Force = force;
        SetTitle(GD.IsFriendlyDisplay(force) ? force.TaskForceName() : "");
    }
}
