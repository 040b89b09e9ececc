namespace Zorvik;

public class HangarBox : AirBaseBox
{
    public HangarBox() => MissionType = AirOpMissionType.HangarBox;

    public HangarBox CloneForPrediction() => throw new NotImplementedException();
}
