using Zorvik.Engine;

namespace Zorvik;

/// <summary>A button for the mission of a box. It stands below the title of the box.</summary>
public abstract class AirOpMissionButton : Component
{
    public AirOpMissionType missionType;

    /// <summary>The box has changed.</summary>
    public virtual void UpdateView() { }
}
