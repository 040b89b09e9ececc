using Zorvik.Engine;

namespace Zorvik;

/// <summary>Tabs over a panel whose content they choose.</summary>
static class TabForms
{
    /// <summary>Room for tabs. The panel below touches them.</summary>
    public static Node TabRow(this Node board)
    {
        var row = new Node("Tabs", board) { Size = new(0, 52) };
        row.Add(new Row { Spacing = 5, Align = new(0, 0) });
        row.Add<Hairline>();
        row.Add<ToggleGroup>();
        return row;
    }

    /// <summary>One of them, as wide as its text needs.</summary>
    public static Node Tab(this Node row, string text)
    {
        var tab = new Node(text, row) { Size = new(0, 52), Fit = Fit.Width };
        tab.Add(new Row { Padding = new(30, 0, 30, 0), Align = new(0.5f) });
        tab.Add(new ToggleButton { Text = text, IsPlate = true, Group = row.Get<ToggleGroup>() });
        return tab;
    }

    /// <summary>A panel that scrolls what finds no room. It returns the column for the content.</summary>
    public static Node ScrollingPanel(this Node panel, float spacing = 18)
    {
        panel.Add(new Backdrop { Radius = 0 });
        return new Node("Room", panel).Fill(1, 1, 1, 1).Scrolling(new(28, 24, 36, 24), spacing);
    }

    /// <summary>The same without a panel, for words on a scene. They begin with the node; slanted letters and the number at a stack, which stand a little to the left of it, are seen, too.</summary>
    public static Node ScrollingText(this Node panel, float spacing = 18)
    {
        const float Overhang = 14;
        return new Node("Room", panel).Fill(-Overhang, 0, 0, 0).Scrolling(new(Overhang, 0, 30, 26), spacing);
    }

    static Node Scrolling(this Node room, Edges padding, float spacing)
    {
        var view = room.Add(new ScrollView { HasBar = true });
        view.Content.Add(new Column { Padding = padding, Spacing = spacing, Stretch = true });
        return view.Content;
    }
}
