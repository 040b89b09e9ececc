namespace Zorvik;

public class UnreadyBox : AirBaseBox
{
    public int nbAirUnitsLanded;
    public int nbAirUnitsLowered;

    public UnreadyBox() => MissionType = AirOpMissionType.UnreadyBox;

    public UnreadyBox CloneForPrediction() => throw new NotImplementedException();
}
