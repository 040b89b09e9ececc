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

    /// <summary>So each translator has a file of his own, and what he hasn't written yet can be played all the same.</summary>
    [TestCase("KEY;French\nGun;canon", ExpectedResult = "canon")]
    [TestCase("KEY;French\nShip;navire\nGun;", ExpectedResult = "gun")]
    public string ATextFromALanguagesOwnFile(string texts)
    {
        string path = PathUtil.Combine(PathUtil.MyDocuments(), "Table.csv.French");
        File.WriteAllText(path, texts);
        try
        {
            return ATextFrom("KEY;English\nGun;gun");
        }
        finally
        {
            File.Delete(path);
        }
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
    public string WithoutAText(string? key)
    {
        string shown = L.Str(key);
        Assert.That(MissingTexts.Take(), Has.Exactly(1).Contains($"\"{key}\" for {nameof(TranslationTests)}.{nameof(WithoutAText)}"));
        return shown;
    }

    [TestCase("{b}Sunk{/b}§{red}Akagi{/red} {pink}", ExpectedResult = "<b>Sunk</b>\n<color=red>Akagi</color> {pink}")]
    public string Markup(string text) => TextParserUtil.Parse(text);

    [TestCase("EN", "{0} ship|{0} ships", ExpectedResult = "0 ships, 1 ship, 2 ships, 5 ships, 21 ships, 6,900 ships, 10,700 ships")]
    [TestCase("FR", "{0} navire|{0} navires", ExpectedResult = "0 navire, 1 navire, 2 navires, 5 navires, 21 navires, 6~900 navires, 10~700 navires")]
    [TestCase("SP", "{0} buque|{0} buques", ExpectedResult = "0 buques, 1 buque, 2 buques, 5 buques, 21 buques, 6900 buques, 10~700 buques")]
    [TestCase("IT", "{0} nave|{0} navi", ExpectedResult = "0 navi, 1 nave, 2 navi, 5 navi, 21 navi, 6900 navi, 10.700 navi")]
    [TestCase("RU", "{0} бомба|{0} бомбы|{0} бомб", ExpectedResult = "0 бомб, 1 бомба, 2 бомбы, 5 бомб, 21 бомба, 6~900 бомб, 10~700 бомб")]
    [TestCase("RU", "{0} бомба|{0} бомб", ExpectedResult = "0 бомб, 1 бомба, 2 бомб, 5 бомб, 21 бомба, 6~900 бомб, 10~700 бомб")]
    [TestCase("CN", "{0}艘", ExpectedResult = "0艘, 1艘, 2艘, 5艘, 21艘, 6900艘, 10700艘")]
    [TestCase("JP", "爆弾{0}発", ExpectedResult = "爆弾0発, 爆弾1発, 爆弾2発, 爆弾5発, 爆弾21発, 爆弾6,900発, 爆弾10,700発")]
    public string Counted(string language, string text) => string.Join(", ", new[] { 0, 1, 2, 5, 21, 6900, 10_700 }
        .Select(count => Phrase.Fill(text, LanguageCodes.LocaleOf(language), [count]).Replace('\u00a0', '~')));

    [TestCase("EN", 11, ExpectedResult = 1)]
    [TestCase("RU", 11, ExpectedResult = 2)]
    [TestCase("RU", 12, ExpectedResult = 2)]
    [TestCase("RU", 14, ExpectedResult = 2)]
    [TestCase("RU", 111, ExpectedResult = 2)]
    [TestCase("RU", 122, ExpectedResult = 1)]
    public int FormOf(string language, int count) => int.Parse(Phrase.Fill("0|1|2", LanguageCodes.LocaleOf(language), [count]));

    [TestCase("{1} sinks {0}", "Akagi", "Nautilus", ExpectedResult = "Nautilus sinks Akagi")]
    [TestCase("{0} and {1} {2}", "{1}", "{b}<b>|", ExpectedResult = "{1} and {b}<b>| {2}")] // as a player has named them
    [TestCase("Sunk: ", "Akagi", ExpectedResult = "Sunk: Akagi")]
    [TestCase(" air units", 3, ExpectedResult = "3 air units")]
    [TestCase("{0} %", 12.5, ExpectedResult = "12,5 %")]
    public string Filled(string text, params object[] values) => Phrase.Fill(text, LanguageType.French, values);
}
