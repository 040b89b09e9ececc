using System.Globalization;
using System.Text;

namespace Zorvik;

/// <summary>
/// Sets figures and names into a text. "{0} ship|{0} ships" says where they go and, parted by |, what stands beside one and beside
/// many.
/// </summary>
public static class Phrase
{
    const char Between = '|', HardBlank = '\u00a0';

    public static string Fill(string text, LanguageType language, object[] values)
    {
        string[] forms = text.Split(Between);
        if (forms.Length > 1) text = forms[Math.Min(values is [int count, ..] ? FormFor(count, language) : 0, forms.Length - 1)];

        var filled = new StringBuilder(text.Length + 16);
        bool hasPlaces = forms.Length > 1;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '{' && i + 2 < text.Length && text[i + 2] == '}' && text[i + 1] - '0' is >= 0 and var place && place < values.Length)
            {
                filled.Append(Written(values[place], language));
                hasPlaces = true;
                i += 2;
            }
            else filled.Append(text[i]);
        }
        if (hasPlaces) return filled.ToString();

        // A blank at either end of a text without places keeps room for what stands there.
        string joined = string.Concat(values.Select(value => Written(value, language)));
        return text.StartsWith(' ') ? joined + text : text + joined;
    }

    static int FormFor(int count, LanguageType language)
    {
        int last = Math.Abs(count % 10), lastTwo = Math.Abs(count % 100);
        return language switch
        {
            LanguageType.Russian when last == 1 && lastTwo != 11 => 0,
            LanguageType.Russian => last is >= 2 and <= 4 && lastTwo is < 12 or > 14 ? 1 : 2,
            LanguageType.French => Math.Abs(count) < 2 ? 0 : 1,
            LanguageType.ChineseSimplified or LanguageType.Japanese => 0,
            _ => Math.Abs(count) == 1 ? 0 : 1,
        };
    }

    static string Written(object value, LanguageType language) => value switch
    {
        int number => Number(number, language),
        double or float => Convert.ToDouble(value).ToString("0.##", CultureInfo.InvariantCulture).Replace('.', DecimalSign(language)),
        _ => value.ToString() ?? "",
    };

    static string Number(int number, LanguageType language)
    {
        string parted = number.ToString("N0", CultureInfo.InvariantCulture);
        return language switch
        {
            LanguageType.French or LanguageType.Russian => parted.Replace(',', HardBlank),
            LanguageType.Spanish when Math.Abs(number) >= 10_000 => parted.Replace(',', HardBlank),
            LanguageType.Italian when Math.Abs(number) >= 10_000 => parted.Replace(',', '.'),
            LanguageType.Spanish or LanguageType.Italian or LanguageType.ChineseSimplified => parted.Replace(",", ""),
            _ => parted,
        };
    }

    static char DecimalSign(LanguageType language) =>
        language is LanguageType.French or LanguageType.Spanish or LanguageType.Italian or LanguageType.Russian ? ',' : '.';
}
