using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Shows a part of its <see cref="Content"/>, which the player moves by dragging it, with the wheel or with a
/// <see cref="ScrollBar"/>, or with the keys once Tab has reached it. What it can't use of that moves the view around it. Its node
/// clips.</summary>
public sealed class ScrollView : Component, IDrag, IWheel, IFocus, IDraw
{
    /// <summary>The margin that the content needs for the bar, in design units.</summary>
    internal const float BarRoom = 18;

    /// <summary>What a view that is as large as its content may lack, in pixels.</summary>
    const float Rounding = 0.01f;

    // Kept from the top left corner and in design units, so that it outlives new rows and a new window size.
    Vector2 scrolled;
    Node? content, made;
    bool horizontal, vertical = true, focused;

    /// <summary>How far a notch of the wheel moves the content, in design units.</summary>
    public float WheelStep { get; set; } = 80;

    /// <summary>Whether the content moves along the axis. At first only up and down.</summary>
    public bool Horizontal { get => horizontal; set => SetAxes(value, vertical); }
    public bool Vertical { get => vertical; set => SetAxes(horizontal, value); }

    /// <summary>Whether a bar lies on its right edge, or on the lower one if it only moves sideways. The content should leave a margin there.</summary>
    public bool HasBar { get; init; }

    /// <summary>The child that moves; its size says how much there is to see. The one that the view makes itself is as large as
    /// its rows, columns or grid need along the axes that move, and as the view along the other. Its <see cref="Node.Scale"/>
    /// enlarges what is seen, and there is more to scroll.</summary>
    public Node Content
    {
        get => content ??= MakeContent();
        set
        {
            content = value;
            Apply();
        }
    }

    /// <summary>Which part is seen: (0, 0) the bottom left end of the content, (1, 1) the top right end.</summary>
    public Vector2 Position
    {
        get
        {
            var hidden = Hidden;
            var position = new Vector2(hidden.X > 0 ? scrolled.X / hidden.X : 0, hidden.Y > 0 ? 1 - scrolled.Y / hidden.Y : 1);
            return Vector2.Clamp(position, Vector2.Zero, Vector2.One);
        }
        set => ScrollTo(new Vector2(value.X, 1 - value.Y) * Hidden);
    }

    /// <summary>How much of the content's width and height is seen at once, up to 1.</summary>
    public Vector2 Share => Vector2.Min(Vector2.One, (Node.Rect.Size + new Vector2(Rounding)) / Vector2.Max(Vector2.One, Extent));

    /// <summary>How far the content is moved to the left and upwards, in design units.</summary>
    internal Vector2 Scrolled => scrolled;

    /// <summary>Moves the content just so far that a node in it can be seen whole.</summary>
    public void Reveal(Node node)
    {
        var seen = Node.Rect;
        var wanted = node.Bounds;
        Vector2 low = Node.OnRect(wanted.Corner), high = Node.OnRect(wanted.At(Vector2.One));
        var move = new Vector2(
            Needed(seen.X - low.X, high.X - seen.Right),
            Needed(high.Y - seen.Top, seen.Y - low.Y));
        ScrollTo(scrolled + move / Scene.Scale);
        Around?.Reveal(node);
    }

    /// <summary>The same for a part of the content's height, in its own design units from its top.</summary>
    internal void Reveal(float top, float bottom)
    {
        float height = Node.Rect.Height / Scene.Scale, zoom = Content.Scale.Y;
        ScrollTo(scrolled + new Vector2(0, Needed(scrolled.Y - top * zoom, bottom * zoom - scrolled.Y - height)));
    }

    public void OnDrag(PointerEvent e)
    {
        var way = Node.OnRect(e.Position) - Node.OnRect(e.Position - e.Delta);
        Pull(new Vector2(-way.X, way.Y) / Scene.Scale);
    }

    public void OnWheel(PointerEvent e)
    {
        var (step, before) = (Vertical ? new Vector2(0, -e.Wheel) : new Vector2(-e.Wheel, 0), scrolled);
        ScrollTo(scrolled + step * WheelStep);
        if (scrolled == before) Around?.OnWheel(e);
    }

    bool IFocus.Focusable => Share != Vector2.One;
    bool IFocus.Typing => false;
    void IFocus.OnFocus(bool focused) => this.focused = focused;
    void IFocus.OnTyped(string text) { }

    bool IFocus.OnKey(KeyStroke key)
    {
        float page = Node.Rect.Height / Scene.Scale - WheelStep;
        Vector2? way = key.Key switch
        {
            Key.Up => new(0, -WheelStep),
            Key.Down => new(0, WheelStep),
            Key.Left => new(-WheelStep, 0),
            Key.Right => new(WheelStep, 0),
            Key.PageUp => new(0, -page),
            Key.PageDown => new(0, page),
            Key.Home => -Hidden,
            Key.End => Hidden,
            _ => null,
        };
        if (way is { } move) ScrollTo(scrolled + move);
        return way != null;
    }

    public void Draw(Painter painter)
    {
        if (focused) Scene.Theme.DrawFocus(painter, Node.Rect.Sharp, 0, Scene.Scale);
    }

    protected internal override void OnCreate() => Node.Clips = true;

    protected internal override void OnFirstFrame()
    {
        if (!HasBar) return;

        const float Width = 10, Margin = 4;
        var bar = new Node("Bar", Node).Add(new ScrollBar { View = this, Horizontal = !Vertical }).Node;
        (bar.AnchorMin, bar.AnchorMax) = (Vertical ? new(1, 0) : Vector2.Zero, Vertical ? Vector2.One : new(1, 0));
        (bar.Pivot, bar.Size) = Vertical ? (new(1, 0.5f), new(Width, -2 * Margin)) : (new Vector2(0.5f, 0), new Vector2(-2 * Margin, Width));
        bar.Offset = Vertical ? new(-Margin, 0) : new(0, Margin);
    }

    protected internal override void OnLateFrame() => Apply();

    /// <summary>The size in which the content is seen.</summary>
    Vector2 Extent => Content.Rect.Size * new Vector2(Content.Scale.X, Content.Scale.Y);

    /// <summary>The part of the content for which there is no room, in design units.</summary>
    Vector2 Hidden => Vector2.Max(Vector2.Zero, Extent - Node.Rect.Size) / Scene.Scale;

    /// <summary>The view that this one is scrolled in. What lies in front of all windows isn't.</summary>
    ScrollView? Around
    {
        get
        {
            for (var node = Node; node is { Order: 0, Parent: { } parent }; node = parent)
                if (parent.Get<ScrollView>() is { } view) return view;
            return null;
        }
    }

    void Pull(Vector2 way)
    {
        var unused = scrolled + way;
        ScrollTo(unused);
        unused -= scrolled;
        if (unused.Length() > 0.01f) Around?.Pull(unused);
    }

    void ScrollTo(Vector2 place)
    {
        scrolled = new(Horizontal ? place.X : scrolled.X, Vertical ? place.Y : scrolled.Y);
        Apply();
    }

    /// <summary>Puts the content where it belongs; the rows or the window may have changed since.</summary>
    internal void Apply()
    {
        if (Node?.Scene == null) return;

        scrolled = Vector2.Clamp(scrolled, Vector2.Zero, Hidden);
        Content.LocalPosition = new(-scrolled.X, scrolled.Y, 0);
    }

    /// <summary>How far to scroll when so much is missing before the seen part, or behind it. The beginning comes first.</summary>
    static float Needed(float before, float behind) =>
        before > 0 ? -before : behind > 0 ? MathF.Min(behind, -before) : 0;

    Node MakeContent()
    {
        content = made = new Node("Content", Node) { Pivot = new(0, 1) };
        SetAxes(horizontal, vertical);
        return made;
    }

    void SetAxes(bool horizontal, bool vertical)
    {
        this.horizontal = horizontal;
        this.vertical = vertical;
        if (made == null) return;

        made.AnchorMin = new(0, vertical ? 1 : 0);
        made.AnchorMax = new(horizontal ? 0 : 1, 1);
        made.Fit = (horizontal ? Fit.Width : 0) | (vertical ? Fit.Height : 0);
    }
}
