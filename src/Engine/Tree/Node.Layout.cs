using System.Numerics;

namespace Zorvik.Engine;

// The rectangle of an interface node: what its screen asks for, and what the layout made of it.
public sealed partial class Node
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), offset, size;
    Fit fit;
    float grow, maxWidth = float.PositiveInfinity, alpha = 1;
    bool free, passPointer, clips, takesPointer;
    int order;

    /// <summary>Which part of the parent's rectangle the node is tied to, as fractions from the bottom left. Where the two
    /// anchors lie apart, the node stretches with its parent.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => SetPlace(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => SetPlace(ref anchorMax, value); }

    /// <summary>The point of the node that <see cref="Offset"/> places, and that turns and scales leave where it is.</summary>
    public Vector2 Pivot { get => pivot; set => SetPlace(ref pivot, value); }

    /// <summary>From the anchors' point at the fraction <see cref="Pivot"/> to the node's pivot, in design units.</summary>
    public Vector2 Offset { get => offset; set => SetPlace(ref offset, value); }

    /// <summary>In design units; at first none. Between anchors that lie apart, it is what the node is larger than the space between
    /// them: −20 leaves a margin of 10 on each side.</summary>
    public Vector2 Size { get => size; set => SetPlace(ref size, value); }

    /// <summary>Which lengths follow the content instead of <see cref="Size"/>.</summary>
    public Fit Fit { get => fit; set => SetPlace(ref fit, value); }

    /// <summary>The most that <see cref="Fit.Width"/> may take, in design units; longer texts break into lines. No limit at first.</summary>
    public float MaxWidth { get => maxWidth; set => SetPlace(ref maxWidth, value); }

    /// <summary>The node's share of the length that is left over in its row or column; 0 takes none.</summary>
    public float Grow { get => grow; set => SetPlace(ref grow, value); }

    /// <summary>Whether the node keeps to its own anchors although its parent arranges children in a row, column or grid.</summary>
    public bool Free
    {
        get => free;
        set
        {
            if (free == value) return;

            free = value;
            Parent?.ContentChanged();
            Shift();
        }
    }

    /// <summary>Opacity from 0 to 1. The node fades with all below it as one picture.</summary>
    public float Alpha { get => alpha; set => alpha = Math.Clamp(value, 0, 1); }

    /// <summary>Whether the pointer goes through the node and all below it to what lies underneath.</summary>
    public bool PassPointer { get => passPointer; set => SetOpen(ref passPointer, value); }

    /// <summary>Whether what lies below the node in the tree is seen and pressed only within its rectangle.</summary>
    public bool Clips { get => clips; set => SetOpen(ref clips, value); }

    /// <summary>0 draws the node at its place in the tree. Another number takes it out with all below it and sorts it within
    /// the whole interface, or the whole world: higher ones lie on top, equal ones in the tree's order.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value) return;

            order = value;
            Scene?.TreeChanged(this);
        }
    }

    /// <summary>The rectangle that the layout gave, in pixels of the window. Components draw here: their turn and scale are put
    /// on top by the painter. It is always up to date, also right after a change.</summary>
    public Rect Rect
    {
        get
        {
            Scene?.Layout.Update();
            return rect;
        }
    }

    /// <summary>The box around what is seen of the node on the window, with all turns and scales.</summary>
    public Rect Bounds
    {
        get
        {
            var own = Rect;
            if (!IsBent) return own;

            var transform = Transform;
            Vector2 a = Vector2.Transform(own.Corner, transform), b = Vector2.Transform(new(own.Right, own.Y), transform);
            Vector2 c = Vector2.Transform(new(own.X, own.Top), transform), d = Vector2.Transform(new(own.Right, own.Top), transform);
            var corner = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
            return new(corner, Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) - corner);
        }
    }

    /// <summary>Whether the point of the window lies on the node as it is seen there.</summary>
    public bool Contains(Vector2 point) => Straighten(ref point) && Rect.Contains(point);

    /// <summary>Where a point of the window lies on <see cref="Rect"/>: elsewhere only if the node or an ancestor is turned or
    /// scaled.</summary>
    public Vector2 OnRect(Vector2 point)
    {
        Straighten(ref point);
        return point;
    }

    bool Straighten(ref Vector2 point)
    {
        if (!IsBent) return true;
        if (!Matrix3x2.Invert(Transform, out var back)) return false; // It is too small to be seen.

        point = Vector2.Transform(point, back);
        return true;
    }

    /// <summary>Stretches the node over its parent, with these margins in design units.</summary>
    public Node Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        Size = new(-left - right, -bottom - top);
        Offset = new Vector2(left, bottom) + Size * Pivot;
        return this;
    }

    /// <summary>Ties the node's own point at this fraction to the same point of its parent: (0, 1) is the top left.</summary>
    public Node Dock(Vector2 corner, Vector2 size, Vector2 offset = default)
    {
        AnchorMin = AnchorMax = Pivot = corner;
        Size = size;
        Offset = offset;
        return this;
    }

    /// <summary>Says that the node's natural size has changed: the node and what depends on it are laid out anew.</summary>
    public void Invalidate() => ContentChanged();

    // What the layout keeps for itself. The slot is what the anchors or the parent's arrangement gave, from the parent's
    // corner; the rectangle is the slot with LocalPosition on top.
    Rect slot, rect;
    bool laidOut, placeStale, contentStale, staleBelow;
    Vector2 natural;
    float naturalFor = float.NaN;
    Arrangement? arrangement;
    IMeasure? measure;
    IShape? shape;
    WorldCanvas? canvas;

    /// <summary>Whether the node shows or handles something, so that the pointer doesn't go through to what lies underneath.</summary>
    internal bool TakesPointer => takesPointer;

    static bool IsSeenByPointer(Component component) => component is IDraw or IPress or IRelease or IClick or ILongPress
        or IEnter or ILeave or IDragStart or IDrag or IDragEnd or IDrop or IWheel;

    float Unit => Scene!.Scale;

    bool IsArranged => Parent!.arrangement != null && !free;

    void SetPlace<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;

        field = value;
        naturalFor = float.NaN; // Without content, its own size is the natural one.
        PlaceChanged();
    }

    /// <summary>Changes what decides whether a pointer that stands still is on the node.</summary>
    void SetOpen(ref bool field, bool value)
    {
        if (field == value) return;

        field = value;
        Scene?.Input.LookAgain();
    }

    /// <summary>The node wants another place or size.</summary>
    void PlaceChanged()
    {
        if (Parent == null) return;

        if (IsArranged && active) Parent.ContentChanged();
        else Shift();
    }

    /// <summary>The node moves from its slot, which stays.</summary>
    void Shift()
    {
        placeStale = true;
        Parent?.MarkStale();
    }

    /// <summary>The children or the natural size have changed.</summary>
    void ContentChanged()
    {
        naturalFor = float.NaN;
        if (arrangement != null)
        {
            contentStale = true;
            MarkStale();
        }

        if (fit != Fit.None) PlaceChanged();
    }

    void MarkStale()
    {
        for (var node = this; node is { staleBelow: false }; node = node.Parent) node.staleBelow = true;
        Scene?.Layout.MarkStale();
    }

    void ComponentsChanged()
    {
        if (arrangement != (arrangement = Get<Arrangement>()))
        {
            contentStale = true;
            MarkStale();
        }

        measure = Get<IMeasure>();
        shape = Get<IShape>();
        SetOpen(ref takesPointer, components.Exists(IsSeenByPointer));
        if (canvas != (canvas = Get<WorldCanvas>()))
        {
            foreach (var child in children) child.Enter(Scene, HoldsFlat);
            ForgetPlace();
            UpdateBent();
        }

        PlaceChanged();
        ContentChanged();
    }

    /// <summary>Forgets all that the layout knows of the node and what is below it.</summary>
    internal void ForgetLayout()
    {
        ForgetPlace();
        foreach (var child in children) child.ForgetLayout();
    }

    void ForgetPlace()
    {
        laidOut = false;
        naturalFor = float.NaN;
        if (!IsCanvas) return;

        // Nobody above gives what stands on it a place.
        contentStale = true;
        MarkStale();
    }

    /// <summary>Lays out what has changed below the node.</summary>
    internal void UpdateLayout()
    {
        if (!staleBelow) return;

        staleBelow = false;
        if (contentStale) PutChildren();
        foreach (var child in children)
        {
            if (child.placeStale && child.IsFlat) child.Put(child.IsArranged ? child.slot : child.AnchoredSlot());
            child.UpdateLayout();
        }
    }

    /// <summary>Gives the node its place, in pixels from the parent's corner, and lays out below it what that changes.</summary>
    internal void Put(Rect place)
    {
        Scene!.Layout.Count++;
        placeStale = false;
        slot = place;
        var shaped = (shape?.Shape(place) ?? place).Moved(new Vector2(localPosition.X, localPosition.Y) * Unit);
        var now = Parent == null ? shaped : shaped.Moved(Parent.rect.Corner);
        if (laidOut && now == rect) return;

        bool resized = !laidOut || now.Size != rect.Size;
        rect = now;
        laidOut = true;
        if (resized)
        {
            PutChildren();
            return;
        }

        // Those that want another place as well get it when their turn comes.
        foreach (var child in children)
            if (!child.placeStale) child.Put(child.slot);
    }

    void PutChildren()
    {
        contentStale = false;
        arrangement?.Arrange(rect.Size);
        foreach (var child in children)
            if (!child.IsArranged) child.Put(child.AnchoredSlot());
    }

    Rect AnchoredSlot()
    {
        var room = Parent!.rect.Size;
        var between = (anchorMax - anchorMin) * room;
        var length = between + size * Unit;
        if (fit.HasFlag(Fit.Width)) length.X = WidthWithin(float.PositiveInfinity);
        if (fit.HasFlag(Fit.Height)) length.Y = HeightAt(length.X);
        return new(anchorMin * room + between * pivot + offset * Unit - length * pivot, length);
    }

    /// <summary>The width that the node wants where it is offered so much; both in pixels.</summary>
    internal float WidthWithin(float offered)
    {
        if (!fit.HasFlag(Fit.Width)) return size.X * Unit;

        float limit = MathF.Min(maxWidth * Unit, offered);
        return MathF.Min(Natural(limit).X, limit);
    }

    /// <summary>What the node makes of this size: some keep their shape.</summary>
    internal Vector2 Shaped(Vector2 room) => shape?.Shape(new(Vector2.Zero, room)).Size ?? room;

    internal bool HasShape => shape != null;

    internal ISqueeze? Squeezed => measure is ISqueeze { Squeezes: true } content ? content : null;

    /// <summary>The node takes another part of the room that it has.</summary>
    internal void Reshape() => PlaceChanged();

    /// <summary>The height that the node wants at this width; both in pixels.</summary>
    internal float HeightAt(float width) => fit.HasFlag(Fit.Height) ? Natural(width).Y : size.Y * Unit;

    /// <summary>The size of the content in pixels when it may be at most so wide.</summary>
    Vector2 Natural(float limit)
    {
        // At the width that it answered, the content is as high as before. A text is so in all widths between.
        if (limit == naturalFor || limit == natural.X && !float.IsNaN(naturalFor)) return natural;
        if (arrangement == null && limit < naturalFor && limit > natural.X) return natural;

        naturalFor = limit;
        try
        {
            return natural = arrangement?.Measure(limit) ?? measure?.Measure(limit) ?? size * Unit;
        }
        catch (Exception e)
        {
            Guard.Report(e, measure as Component);
            return natural = size * Unit;
        }
    }
}
