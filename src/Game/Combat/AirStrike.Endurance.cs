namespace Zorvik;

/// <summary>Whether the units reach their target and come home.</summary>
public partial class AirStrike
{
    public int CruiseSpeedInHexPerPhase() => isTransferMission ? 1 : 2;

    public int NbAirUnitsMissingEnduranceToCompleteTheMission() => NbAirUnitsMissingEnduranceToCompleteTheMissionUseFuelReserve(false);
    public int NbAirUnitsMissingEnduranceToCompleteTheMissionUseFuelReserve(bool useFuelReserve) => throw new NotImplementedException();
    public bool MissingEnduranceToCompleteTheMissionForAirUnit(AirUnit unit, bool useFuelReserve) => throw new NotImplementedException();
    public int MinimumEnduranceRequiredToCompleteTheMission() => throw new NotImplementedException();
    public int MissingEnduranceForSafeReturn() => throw new NotImplementedException();
    public int MaximumEnduranceLeftAmongNonDestroyedUnitsForAirstrike() => throw new NotImplementedException();
    public bool NightLandingForeseen() => throw new NotImplementedException();

    /// <summary>What the player should know about the strike, in his language.</summary>
    public List<string> WarningsWhenLaunchingFromStrikeBox() => throw new NotImplementedException();

    public int SafeReturnProbability() => throw new NotImplementedException();
    public string SafeReturnProbabilityString() => throw new NotImplementedException();
}
