using Zorvik.Engine;

namespace Zorvik;

/// <summary>What lies at a hex, and what the player may order there.</summary>
public sealed class HUDContextMenuMap : Component
{
    /// <summary>The hex whose menu is open.</summary>
    public HexCellView? SelectedHexCell { get; private set; }

    public bool isVisible => Node.Active && SelectedHexCell != null;

    public void Show(HexCellView hexCell, bool allowSelection) => SelectedHexCell = hexCell;

    public void Hide() => SelectedHexCell = null;

    public void RefreshDetailsAir() { }

    public void RefreshDetailsSea() { }

    public bool IsMousePositionInContextMenu(bool log) => false;
}
