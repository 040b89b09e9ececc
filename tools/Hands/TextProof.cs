using System.Text;
using System.Text.RegularExpressions;
using Zorvik.Engine;
using Zorvik.Sheets;

namespace Zorvik.Hands;

/// <summary>Holds the texts of a language against the English ones, and tells what a reader would stumble over.</summary>
public sealed partial class TextProof
{
    const char HardBlank = '\u00a0';

    /// <summary>Where there is less room than for a text that is a third longer than in English, in letters.</summary>
    static readonly (int Letters, Regex Keys)[] rooms =
    [
        (4, new("^Direction_")),
        (6, new("^AirOperationPriorityButton_Word$")),
        (7, new("^(AirStrike_Hex|SetUp)$")),
        (10, new("^Home_OngoingGame_Day$")),
        (9, new("^(Small|Medium|Large|Ship_Sunk|AirUnit_Aborted)$|^AirUnit_.*_(Confused|Damaged|Destroyed)$")),
        (10, new("^(ContextMenuAction(?!TargetChange).*_Word|RuleLeftMenu_.*|RulePage_RuleSearchSimulationPage_Column_.*)$")),
        (11, new("^CommandPanel.*_Word$")),
        (13, new("^(ContextMenuActionTargetChange_Word|AirUnitPayload_.*|AirStrike_Distribution_[^_]*(?<!Tooltip)|UILoadGameEntity_.*_Short|UIButtonStartScenario_.*|AirOperationCommand_.*_Word)$")),
        (20, new("^(MainMenu.*|Login_(ForgotMyPassword|Login|SignUp)|OnlineGame_FinOpponent_[^_]*)$")),
        (24, new("^(Scenario_.*_Title|Rule_[A-Za-z0-9]*|MapPieceInfoAction.*)$")),
        (65, new("^RulePage_RuleShipsAndForcesShipsFeaturesPage_Piece_")),
    ];

    readonly LanguageType language;
    readonly string[] lines;
    readonly Dictionary<string, string> english, texts = [];
    readonly ILookup<string, string> keysByEnglish;
    readonly ILookup<string, string> kindsByName = NameSheet.Names().ToLookup(static name => name.Name, static name => name.Kind);

    /// <param name="folder">Where the tables of texts lie.</param>
    public TextProof(LanguageType language, string folder)
    {
        this.language = language;
        english = Texts(LinesOf("Translations.csv")).DistinctBy(text => text.Key).ToDictionary(text => text.Key, text => text.Text);
        keysByEnglish = english.ToLookup(text => text.Value, text => text.Key);
        lines = IsEnglish ? LinesOf("Translations.csv") : LinesOf($"Translations.{language}.csv");
        foreach (var (key, text) in Texts(lines)) texts[key] = text;

        string[] LinesOf(string file) => File.ReadAllLines(Path.Combine(folder, file));
    }

    bool IsEnglish => language == LanguageType.English;

    bool IsAsian => language is LanguageType.ChineseSimplified or LanguageType.Japanese;

    /// <summary>Those that write with other letters than English.</summary>
    bool HasOwnLetters => IsAsian || language == LanguageType.Russian;

    static IEnumerable<(string Key, string Text)> Texts(IEnumerable<string> lines) =>
        from line in lines.Skip(1)
        let end = line.IndexOf(';')
        where end > 0
        select (line[..end], line[(end + 1)..]);

    /// <summary>How many of the English texts there are.</summary>
    public string Count => $"{texts.Keys.Count(english.ContainsKey)} of {english.Count} texts";

    public IEnumerable<string> Faults()
    {
        if (lines is not [var head, ..] || head != $"KEY;{language}") yield return $"The first line is not KEY;{language}.";
        foreach (string line in lines.Skip(1).Where(line => line.Count(letter => letter == ';') != 1)) yield return $"{line}: one ; stands between key and text, and no other.";
        foreach (var key in Texts(lines).CountBy(text => text.Key).Where(key => key.Value > 1)) yield return $"{key.Key}: has {key.Value} lines.";
        foreach (string key in texts.Keys.Where(key => !english.ContainsKey(key) && !kindsByName.Contains(key))) yield return $"{key}: is neither a key nor a name.";
        foreach (var name in kindsByName.Where(name => !english.ContainsKey(name.Key)))
            if (!texts.TryGetValue(name.Key, out string? text))
            {
                if (NeedsOwn(name.Key, name)) yield return $"{name.Key}: is missing, the name of {string.Join(", ", name)}.";
            }
            else if (Unwritten(text) is not "" and var unwritten) yield return $"{name.Key}: has characters that no typeface has: {unwritten}";
        foreach (string fault in Namesakes()) yield return fault;
        foreach (var (key, original) in english)
        {
            if (!texts.TryGetValue(key, out string? text) || text.Trim() == "") yield return $"{key}: is missing. English: {original}";
            else foreach (string fault in Faults(key, original, text)) yield return $"{key}: {fault} \"{text}\" for \"{original}\"";
        }
    }

    /// <summary>Drawn forces may have any of the names in one game, those of a battle in history only their own.</summary>
    IEnumerable<string> Namesakes()
    {
        var drawn = kindsByName.Where(name => name.Contains("force")).Select(name => (Game: "", Force: name.Key, Text: texts.GetValueOrDefault(name.Key, name.Key)));
        var inBattles = from name in kindsByName
                        where name.Contains(NameSheet.InBattle)
                        let parts = name.Key.Split(' ', 2)
                        select (Game: parts[0], Force: parts[1], Text: texts.GetValueOrDefault(name.Key, texts.GetValueOrDefault(parts[1], parts[1])));
        return from same in drawn.Concat(inBattles).GroupBy(force => (force.Game, force.Text))
               where same.Count() > 1
               select $"{string.Join(" and ", same.Select(force => force.Force))}: are both called {same.Key.Text}. {same.Key.Game}".TrimEnd();
    }

    IEnumerable<string> Faults(string key, string original, string text)
    {
        string[] forms = text.Split('|'), originalForms = original.Split('|');
        if (forms.Length != Forms && (forms.Length > 1 || originalForms.Length > 1)) yield return $"needs {Forms} forms parted by |.";
        if (Places(text) is var places && Places(original) is var wanted && !places.SetEquals(wanted)) yield return $"has the places {string.Join(" ", places)}, not {string.Join(" ", wanted)}.";
        if (Array.Find(forms, form => !Marks(form).SequenceEqual(Marks(originalForms[0]))) != null) yield return $"has other marks than {string.Join(" ", Marks(originalForms[0]))}.";
        if (forms.Any(form => !IsBalanced(form))) yield return "has a mark that doesn't begin or end.";
        if (!IsEnglish && (key != "AdjFirst" && !HasOwnLetters ? text == original && Words().Count(text) > 2 : text == original && HasOwnLetters && Words().Count(text) > 0)) yield return "is left in English.";
        if (original.StartsWith(' ') && !text.StartsWith(' ')) yield return "has lost the blank before it.";
        if (original.EndsWith(' ') && !text.EndsWith(' ') && !IsAsian) yield return "has lost the blank behind it.";
        if (text.AsSpan().IndexOfAny(IsEnglish ? "\"<" : "\"'<") >= 0) yield return "has a straight quote or a <.";
        if (language == LanguageType.French && PlainBlank().IsMatch(text)) yield return "needs a hard blank (U+00A0) before : ; ! ? % » and after «.";

        if (Unwritten(text) is not "" and var unwritten) yield return $"has characters that no typeface has: {unwritten}";
        foreach (string fault in FiguresOf(originalForms[^1], forms[^1])) yield return fault;
        foreach (string fault in ButtonsOf(original, text)) yield return fault;
        foreach (var (letters, keys) in rooms)
            if (keys.IsMatch(key) && forms.Max(Width) is var width && width > Math.Max(letters, original.Length)) yield return $"is {width} letters wide, and there is room for {Math.Max(letters, original.Length)}.";
    }

    /// <summary>Those who read other letters read all names in them, the others only what is no name by itself. "RY" and "S-44" are the same everywhere.</summary>
    bool NeedsOwn(string name, IEnumerable<string> kinds) => !IsEnglish && !kinds.Contains(NameSheet.InBattle) && (HasOwnLetters ? Regex.IsMatch(name, "[a-z]{2}") : kinds.Contains("force") && Regex.IsMatch(name, "^(MainBody|[A-Z][a-z]{4,})$"));

    static string Unwritten(string text) => string.Concat(text.EnumerateRunes().Where(letter => letter.Value != HardBlank && !Typefaces.Text.Has(letter.Value)).Distinct());

    /// <summary>How many forms a text has that counts something.</summary>
    int Forms => language == LanguageType.Russian ? 3 : IsAsian ? 1 : 2;

    /// <summary>A Chinese or Japanese character takes the room of two letters, and seven Russian letters that of eight.</summary>
    int Width(string text) => Mark().Replace(text, "").Sum(letter => letter >= '\u2e80' ? 2 : 1) * (language == LanguageType.Russian ? 8 : 7) / 7;

    static HashSet<string> Places(string text) => [.. Place().Matches(text).Select(match => match.Value)];

    /// <summary>Ships stand in italics only where a language has them.</summary>
    IEnumerable<string> Marks(string text) => Mark().Matches(text).Select(match => match.Value).Where(mark => !HasOwnLetters || mark is not ("{i}" or "{/i}")).Order(StringComparer.Ordinal);

    static bool IsBalanced(string text)
    {
        Stack<string> open = [];
        foreach (string mark in Mark().Matches(text).Select(match => match.Value).Where(mark => mark != "{n}"))
            if (!mark.StartsWith("{/", StringComparison.Ordinal)) open.Push(mark);
            else if (!open.TryPop(out string? last) || last != mark.Replace("/", "")) return false;
        return open.Count == 0;
    }

    /// <summary>English writes small numbers as words, and months by their names.</summary>
    IEnumerable<string> FiguresOf(string original, string text)
    {
        const int Largest = 12;
        List<string> wanted = Figures(original, LanguageType.English), found = Figures(text, language);
        var missing = wanted.Where(figure => !found.Remove(figure)).Where(figure => figure != "1").ToList();
        if (missing.Count > 0) yield return $"has lost {string.Join(", ", missing)}.";

        found.RemoveAll(figure => int.TryParse(figure, out int number) && number <= Largest && (IsAsian || Words().Count(original) > 0 && SmallNumber().IsMatch(original)));
        if (found.Count > 0) yield return $"has {string.Join(", ", found)}, which the English hasn't.";
    }

    /// <summary>As English writes them without its commas.</summary>
    static List<string> Figures(string text, LanguageType language)
    {
        text = Place().Replace(text, "").Normalize(NormalizationForm.FormKC).Replace(HardBlank, ' ');
        string parted = language switch
        {
            LanguageType.French or LanguageType.Russian or LanguageType.Spanish => " ",
            LanguageType.Italian => ".",
            _ => ",",
        };
        text = Regex.Replace(text, $@"(?<=\d){Regex.Escape(parted)}(?=\d{{3}}(?!\d))", "");
        if (language is LanguageType.French or LanguageType.Russian or LanguageType.Spanish or LanguageType.Italian) text = Regex.Replace(text, @"(?<=\d),(?=\d)", ".");
        return [.. Figure().Matches(text).Select(match => match.Value.TrimStart('0') is { Length: > 0 } figure ? figure : "0")];
    }

    /// <summary>Who quotes a button or a title writes what stands there.</summary>
    IEnumerable<string> ButtonsOf(string original, string text)
    {
        string[] quoted = [.. Bold().Matches(text).Select(match => match.Groups[1].Value)];
        foreach (string name in Bold().Matches(original).Select(match => match.Groups[1].Value))
        {
            string[] names = [.. keysByEnglish[name].Select(key => texts.GetValueOrDefault(key, "")).Where(known => known != "").Distinct()];
            if (names.Length > 0 && !names.Intersect(quoted).Any()) yield return $"quotes {name}, which is {string.Join(" or ", names)}.";
        }
    }

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Place();

    [GeneratedRegex(@"\{/?[a-z]+\}")]
    private static partial Regex Mark();

    [GeneratedRegex(@"\{b\}(.*?)\{/b\}")]
    private static partial Regex Bold();

    [GeneratedRegex(@"\b[a-z]{3,}\b")]
    private static partial Regex Words();

    // Not those in names of aircraft, such as A6M and B-17.
    [GeneratedRegex(@"(?<![A-Z]-?\d*)\d+(\.\d+)?")]
    private static partial Regex Figure();

    [GeneratedRegex(@"\b(an?|one|once|two|twice|three|four|five|six|seven|eight|nine|ten|eleven|twelve|half|first|second|third|both|single|January|February|March|April|May|June|July|August|September|October|November|December)\b", RegexOptions.IgnoreCase)]
    private static partial Regex SmallNumber();

    [GeneratedRegex(@" [:;!?%»]|« |\d%|[\p{L}\d)}][:;!?»](?=\s|$)")]
    private static partial Regex PlainBlank();
}
