namespace Zorvik.Engine;

/// <summary>The typefaces that lie beside the program. All of them know Latin, Cyrillic, Chinese and Japanese.</summary>
public static class Typefaces
{
    static readonly FontFace? chineseAndJapanese = Load("DroidSansFallbackFull.ttf");

    /// <summary>For everything that is read.</summary>
    public static FontFace Text { get; } = Load("NotoSans-Regular.ttf", "NotoSans-Bold.ttf", "NotoSans-Italic.ttf", "NotoSans-BoldItalic.ttf")
        ?? throw new FileNotFoundException($"The program's fonts are missing in {Folder}.");

    /// <summary>For titles, and wherever else the program shows its own hand: the letters of a sea chart.</summary>
    public static FontFace Title { get; } = Load("NotoSerif-Regular.ttf", "NotoSerif-Bold.ttf") ?? Text;

    static string Folder => Path.Combine(AppContext.BaseDirectory, "assets", "fonts");

    static FontFace? Load(string regular, string? bold = null, string? italic = null, string? boldItalic = null) =>
        FontFace.Load(Locate(regular)!, Locate(bold), Locate(italic), Locate(boldItalic), chineseAndJapanese);

    static string? Locate(string? file) => file == null ? null : Path.Combine(Folder, file);
}
