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

    /// <summary>A titled panel whose content stands in a column.</summary>
    protected Node Section(Node column, string title)
    {
        var section = new Node(title, column) { Fit = Fit.Height };
        section.Add(new Backdrop { Shadow = 16 });
        section.Add(new Column { Padding = new(28, 28, 28, 20), Spacing = 14, Stretch = true });
        var heading = Write(section, title, 24);
        (heading.Face, heading.Colour) = (Scene.Theme.TitleFace, Scene.Theme.Accent);
        return section;
    }

    public static TextLabel Write(Node parent, string text, float size = 20) =>
        new Node("Text", parent) { Fit = Fit.Height }.Add(new TextLabel { Text = text, Size = size });

    /// <summary>Room for controls side by side.</summary>
    protected static Node Line(Node section, float height = 44)
    {
        var line = new Node("Line", section) { Size = new(0, height) };
        line.Add(new Row { Spacing = 16, Align = new(0, 0.5f) });
        return line;
    }

    /// <summary>Adds a control of this size; with the width 0 it takes what the line has left.</summary>
    protected static T Put<T>(Node line, T control, float width = 0, float height = 44) where T : Component =>
        new Node(typeof(T).Name, line) { Size = new(width, height), Grow = width == 0 ? 1 : 0 }.Add(control);

    Node AddColumn(string name)
    {
        var column = new Node(name, Node) { Size = Vector2.Zero, Grow = 1, Fit = Fit.Height };
        column.Add(new Column { Spacing = 32, Stretch = true });
        return column;
    }
}
