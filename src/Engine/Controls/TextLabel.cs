using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A text, with the tags of <see cref="RichText"/> or without. Longer lines are broken at the node's width.</summary>
public sealed class TextLabel : Component, IDraw, IMeasure, ISqueeze
{
    /// <summary>How small a text gets in too little room, before a part of it is left out or a word is parted.</summary>
    const float SmallestCaption = 0.8f;

    /// <summary>Added to the room, in pixels, so that rounding doesn't cost a line that fits exactly.</summary>
    const float HairsBreadth = 0.01f;

    string text = "";
    FontFace? face;
    float size;
    bool bold, italic, plain, isHeading;
    int maxLines = int.MaxValue;
    Vector2 align = new(0, 1);

    TextBlock? block, caption;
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

    /// <summary>Whether the text never gets larger than the row that it lies in: it breaks into lines, then shrinks a little, and what is
    /// still too much gives way to an ellipsis.</summary>
    public bool IsCaption { get; init; }

    /// <summary>How much a caption takes of the margins beside it before it loses its end, in design units.</summary>
    internal float SpareMargin { get; set; }

    /// <summary>Whether a part of the text has found no room, and an ellipsis tells so.</summary>
    public bool IsShortened => Shown.IsShortened;

    /// <summary>What the link at this point of the window refers to, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        var shown = Shown;
        return shown.LinkAt(Node.OnRect(point) - Corner(shown));
    }

    public Vector2 Measure(float maxWidth) => Broken(maxWidth + HairsBreadth).Size;

    bool ISqueeze.Squeezes => IsCaption;

    Vector2 ISqueeze.SizeIn(Vector2 room)
    {
        room += new Vector2(HairsBreadth);
        caption = Written(room.X, 1, room.Y);
        if (caption.IsShortened || caption.Size.Y > room.Y) caption = Written(room.X, SmallestCaption, room.Y);
        if (caption.IsShortened && caption.Size.Y <= room.Y && SpareMargin > 0) caption = Written(room.X + 2 * SpareMargin * Scene.Scale, SmallestCaption, room.Y);
        return caption.Size;
    }

    public void Draw(Painter painter)
    {
        if (text == "") return;

        var control = Control.Around(Node);
        var ink = Colour ?? (isHeading ? Scene.Theme.Accent : control?.Ink ?? Scene.Theme.Ink);
        if (control is { Enabled: false }) ink.W *= Scene.Theme.DisabledAlpha;

        var shown = Shown;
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

    TextBlock Shown => Node.Rect.Size is var size && caption?.Size == size ? caption : Broken(size.X + HairsBreadth);

    /// <summary>The text broken into lines that are at most so many pixels wide.</summary>
    TextBlock Broken(float width)
    {
        // What fits without breaking anew is the same in all widths down to its own.
        if (block != null && blockScale == Scene.Scale && (width == blockLimit || width < blockLimit && width >= block.Size.X)) return block;

        (blockScale, blockLimit) = (Scene.Scale, width);
        return block = Fitted(width);
    }

    /// <summary>It shrinks a little before a single line loses its end, or a word is parted.</summary>
    TextBlock Fitted(float width)
    {
        var usual = Written(width);
        if (Fits(usual)) return usual;

        foreach (float share in (ReadOnlySpan<float>)[0.9f, SmallestCaption])
            if (Written(width, share) is var smaller && Fits(smaller)) return smaller;
        return usual;

        bool Fits(TextBlock text) => maxLines == 1 ? !text.IsShortened : !text.PartsWord;
    }

    /// <param name="share">How much of its size it has.</param>
    /// <param name="height">What goes beyond is left out, but for the first line.</param>
    TextBlock Written(float width, float share = 1, float height = float.PositiveInfinity)
    {
        var theme = Scene.Theme;
        var style = new TextStyle(face ?? (isHeading ? theme.TitleFace : theme.Face), size > 0 ? size : theme.TextSize, Scene.Scale * share)
        {
            Bold = bold,
            Italic = italic,
            Rich = !plain,
            WholeWords = IsCaption,
            // What stands in the world is seen smaller and larger as that is.
            LeastPixels = Node.IsWithin(Scene.World) ? 0 : Theme.LeastText,
            Align = align.X switch { < 0.25f => TextAlign.Left, > 0.75f => TextAlign.Right, _ => TextAlign.Centre },
        };
        float line = style.Face.LineHeight(style.PixelsFor(style.Size));
        return new(text, style with { MaxLines = (int)Math.Clamp(height / line, 1, maxLines) }, width);
    }

    void Set<T>(ref T field, T value)
    {
        bool isSame = EqualityComparer<T>.Default.Equals(field, value);
        field = value; // An equal text may be another object, and somebody may know it by that.
        if (isSame) return;

        block = caption = null;
        Node?.Invalidate();
    }
}
