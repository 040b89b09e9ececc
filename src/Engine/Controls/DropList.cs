using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Shows the chosen one of several texts, and the others when it is pressed. The value is its place in
/// <see cref="Options"/>; 0 while there are none.</summary>
public sealed class DropList() : ValueControl<int>(0), IClick
{
    const int MostSeen = 8;
    const float RowHeight = 40;

    readonly Caption caption = new() { Padding = new(16, 8, 40, 8), Align = new(0, 0.5f), IsOneLine = true };
    IReadOnlyList<string> options = [];
    Node? choices;
    int marked;

    /// <summary>The texts to choose from. The value stays where they reach that far; nobody is told otherwise.</summary>
    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            Close();
            options = value;
            SetSilently(Value);
            WriteCaption();
        }
    }

    public bool IsOpen => choices != null;

    public void OnClick(PointerEvent e)
    {
        if (Enabled && e.Button == 0) Open();
    }

    public override bool OnKey(KeyStroke key)
    {
        switch (key.Key)
        {
            case Key.Up: Step(-1); return true;
            case Key.Down: Step(1); return true;
            case Key.Escape when IsOpen: Close(); return true;
            case Key.Tab: Close(); return false;
        }

        if (!key.Presses) return false;

        if (IsOpen) Choose(marked);
        else if (!key.Repeat) Open();
        return true;
    }

    private protected override int Allowed(int wanted) => Math.Clamp(wanted, 0, Math.Max(0, options.Count - 1));

    private protected override void OnChange(bool silently) => WriteCaption();

    internal override void OnAttach() => caption.Place(Node);

    protected internal override void OnHide()
    {
        base.OnHide();
        Close();
    }

    public override void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        DrawPlate(painter, area, IsLit ? Theme.PlateLit : Theme.Plate, IsLit || IsOpen ? Theme.Accent : Theme.Edge, Theme.Radius * Unit);

        var tip = new Vector2(area.Right - 20 * Unit, area.Centre.Y - 3 * Unit);
        float wing = 6 * Unit;
        painter.Polygon([tip, tip + new Vector2(wing, wing), tip + new Vector2(-wing, wing)], Shade(Theme.FaintInk));
    }

    void WriteCaption() => caption.Write(options.Count > 0 ? RichText.Escape(options[Value]) : "", Node);

    /// <summary>With the list closed, the keys choose at once.</summary>
    void Step(int way)
    {
        if (!IsOpen)
        {
            Value += way;
            return;
        }

        marked = Allowed(marked + way);
        choices!.Find<RowList>()!.Reveal(marked);
    }

    void Choose(int index)
    {
        Close();
        Value = index;
    }

    void Open()
    {
        if (IsOpen || options.Count == 0) return;

        marked = Value;
        Scene.Input.Focus = this;
        choices = new Node("Choices", Node) { Free = true, Order = Front.Choices }.Fill();
        new Node("Beside", choices) { Size = new(100_000) }.Add(new Elsewhere(this));

        float height = Math.Min(options.Count, MostSeen) * RowHeight;
        bool below = Node.Bounds.Y >= height * Unit;
        var frame = new Node("Frame", choices)
        {
            AnchorMin = new(0, below ? 0 : 1), AnchorMax = new(1, below ? 0 : 1), Pivot = new(0.5f, below ? 1 : 0), Size = new(0, height + 8),
        };
        frame.Add(new Backdrop { Shadow = 24 });
        var list = new Node("List", frame).Fill(4, 4, 4, 4).Add(new RowList
        {
            RowHeight = RowHeight,
            Make = rows => new Node("Option", rows).Add(new DropOption(this)).Node,
            Fill = (row, index) => row.Get<DropOption>()!.Show(index),
            Count = options.Count,
        });
        list.Reveal(marked);
    }

    void Close()
    {
        choices?.Destroy();
        choices = null;
    }

    /// <summary>One text of the open list.</summary>
    sealed class DropOption(DropList list) : Component, IDraw, IEnter, IClick
    {
        readonly TextLabel label = new() { Align = new(0, 0.5f), MaxLines = 1, Plain = true };
        int index;

        public void Show(int shown)
        {
            index = shown;
            label.Text = list.options[shown];
        }

        internal override void OnAttach() => new Node("Text", Node).Fill(12, 0, 12, 0).Add(label);

        public void OnEnter(PointerEvent e) => list.marked = index;
        public void OnClick(PointerEvent e) => list.Choose(index);

        public void Draw(Painter painter)
        {
            var theme = Scene.Theme;
            bool isMarked = index == list.marked;
            label.Colour = isMarked ? theme.AccentInk : index == list.Value ? theme.Accent : theme.Ink;
            if (isMarked) painter.Fill(Node.Rect.Sharp, theme.Accent, theme.Radius * Scene.Scale);
        }
    }

    /// <summary>Catches every press beside the list, so that it closes the list and does nothing else.</summary>
    sealed class Elsewhere(DropList list) : Component, IPress, IClick
    {
        public void OnPress(PointerEvent e) => list.Close();
        public void OnClick(PointerEvent e) { }
    }
}
