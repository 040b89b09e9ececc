using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A text that the player writes. While it has the focus, no key but Escape reaches the screens. The value is the text.</summary>
public sealed class TextField() : ValueControl<string>(""), IDrag
{
    const float Margin = 12;
    const float BlinkSeconds = 0.53f;

    readonly TextEdit edit = new();
    TextBlock? block, hint;
    float blockWidth, blockUnit;
    Vector2 scrolled;
    float caretMoved;
    string before = "";

    /// <summary>When the player leaves the field or presses Enter, also without a change, or when the field vanishes meanwhile.</summary>
    public event Action<string>? Ended;

    /// <summary>After that, when it was Enter: the player wants what he wrote.</summary>
    public event Action<string>? Entered;

    /// <summary>Shown while there is no text.</summary>
    public string Hint { get; init; } = "";

    /// <summary>How many characters it takes; 0 sets no limit.</summary>
    public int Limit { get => edit.Limit; init => edit.Limit = value; }

    /// <summary>Whether it shows dots and lets nobody copy them.</summary>
    public bool IsPassword { get; set; }

    /// <summary>Whether Enter begins a new line instead of ending the input.</summary>
    public bool IsMultiline { get => edit.IsMultiline; init => edit.IsMultiline = value; }

    public override bool Typing => true;

    /// <summary>The selected part of the text.</summary>
    public string SelectedText => edit.Selected;

    internal TextEdit Edit => edit;

    public void SelectAll() => Change(() => edit.SelectAll());

    private protected override string Allowed(string wanted) => edit.Allowed(wanted);

    private protected override void OnChange(bool silently)
    {
        block = null;
        if (edit.Text != Value) edit.Text = Value;
    }

    public override void OnFocus(bool focused)
    {
        base.OnFocus(focused);
        if (focused)
        {
            before = Value;
            SelectAll();
        }
        else
        {
            edit.Move(edit.Caret, select: false);
            Ended?.Invoke(Value);
        }
    }

    public override void OnPress(PointerEvent e)
    {
        base.OnPress(e);
        if (!Enabled || e.Button != 0) return;

        switch (e.Clicks)
        {
            case 1: Change(() => edit.Move(IndexAt(e.Position), Scene.Input.Shift)); break;
            case 2: Change(edit.SelectWord); break;
            default: SelectAll(); break;
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (Enabled && e.Button == 0) Change(() => edit.Move(IndexAt(e.Position), select: true));
    }

    public override void OnTyped(string text) => Change(() => edit.Insert(text));

    public override bool OnKey(KeyStroke key)
    {
        if (key.Control && !key.Alt && OnCommand(key.Key)) return true;

        switch (key.Key)
        {
            case Key.Up or Key.Down when IsMultiline: MoveLine(key.Key == Key.Up ? 1 : -1, key.Shift); return true;
            case Key.Enter or Key.KeypadEnter when IsMultiline: OnTyped("\n"); return true;
            case Key.Enter or Key.KeypadEnter:
                Leave();
                Entered?.Invoke(Value);
                return true;
            case Key.Escape:
                Value = before;
                Leave();
                return false; // Who wants out of a field wants out of its window, too.
            case Key.Tab: return false;
        }

        Change(() => edit.Press(key));
        return true;
    }

    void Leave() => Scene.Input.Focus = null;

    bool OnCommand(Key key)
    {
        switch (key)
        {
            case Key.A: SelectAll(); return true;
            case Key.V: OnTyped(Scene.Host.Clipboard); return true;
            case Key.C or Key.X when edit.Selected != "" && !IsPassword:
                Scene.Host.Clipboard = edit.Selected;
                if (key == Key.X) OnTyped("");
                return true;
            default: return false;
        }
    }

    /// <summary>Up or down to the place above or below the caret.</summary>
    void MoveLine(int lines, bool select)
    {
        var caret = Block.CaretAt(edit.Caret);
        float height = caret.Height * lines;
        Change(() => edit.Move(caret.Y + height is var y && (y < 0 || y >= Block.Size.Y)
            ? lines > 0 ? 0 : Value.Length
            : Block.IndexAt(new(caret.X, y + caret.Height / 2)), select));
    }

    void Change(Action action)
    {
        action();
        caretMoved = Scene.Time;
        Value = edit.Text;
    }

    /// <summary>Where the text can be seen.</summary>
    Rect Room => Node.Rect.Inset(Margin * Unit, (IsMultiline ? Margin : 0) * Unit, Margin * Unit, (IsMultiline ? Margin : 0) * Unit);

    TextBlock Block
    {
        get
        {
            float width = IsMultiline ? Room.Width : float.PositiveInfinity;
            if (blockUnit != Unit) block = hint = null;
            if (blockWidth != width) block = null;
            block ??= Written(Value, width, IsPassword ? '•' : null);
            (blockWidth, blockUnit) = (width, Unit);
            return block;
        }
    }

    TextBlock Written(string text, float width, char? hidden = null) =>
        new(text, new(Theme.Face, Theme.TextSize, Unit) { LeastPixels = Theme.LeastText, Rich = false, Hidden = hidden }, width);

    int IndexAt(Vector2 point) => Block.IndexAt(Node.OnRect(point) - Corner(Block));

    /// <summary>Where the text begins to be drawn: on the top in a large field, in the middle of a line.</summary>
    Vector2 Corner(TextBlock text)
    {
        var room = Room;
        float y = IsMultiline ? room.Top - text.Size.Y : room.Centre.Y - text.Size.Y / 2;
        return new Vector2(room.X, y) + scrolled;
    }

    public override void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        DrawPlate(painter, area, Theme.Well, IsLit && !Focused ? Theme.Accent : Theme.Edge, Theme.Radius * Unit);

        var clip = painter.Clip;
        painter.Clip = clip.Common(Node.Bounds.Inset(Margin / 2 * Unit));
        if (Focused) KeepCaretInSight();
        else scrolled = Vector2.Zero;
        var corner = Corner(Block);
        if (Focused) DrawSelection(painter, corner);
        if (Value == "") painter.Write(hint ??= Written(Hint, float.PositiveInfinity), Corner(hint), Shade(Theme.FaintInk));
        else painter.Write(Block, corner, Shade(Theme.Ink));
        if (Focused && (Scene.Time - caretMoved) / BlinkSeconds % 2 < 1) DrawCaret(painter, corner);
        painter.Clip = clip;
    }

    void DrawSelection(Painter painter, Vector2 corner)
    {
        if (edit.From == edit.To) return;

        foreach (var part in Block.AreasOf(edit.From, edit.To)) painter.Fill(part.Moved(corner).Sharp, Theme.Selection);
    }

    void DrawCaret(Painter painter, Vector2 corner)
    {
        var caret = Block.CaretAt(edit.Caret).Moved(corner).Sharp;
        // Blanks at the end of a line may hang over its edge.
        painter.Fill(caret with { X = MathF.Min(caret.X, Room.Right), Width = MathF.Max(1, MathF.Round(2 * Unit)) }, Theme.Accent);
    }

    void KeepCaretInSight()
    {
        Rect room = Room, caret = Block.CaretAt(edit.Caret).Moved(Corner(Block));
        scrolled.X += MathF.Max(0, room.X - caret.X) - MathF.Max(0, caret.X - room.Right);
        if (IsMultiline) scrolled.Y += MathF.Max(0, room.Y - caret.Y) - MathF.Max(0, caret.Top - room.Top);

        // No empty room at the end while text is hidden at the beginning.
        var spare = Vector2.Max(Vector2.Zero, Block.Size - room.Size);
        scrolled = new(Math.Clamp(scrolled.X, -spare.X, 0), Math.Clamp(scrolled.Y, 0, IsMultiline ? spare.Y : 0));
    }
}
