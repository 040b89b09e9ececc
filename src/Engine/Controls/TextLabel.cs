using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A text, with the tags of <see cref="RichText"/> or without. Longer lines are broken at the node's width.</summary>
public sealed class TextLabel : Component, IDraw, IMeasure
{
    string text = "";
    FontFace? face;
    float size;
    bool bold, italic, plain, isHeading;
    int maxLines = int.MaxValue;
    Vector2 align = new(0, 1);

    TextBlock? block;
    float blockScale, blockLimit;

    public string Text { get => text; set => Set(ref text, value); }

    /// <summary>The typeface; null takes the theme's.</summary>
    public FontFace? Face { get => face; set => Set(ref face, value); }

    /// <summary>The font size in design units; 0 takes the theme's.</summary>
    public float Size { get => size; set => Set(ref size, value); }

    public bool Bold { get => bold; set => Set(ref bold, value); }
    public bool Italic { get => italic; set => Set(ref italic, value); }

    /// <summary>Whether the text takes the theme's typeface and colour for headings, unless it has its own.</summary>
    public bool IsHeading { get => isHeading; set => Set(ref isHeading, value); }

    /// <summary>Whether tags are shown as they are written instead of acting.</summary>
    public bool Plain { get => plain; set => Set(ref plain, value); }

    /// <summary>What goes beyond so many lines is cut off, and an ellipsis tells so.</summary>
    public int MaxLines { get => maxLines; set => Set(ref maxLines, value); }

    /// <summary>Where the text stands in room that it doesn't fill, as a fraction from the bottom left. At first top left.</summary>
    public Vector2 Align { get => align; set => Set(ref align, value); }

    /// <summary>The colour of what has no tag for it; null takes the ink of the control around the text, or the theme's.</summary>
    public Vector4? Colour { get; set; }

    /// <summary>What the link at this point of the window refers to, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        var shown = Broken(Node.Rect.Width);
        return shown.LinkAt(Node.OnRect(point) - Corner(shown));
    }

    public Vector2 Measure(float maxWidth) => Broken(maxWidth).Size;

    public void Draw(Painter painter)
    {
        if (text == "") return;

        var control = Control.Around(Node);
        var ink = Colour ?? (isHeading ? Scene.Theme.Accent : control?.Ink ?? Scene.Theme.Ink);
        if (control is { Enabled: false }) ink.W *= Scene.Theme.DisabledAlpha;

        var shown = Broken(Node.Rect.Width);
        var corner = Corner(shown);
        painter.Write(shown, corner, ink);
        if (shown.Links.Count > 0) Underline(painter, shown, corner);
    }

    /// <summary>Marks the links, and more strongly the one under the pointer.</summary>
    void Underline(Painter painter, TextBlock shown, Vector2 corner)
    {
        string? pointed = shown.LinkAt(Node.OnRect(Scene.Input.Position) - corner);
        foreach (var (link, area) in shown.Links)
        {
            float line = MathF.Max(1, MathF.Round((link == pointed ? 2 : 1) * Scene.Scale));
            painter.Fill(new Rect(area.X, area.Y + area.Height * 0.12f, area.Width, line).Moved(corner).Sharp, Scene.Theme.Accent);
        }
    }

    Vector2 Corner(TextBlock shown)
    {
        var room = Node.Rect;
        return room.Corner + (room.Size - shown.Size) * align;
    }

    /// <summary>The text broken into lines that are at most so many pixels wide.</summary>
    TextBlock Broken(float width)
    {
        // What fits without breaking anew is the same in all widths down to its own.
        if (block != null && blockScale == Scene.Scale && (width == blockLimit || width < blockLimit && width >= block.Size.X)) return block;

        (blockScale, blockLimit) = (Scene.Scale, width);
        return block = new(text, new(face ?? (isHeading ? Scene.Theme.TitleFace : Scene.Theme.Face), size > 0 ? size : Scene.Theme.TextSize, Scene.Scale)
        {
            Bold = bold,
            Italic = italic,
            Rich = !plain,
            MaxLines = maxLines,
            Align = align.X switch { < 0.25f => TextAlign.Left, > 0.75f => TextAlign.Right, _ => TextAlign.Centre },
        }, width);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;

        field = value;
        block = null;
        Node?.Invalidate();
    }
}
