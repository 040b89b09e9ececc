namespace Zorvik;

public class ReadyBox : AirBaseBox
{
    public int nbTorpedoBombersLaunched;
    public int nbAirUnitsLaunched;
    public int nbAirUnitsRaised;

    public ReadyBox() => MissionType = AirOpMissionType.ReadyBox;

    public ReadyBox CloneForPrediction() => throw new NotImplementedException();
}
