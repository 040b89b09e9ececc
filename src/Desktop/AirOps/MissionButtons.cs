using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik;

/// <summary>The buttons of each box.</summary>
static class MissionButtons
{
    const float Side = 42;

    /// <param name="row">Below the title of the box; without a mission, in the head of the window.</param>
    public static void AddTo(Node row, Mission mission)
    {
        switch (mission)
        {
            case Mission.StrikeBox or Mission.StrikeBox2:
                Add<AirOperationRaidTargetButton>();
                Add<AirOperationRaidStatButton>();
                Add<AirOperationRaidDistributionButton>();
                break;
        }

        void Add<T>() where T : AirOpMissionButton, new() =>
            new Node(typeof(T).Name, row) { Size = new(Side) }.Add(new T { missionType = mission });
    }
}
