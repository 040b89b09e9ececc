namespace Zorvik;

/// <summary>Short road to the texts that players read.</summary>
public static class L
{
    public const string Language_EN = "EN";
    public const string Language_FR = "FR";
    public const string Language_CN = "CN";
    public const string Language_SP = "SP";
    public const string Language_JP = "JP";
    public const string Language_IT = "IT";
    public const string Language_RU = "RU";

    public static LanguageType currentLocale => LocalizeManager.Instance.currentLocale;

    public static List<LanguageType>? availableLanguages => LocalizeManager.Instance.availableLanguages;

    /// <summary>The text of a key in the player's language; the key itself when the table doesn't have it.</summary>
    public static string Str(string? key) => LocalizeManager.Str(key);

    /// <summary>The text of a key that needn't have one; null then.</summary>
    public static string? Find(string? key) => LocalizeManager.Find(key);

    /// <summary>
    /// The text of a key with figures and names at its places {0}, {1} …, in the form that belongs to the number at {0}. Names are
    /// taken as they are: nothing in them is a place or markup.
    /// </summary>
    public static string Str(string? key, params object[] values) => Phrase.Fill(Str(key), currentLocale, values);

    /// <summary>
    /// The name of a ship, a base or a force as the player's language writes it. The English name, which games and orders keep, is its
    /// key, and needs no text where it is written the same; a number behind it stays.
    /// </summary>
    public static string Name(string? name)
    {
        if (name.IsNullOrEmpty()) return "";

        int number = name.LastIndexOf(' ') + 1;
        return Find(name) ?? (number > 0 && char.IsAsciiDigit(name[^1]) && Find(name[..(number - 1)]) is { } kind ? $"{kind} {name[number..]}" : name);
    }

    /// <summary>Two sentences in a row; some languages set no blank between them.</summary>
    public static string Sentences(string first, string second) => Str("Sentences", first, second);

    /// <summary>"Hit by 2 bombs. Major fire": each begins with a capital, so a full stop parts them.</summary>
    public static string Statements(IEnumerable<string> items) => items.DefaultIfEmpty("").Aggregate(static (first, second) =>
        first.EndsWith('.') || first.EndsWith('。') ? Sentences(first, second) : Str("Statements", first, second));

    /// <summary>"Lae, Truk, Wake".</summary>
    public static string List(IEnumerable<string> items) => string.Join(Str("List_Comma"), items);

    public static void SetLocale(LanguageType newLocale) => LocalizeManager.Instance.SetLocale(newLocale);

    /// <summary>Sets the language that settings store under a code; English for an unknown one.</summary>
    public static void SetLocaleFromLanguage(string? code) => SetLocale(LanguageCodes.LocaleOf(code));

    public static string LanguageCodeFromLocale() => LanguageCodes.CodeOf(currentLocale);

    public static void BuildCharSetForLanguage(string languageCode, string path) =>
        LocalizeManager.BuildCharSetForLanguage(languageCode, path);
}
