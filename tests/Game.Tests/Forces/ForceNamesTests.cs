namespace Zorvik.Tests;

public sealed class ForceNamesTests
{
    [TearDown]
    public void Leave()
    {
        L.SetLocale(LanguageType.English);
        ScenarioGame.Leave();
    }

    /// <summary>Readers of Japanese call the ships and aircraft of Japan as her own side did, and those of others as everybody does.</summary>
    [TestCase(LanguageType.English, ExpectedResult = "TF 1, TF 1, TG 1.1, TF 17; A6M, F4F, Sea Hurricane")]
    [TestCase(LanguageType.ChineseSimplified, ExpectedResult = "TF 1, TF 1, TG 1.1, TF 17; A6M, F4F, 海飓风")]
    [TestCase(LanguageType.Japanese, ExpectedResult = "一航戦, 一航戦, 第1.1支隊, TF 17; 零戦, F4F, シーハリケーン")]
    [TestCase(LanguageType.Japanese, Constants.ScenarioOption_RandomSetUp, ExpectedResult = "第1部隊, 第1部隊, 第1.1支隊, TF 17; 零戦, F4F, シーハリケーン", TestName = "What history calls the fleet means nothing to one that was drawn")]
    public string NamesAreForTheEye(LanguageType language, params string[] options)
    {
        ScenarioGame.Begin(ScenarioTitle.Midway, SideType.Japanese, options);
        L.SetLocale(language);
        var force = new Force { side = SideType.Japanese };
        force.SetTaskForce(1);
        Assert.That(force.TaskForceName(), Is.EqualTo("TF 1"), "What is saved knows no language.");
        string all = $"{force.DisplayName()}, {Force.DisplayName("TF 1", SideType.Japanese)}, {Force.DisplayName("TG 1.1", SideType.Japanese)}, {Force.DisplayName("TF 17", SideType.US)}";
        return $"{all}; {string.Join(", ", new[] { "A6M", "F4F", "SeaHurricane" }.Select(type => AirUnit.BuildAirUnit(type)!.FullName()))}";
    }

    [TestCase(LanguageType.English, "TF 1", ExpectedResult = "Seen by TF 1")]
    [TestCase(LanguageType.English, Submarine.SubmarineTFName, ExpectedResult = "Seen by one of our submarines")]
    [TestCase(LanguageType.Japanese, "TF 1", ExpectedResult = "一航戦が発見")]
    public string TheLogNamesWhoHasSeenTheEnemy(LanguageType language, string observer)
    {
        ScenarioGame.Begin(ScenarioTitle.Midway, SideType.Japanese);
        L.SetLocale(language);
        return new IntelligenceLogEvent { side = SideType.Japanese, detectingAirBaseName = observer }.WithObserver("Hex 2341").Split('\n')[^1];
    }
}
