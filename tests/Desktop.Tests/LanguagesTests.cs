using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The game in every language that there are texts in.</summary>
[NonParallelizable]
public sealed class LanguagesTests
{
    /// <summary>A language that nobody speaks: each text of the table stands between marks, so that it can't be taken for another.</summary>
    const LanguageType Marked = LanguageType.Finnish;

    static string FileOf(LanguageType language) =>
        PathUtil.Combine(PathUtil.StreamingAssetsPath(), PathData.GameTranslationDirName, $"{PathData.PathToTranslationFile}.{language}.csv");

    [OneTimeSetUp]
    public void WriteMarkedTexts()
    {
        L.SetLocale(LanguageType.English);
        var texts = LocalizeManager.Instance.LocalizedCSV2Dictionary(PathData.PathToTranslationFile)!;
        File.WriteAllLines(FileOf(Marked), texts.Select(text => $"{text.Key};{string.Join('|', text.Value.Split('|').Select(form => $"‹{form}›"))}").Prepend($"KEY;{Marked}"));
    }

    [OneTimeTearDown]
    public void ForgetThem()
    {
        File.Delete(FileOf(Marked));
        L.SetLocale(LanguageType.English);
    }

    static void Choose(LanguageType language)
    {
        L.SetLocale(language);
        GE.GetOrCreate<OptionGameEvent>().SetNewLanguage();
    }

    /// <summary>Map and windows read after a choice as if they had been opened in that language. Only from a battle no way leads to the settings.</summary>
    [Test]
    public void AChoiceIsSeenAtOnce()
    {
        var expected = Read(opened: Marked);
        var seen = Read(opened: LanguageType.English);
        List<string> faults = [];
        foreach (var (window, texts) in expected)
        {
            var left = seen[window].ToList();
            foreach (string text in texts)
                if (!left.Remove(text)) faults.Add($"{window}: missing {text}");
            faults.AddRange(left.Select(text => $"{window}: stays {text}"));
        }
        Assert.That(faults, Is.Empty, string.Join("\n", faults));

        static Dictionary<string, List<string>> Read(LanguageType opened)
        {
            L.SetLocale(opened);
            PathUtil.DeleteDir(FileManager.PathForSaveDirectory(GameType.Solo));
            using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0840");
            Dictionary<string, List<string>> read = new() { ["Map"] = TextsAfterChoice() };
            foreach (var template in ScreenTemplate.Windows.Where(template => template.Class != typeof(BattleViewController)))
            {
                Choose(opened);
                game.Hud.ShowSample(template);
                read[template.Class.Name] = TextsAfterChoice();
                game.Hud.HideAllSubWindows();
                game.Hud.HideAllWindows();
            }
            return read;

            List<string> TextsAfterChoice()
            {
                game.Host.Run(TimeSpan.FromSeconds(0.5));
                Choose(Marked);
                game.Host.Run(TimeSpan.FromSeconds(0.5));
                return
                [
                    .. game.Hud.Node.All<TextLabel>(inactive: false).Where(label => label.Node.Visible).Select(label => label.Text),
                    .. game.Hud.Node.All<CounterFace>(inactive: false).Where(face => face.Node.Visible).Select(CounterPrint.Whole),
                    .. game.Hud.Node.All<TooltipComponent>(inactive: false).Where(tooltip => tooltip.Node.Visible).SelectMany(tooltip => tooltip.entries ?? []).Select(entry => $"tooltip {entry.text}"),
                ];
            }
        }
    }
}
