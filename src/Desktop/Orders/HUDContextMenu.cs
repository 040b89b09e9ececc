using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A panel about something at a hex. It lies at the upper or lower edge of the screen, away from the hex.</summary>
public abstract class HUDContextMenu : Component
{
    /// <summary>More than so many items take a second row.</summary>
    public const float maxItemsOneSingleRow = 12;

    /// <summary>Between two panels, and beside the command panel and the notices.</summary>
    const float Gap = 10;

    /// <summary>In design units: the orders of a force with twelve ships. Each panel finds its place as if it were so wide, so that its left edge
    /// stays there whatever it holds.</summary>
    const float Widest = 1170;

    bool _DisplayAbove;

    HUDContextMenu? _Neighbour;

    /// <summary>How far it keeps off the lower edge, in shares of its height.</summary>
    protected virtual float Lift => 0;

    protected bool IsAbove => _DisplayAbove;

    protected abstract int Items { get; }

    /// <summary>The piece that it tells about; null for none.</summary>
    internal abstract object? Content { get; }

    /// <summary>Whether that has left the game meanwhile.</summary>
    internal abstract bool IsGone { get; }

    protected virtual void SetRowConstraint(int rows) { }

    protected override void OnCreate()
    {
        Node.Fit = Fit.Both;
        Node.Add(new Backdrop { Edge = Scene.Theme.Accent with { W = 0.55f }, Shadow = 32 });
    }

    public virtual void Show(bool state) => Node.Active = state;

    public bool IsMousePositionInContextMenu() => Node.Visible && Node.Contains(InputManager.GetMousePosition());

    /// <param name="above">Whether it lies at the upper edge.</param>
    /// <param name="other">The panel at the same edge that goes first while it is there; null for none.</param>
    public void Dock(bool above, HUDContextMenu? other)
    {
        (_DisplayAbove, _Neighbour) = (above, other);
        foreach (var tooltip in Node.All<UITooltipComponent>()) tooltip.position = above ? TooltipManagerEntity.PositionType.Down : TooltipManagerEntity.PositionType.Up;
        SetRowConstraint(1);
        if (Items > maxItemsOneSingleRow || Node.Rect.Width > Room.Right - Room.Left) SetRowConstraint(2);
        Place();
    }

    /// <summary>The part of the screen's width that is free: the command panel is on its left and the notices on its right.</summary>
    (float Left, float Right) Room =>
        ((GD.hud?.CommandPanelWidth ?? 0) + Gap * Scene.Scale, Scene.Host.Size.X - (HUDInGameEvents.Reach + Gap) * Scene.Scale);

    // Its content or the window may have changed.
    protected override void OnLateFrame() => Place();

    void Place()
    {
        float edge = _DisplayAbove ? 1 : 0, unit = Scene.Scale;
        var (safe, window, size) = (UISafeArea.GetSafeArea(), Scene.Host.Size, Node.Rect.Size);
        float top = GD.hud is { MapSelectorReach: > 0 } hud ? MathF.Min(safe.Top, window.Y - hud.MapSelectorReach - Gap * unit) : safe.Top;
        (Node.AnchorMin, Node.AnchorMax, Node.Pivot) = (new(0.5f, edge), new(0.5f, edge), new(0.5f, edge));

        // In the middle, if that is free.
        var (left, right) = Room;
        float width = MathF.Max(size.X, Widest * unit);
        float x = MathF.Max(left, MathF.Min((window.X - width) / 2, right - width)) + (size.X - window.X) / 2;
        float aside = _Neighbour is { Node.Active: true } other ? other.Node.Rect.Height + Gap * unit : _DisplayAbove ? 0 : Lift * size.Y;
        float y = _DisplayAbove ? top - window.Y - aside : safe.Y + aside;
        Node.Offset = new Vector2(x, y) / unit;
    }
}
