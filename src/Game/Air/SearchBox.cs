namespace Zorvik;

public class SearchBox : AirBaseBox
{
    public SearchBox(AirBase airBase, AirOpMissionType missionType = AirOpMissionType.SearchBox)
    {
        this.airBase = airBase;
        MissionType = missionType;
    }
}
