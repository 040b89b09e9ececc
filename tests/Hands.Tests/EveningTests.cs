using Zorvik.Engine;

namespace Zorvik.Tests;

public class EveningTests
{
    /// <summary>Whatever was played before, the same dice give the same beginning.</summary>
    [Test]
    public void EachGameBeginsLikeTheFirst()
    {
        var first = new Dictionary<ScenarioTitle, string>();
        foreach (var title in Titles)
        {
            using var fresh = new Evening();
            fresh.Begin(title);
            first[title] = Beginning();
        }

        using var evening = new Evening();
        foreach (var title in Titles.Concat(Titles))
        {
            evening.Begin(title);
            Assert.That(Beginning(), Is.EqualTo(first[title]), $"{title}");

            // Something happens in it that must not reach the next one.
            evening.Hud.GoToNextPhase();
            evening.Host.Run(20);
            evening.Leave();
        }
    }

    static ScenarioTitle[] Titles => [.. Scenario.ListOfScenariosAvailabaleToThePlayer().Select(scenario => scenario.title)];

    static string Beginning() => GD.shared.ToXML(updateAppVersion: false);
}

public class LoadingTests
{
    /// <summary>A save cut in half, one of another program, and none at all lead back to the menu with a word about it.</summary>
    [TestCase("whole", true)]
    [TestCase("cut in half", false)]
    [TestCase("of another program", false)]
    [TestCase("missing", false)]
    public void EveryWayEndsInAGameOrAtTheMenu(string save, bool begins)
    {
        using var evening = new Evening();
        evening.Begin(ScenarioTitle.Wake);
        int slot = GD.shared.saveSlot1P;
        evening.Leave();
        Spoil(FileManager.PathForSaveSlot(slot), save);
        foreach (string backUp in FileManager.BackUpsOfSlot(slot)) File.Delete(backUp);

        GE.Replace(new ScenarioLoadEvent(slot, null, false));
        evening.Hud.ShowWindow<LoadingScreenViewController>();
        for (int frame = 0; frame < 200 && !evening.IsInGame; frame++)
        {
            // Keys and buttons do nothing while a game is built or taken down.
            if (evening.Hud.CurrentWindow() is LoadingScreenViewController) evening.Press(frame % 2 == 0 ? Key.Escape : Key.Space);
            else evening.Host.Run();
        }
        Assert.That((evening.IsInGame, evening.IsAtMenu), Is.EqualTo((begins, !begins)));
        if (!begins) GameOnScreen.TakeFaults();
    }

    /// <summary>Also when the disk has spoilt its last phase with it.</summary>
    [Test]
    public void ADamagedGameGoesOnFromItsNewestWholePhase()
    {
        using var evening = new Evening();
        evening.Begin(ScenarioTitle.Wake);
        int slot = GD.shared.saveSlot1P;
        evening.Leave();
        string save = FileManager.PathForSaveSlot(slot), last = FileManager.BackUpsOfSlot(slot)[0], older = Path.ChangeExtension(save, null) + "0-0000.xml";
        File.Copy(last, older);
        File.SetLastWriteTimeUtc(older, File.GetLastWriteTimeUtc(last).AddMinutes(-1));
        Spoil(save, "cut in half");
        Spoil(last, "cut in half");

        GE.Replace(new ScenarioLoadEvent(slot, null, false));
        evening.Hud.ShowWindow<LoadingScreenViewController>();
        evening.RunUntil(() => evening.IsAtMenu, "The menu");
        evening.Host.Run(2);
        evening.Click(evening.Hud.Node.Find<UIGameMessageBox>(inactive: false)!.Node.Find<UIButtonValidate>()!);
        evening.RunUntil(() => evening.IsInGame, "The newest whole phase");
        GameOnScreen.TakeFaults();
    }

    /// <summary>Its back-ups are as new as itself, and playing on from one would replace it.</summary>
    [Test]
    public void AGameOfANewerProgramStaysAsItIs()
    {
        using var evening = new Evening();
        evening.Begin(ScenarioTitle.Wake);
        int slot = GD.shared.saveSlot1P;
        evening.Leave();
        string save = FileManager.PathForSaveSlot(slot);
        Spoil(save, "of a newer program");
        string[] before = Files();

        GE.Replace(new ScenarioLoadEvent(slot, null, false));
        evening.Hud.ShowWindow<LoadingScreenViewController>();
        evening.RunUntil(() => evening.IsAtMenu, "The menu");
        evening.Host.Run(2);
        var message = evening.Hud.Node.Find<UIGameMessageBox>(inactive: false)!;
        Assert.That(message.Node.All<TextLabel>(inactive: false).Select(label => label.Text), Does.Contain(L.Str("SavedGame_Newer", "3.1.0")));
        evening.Click(message.Node.Find<UIButtonValidate>()!);
        evening.Host.Run(200);
        Assert.That((evening.IsAtMenu, Files()), Is.EqualTo((true, before)));
        GameOnScreen.TakeFaults();

        string[] Files() => [.. Directory.GetFiles(Path.GetDirectoryName(save)!).Order().Select(File.ReadAllText)];
    }

    static void Spoil(string path, string how)
    {
        if (how == "of a newer program") File.WriteAllText(path, File.ReadAllText(path).Replace($"version=\"{VersionManager.AppVersion()}\"", "version=\"3.1.0\""));
        if (how == "cut in half") File.WriteAllText(path, File.ReadAllText(path)[..5000]);
        else if (how == "of another program") File.WriteAllText(path, "<Letter>Dear aunt</Letter>");
        else if (how == "missing") File.Delete(path);
    }
}
