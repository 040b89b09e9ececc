using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Where nodes stand in windows of several sizes. A rectangle is written as left, bottom, width, height.</summary>
public class LayoutTests
{
    HeadlessHost host = null!;
    Node page = null!;

    [SetUp]
    public void OpenPage()
    {
        host = new();
        page = new Node("page", host.Scene.Interface).Fill();
    }

    // The last window has a quarter of the first one's area, so that things are half as long there, in another shape.
    [TestCase("docked top right", "1710 1020 200 50", "3420 2040 400 100", "495 834 100 25")]
    [TestCase("stretched with margins", "10 20 1880 1020", "20 40 3760 2040", "5 10 580 834")]
    [TestCase("as wide as the right half", "960 490 960 100", "1920 980 1920 200", "300 407 300 50")]
    [TestCase("row, overlapping", "0 980 100 100, 90 980 100 100, 180 980 100 100", "0 1960 200 200, 180 1960 200 200, 360 1960 200 200", "0 814 50 50, 45 814 50 50, 90 814 50 50")]
    [TestCase("row, the middle one grows", "0 980 100 100, 110 980 1700 100, 1820 980 100 100", "0 1960 200 200, 220 1960 3400 200, 3640 1960 200 200", "0 814 50 50, 55 814 490 50, 550 814 50 50")]
    [TestCase("column, stretched with padding", "20 960 1880 100, 20 850 1880 100, 20 740 1880 100", "40 1920 3760 200, 40 1700 3760 200, 40 1480 3760 200", "10 804 580 50, 10 749 580 50, 10 694 580 50")]
    [TestCase("column, bottom right", "1820 200 100 100, 1820 100 100 100, 1820 0 100 100", "3640 400 200 200, 3640 200 200 200, 3640 0 200 200", "550 100 50 50, 550 50 50 50, 550 0 50 50")]
    [TestCase("grid, as many as fit", "0 280 800 800, 810 280 800 800, 0 -530 800 800", "0 560 1600 1600, 1620 560 1600 1600, 0 -1060 1600 1600", "0 464 400 400, 0 59 400 400, 0 -346 400 400")]
    [TestCase("grid, two rows", "0 980 100 100, 100 980 100 100, 0 880 100 100", "0 1960 200 200, 200 1960 200 200, 0 1760 200 200", "0 814 50 50, 50 814 50 50, 0 764 50 50")]
    [TestCase("square inside", "420 0 1080 1080", "840 0 2160 2160", "0 132 600 600")]
    [TestCase("square over all", "0 -420 1920 1920", "0 -840 3840 3840", "-132 0 864 864")]
    [TestCase("safe", "0 0 1920 1050", "0 0 3840 2130", "0 0 600 834")]
    public void Places(string layout, string fullHd, string ultraHd, string small)
    {
        Build(layout);
        foreach (var (width, height, expected) in new[] { (1920, 1080, fullHd), (3840, 2160, ultraHd), (600, 864, small), (1920, 1080, fullHd) })
        {
            host.Resize(width, height, covered: new(0, 0, 0, 30));
            host.Run();
            Assert.That(Rects(page.Children), Is.EqualTo(expected), $"{width} × {height}");
        }
    }

    [TestCase(3840, 1080, ExpectedResult = 1)]
    [TestCase(3840, 540, ExpectedResult = 0.5f)]
    [TestCase(960, 2160, ExpectedResult = 1)]
    public float AWideWindowScalesByItsHeight(int width, int height)
    {
        host.Resize(width, height);
        return host.Scene.Scale;
    }

    void Build(string layout)
    {
        var first = Square("first");
        switch (layout)
        {
            case "docked top right": first.Dock(new(1, 1), new(200, 50), new(-10, -10)); break;
            case "stretched with margins": first.Fill(10, 20, 30, 40); break;
            case "as wide as the right half": (first.AnchorMin, first.AnchorMax, first.Size) = (new(0.5f), new(1, 0.5f), new(0, 100)); break;
            case "square inside": first.Fill().Add<KeepAspect>(); break;
            case "square over all": first.Fill().Add<KeepAspect>().Rule = AspectRule.Cover; break;
            case "safe": first.Fill().Add<KeepSafe>(); break;
            default:
                Square("second").Grow = layout.Contains("grows") ? 1 : 0;
                Square("third");
                page.Add(Arrange(layout));
                break;
        }
    }

    static Arrangement Arrange(string layout) => layout switch
    {
        "row, overlapping" => new Row { Spacing = -10 },
        "row, the middle one grows" => new Row { Spacing = 10 },
        "column, stretched with padding" => new Column { Spacing = 10, Padding = 20, Stretch = true },
        "column, bottom right" => new Column { Align = new(1, 0) },
        "grid, as many as fit" => new Grid { Cell = new(800), Spacing = new(10) },
        "grid, two rows" => new Grid { Rows = 2 },
        _ => throw new ArgumentException(layout),
    };

    [Test]
    public void APanelGrowsWithItsTextAndItsNeighboursMakeRoom()
    {
        page.Add<Column>();
        var panel = new Node("panel", page) { Fit = Fit.Height, Size = new(200, 0) };
        panel.Add(new Column { Padding = 10, Stretch = true });
        var text = new Text { Letters = 10 };
        new Node("text", panel) { Fit = Fit.Height }.Add(text);
        var neighbour = Square("neighbour");
        Assert.That(Rects([panel, neighbour]), Is.EqualTo("0 1040 200 40, 0 940 100 100"), "one line");

        text.Letters = 50; // 18 fit into the 180 units between the paddings.
        Assert.That(Rects([panel, neighbour]), Is.EqualTo("0 1000 200 80, 0 900 100 100"), "three lines");

        panel.Active = false;
        Assert.That(Rects([neighbour]), Is.EqualTo("0 980 100 100"), "without the panel");
    }

    [Test]
    public void ColumnsThatShareARowAreAsHighAsTheirTextsAtTheirFinalWidth()
    {
        var row = new Node("row", page) { Fit = Fit.Height }.Dock(Vector2.Zero, new(1000, 0));
        row.Add(new Row { Spacing = 100 });
        foreach (int letters in (int[])[40, 90]) // 45 fit into the 450 units of a column.
        {
            var column = new Node("column", row) { Fit = Fit.Height, Grow = 1 };
            column.Add(new Column { Stretch = true });
            new Node("text", column) { Fit = Fit.Height }.Add(new Text { Letters = letters });
        }

        Assert.That(Rects([row, .. row.Children]), Is.EqualTo("0 0 1000 40, 0 20 450 20, 550 0 450 40"));
    }

    [Test]
    public void ATooltipIsAsWideAsItsTextUpToALimit()
    {
        var text = new Text { Letters = 12 };
        var tip = new Node("tip", page) { Fit = Fit.Both, MaxWidth = 300 }.Dock(Vector2.Zero, default);
        tip.Add(text);
        Assert.That(Rects([tip]), Is.EqualTo("0 0 120 20"));

        text.Letters = 70;
        Assert.That(Rects([tip]), Is.EqualTo("0 0 300 60"));
    }

    [Test]
    public void ContentThatCannotBeMeasuredTakesTheSizeOfItsNode()
    {
        var node = new Node("broken", page) { Fit = Fit.Both }.Dock(Vector2.Zero, new(30));
        node.Add<Broken>();
        host.Run();
        Assert.That(Rects([node]), Is.EqualTo("0 0 30 30"));
    }

    [Test]
    public void OnlyWhatAChangeTouchesIsLaidOut()
    {
        var labels = new List<Text>();
        page.Add<Column>();
        for (int i = 0; i < 100; i++)
        {
            var group = new Node("group", page) { Size = new(1000, 10) };
            group.Add<Row>();
            for (int j = 0; j < 39; j++)
            {
                var label = new Text { Letters = 2 };
                new Node("label", group) { Fit = Fit.Both }.Add(label);
                labels.Add(label);
            }
        }

        host.Run();
        Assert.That(NodesLaidOut(() => { }), Is.Zero, "an idle frame");
        Assert.That(NodesLaidOut(() => labels[2000].Letters = 3), Is.InRange(1, 40), "one label longer");
        Assert.That(NodesLaidOut(() => labels[2000].Letters = 3), Is.Zero, "the same text again");

        int NodesLaidOut(Action change)
        {
            int before = host.Scene.Layout.Count;
            change();
            host.Run();
            return host.Scene.Layout.Count - before;
        }
    }

    [Test]
    public void MovingTurningAndScalingANodeLeavesItsRoomAlone()
    {
        page.Add<Row>();
        Node first = Square("first"), second = Square("second"), inner = new Node("inner", first).Fill();
        first.LocalPosition = new(0, -50, 0);
        first.Scale = new(2);
        Assert.That(Rects([inner, second]), Is.EqualTo("0 930 100 100, 100 980 100 100"));
        Assert.That((inner.Bounds, inner.Position), Is.EqualTo((new Rect(-50, 880, 200, 200), new Vector3(50, 980, 0))));

        inner.Position = new(70, 1000, 0);
        Assert.That((inner.LocalPosition, inner.Bounds), Is.EqualTo((new Vector3(10, 10, 0), new Rect(-30, 900, 200, 200))));

        inner.SetParent(host.Scene.Interface, keepWorld: true);
        Assert.That(inner.Position, Is.EqualTo(new Vector3(70, 1000, 0)));
    }

    Node Square(string name) => new(name, page) { Size = new(100) };

    static string Rects(IEnumerable<Node> nodes) => string.Join(", ", nodes.Select(node => node.Rect)
        .Select(r => FormattableString.Invariant($"{r.X:0.##} {r.Y:0.##} {r.Width:0.##} {r.Height:0.##}")));

    sealed class Broken : Component, IMeasure
    {
        public Vector2 Measure(float maxWidth) => throw new InvalidOperationException("broken");
    }

    /// <summary>A text whose letters are 10 units wide and 20 high.</summary>
    sealed class Text : Component, IMeasure
    {
        int letters;

        public int Letters
        {
            get => letters;
            set
            {
                if (letters == value) return;

                letters = value;
                Node?.Invalidate();
            }
        }

        public Vector2 Measure(float maxWidth)
        {
            float unit = Scene.Scale;
            int inLine = (int)Math.Clamp(maxWidth / (10 * unit), 1, Math.Max(1, letters));
            return new Vector2(10 * inLine, 20 * ((letters + inLine - 1) / inLine)) * unit;
        }
    }
}
