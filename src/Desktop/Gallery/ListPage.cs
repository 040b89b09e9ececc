using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is scrolled.</summary>
public sealed class ListPage : GalleryPage
{
    protected override void Build()
    {
        ShowLog(Left.Section("Ten thousand entries"), 10_000, 560);
        ShowStrip(Right.Section("Sideways"));
        ShowNested(Right.Section("Within one another"));
    }

    static void ShowLog(Node section, int count, float height) => section.Line(height).Put(new RowList
    {
        RowHeight = 56,
        Count = count,
        Make = rows => new Node("Entry", rows).Add<LogRow>().Node,
        Fill = (row, index) => row.Get<LogRow>()!.Show(index),
    }, height: height);

    static void ShowNested(Node section)
    {
        var view = section.Line(320).Put(new ScrollView { HasBar = true }, height: 320);
        view.Content.Add(new Column { Padding = new(0, 0, 28, 0), Spacing = 14, Stretch = true });
        ShowLog(view.Content, 8, 200);
        ShowStrip(view.Content);
        ShowLog(view.Content, 2, 200);
    }

    static void ShowStrip(Node section)
    {
        var view = section.Line(120).Put(new ScrollView { Horizontal = true, Vertical = false, HasBar = true }, height: 120);
        view.Content.Add(new Row { Spacing = 12 });
        for (int i = 1; i <= 20; i++)
            new Node("Ship", view.Content) { Size = new(100) }.Add(new PushButton { Text = $"DD {i}" });
    }

    /// <summary>One entry: its time, and what happened.</summary>
    sealed class LogRow : Component, IDraw, IEnter, ILeave
    {
        static readonly string[] events = ["Search aircraft sight a carrier", "Strike launched", "Fighters return to the deck", "Rain over hex 2417", "Destroyers refuel"];

        readonly TextLabel time = new() { Align = new(0, 0.5f) }, text = new() { Align = new(0, 0.5f), MaxLines = 1 };
        bool isLit;
        int number;

        public void Show(int index)
        {
            number = index;
            time.Text = $"{index / 3 % 24:00}:{index % 3 * 20:00}";
            text.Text = $"{events[index % events.Length]} ({index + 1})";
        }

        protected override void OnCreate()
        {
            time.Colour = Scene.Theme.FaintInk;
            new Node("Time", Node).Fill(left: 16).Add(time);
            new Node("Event", Node).Fill(left: 100).Add(text);
        }

        public void OnEnter(PointerEvent e) => isLit = true;
        public void OnLeave(PointerEvent e) => isLit = false;

        public void Draw(Painter painter)
        {
            var theme = Scene.Theme;
            if (isLit || number % 2 == 0) painter.Fill(Node.Rect.Sharp, isLit ? theme.PlateLit : theme.Plate with { W = 0.35f });
        }
    }
}
