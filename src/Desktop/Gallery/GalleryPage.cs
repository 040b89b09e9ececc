using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A page of the gallery: columns of sections, each with one kind of control in all its states.</summary>
public abstract class GalleryPage : Component
{
    public abstract string Title { get; }

    protected abstract void Build();

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = 24, Stretch = true });
        Build();
    }

    /// <summary>A part of the page's width for sections below each other.</summary>
    protected Node Column()
    {
        var column = new Node("Column", Node) { Grow = 1, Size = Vector2.Zero };
        column.Add(new Column { Spacing = 24, Stretch = true });
        return column;
    }

    /// <summary>A titled panel whose content stands in a column.</summary>
    protected static Node Section(Node column, string title)
    {
        var section = new Node(title, column) { Fit = Fit.Height };
        section.Add(new Backdrop());
        section.Add(new Column { Padding = new(24, 24, 24, 18), Spacing = 14, Stretch = true });
        Write(section, title).Colour = new(0.82f, 0.65f, 0.34f, 1);
        return section;
    }

    protected static TextLabel Write(Node parent, string text, float size = 20) =>
        new Node("Text", parent) { Fit = Fit.Height }.Add(new TextLabel { Text = text, Size = size });

    /// <summary>Room for controls side by side.</summary>
    protected static Node Line(Node section, float height = 44)
    {
        var line = new Node("Line", section) { Size = new(0, height) };
        line.Add(new Row { Spacing = 16, Align = new(0, 0.5f) });
        return line;
    }

    protected static T Put<T>(Node line, T control, float width, float height = 44) where T : Component =>
        new Node(typeof(T).Name, line) { Size = new(width, height) }.Add(control);
}
