using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Places the active children of its node beside one another; their anchors and offsets don't count then.
/// Children that are <see cref="Node.Free"/> keep out of it.</summary>
public abstract class Arrangement : Component
{
    Edges padding;
    Vector2 align = new(0, 1);

    /// <summary>The room left free along the edges of the node, in design units.</summary>
    public Edges Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children lie in room that they don't fill, as a fraction from the bottom left. At first top left.</summary>
    public Vector2 Align { get => align; set => Set(ref align, value); }

    private protected float Unit => Node.Scene!.Scale;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;

        field = value;
        Node?.Invalidate();
    }

    /// <summary>The size that the children need with the padding, in pixels, when it may be at most so wide.</summary>
    internal Vector2 Measure(float maxWidth)
    {
        var frame = Frame;
        return MeasureChildren(maxWidth - frame.X) + frame;
    }

    /// <summary>Gives each child its place in a node of this size, in pixels.</summary>
    internal void Arrange(Vector2 size) =>
        ArrangeChildren(new Rect(Vector2.Zero, size).Inset(padding.Left * Unit, padding.Bottom * Unit, padding.Right * Unit, padding.Top * Unit));

    private protected abstract Vector2 MeasureChildren(float maxWidth);
    private protected abstract void ArrangeChildren(Rect room);

    private protected static bool Takes(Node child) => child.Active && !child.Free;

    Vector2 Frame => new Vector2(padding.Left + padding.Right, padding.Bottom + padding.Top) * Unit;
}
