namespace Zorvik.Engine;

/// <summary>Whose shapes and marks a text takes where scripts share them.</summary>
public enum Writing { Western, Chinese, Japanese }

/// <summary>The typefaces that lie beside the program. All of them know Latin, Cyrillic, Chinese and Japanese.</summary>
public static class Typefaces
{
    /// <summary>For everything that is read.</summary>
    public static FontFace Text { get; } = Load("NotoSans-Regular.ttf", "NotoSans-Bold.ttf", "NotoSans-Italic.ttf", "NotoSans-BoldItalic.ttf")
        ?? throw new FileNotFoundException($"The program's fonts are missing in {Folder}.");

    /// <summary>For titles, and wherever else the program shows its own hand: the letters of a sea chart.</summary>
    public static FontFace Title { get; } = Load("NotoSerif-Regular.ttf", "NotoSerif-Bold.ttf", "NotoSerif-Italic.ttf") ?? Text;

    static Typefaces() => Prefer(Writing.Western);

    /// <summary>Many characters are written otherwise in Japan than in China. Texts that are measured from now on take the shapes of one
    /// of them, and those of the other only where it lacks a character. Their marks are as wide as their characters, and no title mixes
    /// these with figures of another hand.</summary>
    public static void Prefer(Writing writing)
    {
        // What was loaded for another language goes with it.
        Lazy<FontFace?> chinese = new(() => Load("NotoSansSC-Regular.otf", "NotoSansSC-Bold.otf")), ofJapan = new(() => Load("NotoSansJP-Regular.otf", "NotoSansJP-Bold.otf"));
        Lazy<FontFace?> rare = new(() => Load("DroidSansFallbackFull.ttf"));
        Text.Others = writing == Writing.Japanese ? [ofJapan, chinese, rare] : [chinese, ofJapan, rare];
        Text.Yields = writing == Writing.Western ? null : static character => character is '“' or '”' or '…' or '—';
        if (Title == Text) return;

        Title.Others = writing == Writing.Western ? Text.Others : [.. Text.Others.Take(1), new(Text), .. Text.Others.Skip(1)];
        Title.Yields = writing == Writing.Western ? null : static _ => true;
    }

    static string Folder => Path.Combine(AppContext.BaseDirectory, "assets", "fonts");

    static FontFace? Load(string regular, string? bold = null, string? italic = null, string? boldItalic = null) =>
        FontFace.Load(Locate(regular)!, Locate(bold), Locate(italic), Locate(boldItalic));

    static string? Locate(string? file) => file == null ? null : Path.Combine(Folder, file);
}
