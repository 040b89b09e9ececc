namespace Zorvik.Tests;

public sealed class UserDataTests
{
    string documents = "", file = "";
    int warnings;

    [SetUp]
    public void FreshFolder()
    {
        documents = PathUtil.MyDocuments();
        PathUtil.SetMyDocuments(PathUtil.Combine(documents, TestContext.CurrentContext.Test.ID));
        file = FileManager.PathForUserData();
        warnings = 0;
        SystemUtil.deviceCulture = "en-GB";
        GE.GetOrCreate<RuntimeGameEvent>().onReadWriteError += Warn;
    }

    [TearDown]
    public void OldFolder()
    {
        GE.GetOrCreate<RuntimeGameEvent>().onReadWriteError -= Warn;
        L.SetLocale(LanguageType.English);
        LogUtil.InitLogs();
        PathUtil.SetMyDocuments(documents);
    }

    void Warn() => warnings++;

    static UserData Loaded()
    {
        var settings = new UserData();
        settings.Load();
        return settings;
    }

    [Test]
    public void SettingsOutliveTheProgram()
    {
        var settings = Loaded();
        Assert.That(File.ReadAllText(file), Does.Contain(
            "language=\"EN\" screenWidth=\"1920\" screenHeight=\"1080\" screenrefreshRate=\"0\" fullScreen=\"YES\" toolTips=\"YES\""));

        settings.SetResolution(1280, 800, false, 60);
        settings.SetSoundsVolume(0.25f);
        settings.SetUserName("\"Bull\" & Co");
        settings.autoTargeting_A2S_distribution = TacticAirStrikeDistributionType.Manual;
        settings.SetLastGame(solo: 7);
        settings.AddAchievementAndSave("Survey");
        settings.RecordOptionsPreferences(ScenarioTitle.Midway, [Constants.ScenarioOption_Midway_Saratoga, Constants.ScenarioOption_Wind]);
        settings.AddPlayer(new Player { side = SideType.US, user = new User { email = "chester@navy", name = "Chester" } });
        settings.AddPlayer(new Player { user = new User { cloudID = "17", name = "Raymond", occurence = 2 } });
        settings.AddPlayer(new Player());
        settings.SetRefreshToken("secret");
        settings.SetLanguage("FR");

        var next = Loaded();
        Assert.That((next.screenWidth, next.fullScreen, next.soundsVolume, next.userName, next.lastGameID_1P, next.language),
            Is.EqualTo((1280, false, 0.25f, "\"Bull\" & Co", 7, "FR")));
        Assert.That(next.autoTargeting_A2S_distribution, Is.EqualTo(TacticAirStrikeDistributionType.Compact));
        Assert.That(next.achievements, Is.EqualTo(new[] { "Survey" }));
        Assert.That(next.stickyOptions[ScenarioTitle.Midway], Is.EqualTo(new[] { Constants.ScenarioOption_Midway_Saratoga }), "features are chosen for all games");
        Assert.That((next.GetPlayer("chester@navy")?.side, next.GetPlayer("17")?.user.DisplayName()), Is.EqualTo((SideType.US, "Raymond(2)")));
        Assert.That(next.playersByEmail.Count + next.playersByCloudID.Count, Is.EqualTo(2));
        Assert.That(File.ReadAllText(file), Does.Not.Contain("secret"));
    }

    /// <summary>It is stored, so that a later start speaks the same whatever has become of the device.</summary>
    [TestCase("ja-JP", ExpectedResult = "JP")]
    [TestCase("pt-BR", ExpectedResult = "EN")]
    public string AFirstStartSpeaksTheDevicesLanguage(string culture)
    {
        SystemUtil.deviceCulture = culture;
        string first = Loaded().language;
        SystemUtil.deviceCulture = "ru-RU";
        Assert.That(Loaded().language, Is.EqualTo(first));
        return first;
    }

    [TestCase("<UserData contact=\"a@b\" screenRefreshRate=\"75\" autoTargeting_A2S_minimumPercentCoreTarget=\"80\" />", ExpectedResult = "a@b 75 80 Compact")]
    [TestCase("<UserData minimumPercentCoreTarget=\"many\" autoTargeting_A2S_distribution=\"Random\" />", ExpectedResult = " 0 90 Compact")]
    [TestCase("<UserData autoTargeting_A2S_distribution=\"Even\" minimumPercentCoreTarget=\"75\" />", ExpectedResult = " 0 75 Even")]
    [TestCase("<Settings email=\"a@b\" />", ExpectedResult = " 0 90 Compact")]
    public string OlderFilesStillRead(string text)
    {
        FileManager.Write(file, System.Text.Encoding.UTF8.GetBytes(text));
        var settings = Loaded();
        return $"{settings.email} {settings.screenRefreshRate} {settings.autoTargeting_A2S_minimumPercentCoreTarget} {settings.autoTargeting_A2S_distribution}";
    }

    [Test]
    public void ADamagedFileIsKeptUnderAnotherName()
    {
        const string Damaged = "<UserData email=\"a@b\" ><Player ";
        FileManager.Write(file, System.Text.Encoding.UTF8.GetBytes(Damaged));
        Assert.That(Loaded().email, Is.Empty);
        Assert.That(File.ReadAllText(Path.ChangeExtension(file, "damaged")), Is.EqualTo(Damaged));
        Assert.That(File.ReadAllText(file), Does.EndWith("</UserData>\n"));
    }

    /// <summary>What is left of it would take the place of all friends.</summary>
    [Test]
    public void AFileWithAWrongLetterIsReadAndKept()
    {
        var settings = Loaded();
        settings.AddPlayer(new Player { user = new User { email = "chester@navy", name = "Chester" } });
        settings.SetEmail("a@b");
        string damaged = File.ReadAllText(file).Replace("<User email=\"chester", "<Usar email=\"chester");
        File.WriteAllText(file, damaged);
        settings = Loaded();
        Assert.That((settings.email, settings.playersByEmail.Count), Is.EqualTo(("a@b", 0)));
        Assert.That(File.ReadAllText(Path.ChangeExtension(file, "damaged")), Is.EqualTo(damaged));
    }

    [Test]
    public void SettingsThatWereNeverReadReplaceNone()
    {
        Loaded().SetEmail("a@b");
        new UserData().SetEmail("c@d");
        Assert.That(Loaded().email, Is.EqualTo("a@b"));
    }

    [Test]
    public void AFullDiskLeavesTheOldSettingsWholeAndThePlayerIsToldOnce()
    {
        var settings = Loaded();
        foreach (string address in new[] { "a@b", "c@d" })
        {
            File.CreateSymbolicLink(Path.ChangeExtension(file, "unfinished"), "/dev/full");
            settings.SetEmail(address);
        }
        Assert.That((warnings, Loaded().email), Is.EqualTo((1, "")));

        settings.SetEmail("e@f");
        Assert.That((warnings, Loaded().email), Is.EqualTo((1, "e@f")));
    }
}
