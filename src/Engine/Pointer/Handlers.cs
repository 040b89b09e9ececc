namespace Zorvik.Engine;

// A component takes pointer events by implementing these. The event goes to the topmost node under the pointer, or
// to the nearest of its ancestors that has a component for it.

/// <summary>A button or a finger went down on the node.</summary>
public interface IPress
{
    void OnPress(PointerEvent e);
}

/// <summary>The button went up again. The release goes to the node that took the press, wherever the pointer is now;
/// <see cref="PointerEvent.Dragged"/> and <see cref="PointerEvent.LongPressed"/> tell what happened in between.</summary>
public interface IRelease
{
    void OnRelease(PointerEvent e);
}

/// <summary>Pressed and released on the same node, without a drag. Comes after the release, also after a long press.</summary>
public interface IClick
{
    void OnClick(PointerEvent e);
}

/// <summary>Held for <see cref="Input.LongPressSeconds"/> without a drag. The button is still down.</summary>
public interface ILongPress
{
    void OnLongPress(PointerEvent e);
}

/// <summary>The pointer came onto the node or one of its descendants. All ancestors are told, the outermost first;
/// moving on between descendants tells the node nothing.</summary>
public interface IEnter
{
    void OnEnter(PointerEvent e);
}

/// <summary>The pointer left the node and its descendants, or they vanished from under it.</summary>
public interface ILeave
{
    void OnLeave(PointerEvent e);
}

/// <summary>The pointer moved more than <see cref="Input.DragPixels"/> from where it was pressed on the node, with the primary button or a
/// finger. The others drag nothing.</summary>
public interface IDragStart
{
    void OnDragStart(PointerEvent e);
}

/// <summary>The dragging pointer moved; once a frame at most.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}

/// <summary>The drag is over: after the release, and after the drop reached the node under the pointer. What is hidden meanwhile ends its
/// drag at once and isn't dropped.</summary>
public interface IDragEnd
{
    void OnDragEnd(PointerEvent e);
}

/// <summary>Something was dragged here and let go. The dragged node itself never counts as the place of the drop.</summary>
public interface IDrop
{
    /// <summary>Whether it takes anything now. Else the drop is for what it stands on.</summary>
    bool TakesDrops => true;

    void OnDrop(PointerEvent e);
}

/// <summary>The wheel turned over the node; <see cref="PointerEvent.Wheel"/> tells how far.</summary>
public interface IWheel
{
    void OnWheel(PointerEvent e);
}
