namespace Zorvik;

public class ASWBox : AirBaseBox
{
    public ASWBox(AirBase airBase)
    {
        this.airBase = airBase;
        MissionType = AirOpMissionType.ASWBox;
    }
}
