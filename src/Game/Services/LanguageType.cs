namespace Zorvik;

/// <summary>The languages of the platform. The header of the translation table names its columns by them.</summary>
public enum LanguageType
{
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    Hindi,
    Unknown,
}

/// <summary>The names of languages outside the game: the codes that settings store, and culture names.</summary>
public static class LanguageCodes
{
    static readonly (string Code, LanguageType Locale)[] codes =
    [
        (L.Language_EN, LanguageType.English),
        (L.Language_FR, LanguageType.French),
        (L.Language_SP, LanguageType.Spanish),
        (L.Language_IT, LanguageType.Italian),
        (L.Language_RU, LanguageType.Russian),
        (L.Language_CN, LanguageType.ChineseSimplified),
        (L.Language_JP, LanguageType.Japanese),
    ];

    /// <summary>The languages that settings can store, in the order in which players choose.</summary>
    public static IEnumerable<LanguageType> All => codes.Select(entry => entry.Locale);

    // By the value of the language; Hindi and Unknown have none.
    static readonly string[] cultureNames =
    [
        "af-ZA", "ar", "eu-ES", "be-BY", "bg-BG", "ca-ES", "zh-CN", "cs-CZ", "da-DK", "nl-NL", "en-GB", "et-EE", "fo-FO",
        "fi-FI", "fr-FR", "de-DE", "el-GR", "he-IL", "hu-HU", "is-IS", "id-ID", "it-IT", "ja-JP", "ko-KR", "lv-LV", "lt-LT",
        "nb-NO", "pl-PL", "pt-PT", "ro-RO", "ru-RU", "sr", "sk-SK", "sl-SI", "es-ES", "sv-SE", "th-TH", "tr-TR", "uk-UA",
        "vi-VN", "zh-Hans", "zh-Hant",
    ];

    public static LanguageType LocaleOf(string? code)
    {
        int index = Array.FindIndex(codes, entry => entry.Code == code);
        return codes[Math.Max(index, 0)].Locale;
    }

    public static string CodeOf(LanguageType locale)
    {
        int index = Array.FindIndex(codes, entry => entry.Locale == locale);
        return codes[Math.Max(index, 0)].Code;
    }

    public static string CultureNameOf(LanguageType language) =>
        (int)language >= 0 && (int)language < cultureNames.Length ? cultureNames[(int)language] : "";

    /// <summary>The language of a culture name such as "fr-FR", "fr" or "fr_FR.UTF-8"; English when none fits.</summary>
    public static LanguageType LanguageOfCulture(string cultureName)
    {
        string code = cultureName.Split('-', '_', '.', '@')[0].ToLowerInvariant();
        if (code == "zh") return LanguageType.ChineseSimplified;

        int index = Array.FindIndex(cultureNames, name => name.Split('-')[0] == code);
        return code != "" && index >= 0 ? (LanguageType)index : LanguageType.English;
    }
}
