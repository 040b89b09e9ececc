using Zorvik.Engine;

namespace Zorvik;

/// <summary>The aircraft that the player drags from one box to another. What they came from is known until the next drag.</summary>
public sealed class AirOperationDraggedItem : UIDraggedItem<AirUnitGroup>, IDraggedAirUnits
{
    public AirOperationBoxPanel? panelFrom { get; private set; }
    public AirOperationBoxPanel? panelTo { get; private set; }

    /// <summary>Whether a drop still counts.</summary>
    public bool isActive { get; private set; }

    internal static void Furnish(AirOperationDraggedItem item)
    {
        item.Node.Size = new(AirOperationBoxPanel.CounterSize);
        var counter = PM.Get<MapPieceUI<AirUnitGroup>>(item.Node)!;
        counter.Node.Fill();
        item.Node.Add<DragGhost>();
    }

    /// <summary>Also for aircraft that leave their box without a drag.</summary>
    public override void Set(AirUnitGroup entity)
    {
        panelTo = null;
        base.Set(entity);
    }

    public void Set(AirUnitGroup group, AirOperationBoxPanel? boxFrom)
    {
        (panelFrom, panelTo, isActive) = (boxFrom, null, true);
        Set(group);
    }

    public override void Set(MapPieceUI<AirUnitGroup>? mapPiece, bool duplicate)
    {
        (panelFrom, panelTo, isActive) = (mapPiece?.Node.FindUp<AirOperationBoxPanel>(), null, true);
        base.Set(mapPiece, duplicate);
    }

    public void DropTo(AirOperationBoxPanel boxTo) => panelTo = boxTo;

    public override void EndDrag(PointerEvent? e = null)
    {
        isActive = false;
        base.EndDrag(e);
    }

    public void Reset() => isActive = false;

    void IDraggedAirUnits.Set(ICounterView<AirUnitGroup> mapPiece, bool duplicate) => Set((MapPieceUI<AirUnitGroup>)mapPiece, duplicate);

    void IDraggedAirUnits.Set(AirUnitGroup group, Component? boxFrom) => Set(group, boxFrom as AirOperationBoxPanel);

    void IDraggedAirUnits.EndDrag() => EndDrag();
}
