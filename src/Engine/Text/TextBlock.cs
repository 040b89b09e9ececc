using System.Globalization;
using System.Numerics;

namespace Zorvik.Engine;

/// <summary>
/// A text broken into lines and measured, ready for <see cref="Painter"/>. Points and rectangles count in pixels from the
/// block's bottom left corner. Character positions count in <see cref="Shown"/>, the text without its tags.
/// </summary>
public sealed class TextBlock
{
    readonly TextStyle style;
    readonly List<PlacedGlyph> glyphs = [];
    readonly List<Line> lines = [];
    readonly float[] caretX;
    readonly int[] caretLine;
    GlyphQuad[] quads = [];
    int generation, maxLines;
    float quadScale;

    /// <param name="maxWidth">In pixels; longer lines are broken.</param>
    public TextBlock(string text, TextStyle style, float maxWidth = float.PositiveInfinity)
    {
        this.style = style;
        var look = new RichText.Look(style.Bold, style.Italic, null, style.Size, null);
        RichText.Look[] looks;
        if (style.Rich) Shown = RichText.Parse(text, look, out looks);
        else Array.Fill(looks = new RichText.Look[(Shown = text).Length], look);

        caretX = new float[Shown.Length + 1];
        caretLine = new int[Shown.Length + 1];
        var letters = Letters(looks);
        BreakLines(letters, maxWidth);
        Shorten(letters, maxWidth);
        Place(letters);
    }

    /// <summary>The text without its tags.</summary>
    public string Shown { get; }

    /// <summary>Width of the widest line and height of all lines, in pixels.</summary>
    public Vector2 Size { get; private set; }

    public int LineCount => lines.Count;

    /// <summary>What stands on each line, with the blank or the end of a paragraph behind it.</summary>
    internal IReadOnlyList<string> Lines => lines.ConvertAll(line => Shown[line.Start..line.End]);

    /// <summary>Whether a part is missing, in whose place stands an ellipsis.</summary>
    internal bool IsShortened { get; private set; }

    /// <summary>Whether a word is wider than its line, and goes on in the next.</summary>
    internal bool PartsWord { get; private set; }

    /// <summary>The size of a text that is not kept.</summary>
    public static Vector2 Measure(string text, TextStyle style, float maxWidth = float.PositiveInfinity) =>
        new TextBlock(text, style, maxWidth).Size;

    /// <summary>The position nearest to a point, from 0 to the length of <see cref="Shown"/>: where a click puts the caret.</summary>
    public int IndexAt(Vector2 point)
    {
        int line = lines.FindIndex(l => point.Y >= l.Bottom);
        if (line < 0) line = lines.Count - 1;

        int nearest = lines[line].Start;
        // A letter and its accents are one.
        for (int i = nearest; i < caretX.Length && caretLine[i] <= line; i += Math.Max(1, StringInfo.GetNextTextElementLength(Shown, i)))
            if (caretLine[i] == line && MathF.Abs(caretX[i] - point.X) < MathF.Abs(caretX[nearest] - point.X))
                nearest = i;
        return nearest;
    }

    /// <summary>Where the caret stands before a character; it has no width.</summary>
    public Rect CaretAt(int index)
    {
        index = Math.Clamp(index, 0, Shown.Length);
        var line = lines[caretLine[index]];
        return new(caretX[index], line.Bottom, 0, line.Height);
    }

    /// <summary>The rectangles behind the characters from one position up to another, one for each line.</summary>
    public IEnumerable<Rect> AreasOf(int from, int to)
    {
        for (int i = 0; i < lines.Count; i++)
        {
            int start = Math.Max(from, lines[i].Start), end = Math.Min(to, lines[i].End);
            if (start >= end) continue;

            float right = end < caretX.Length && caretLine[end] == i ? caretX[end] : lines[i].Left + lines[i].Width;
            yield return new(caretX[start], lines[i].Bottom, MathF.Max(0, right - caretX[start]), lines[i].Height);
        }
    }

    /// <summary>What each link refers to and where it stands, one area for each of its lines.</summary>
    internal List<(string Link, Rect Area)> Links { get; } = [];

    /// <summary>What the link under a point refers to; null when there is none.</summary>
    public string? LinkAt(Vector2 point) => Links.Find(link => link.Area.Contains(point)).Link;

    /// <summary>The glyphs' images, looked up once as long as they are seen at one scale.</summary>
    internal ReadOnlySpan<GlyphQuad> Find(Glyphs images, float scale = 1)
    {
        if (generation != images.Generation || scale != quadScale)
            (quads, generation, quadScale) = (images.Place(glyphs, scale), images.Generation, scale);
        return quads;
    }

    /// <summary>A character before it has its place; <see cref="Index"/> is its position in the shown text.</summary>
    record struct Letter(int Index, int Character, FontCut Cut, int Glyph, float Size, float Advance, RichText.Look Look);

    /// <summary>Characters from <see cref="Start"/> up to <see cref="End"/>; places in pixels.</summary>
    record struct Line(int Start, int End)
    {
        public int FirstLetter, EndLetter;
        public float Left, Bottom, Width, Height, Ascent;
    }

    List<Letter> Letters(RichText.Look[] looks)
    {
        var letters = new List<Letter>(Shown.Length);
        for (int i = 0; i < Shown.Length; i++)
        {
            int character = char.IsSurrogatePair(Shown, i) ? char.ConvertToUtf32(Shown, i) : Shown[i];
            var look = looks[i];
            float size = style.PixelsFor(look.Size);
            letters.Add(Shape(i, style.Hidden ?? character, size, look));
            if (character > 0xffff) i++;
        }

        for (int i = 0; i + 1 < letters.Count; i++)
            if (letters[i].Cut == letters[i + 1].Cut && letters[i].Size == letters[i + 1].Size)
                letters[i] = letters[i] with
                {
                    Advance = letters[i].Advance + letters[i].Cut.Kerning(letters[i].Glyph, letters[i + 1].Glyph) * letters[i].Size,
                };
        return letters;
    }

    Letter Shape(int index, int character, float size, RichText.Look look)
    {
        bool isUnseen = IsUnseen(character);
        var (cut, glyph) = style.Face.Find(isUnseen ? ' ' : character, look.Bold, look.Italic);
        float advance = character == '\t' ? 4 : isUnseen ? 0 : 1;
        return new(index, character, cut, glyph, size, cut.Advance(glyph) * size * advance, look);
    }

    /// <summary>Whether a character only tells programs something, such as the direction of writing.</summary>
    internal static bool IsUnseen(int character) =>
        character is >= 0xfe00 and <= 0xfe0f || CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.Control or UnicodeCategory.Format;

    void BreakLines(List<Letter> letters, float maxWidth)
    {
        int first = 0, lastBreak = 0, lastPoorBreak = 0;
        float width = 0;
        maxLines = style.MaxLines;
        for (int i = 0; i < letters.Count; i++)
        {
            if (i > first && LineBreaks.Between(letters[i - 1].Character, letters[i].Character))
            {
                if (LineBreaks.IsClose(Shown, letters[i].Index)) lastPoorBreak = i;
                else lastBreak = i;
            }

            // A blank at the end of a line may hang over its edge.
            width += letters[i].Advance;
            if (width > maxWidth && i > first && letters[i].Character is not (' ' or '\n'))
            {
                int next = lastBreak > first ? lastBreak : lastPoorBreak;
                if (next <= first)
                {
                    // A word wider than the line is parted where the line ends.
                    next = i;
                    PartsWord = true;
                    if (style.WholeWords) maxLines = Math.Min(maxLines, lines.Count + 1);
                }
                AddLine(letters, first, next);
                first = next;
                width = 0;
                for (int k = first; k <= i; k++) width += letters[k].Advance;
            }

            if (letters[i].Character != '\n') continue;
            AddLine(letters, FirstOfLast(letters, first, i, maxWidth), i + 1);
            first = i + 1;
            width = 0;
        }

        AddLine(letters, FirstOfLast(letters, first, letters.Count, maxWidth), letters.Count);
    }

    /// <summary>Where the last line of a paragraph begins. One or two Chinese or Japanese characters would look forgotten there, so some of
    /// the line above keep them company.</summary>
    int FirstOfLast(List<Letter> letters, int first, int end, float maxWidth)
    {
        if (first == 0 || end == first || !IsForgotten(first) || !LineBreaks.IsIdeograph(letters[first - 1].Character)) return first;

        int start = first, above = lines[^1].FirstLetter;
        for (int i = first - 1; i > above && IsForgotten(start) && i - above >= end - i; i--)
            if (LineBreaks.Between(letters[i - 1].Character, letters[i].Character) && !LineBreaks.IsClose(Shown, letters[i].Index)) start = i;

        float width = 0;
        for (int i = start; i < end; i++) width += letters[i].Advance;
        if (start == first || width > maxWidth) return first;

        lines.RemoveAt(lines.Count - 1);
        AddLine(letters, above, start);
        return start;

        // Brackets and full stops are no company.
        bool IsForgotten(int from)
        {
            const int Least = 3, LeastWithoutMarks = 2, Most = 8;
            if (end - from >= Most) return false;

            int characters = 0;
            for (int i = from; i < end; i++)
                if (!LineBreaks.IsMark(letters[i].Character)) characters++;
            return end - from < Least || characters < LeastWithoutMarks;
        }
    }

    void AddLine(List<Letter> letters, int first, int end)
    {
        int start = first < letters.Count ? letters[first].Index : Shown.Length;
        int stop = end < letters.Count ? letters[end].Index : Shown.Length;
        lines.Add(new(start, stop) { FirstLetter = first, EndLetter = end });
    }

    /// <summary>Takes away the lines that are too many, and ends the last one with an ellipsis.</summary>
    void Shorten(List<Letter> letters, float maxWidth)
    {
        if (lines.Count <= maxLines) return;

        IsShortened = true;
        lines.RemoveRange(maxLines, lines.Count - maxLines);
        var line = lines[^1];
        var model = letters[line.FirstLetter];
        var ellipsis = Shape(line.End, '…', model.Size, model.Look);

        int end = line.FirstLetter;
        float width = ellipsis.Advance;
        while (end < letters.Count && letters[end].Character != '\n' && width + letters[end].Advance <= maxWidth)
            width += letters[end++].Advance;
        if (style.WholeWords) end = EndOfWord(letters, line.FirstLetter, end);
        while (end > line.FirstLetter && letters[end - 1].Character == ' ') end--;

        ellipsis.Index = letters[end].Index;
        letters.RemoveRange(end, letters.Count - end);
        letters.Add(ellipsis);
        lines[^1] = line with { EndLetter = letters.Count, End = Shown.Length };
    }

    /// <summary>Where the last whole word ends before a place in its line; the place itself if the first word goes beyond it.</summary>
    static int EndOfWord(List<Letter> letters, int first, int place)
    {
        for (int end = place; end > first; end--)
            if (letters[end].Character is ' ' or '\n' || LineBreaks.Between(letters[end - 1].Character, letters[end].Character)) return end;
        return place;
    }

    void Place(List<Letter> letters)
    {
        float widest = 0, height = 0;
        for (int i = 0; i < lines.Count; i++)
        {
            lines[i] = Measured(lines[i], letters);
            widest = MathF.Max(widest, lines[i].Width);
            height += lines[i].Height;
        }

        Size = new(MathF.Ceiling(widest), height);
        float bottom = height;
        for (int i = 0; i < lines.Count; i++)
        {
            bottom -= lines[i].Height;
            float free = Size.X - lines[i].Width;
            float left = style.Align switch { TextAlign.Centre => MathF.Floor(free / 2), TextAlign.Right => free, _ => 0 };
            lines[i] = lines[i] with { Bottom = bottom, Left = left };
            PlaceLine(i, letters);
        }
    }

    Line Measured(Line line, List<Letter> letters)
    {
        float ownSize = style.PixelsFor(style.Size);
        float size = line.FirstLetter == line.EndLetter ? ownSize : 0;
        float width = 0, shownWidth = 0;
        for (int i = line.FirstLetter; i < line.EndLetter; i++)
        {
            size = MathF.Max(size, letters[i].Size);
            width += letters[i].Advance;
            if (letters[i].Character is not (' ' or '\n')) shownWidth = width;
        }

        // Blanks count only where the text ends, so that a caret after them stays inside.
        bool last = line.End == Shown.Length;
        return line with
        {
            Width = last ? width : shownWidth,
            Height = style.Face.LineHeight(size),
            Ascent = style.Face.Ascent(size),
        };
    }

    void PlaceLine(int index, List<Letter> letters)
    {
        var line = lines[index];
        float baseline = line.Bottom + line.Height - line.Ascent;
        float x = line.Left;
        int next = line.Start;
        foreach (var letter in letters[line.FirstLetter..line.EndLetter])
        {
            SetCaret(letter.Index, x, index);
            next = letter.Index + 1;
            if (next < Shown.Length && char.IsLowSurrogate(Shown[next])) SetCaret(next++, x, index);

            if (letter.Look.Link is { } link) AddLink(link, new(x, line.Bottom, letter.Advance, line.Height));
            if (letter.Character > ' ') glyphs.Add(new(letter.Cut, letter.Glyph, letter.Size, x, baseline, letter.Look.Colour));
            x += letter.Advance;
        }

        if (index == lines.Count - 1)
            for (; next <= Shown.Length; next++) SetCaret(next, x, index);
    }

    void AddLink(string link, Rect letter)
    {
        if (Links.Count > 0 && Links[^1] is var (last, area) && last == link && area.Y == letter.Y && MathF.Abs(area.Right - letter.X) < 0.01f)
            Links[^1] = (link, area with { Width = letter.Right - area.X });
        else
            Links.Add((link, letter));
    }

    void SetCaret(int index, float x, int line)
    {
        caretX[index] = x;
        caretLine[index] = line;
    }
}

/// <summary>A glyph in its block: the pen stands at X on the baseline, both in pixels.</summary>
readonly record struct PlacedGlyph(FontCut Cut, int Glyph, float Size, float X, float Baseline, Vector4? Colour);
