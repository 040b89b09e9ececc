using Zorvik.Engine;

namespace Zorvik;

/// <summary>A page of the gallery: two columns of sections, each with one kind of control in all its states.</summary>
public abstract class GalleryPage : Component
{
    protected Node Left { get; private set; } = null!;
    protected Node Right { get; private set; } = null!;

    /// <summary>Whether it has something in the world, in place of the table behind all pages.</summary>
    public virtual bool ShowsWorld => false;

    protected abstract void Build();

    protected override void OnCreate()
    {
        Node.Add(new Column { Stretch = true });
        var columns = Node.Columns(2);
        (Left, Right) = (columns[0], columns[1]);
        Build();
    }
}
