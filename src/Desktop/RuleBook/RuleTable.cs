using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A table of the rule book: labels on the left, and beside them numbers, each with a bar as high as its share.</summary>
sealed class RuleTable
{
    const float HeadHeight = 56;

    readonly Node table;
    readonly float labelWidth, height;

    /// <param name="height">Of a row.</param>
    public RuleTable(Node parent, float labelWidth, float height)
    {
        (this.labelWidth, this.height) = (labelWidth, height);
        table = new Node("Table", parent) { Fit = Fit.Height };
        table.Add(new Column { Spacing = 4, Stretch = true });
    }

    public void AddHead(string label, IEnumerable<string> columns)
    {
        var row = AddRow(label, HeadHeight);
        foreach (string column in columns) row.Put(new TextLabel { Text = column, Size = 19, Align = new(0.5f), Colour = row.Scene!.Theme.FaintInk }, height: HeadHeight);
    }

    /// <param name="cells">What stands in them, and the part of its height that a bar fills.</param>
    public void AddRow(string label, IEnumerable<(string Text, float Share)> cells)
    {
        var row = AddRow(label, height);
        foreach (var (text, share) in cells) row.Put(new RuleTableCell(text, share), height: height);
    }

    Node AddRow(string label, float rowHeight)
    {
        var row = new Node("Row", table) { Size = new(0, rowHeight) };
        row.Add(new Row { Spacing = 4, Align = new(0, 0.5f) });
        row.Put(new TextLabel { Text = label, Size = 20, Align = new(0, 0.5f) }, labelWidth, rowHeight);
        return row;
    }
}

/// <summary>The number stands above all bars.</summary>
sealed class RuleTableCell(string text, float share) : Component, IDraw
{
    /// <summary>As parts of the cell's height.</summary>
    const float Head = 0.27f, Letters = 0.17f;

    protected override void OnCreate()
    {
        var label = new Node("Text", Node).Fill().Add(new TextLabel { Text = text, Size = MathF.Round(Node.Size.Y * Letters), Bold = true, Align = new(0.5f) });
        label.Node.AnchorMin = new(0, 1 - Head);
    }

    public void Draw(Painter painter)
    {
        var (theme, area, radius) = (Scene.Theme, Node.Rect.Sharp, Scene.Theme.Radius * Scene.Scale);
        painter.Fill(area, theme.Plate, radius);
        painter.Fill((area with { Height = area.Height * (1 - Head) * share }).Sharp, theme.Accent, radius);
    }
}
