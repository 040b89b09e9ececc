using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A page of the gallery: two columns of sections, each with one kind of control in all its states.</summary>
public abstract class GalleryPage : Component
{
    protected Node Left { get; private set; } = null!;
    protected Node Right { get; private set; } = null!;

    protected abstract void Build();

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = 32, Align = new(0, 1) });
        Left = AddColumn("Left");
        Right = AddColumn("Right");
        Build();
    }

    Node AddColumn(string name)
    {
        var column = new Node(name, Node) { Grow = 1, Fit = Fit.Height };
        column.Add(new Column { Spacing = 32, Stretch = true });
        return column;
    }
}
