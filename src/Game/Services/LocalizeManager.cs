using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Zorvik;

/// <summary>
/// The texts that players read: it picks the language, loads its texts and answers keys. English lies in the table itself, each
/// further language in a file beside it that is named like the language.
/// </summary>
public sealed class LocalizeManager
{
    const char Separator = ';';
    const string KeyColumn = "KEY";
    const string Comment = "//";

    static readonly LocalizeManager instance = new();

    readonly Dictionary<LanguageType, CultureInfo> culturesDict = [];

    // A text is known as the same object as long as somebody shows it.
    readonly ConditionalWeakTable<string, string> keys = [];

    Dictionary<string, string> localizedStrings = [];
    bool isLocaleSet;

    LocalizeManager() { }

    public static LocalizeManager Instance => instance;

    /// <summary>The player's language; the first of all until one is set.</summary>
    public LanguageType currentLocale { get; private set; }

    /// <summary>The languages that there are texts in, in the order in which players choose; null until a table was read.</summary>
    public List<LanguageType>? availableLanguages { get; private set; }

    /// <summary>The text of a key in the player's language; the key itself when no table has it, which <see cref="MissingTexts"/> tells.</summary>
    public static string Str(string? key)
    {
        if (Find(key) is { } text) return text;

        MissingTexts.Note(key ?? "");
        return key.IsNullOrEmpty() ? $"#MissingKey# ({key})" : key;
    }

    /// <summary>The same for what may have no text; null then.</summary>
    public static string? Find(string? key) => key.IsNullOrEmpty() ? null : Instance.FindFor(key);

    string? FindFor(string key)
    {
        if (!isLocaleSet) ChooseLocale();

        return localizedStrings.GetValueOrDefault(key);
    }

    /// <summary>The key behind a text that <see cref="Str"/> has given, in whatever language; null for what was put together or typed.</summary>
    public string? KeyOf(string text) => keys.TryGetValue(text, out string? key) ? key : null;

    /// <summary>Takes the language that the player chose in an earlier run, else the device's, unless one is set.</summary>
    public void ChooseLocale()
    {
        Debugger.Log("LocalizedManager currentLocale=" + currentLocale);
        if (isLocaleSet) return;

        string? code = UD.GetLanguage();
        if (code.IsNotNullOrEmpty()) SetLocale(LanguageCodes.LocaleOf(code));
        else SetLocale(SystemUtil.systemLanguage);
    }

    public void SetLocale(LanguageType newLocale)
    {
        isLocaleSet = true;
        currentLocale = newLocale;
        if (LocalizedCSV2Dictionary(PathData.PathToTranslationFile) is not { } strings) return;

        localizedStrings = strings.ToDictionary(entry => entry.Key, entry => TextParserUtil.Parse(entry.Value));
        foreach (var (key, text) in localizedStrings) keys.AddOrUpdate(text, key);
    }

    /// <summary>Moves on to the next language of the table, or back to the previous one, around its ends.</summary>
    public void ShiftCurrentLocale(bool reverse = false)
    {
        if (availableLanguages == null || availableLanguages.Count == 1) return;

        int index = availableLanguages.IndexOf(currentLocale);
        if (index < 0) return;

        int count = availableLanguages.Count;
        SetLocale(availableLanguages[(index + (reverse ? count - 1 : 1)) % count]);
    }

    /// <summary>The texts of a table in the current language; null, with a warning, when the table can't be used.</summary>
    public Dictionary<string, string>? LocalizedCSV2Dictionary(string path)
    {
        if (TextResource.Load(path) is not { } bytes) return null;

        var table = new ByteReader(bytes);
        var header = table.ReadCSV(Separator)?.ToList();
        if (header == null || header.Count < 2 || (header.Count > 2 && header[0] != KeyColumn))
        {
            Debugger.LogWarning("LocalizeManager CSV Error : no header found in " + path);
            return null;
        }

        int column = header.IndexOf(currentLocale.ToString());
        bool isInTable = column >= 0;
        // A language that the table lacks reads the first one that it has.
        if (!isInTable) column = header.IndexOf(LanguageNamed(header[1]).ToString());
        if (column < 0)
        {
            Debugger.LogWarning("LocalizeManager CSV Error : no language found in " + path);
            return null;
        }

        if (availableLanguages == null)
        {
            Debugger.LogWarning("available languages is null");
            availableLanguages = [.. header.Skip(1).Select(LanguageNamed).Union(LanguageCodes.All.Where(HasFile))];
        }

        var texts = new Dictionary<string, string>();
        ReadTexts(table, column, texts);
        if (!isInTable && HasFile(currentLocale)) ReadTexts(new(TextResource.Load(FileOf(currentLocale))!), 1, texts);
        return texts;

        string FileOf(LanguageType language) => $"{path}.{language}";

        bool HasFile(LanguageType language) => TextResource.Exists(FileOf(language));
    }

    static LanguageType LanguageNamed(string name) => EnumUtil.Str2EnumType(name, LanguageType.English);

    static void ReadTexts(ByteReader table, int column, Dictionary<string, string> texts)
    {
        while (table.ReadCSV(Separator) is { } row)
        {
            if (row.Count <= column || row[0].Contains(Comment)) continue;
            if (row[0] != "" && row[column] != "") texts[row[0]] = row[column];
        }
    }

    /// <summary>Number and date conventions of the player's language; null when the system doesn't know them.</summary>
    public CultureInfo? currentCulture
    {
        get
        {
            if (culturesDict.TryGetValue(currentLocale, out var culture)) return culture;
            try
            {
                culture = CultureInfo.CreateSpecificCulture(SystemLanguage2CultureName(currentLocale));
            }
            catch (CultureNotFoundException)
            {
                return null;
            }
            return culturesDict[currentLocale] = culture;
        }
    }

    public static string SystemLanguage2CultureName(LanguageType language) => LanguageCodes.CultureNameOf(language);

    public static string FormatLocalNumber(int number) => number.ToString("N0", CultureInfo.InvariantCulture);

    public static string FormatLocalNumber(uint number) => number.ToString("N0", CultureInfo.InvariantCulture);

    public static string FormatLocalNumber(double number) => number.ToString("N2", CultureInfo.InvariantCulture);

    /// <summary>Whole thousands followed by "K" from 1,000 on.</summary>
    public static string FormatLocalNumberThousand2K(int number) =>
        number < 1000 ? FormatLocalNumber(number) : FormatLocalNumber(number / 1000) + "K";

    public static string FormatLocalNumberThousand2K(uint number) =>
        number < 1000 ? FormatLocalNumber(number) : FormatLocalNumber(number / 1000) + "K";

    public static string FirstCharToUpper(string? text)
    {
        string trimmed = text?.Trim() ?? "";
        return trimmed == "" ? "" : char.ToUpperInvariant(trimmed[0]) + trimmed[1..].ToLowerInvariant();
    }

    public string RmSpace(string? text) => text?.Replace('_', ' ').Trim() ?? "";

    /// <summary>Writes each character that a language needs once, for the tools that prepare its font.</summary>
    public static void BuildCharSetForLanguage(string languageCode, string path)
    {
        Instance.SetLocale(LanguageCodes.LocaleOf(languageCode));

        var texts = Instance.localizedStrings.Values.Append(CommonCharacters.Of(languageCode));
        var characters = string.Concat(texts).EnumerateRunes().Where(rune => !Rune.IsWhiteSpace(rune)).Distinct();
        File.WriteAllText(path, string.Concat(characters));
    }
}
