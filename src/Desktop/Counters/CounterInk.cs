using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The hand in which all counters are drawn: their inks, letters, signs and plates. All lengths are in pixels.</summary>
static class CounterInk
{
    /// <summary>Of a letter's size; the rest is room for what hangs below the line.</summary>
    const float CapitalShare = 0.714f;

    /// <summary>How much smaller a long text may get before it is cut off.</summary>
    const float SmallestShare = 0.6f;

    /// <summary>How much smaller it may get before it is better written on two lines.</summary>
    const float SmallestShareOnALine = 0.72f;

    public static readonly Vector4 Dark = new(0.04f, 0.067f, 0.094f, 1), Light = new(0.96f, 0.945f, 0.9f, 1), Blue = new(0.1f, 0.26f, 0.4f, 1), Clear = default;

    /// <summary>Writes one line whose capitals are so high, in the middle of the area's height. Where it finds no room, it shrinks a little,
    /// then ends with an ellipsis. Tags are plain text, as players write names.</summary>
    public static void Letters(this Painter painter, string text, Rect area, float capitals, Vector4 ink, TextAlign align = TextAlign.Centre,
        FontFace? face = null, Vector4 edge = default)
    {
        if (text == "") return;

        var style = new TextStyle(face ?? Typefaces.Text, MathF.Round(capitals / CapitalShare)) { Bold = true, Rich = false, MaxLines = 1 };
        var print = new TextBlock(text, style);
        if (print.Size.X > area.Width)
        {
            float smallest = MathF.Floor(style.Size * SmallestShare);
            style = style with { Size = MathF.Max(smallest, MathF.Floor(style.Size * area.Width / print.Size.X)) };

            // Letters of another size aren't quite in proportion.
            while (style.Size > smallest && TextBlock.Measure(text, style).X > area.Width) style = style with { Size = style.Size - 1 };
            print = new TextBlock(text, style, area.Width);
        }

        float free = area.Width - print.Size.X, baseline = area.Centre.Y - style.Size * CapitalShare / 2;
        float left = align switch { TextAlign.Left => 0, TextAlign.Right => free, _ => free / 2 };
        var corner = new Vector2(area.X + left, MathF.Round(baseline) - print.Size.Y + style.Face.Ascent(style.Size));
        if (edge.W > 0) WriteEdge(painter, print, corner, edge, MathF.Max(1, MathF.Round(style.Size / 14)));
        painter.Write(print, corner, ink);
    }

    /// <summary>Writes two lines, each in half of the area's height.</summary>
    public static void Letters(this Painter painter, (string Upper, string Lower) lines, Rect area, float capitals, Vector4 ink)
    {
        var lower = area with { Height = area.Height / 2 };
        painter.Letters(lines.Upper, lower with { Y = lower.Top }, capitals, ink);
        painter.Letters(lines.Lower, lower, capitals, ink);
    }

    /// <summary>A text in two parts, at the blank or hyphen nearest to its middle; null for a single word.</summary>
    public static (string Upper, string Lower)? Halves(string text)
    {
        var ends = Enumerable.Range(1, Math.Max(0, text.Length - 2)).Where(i => text[i] is ' ' or '-').Select(i => i + 1).ToList();
        if (ends.Count == 0) return null;

        int end = ends.MinBy(end => Math.Abs(end - 1 - text.Length / 2));
        return (text[..end].TrimEnd(), text[end..]);
    }

    /// <summary>Whether the text fits on one line, at worst a little smaller.</summary>
    public static bool FitsOnALine(string text, float width, float capitals) => WidthOf(text, capitals) * SmallestShareOnALine <= width;

    public static float WidthOf(string text, float capitals) =>
        TextBlock.Measure(text, new(Typefaces.Text, MathF.Round(capitals / CapitalShare)) { Bold = true, Rich = false }).X;

    static void WriteEdge(Painter painter, TextBlock print, Vector2 corner, Vector4 edge, float width)
    {
        for (float x = -width; x <= width; x += width)
            for (float y = -width; y <= width; y += width)
                if (x != 0 || y != 0) painter.Write(print, corner + new Vector2(x, y), edge);
    }

    /// <summary>Draws one of the white signs in an ink.</summary>
    public static void Sign(this Painter painter, string name, Rect area, Vector4 ink) =>
        painter.Draw(AM.LoadResource<Picture>(PathData.PathToUI(name)), area, ink);

    /// <summary>Draws a plate with a thin dark edge.</summary>
    public static void Plate(this Painter painter, Rect area, Vector4 colour, float edge, float radius)
    {
        painter.Fill(area, Dark, radius);
        painter.Fill(area.Inset(edge), colour, MathF.Max(0, radius - edge));
    }

    /// <summary>Some of the way from one colour to another.</summary>
    public static Vector4 Towards(this Vector4 colour, Vector4 other, float share) => Vector4.Lerp(colour, other, share) with { W = colour.W };

    public static float Line(float unit, float thickness = 1.6f) => MathF.Max(1, MathF.Round(unit * thickness));
}
