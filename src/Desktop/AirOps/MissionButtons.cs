using Zorvik.Engine;

namespace Zorvik;

/// <summary>The buttons of each box.</summary>
static partial class MissionButtons
{
    /// <param name="row">Below the title of the box; without a mission, in the head of the window.</param>
    public static void AddTo(Node row, AirOpMissionType mission) { }
}
