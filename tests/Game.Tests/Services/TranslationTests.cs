namespace Zorvik.Tests;

public sealed class TranslationTests
{
    [OneTimeSetUp]
    public void French() => L.SetLocale(LanguageType.French);

    [OneTimeTearDown]
    public void English() => L.SetLocale(LanguageType.English);

    const string Good = "KEY;English;French\r\n";

    [TestCase(Good + "Gun;gun;canon", ExpectedResult = "canon")]
    [TestCase("\uFEFF" + Good + "Gun;gun;canon", ExpectedResult = "canon")] // as some editors save it
    [TestCase(Good + "Gun;\"5\"\"; twin\";\"5\"\"; double\"", ExpectedResult = "5\"; double")]
    [TestCase(Good + "Gun;gun;canon\\nlourd", ExpectedResult = "canon\nlourd")]
    [TestCase(Good + "Gun;;canon\nGun;gun;\nGun;gun;pièce\n", ExpectedResult = "pièce")]
    [TestCase(Good + "//Gun;gun;canon", ExpectedResult = "none")]
    [TestCase(Good + "Gun;gun", ExpectedResult = "none")]
    [TestCase("KEY;English;German\nGun;gun;Kanone", ExpectedResult = "gun")] // the first language stands in
    [TestCase("Anything;English\nGun;gun", ExpectedResult = "gun")]
    [TestCase("Key;English;French\nGun;gun;canon", ExpectedResult = "no table")]
    [TestCase("KEY;Sailor;Soldier\nGun;gun;gun", ExpectedResult = "no table")]
    [TestCase("Gun", ExpectedResult = "no table")]
    [TestCase("", ExpectedResult = "no table")]
    [TestCase(null, ExpectedResult = "no table")]
    public string ATextFrom(string? table)
    {
        string path = PathUtil.Combine(PathUtil.MyDocuments(), "Table.csv");
        File.Delete(path);
        if (table != null) File.WriteAllText(path, table);

        var texts = LocalizeManager.Instance.LocalizedCSV2Dictionary(path);
        return texts == null ? "no table" : texts.GetValueOrDefault("Gun", "none");
    }

    [Test]
    public void AnUnclosedQuoteIsReportedWithItsLine()
    {
        string messages = "";
        Debugger.logMessageReceived += Listen;
        string text = ATextFrom(Good + "Gun;gun;canon\r\nShip;\"ship;bateau\r\nSea;sea;mer\r\n");
        Debugger.logMessageReceived -= Listen;

        Assert.That(text, Is.EqualTo("canon"));
        Assert.That(messages, Does.Contain("line 3"));

        void Listen(string message, string stack, LogType type) => messages += message;
    }

    [TestCase("NoSuchKey", ExpectedResult = "NoSuchKey")]
    [TestCase("", ExpectedResult = "#MissingKey# ()")]
    [TestCase(null, ExpectedResult = "#MissingKey# ()")]
    public string WithoutAText(string? key) => L.Str(key);

    [TestCase("{b}Sunk{/b}§{red}Akagi{/red} {pink}", ExpectedResult = "<b>Sunk</b>\n<color=red>Akagi</color> {pink}")]
    public string Markup(string text) => TextParserUtil.Parse(text);
}
