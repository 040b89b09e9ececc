namespace Zorvik;

/// <summary>What a target is confirmed for: a strike box, a patrol, or a strike in the air.</summary>
public enum ConfirmTargetViewModeType
{
    None,
    RaidAirOp,
    RaidAirOpStat,
    RaidAirOpLongRangeCAP,
    RaidMap,
    RaidMapReturn,
}
