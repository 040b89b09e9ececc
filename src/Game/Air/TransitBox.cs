namespace Zorvik;

public class TransitBox : AirBaseBox
{
    public TransitBox(AirBase airBase)
    {
        this.airBase = airBase;
        MissionType = AirOpMissionType.None;
    }
}
