using System.Text.RegularExpressions;

namespace Zorvik.Tests;

/// <summary>A key without a text shows itself to the player, so every key that the code names needs one.</summary>
public sealed partial class TranslationKeysTests
{
    [Test]
    public void EveryKeyInTheCodeHasAnEnglishText()
    {
        L.SetLocale(LanguageType.English);
        var texts = LocalizeManager.Instance.LocalizedCSV2Dictionary(PathData.PathToTranslationFile)!;
        var families = texts.Keys.Select(FamilyOf).Where(family => family != "").ToHashSet();

        var missing = (from file in SourceCode.Files("src")
                       let code = CodeOf(file)
                       from key in KeysLookedUp(code).Concat(TextsNamedIn(code).Where(IsKey))
                       where !HasText(key)
                       select $"{key} ({Path.GetFileName(file)})").Distinct().Order().ToList();
        Assert.That(missing, Is.Empty, string.Join(", ", missing));

        bool IsKey(string text) => families.Contains(FamilyOf(text)) && !NoText().IsMatch(text);

        // The beginning of a key that the code completes, such as "Log_Day_", needs texts that begin with it.
        bool HasText(string key) =>
            texts.ContainsKey(key) || key.EndsWith('_') && texts.Keys.Any(text => text.StartsWith(key, StringComparison.Ordinal));
    }

    /// <summary>A figure without a place is lost, and a place without a figure is read by players.</summary>
    [Test]
    public void EveryTextGetsTheFiguresAndNamesThatItHasPlacesFor()
    {
        L.SetLocale(LanguageType.English);
        var texts = LocalizeManager.Instance.LocalizedCSV2Dictionary(PathData.PathToTranslationFile)!;

        var wrong = from file in SourceCode.Files("src")
                    from call in LookUpsIn(CodeOf(file))
                    where IsWholeKey(call[0])
                    from key in TextsNamedIn(call[0][(call[0].IndexOf(" ? ", StringComparison.Ordinal) + 1)..]) // A condition may compare with another.
                    where texts.TryGetValue(key, out string? text) && Place().Matches(text).Select(place => place.Value).Distinct().Count() != call.Count - 1
                    select $"{key} ({Path.GetFileName(file)})";
        Assert.That(wrong, Is.Empty);
    }

    /// <summary>Who merges two changes of one text can end up with both.</summary>
    [Test]
    public void NoKeyHasTwoTexts()
    {
        var keys = File.ReadLines(Path.Combine(SourceCode.Root(), "assets", "Resources", "Translations.csv")).Select(line => line.Split(';')[0]);
        Assert.That(keys, Is.Unique);
    }

    // The shared vocabulary holds keys that nothing shows yet. They count where they are used. Signs are named like texts.
    static string CodeOf(string file)
    {
        string code = SignName().Replace(File.ReadAllText(file), "");
        return Path.GetFileName(file).StartsWith("Constants", StringComparison.Ordinal) ? Declaration().Replace(code, "") : code;
    }

    // What stands whole between the brackets of L.Str, before any figures and names; keys put together from parts are left to the tests of their makers.
    static IEnumerable<string> KeysLookedUp(string code) =>
        from call in LookUpsIn(code)
        where IsWholeKey(call[0])
        from key in TextsNamedIn(call[0])
        select key;

    static bool IsWholeKey(string argument) => !argument.Contains('+') && !argument.Contains('$');

    /// <summary>The arguments of each call of L.Str: the key, then figures and names.</summary>
    static IEnumerable<List<string>> LookUpsIn(string code)
    {
        foreach (Match call in LookUp().Matches(code))
        {
            List<string> arguments = [];
            int start = call.Index + call.Length, open = 0;
            for (int i = start; open >= 0; i++)
            {
                if (code[i] is '(' or '[' or '{') open++;
                else if (code[i] is ')' or ']' or '}') open--;
                if (open >= 0 && (open > 0 || code[i] != ',')) continue;

                arguments.Add(code[start..i]);
                start = i + 1;
            }
            yield return arguments;
        }
    }

    static readonly Dictionary<string, string> vocabulary = typeof(Constants).GetFields()
        .Where(field => field.FieldType == typeof(string)).ToDictionary(field => field.Name, field => (string)field.GetValue(null)!);

    /// <summary>The texts that stand in the code, and those of the constants that it uses.</summary>
    static IEnumerable<string> TextsNamedIn(string code) =>
        Literal().Matches(code).Select(match => match.Groups[1].Value)
            .Concat(Word().Matches(code).Where(word => vocabulary.ContainsKey(word.Value)).Select(word => vocabulary[word.Value]));

    /// <summary>"Log_" for "Log_Surrender"; empty for a text that belongs to no family of keys.</summary>
    static string FamilyOf(string text) => Family().Match(text).Value;

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Place();

    [GeneratedRegex(@"\bL\.Str\(")]
    private static partial Regex LookUp();

    [GeneratedRegex(@"\bSigns\.Of\([^()]*\)")]
    private static partial Regex SignName();

    [GeneratedRegex("const string .*;")]
    private static partial Regex Declaration();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    [GeneratedRegex("(?<!\\$)\"((?:[^\"\\\\\n]|\\\\.)+)\"")]
    private static partial Regex Literal();

    // Flags and charts are pictures, though named like texts. Counts of events are named like what players are told, and how aircraft
    // save fuel is stored, but never told.
    [GeneratedRegex("^(Home_[A-Z]{3}|Wind_Flag_.*|ScenarioEvent_.*|AirUnit_FuelPolicy_.*|Map_(IndianOcean|Marshalls|Midway|SWE_Pacific).*|Objective_(JP|US))$")]
    private static partial Regex NoText();

    [GeneratedRegex(@"^[A-Z][A-Za-z0-9]*_(?=\w+$)")]
    private static partial Regex Family();
}
