using System.Numerics;

namespace Zorvik.Engine;

public enum TextAlign { Left, Centre, Right }

/// <summary>How a text is set.</summary>
/// <param name="Face">The typeface.</param>
/// <param name="Size">Font size in units of <paramref name="Scale"/>.</param>
/// <param name="Scale">Pixels for each unit, for this size and for those in the text's own tags: an interface passes
/// <c>Scene.Scale</c>.</param>
public sealed record TextStyle(FontFace Face, float Size, float Scale = 1)
{
    public bool Bold { get; init; }
    public bool Italic { get; init; }

    /// <summary>How lines stand to each other within the widest of them.</summary>
    public TextAlign Align { get; init; }

    /// <summary>What goes beyond is cut off, and an ellipsis tells so.</summary>
    public int MaxLines { get; init; } = int.MaxValue;

    /// <summary>Whether a word that is too long ends with an ellipsis, and the text with it, instead of going on in the next line.</summary>
    public bool WholeWords { get; init; }

    /// <summary>The smallest font size in pixels, also for what a tag asks for.</summary>
    public float LeastPixels { get; init; }

    /// <summary>Whether tags act. Without it, a text is shown character by character as it is.</summary>
    public bool Rich { get; init; } = true;

    /// <summary>Shown in place of every character, for passwords.</summary>
    public char? Hidden { get; init; }

    /// <summary>The size in pixels of letters that should be so many units large.</summary>
    internal float PixelsFor(float size) => FontCut.SizeFor(MathF.Max(LeastPixels, size * Scale));
}
