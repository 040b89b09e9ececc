namespace Zorvik;

/// <summary>The outlines of all hexes, drawn together.</summary>
public sealed class CombinedHexMesh(HexGridView map) : HexLayer(painter => map.ForEachView(view => view.PaintOutline(painter)))
{
    /// <summary>Takes the outlines as they are now.</summary>
    public void CombineHexCellViewBatches() => Redraw();
}
