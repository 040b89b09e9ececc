namespace Zorvik;

public class ServicingBox : AirBaseBox
{
    public int nbAirServiced;

    public ServicingBox() => MissionType = AirOpMissionType.ServicingBox;

    public ServicingBox CloneForPrediction() => throw new NotImplementedException();
}
