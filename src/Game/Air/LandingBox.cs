namespace Zorvik;

public class LandingBox : AirBaseBox
{
    public LandingBox(AirBase airBase)
    {
        this.airBase = airBase;
        MissionType = AirOpMissionType.LandingBox;
    }
}
