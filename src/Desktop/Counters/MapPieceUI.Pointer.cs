using Zorvik.Engine;

namespace Zorvik;

// What the player does with a counter in a window. On the map, the map alone decides that: there the pointer goes through the counter.
public abstract partial class MapPieceUI<T> : IClick, ILongPress, IDragStart, IDrag, IDragEnd, IDrop, IEnter, ILeave
{
    /// <summary>What the holder of a counter does with it.</summary>
    public Action<PointerEvent>? onPointerUp, onBeginDragCallback, onDragCallback, onEndDragCallback, onDropCallback, onPointerEnterCallback,
        onPointerExitCallback, onRightClickCallback;

    /// <summary>Whether it belongs to no game: a click on it gives no order and chooses no target. It can be explained.</summary>
    public bool IsExample { get; set; }

    protected override void OnShow()
    {
        if (HexCellView() != null) Node.PassPointer = true;
    }

    protected override void OnDestroy()
    {
        Entity = null;
        onPointerUp = onBeginDragCallback = onDragCallback = onEndDragCallback = onDropCallback = onPointerEnterCallback =
            onPointerExitCallback = onRightClickCallback = null;
    }

    protected virtual void OnLeftClick() { }

    /// <summary>Explains the counter. The map asks for it without an event.</summary>
    public virtual void OnRightClick(PointerEvent? e = null) => onRightClickCallback?.Invoke(e ?? new());

    public void OnClick(PointerEvent e)
    {
        // Who has held it long enough to ask about it wants nothing else.
        if (!interactable || e.LongPressed) return;

        var selection = GE.GetOrCreate<SelectedMapPieceGameEvent>();
        selection.SetRightClick(e.Button == 1);
        if (e.Button == 1)
        {
            OnRightClick(e);
            return;
        }

        if (IsExample) return;

        selection.SetCurrentOnUI(Node);
        // It may be the target that an order asks for, unless a window asks something else meanwhile.
        if (GD.hud?.CurrentSubWindow() == null) GD.mapView?.mapSelector.SetSelected(Node);
        OnLeftClick();
        onPointerUp?.Invoke(e);
    }

    public void OnLongPress(PointerEvent e)
    {
        if (interactable) OnRightClick(e);
    }

    public void OnEnter(PointerEvent e)
    {
        if (!interactable) return;

        GE.GetOrCreate<SelectedMapPieceGameEvent>().SetCurrentOnUI(Node);
        onPointerEnterCallback?.Invoke(e);
    }

    public void OnLeave(PointerEvent e) => Tell(onPointerExitCallback, e);

    public void OnDragStart(PointerEvent e)
    {
        // In a list that gives no counters away, it is the list that the player drags.
        if (onBeginDragCallback == null && Node.FindUp<ScrollView>() is { } list) e.Dragged = list.Node;
        else Tell(onBeginDragCallback, e);
    }

    public void OnDrag(PointerEvent e) => Tell(onDragCallback, e);

    public void OnDragEnd(PointerEvent e) => Tell(onEndDragCallback, e);

    public bool TakesDrops => onDropCallback != null;

    public void OnDrop(PointerEvent e) => Tell(onDropCallback, e);

    void Tell(Action<PointerEvent>? callback, PointerEvent e)
    {
        if (interactable) callback?.Invoke(e);
    }
}
