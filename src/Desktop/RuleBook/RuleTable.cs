using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A table of the rule book: labels on the left, coloured cells beside them.</summary>
sealed class RuleTable
{
    const float Height = 52;

    static readonly Vector4 ink = new(0.08f, 0.1f, 0.12f, 1), paper = new(0.62f, 0.6f, 0.52f, 1);

    /// <summary>How much of the paper is seen through a colour, so that none glares on the dark page.</summary>
    const float PaperShare = 0.45f;

    readonly Node table;
    readonly float labelWidth, cellWidth;

    public RuleTable(Node parent, float labelWidth, float cellWidth)
    {
        (this.labelWidth, this.cellWidth) = (labelWidth, cellWidth);
        table = new Node("Table", parent) { Fit = Fit.Height };
        table.Add(new Column { Spacing = 4, Stretch = true });
    }

    /// <summary>A cell without a colour is a heading.</summary>
    public void AddRow(string label, IEnumerable<(string Text, Vector4? Colour)> cells)
    {
        var row = new Node("Row", table) { Size = new(0, Height) };
        row.Add(new Row { Spacing = 4, Align = new(0, 0.5f) });
        row.Put(new TextLabel { Text = label, Size = 19, Align = new(0, 0.5f), MaxLines = 2 }, labelWidth, Height);
        foreach (var (text, colour) in cells)
        {
            var cell = new Node("Cell", row) { Size = new(cellWidth, Height) };
            if (colour is { } ground && text != "") cell.Add(new Backdrop { Colour = ground.Towards(paper, PaperShare), Edge = Vector4.Zero });
            new Node("Text", cell).Fill().Add(new TextLabel { Text = text, Size = 21, Bold = colour != null, Align = new(0.5f), Colour = colour == null ? null : ink });
        }
    }
}
