using System.Text.RegularExpressions;
using Zorvik.Engine;
using Zorvik.Hands;

namespace Zorvik.Tests;

/// <summary>The game in every language that there are texts in.</summary>
public sealed partial class LanguagesTests
{
    /// <summary>A language that nobody speaks: each text of the table stands between marks, so that it can't be taken for another.</summary>
    const LanguageType Marked = LanguageType.Finnish;

    static string FileOf(LanguageType language) =>
        PathUtil.Combine(PathUtil.StreamingAssetsPath(), PathData.GameTranslationDirName, $"{PathData.PathToTranslationFile}.{language}.csv");

    /// <summary>English, and those that have a file of their own.</summary>
    static IEnumerable<LanguageType> Languages => LanguageCodes.All.Where(language => language == LanguageType.English || File.Exists(FileOf(language)));

    [OneTimeSetUp]
    public void WriteMarkedTexts()
    {
        L.SetLocale(LanguageType.English);
        var texts = LocalizeManager.Instance.LocalizedCSV2Dictionary(PathData.PathToTranslationFile)!;
        foreach (string name in Ship.AllShips().Values.Select(static ship => ship.name).Concat(["Midway", Constants.TF_MainBody, Constants.TF_Support])) texts.TryAdd(name, name);
        File.WriteAllLines(FileOf(Marked), texts.Select(text => $"{text.Key};{string.Join('|', text.Value.Split('|').Select(form => $"‹{form}›"))}").Prepend($"KEY;{Marked}"));
    }

    [OneTimeTearDown]
    public void ForgetThem()
    {
        File.Delete(FileOf(Marked));
    }

    [TearDown]
    public void SpeakEnglish() => UD.shared.SetLanguage(L.Language_EN);

    static void Choose(LanguageType language)
    {
        L.SetLocale(language);
        GE.GetOrCreate<OptionGameEvent>().SetNewLanguage();
    }

    /// <summary>No text is missing or left in English, and each keeps its figures, places and marks.</summary>
    [Test]
    public void EveryTextIsThereInSevenLanguages()
    {
        string folder = Path.GetDirectoryName(FileOf(LanguageType.English))!;
        var faults = from language in Languages
                     from fault in new TextProof(language, folder).Faults()
                     select $"{language}: {fault}";
        Assert.That(faults, Is.Empty, string.Join("\n", faults));
    }

    /// <summary>All windows, the pages of the rule book and the steps of both lessons.</summary>
    [TestCaseSource(nameof(Languages))]
    public void NothingIsCutOffInAnyLanguage(LanguageType language)
    {
        List<string> faults = [];
        HashSet<string> known = [];
        UD.shared.Load();
        UD.shared.SetLanguage(LanguageCodes.CodeOf(language));
        Proofs.Show(static _ => true, Read);
        foreach (var lesson in (ScenarioTitle[])[ScenarioTitle.Tutorial_Search, ScenarioTitle.Tutorial_CarrierBattle])
        {
            using var evening = new Evening();
            UD.shared.SetLanguage(LanguageCodes.CodeOf(language));
            evening.Host.Resize(1280, 720);
            var pupil = new Pupil(evening);
            pupil.Begin(lesson);
            for (; pupil.IsTaught; pupil.DoWhatIsSaid())
            {
                evening.Host.Run(2);
                Read($"{lesson} {pupil.Step}", evening.Host);
            }
        }
        Assert.That(faults, Is.Empty, string.Join("\n", faults));

        // Most of what is cut off stays so for many pages.
        void Read(string page, Host host) => faults.AddRange(Eyes.Read(host).Where(fault => known.Add(fault.Text)).Select(fault => $"{page}: {fault.Text}"));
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
                    .. game.Hud.Node.All<TextLabel>(inactive: false).Where(label => label.Node.Visible).Select(label => SavedAt().Replace(label.Text, "")),
                    .. game.Hud.Node.All<CounterFace>(inactive: false).Where(face => face.Node.Visible).Select(CounterPrint.Whole),
                    .. game.Hud.Node.All<TooltipComponent>(inactive: false).Where(tooltip => tooltip.Node.Visible).SelectMany(tooltip => tooltip.entries ?? []).Select(entry => $"tooltip {entry.text}"),
                ];
            }
        }
    }

    /// <summary>The game is saved now and then, maybe between two looks.</summary>
    [GeneratedRegex(@"\d\d:\d\d  ·")]
    private static partial Regex SavedAt();

    /// <summary>A game whose player reads another language in each phase is saved as if he had never changed it.</summary>
    [Test]
    public void SavesKnowNoLanguage()
    {
        LanguageType[] languages = [.. Languages, Marked];
        Assert.That(Play(languages), Is.EqualTo(Play(Array.ConvertAll(languages, _ => LanguageType.English))));

        static string Play(LanguageType[] languages)
        {
            Choose(languages[^1]);
            using var game = new GameOnScreen(ScenarioTitle.Midway, seed: 3, until: "2-0840");
            GD.shared.nickName = "大和 & Yamato";
            foreach (var language in languages)
            {
                Choose(language);
                game.NextPhase();
            }

            string saved = GD.shared.ToXML(updateAppVersion: false);
            GD.shared.screen = new NoGameScreen();
            Assert.That(GD.LoadGame(GD.shared.saveSlot1P), Is.True, GD.shared.loadProblem);
            return $"{saved}\n{GD.shared.ToXML(updateAppVersion: false)}";
        }
    }
}
