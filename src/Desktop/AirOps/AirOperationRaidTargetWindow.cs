namespace Zorvik;

/// <summary>A target with its hours, chances and dangers, before the strike is ordered.</summary>
public sealed class AirOperationRaidTargetWindow : SubWindowViewController
{
    AirStrike? _AirStrike;
    AirBase? _TargetAirBase;

    public ConfirmTargetViewModeType viewType { get; private set; }

    public void SetDisplay(ConfirmTargetViewModeType mode) => viewType = mode;

    public void Set(AirStrike airStrike) => _AirStrike = airStrike;

    public void SetTarget(AirBase? airbase) => _TargetAirBase = airbase;

    public bool IsTransferMission() => _AirStrike is { isTransferMission: true };

    public bool IsLongRangeCAPMission() => viewType == ConfirmTargetViewModeType.RaidAirOpLongRangeCAP || _AirStrike is { isLongRangeCAPMission: true };

    /// <summary>The strike as it would fly on with the new target or base.</summary>
    public AirStrike GetAirStrike()
    {
        var flying = _AirStrike!;
        bool landsElsewhere = viewType == ConfirmTargetViewModeType.RaidMapReturn;
        var strike = new AirStrike
        {
            side = flying.side,
            hexNumber = flying.hexNumber,
            startAirBase = flying.startAirBase,
            returnAirBase = landsElsewhere ? _TargetAirBase : flying.returnAirBase,
            targetAirBase = _TargetAirBase,
            isReturning = landsElsewhere && flying.isReturning,
            isTransferMission = flying.isTransferMission,
            isLongRangeCAPMission = flying.isLongRangeCAPMission,
            hasAttacked = flying.hasAttacked,
            alertWhenLanded = flying.alertWhenLanded,
            targetLastKnownPosition = flying.targetLastKnownPosition,
        };
        strike.Add(flying.GetAll());
        return strike;
    }
}
