using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What screens are put together from: titled panels, and lines of texts and controls.</summary>
public static class Forms
{
    /// <summary>Columns for sections, side by side and equally wide.</summary>
    public static Node[] Columns(this Node page, int count)
    {
        var line = new Node("Columns", page) { Fit = Fit.Height };
        line.Add(new Row { Spacing = 32, Align = new(0, 1) });
        return [.. Enumerable.Range(1, count).Select(number =>
        {
            var column = new Node($"{number}", line) { Grow = 1, Fit = Fit.Height };
            column.Add(new Column { Spacing = 32, Stretch = true });
            return column;
        })];
    }

    /// <summary>A titled panel whose content stands in a column.</summary>
    public static Node Section(this Node column, string title)
    {
        var section = new Node(title, column) { Fit = Fit.Height };
        section.Add(new Backdrop { Shadow = 16 });
        section.Add(new Column { Padding = new(28, 28, 28, 20), Spacing = 14, Stretch = true });
        section.Write(title, 24).IsHeading = true;
        return section;
    }

    public static TextLabel Write(this Node parent, string text, float size = 20) =>
        new Node("Text", parent) { Fit = Fit.Height }.Add(new TextLabel { Text = text, Size = size });

    /// <summary>Room for controls side by side.</summary>
    public static Node Line(this Node section, float height = 44)
    {
        var line = new Node("Line", section) { Size = new(0, height) };
        line.Add(new Row { Spacing = 16, Align = new(0, 0.5f) });
        return line;
    }

    /// <summary>Adds a control of this size; with the width 0 it takes what the line has left.</summary>
    public static T Put<T>(this Node line, T control, float width = 0, float height = 44) where T : Component =>
        new Node(typeof(T).Name, line) { Size = new(width, height), Grow = width == 0 ? 1 : 0 }.Add(control);

    /// <summary>A line of a form: what is asked for, and beside it the room for the controls that take it.</summary>
    public static Node Entry(this Node section, string label, float labelWidth = 240)
    {
        var line = section.Line();
        line.Fit = Fit.Height;
        line.Name(label, labelWidth);
        var room = new Node("Room", line) { Grow = 1, Fit = Fit.Height };
        room.Add(new Row { Spacing = 8, Align = new(0, 0.5f) });
        return room;
    }

    /// <summary>Writes what the rest of the line is about. In some languages that takes several lines, with which this one grows.</summary>
    public static TextLabel Name(this Node line, string text, float width) =>
        new Node("Name", line) { Size = new(width, 0), Fit = Fit.Height }.Add(new TextLabel { Text = text });
}
