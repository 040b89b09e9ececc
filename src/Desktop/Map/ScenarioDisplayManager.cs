using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The colours in which hexes tell what may be done with them.</summary>
public static class ScenarioDisplayManager
{
    public static Color CellInnerColor(CellSelectStatusType status) => status switch
    {
        CellSelectStatusType.Focus => colorSelectFocus,
        CellSelectStatusType.OK => colorSelectOK,
        CellSelectStatusType.LightOK => colorSelectLightOK,
        CellSelectStatusType.Error => colorSelectError,
        CellSelectStatusType.LightError => colorSelectLightError,
        CellSelectStatusType.Warning => colorSelectWarning,
        CellSelectStatusType.LightWarning => colorSelectLightWarning,
        CellSelectStatusType.Info => colorSelectInfo,
        CellSelectStatusType.LightInfo => colorSelectLightInfo,
        _ => Colors.Clear,
    };

    /// <summary>How the result of a move is announced before it is made.</summary>
    public static CellSelectStatusType Move2SelectStatus(CellMoveStatusType status) => status switch
    {
        CellMoveStatusType.MoveOK => CellSelectStatusType.LightOK,
        CellMoveStatusType.BattleOK => CellSelectStatusType.LightWarning,
        CellMoveStatusType.MoveError or CellMoveStatusType.MoveErrorGround or CellMoveStatusType.MoveErrorProhibited
            or CellMoveStatusType.BattleError => CellSelectStatusType.LightError,
        _ => CellSelectStatusType.None,
    };
}
