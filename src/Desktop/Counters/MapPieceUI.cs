using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A counter, on the map as in a window. It follows nothing by itself: who shows it sets it again when its unit has changed.</summary>
public abstract class MapPieceUI<T> : Component, ICounterView<T>, IDraw, IClick, ILongPress, IDragStart, IDrag, IDragEnd, IDrop, IEnter, ILeave
    where T : GameEntity
{
    /// <summary>What the holder of a counter does with it. The map does it all by itself.</summary>
    public Action<PointerEvent>? onPointerUp, onRightClickCallback, onBeginDragCallback, onDragCallback, onEndDragCallback, onDropCallback,
        onPointerEnterCallback, onPointerExitCallback;

    TextBlock? print;
    bool isSelected;

    public T? Entity { get; private set; }

    public bool backSide { get; private set; }

    /// <param name="entity">Null changes nothing.</param>
    /// <param name="friendlyDisplay">Whether it is shown as the player's own. Null keeps what was chosen before.</param>
    /// <param name="flip">Whether it shows its back.</param>
    public virtual void Set(T? entity, bool? friendlyDisplay = null, bool flip = false)
    {
        if (entity == null) return;

        (Entity, backSide) = (entity, flip);
        UpdateUI();
    }

    public T? Get() => Entity;

    /// <summary>Prints its unit as it is now.</summary>
    public virtual void UpdateUI() => print = new TextBlock(RichText.Escape(Title), new(Typefaces.Text, 20) { Bold = true });

    protected virtual string Title => Entity?.name ?? "";

    /// <summary>In design units.</summary>
    public virtual void SetSize(float size) => Node.Size = new(size);

    public void SetSelected(bool selected) => isSelected = selected;

    public bool IsSelected() => isSelected;

    /// <summary>Explains the counter. The map asks for it without an event.</summary>
    public virtual void OnRightClick(PointerEvent? e = null) => onRightClickCallback?.Invoke(e ?? new PointerEvent());

    public void OnClick(PointerEvent e)
    {
        if (e.LongPressed) return;

        if (e.Button == 1) OnRightClick(e);
        else onPointerUp?.Invoke(e);
    }

    public void OnLongPress(PointerEvent e) => OnRightClick(e);

    public void OnDragStart(PointerEvent e) => onBeginDragCallback?.Invoke(e);

    public void OnDrag(PointerEvent e) => onDragCallback?.Invoke(e);

    public void OnDragEnd(PointerEvent e) => onEndDragCallback?.Invoke(e);

    public void OnDrop(PointerEvent e) => onDropCallback?.Invoke(e);

    public void OnEnter(PointerEvent e) => onPointerEnterCallback?.Invoke(e);

    public void OnLeave(PointerEvent e) => onPointerExitCallback?.Invoke(e);

    public virtual void Draw(Painter painter)
    {
        if (Entity == null || print == null) return;

        var area = Node.Rect;
        float unit = area.Width / 100;
        var colour = (Entity.side == SideType.Japanese ? ImageUtil.bgLvl3JapeneseColor : ImageUtil.usTFColor).ToVector();
        painter.Fill(area, colour, 5 * unit);
        painter.Frame(area, isSelected ? Scene.Theme.Accent : Scene.Theme.Edge, MathF.Max(1, 2 * unit), 5 * unit);
        float scale = MathF.Min(area.Width * 0.9f / MathF.Max(1, print.Size.X), unit * 24 / 20);
        painter.Write(print, area.Centre - print.Size * scale / 2, Scene.Theme.Room with { W = 1 }, scale);
    }
}
