namespace Zorvik;

/// <summary>One phase after the other, until the strike has landed or is lost.</summary>
public partial class AirStrike
{
    public bool IsFromRabaul() => startAirBase?.name == "Rabaul";
    public bool ShallIncreaseTimeAloftThisPhase() => true;
    public int TimeALoft() => throw new NotImplementedException();
    public void IncreaseTimeAloft() => throw new NotImplementedException();

    public void Move() => throw new NotImplementedException();
    public void MoveLongRangeCAP() => throw new NotImplementedException();
    public void InternalOnly_MoveOneHexCloserToHexUseWeather(int hex, bool useWeather) => throw new NotImplementedException();
    public void DetermineFeintTarget() => throw new NotImplementedException();
    public void ReturnToBase() => throw new NotImplementedException();
    public void ReturnToBaseAtNight() => throw new NotImplementedException();
}
