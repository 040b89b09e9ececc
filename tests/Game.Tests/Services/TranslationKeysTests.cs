using System.Reflection;
using System.Text.RegularExpressions;

namespace Zorvik.Tests;

/// <summary>A key without a text shows itself to the player, so every key that the code names needs one.</summary>
public sealed partial class TranslationKeysTests
{
    [Test]
    public void Every_key_in_the_code_has_an_english_text()
    {
        L.SetLocale(LanguageType.English);
        var texts = LocalizeManager.Instance.LocalizedCSV2Dictionary(PathData.PathToTranslationFile)!;
        var families = texts.Keys.Select(FamilyOf).Where(family => family != "").ToHashSet();

        var missing = (from file in Sources()
                       let code = File.ReadAllText(file)
                       from key in KeysLookedUp(code).Concat(LiteralsOf(code).Where(IsKey))
                       where !HasText(key)
                       select $"{key} ({Path.GetFileName(file)})").Distinct().Order().ToList();
        Assert.That(missing, Is.Empty, string.Join(", ", missing));

        bool IsKey(string text) => families.Contains(FamilyOf(text)) && !Flag().IsMatch(text);

        // The beginning of a key that the code completes, such as "Log_Day_", needs texts that begin with it.
        bool HasText(string key) =>
            texts.ContainsKey(key) || key.EndsWith('_') && texts.Keys.Any(text => text.StartsWith(key, StringComparison.Ordinal));
    }

    static IEnumerable<string> Sources()
    {
        var folder = new DirectoryInfo(TestContext.CurrentContext.TestDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Quorvane.slnx"))) folder = folder.Parent!;
        return from file in Directory.EnumerateFiles(Path.Combine(folder.FullName, "src"), "*.cs", SearchOption.AllDirectories)
               where !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}")
               // The shared vocabulary also holds names that look like keys. What a screen shows of it is looked up there.
               where !Path.GetFileName(file).StartsWith("Constants", StringComparison.Ordinal)
               select file;
    }

    // What stands whole between the brackets of L.Str; keys put together from parts are left to the tests of their makers.
    static IEnumerable<string> KeysLookedUp(string code)
    {
        foreach (Match call in LookUp().Matches(code))
        {
            string argument = call.Groups[1].Value;
            if (argument.Contains('+') || argument.Contains('$')) continue;

            foreach (string key in LiteralsOf(argument)) yield return key;
            foreach (Match constant in Constant().Matches(argument))
            {
                var field = typeof(Constants).GetField(constant.Groups[1].Value, BindingFlags.Public | BindingFlags.Static);
                if (field?.GetValue(null) is string key) yield return key;
            }
        }
    }

    static IEnumerable<string> LiteralsOf(string code) => Literal().Matches(code).Select(match => match.Groups[1].Value);

    /// <summary>"Log_" for "Log_Surrender"; empty for a text that belongs to no family of keys.</summary>
    static string FamilyOf(string text) => Family().Match(text).Value;

    [GeneratedRegex(@"\bL\.Str\(((?:[^()]|\([^()]*\))*)\)")]
    private static partial Regex LookUp();

    [GeneratedRegex(@"\bConstants\.(\w+)")]
    private static partial Regex Constant();

    [GeneratedRegex("(?<!\\$)\"((?:[^\"\\\\\n]|\\\\.)+)\"")]
    private static partial Regex Literal();

    // Flags are pictures, though named like the texts of the home page.
    [GeneratedRegex("^Home_[A-Z]{3}$")]
    private static partial Regex Flag();

    [GeneratedRegex(@"^[A-Z][A-Za-z0-9]*_(?=\w+$)")]
    private static partial Regex Family();
}
