using System.Text;

namespace Zorvik;

/// <summary>
/// Characters that a font of a language should hold besides those of the translated texts: players' names need them.
/// The national character sets put the common ones first, in rows of 94.
/// </summary>
public static class CommonCharacters
{
    public static string Of(string languageCode) => languageCode switch
    {
        // Punctuation; full-width digits and letters, hiragana, katakana; the kanji of the first level.
        L.Language_JP => Rows("euc-jp", 1, 1) + Rows("euc-jp", 3, 5) + Rows("euc-jp", 16, 47),
        L.Language_CN => Rows("gb2312", 16, 55),
        _ => "",
    };

    static string Rows(string characterSet, int first, int last)
    {
        var encoding = CodePagesEncodingProvider.Instance.GetEncoding(characterSet)!;
        var characters = new StringBuilder();
        for (int row = first; row <= last; row++)
        {
            for (int cell = 1; cell <= 94; cell++)
                characters.Append(encoding.GetString([(byte)(0xA0 + row), (byte)(0xA0 + cell)]));
        }
        return characters.Replace("\uFFFD", "").ToString();
    }
}
