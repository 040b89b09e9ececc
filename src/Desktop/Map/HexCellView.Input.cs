namespace Zorvik;

// How a hex answers to the pointer.
public sealed partial class HexCellView
{
    /// <summary>Whether the force whose moves are marked may sail here, into a battle or not.</summary>
    internal bool IsOpenToMoves => cell is { } own && Constants.IsOKMoveStatus(own.moveStatus);

    internal bool PromisesBattle => cell?.moveStatus == CellMoveStatusType.BattleOK;

    public void OnPointerEnter()
    {
        if (GetTop() != null) GD.mapView?.ShowDistance(hexNumber);
        if (GD.mapView is { mapSelector: { running: true, MayInspectMapPieces: true } })
        {
            GD.hud?.ShowContextualMenu(this, false);
            return;
        }

        cell?.PushSelectStatus(CellSelectStatusType.Focus);
        UpdateSelectStatus();
        ShowTooltip();
        TellSearchersSoon();
    }

    public void OnPointerExit()
    {
        cell?.RemoveSelectStatus(CellSelectStatusType.Focus);
        UpdateSelectStatus();
        HideTooltip();
    }

    /// <summary>Shows what it would mean to put a force down here, and returns the words for it.</summary>
    internal string UpdateDropStatus(Force force)
    {
        var (colour, words) = cell!.moveStatus switch
        {
            CellMoveStatusType.BattleOK => (CellSelectStatusType.Warning, L.Str("Map_Move_Battle")),
            CellMoveStatusType.MoveOK => (CellSelectStatusType.OK, HexGridView.WarningFor(force, hexNumber)),
            _ when force.hexNumber == hexNumber => (CellSelectStatusType.None, ""),
            _ => (CellSelectStatusType.Error, HexGridView.ReasonAgainst(force, hexNumber)),
        };
        if (colour != CellSelectStatusType.None) cell.PushSelectStatus(colour);
        UpdateSelectStatus();
        return words;
    }

    internal void ResetDropStatus()
    {
        foreach (var colour in (ReadOnlySpan<CellSelectStatusType>)[CellSelectStatusType.Warning, CellSelectStatusType.OK, CellSelectStatusType.Error])
            cell?.RemoveSelectStatus(colour);
        UpdateSelectStatus();
    }

    /// <summary>Shows where the force on top may sail. Who chooses a target only looks at it.</summary>
    public void UpdateNavalMoveHexes()
    {
        if (GD.mapView is { mapSelector.running: true }) return;

        if (GetTop() is MapPieceForce top && top.Get() is { } force) GD.mapView?.ShowMovesOf(force);
        else GD.mapView?.ResetAllMoveHexes();
    }
}
