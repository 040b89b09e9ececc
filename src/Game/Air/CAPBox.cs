namespace Zorvik;

public class CAPBox : AirBaseBox
{
    public CAPBox(AirBase airBase)
    {
        this.airBase = airBase;
        MissionType = AirOpMissionType.CAPBox;
    }
}
