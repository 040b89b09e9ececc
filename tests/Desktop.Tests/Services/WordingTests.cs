/*
 * Checks how wording reaches the screen: labels follow the language, FontAdapter gives a text its
 * size, and ScreenUtil tells tablets from phones. The first two build nodes in the scene of a host
 * made anew for each test, while the last is pure calculation. The language test replaces the
 * translation file on disk, so it has to restore both file and locale.
 */
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class WordingTests
{
    HeadlessHost host = null!;

    [SetUp]
    public void OpenScene() => host = new();

    [Test]
    public void AScreenFollowsThePlayersLanguage()
    {
        string file = PathUtil.Combine(PathUtil.StreamingAssetsPath(), PathData.GameTranslationDirName, PathData.GameTranslationFileName);
        // Raw bytes are kept, so that the file returns exactly as it was, whatever its encoding.
        byte[] table = File.ReadAllBytes(file);
        try
        {
            // In French the button reads like the key of another text.
            File.WriteAllText(file, "KEY;English;French\nQuit;Leave the game;Port\nPort;Harbour;Havre");
            L.SetLocale(LanguageType.English);
            var screen = new Node("screen", host.Scene.Interface);
            // The label's node is inactive, so the test also requires hidden texts to be
            // translated.
            var label = new Node("hidden", screen) { Active = false }.Add(new TextLabel { Text = "Quit" });
            screen.Add<TranslateScene>();
            host.Run();
            Assert.That(label.Text, Is.EqualTo("Leave the game"));

            L.SetLocale(LanguageType.French);
            // After the first call the label shows "Port", itself a key whose French text is
            // "Havre". Translating the shown text instead of the remembered key would give "Havre"
            // on the second call.
            GE.GetOrCreate<OptionGameEvent>().SetNewLanguage();
            GE.GetOrCreate<OptionGameEvent>().SetNewLanguage();
            Assert.That(label.Text, Is.EqualTo("Port"));

            label.Text = "Port";
            screen.Destroy();
            GE.GetOrCreate<OptionGameEvent>().SetNewLanguage();
            Assert.That(label.Text, Is.EqualTo("Port"), "who is gone no longer listens");
        }
        finally
        {
            // This runs even when an assertion fails. The file goes back before the locale is set,
            // the same order as above.
            File.WriteAllBytes(file, table);
            L.SetLocale(LanguageType.English);
        }
    }

    [TestCase(FontAdapter.FontType.S, FontAdapter.MobileSizeIncreaseType.M, ExpectedResult = 25)]
    [TestCase(FontAdapter.FontType.Standard_XXS, FontAdapter.MobileSizeIncreaseType.L, ExpectedResult = 19)]
    [TestCase(FontAdapter.FontType.Standard_Variable, FontAdapter.MobileSizeIncreaseType.L, ExpectedResult = 7)] // as its screen set it
    public float ATextTakesItsPlaceOnTheScale(FontAdapter.FontType type, FontAdapter.MobileSizeIncreaseType increase)
    {
        var button = new Node("button", host.Scene.Interface);
        var label = new Node("text", button).Add(new TextLabel { Size = 7 });
        // The adapter sits on the parent and is added after the label; no frame runs before the
        // size is read.
        button.Add(new FontAdapter { _FontType = type, _MobileSizeIncreaseType = increase });
        Assert.That(label.Face, Is.Not.Null);
        return label.Size;
    }

    /// <summary>
    /// At 320 dots per inch 2560 by 1600 is 8 by 5 inches, a diagonal of about 9.4; at 480 it is
    /// about 6.3. The third screen measures about 11.7 inches but is still a phone, so size alone
    /// does not decide: its sides stand at 2.2 to 1. A density or size of zero must give an answer
    /// too.
    /// </summary>
    [TestCase(2560, 1600, 320, ExpectedResult = DeviceScreenType.Tablet)]
    [TestCase(2560, 1600, 480, ExpectedResult = DeviceScreenType.Phone)]
    [TestCase(3200, 1440, 300, ExpectedResult = DeviceScreenType.Phone)]
    [TestCase(1024, 768, 0, ExpectedResult = DeviceScreenType.Tablet)]
    [TestCase(0, 0, 0, ExpectedResult = DeviceScreenType.Phone)]
    public DeviceScreenType AMobileScreenIsThatOfA(float width, float height, float dotsPerInch) =>
        ScreenUtil.GetDeviceType(new Vector2(width, height), dotsPerInch);
}
