namespace Zorvik.Engine;

/// <summary>
/// A typeface in up to four cuts. Characters that it lacks come from its <see cref="Others"/>. Measuring needs no window.
/// </summary>
public sealed class FontFace
{
    readonly FontCut regular;
    readonly FontCut? bold, italic, boldItalic;

    FontFace(FontCut regular, FontCut? bold, FontCut? italic, FontCut? boldItalic)
    {
        this.regular = regular;
        this.bold = bold;
        this.italic = italic;
        this.boldItalic = boldItalic;
    }

    /// <summary>Asked one after the other for the characters that this face lacks. Each is loaded when it is asked.</summary>
    internal IReadOnlyList<Lazy<FontFace?>> Others { get; set; } = [];

    /// <summary>What the others write better, though this face could, too; null for nothing.</summary>
    internal Predicate<int>? Yields { get; set; }

    /// <summary>The face in these TrueType or OpenType files; null when the regular one is missing or unreadable.</summary>
    public static FontFace? Load(string regular, string? bold = null, string? italic = null, string? boldItalic = null) =>
        FontCut.Load(regular) is { } cut ? new(cut, FontCut.Load(bold), FontCut.Load(italic), FontCut.Load(boldItalic)) : null;

    /// <summary>From the baseline to the top of a line, in whole pixels for a font size in pixels.</summary>
    public float Ascent(float size) => MathF.Round(regular.Ascent * size);

    /// <summary>From one baseline to the next, in whole pixels for a font size in pixels.</summary>
    public float LineHeight(float size) => MathF.Round(regular.LineHeight * size);

    /// <summary>Whether a character can be written, in whatever cut.</summary>
    public bool Has(int character) => Find(character, bold: false, italic: false).Glyph != 0;

    /// <summary>The cut and the number in it of the glyph for a character; the box for missing ones when no face has it.</summary>
    internal (FontCut Cut, int Glyph) Find(int character, bool bold, bool italic)
    {
        var own = Cut(bold, italic);
        int glyph = own.GlyphOf(character);
        if (glyph != 0 && Yields?.Invoke(character) != true) return (own, glyph);

        foreach (var other in Others)
            if (other.Value?.Cut(bold, italic) is { } cut && cut.GlyphOf(character) is not 0 and var found) return (cut, found);
        return (own, glyph);
    }

    FontCut Cut(bool bold, bool italic) => (bold, italic) switch
    {
        (true, true) => boldItalic ?? this.bold ?? this.italic ?? regular,
        (true, false) => this.bold ?? regular,
        (false, true) => this.italic ?? regular,
        _ => regular,
    };
}
