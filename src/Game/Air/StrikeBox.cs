namespace Zorvik;

public class StrikeBox : AirBaseBox
{
    public StrikeBox(AirBase airBase, AirOpMissionType missionType = AirOpMissionType.StrikeBox)
    {
        this.airBase = airBase;
        MissionType = missionType;
    }
}
