namespace Zorvik.Tests;

/// <summary>What the program understands when it is started.</summary>
public class ArgumentsTests
{
    [Test]
    public void KnownArgumentsAreRead()
    {
        var arguments = Arguments.Read(["--data", "/games", "--size", "1024x768", "--screenshot", "/a.png", "--frames", "9", "--gallery"]);
        Assert.That((arguments.DataFolder, arguments.Size, arguments.Screenshot, arguments.Frames, arguments.Gallery),
            Is.EqualTo((Path.GetFullPath("/games"), (1024, 768), Path.GetFullPath("/a.png"), 9, true)));
    }

    [Test]
    public void ATheatreMayBeLookedAtFromAnywhere()
    {
        Assert.That(Arguments.Read([]).Theatre, Is.EqualTo(new TheatreView(MapType.Midway)));
        Assert.That(Arguments.Read("--map swpacific --at 4050 --height 60.5 --night --seed 7".Split(' ')).Theatre,
            Is.EqualTo(new TheatreView(MapType.SwPacific, 4050, 60.5f, IsNight: true, Seed: 7)));
    }

    [TestCase("--map 1", "SwPacific, Midway, Marshall, Carolines, IndianOcean")]
    [TestCase("--language German", "EN, FR, SP, IT, RU, CN, JP")]
    [TestCase("--map Undefined", "SwPacific, Midway, Marshall, Carolines, IndianOcean")]
    [TestCase("--map Atlantic", "SwPacific, Midway, Marshall, Carolines, IndianOcean")]
    [TestCase("--at 2347 --map Marshall --at 1099", "10 to 90, and the last two digits 18 to 67")]
    [TestCase("--at 4050", "10 to 34, and the last two digits 40 to 71")]
    [TestCase("--height 49", "between 50 and 320")]
    [TestCase("--height NaN", "between 50 and 320")]
    public void APlaceThatCannotBeLookedAtSaysWhatCan(string words, string allowed) =>
        Assert.That(() => Arguments.Read(words.Split(' ')), Throws.TypeOf<FormatException>().With.Message.Contains(allowed));

    [Test]
    public void AGameMayBeOpenedUnderWay()
    {
        var arguments = Arguments.Read("--scenario midway --side Japanese --seed 7 --until 2-0840 --open InGameMenuViewController".Split(' '));
        Assert.That(arguments.Game, Is.EqualTo(new OpenedGame(ScenarioTitle.Midway, SideType.Japanese, 7, "2-0840")));
        Assert.That((arguments.Theatre.Map, arguments.Window!.Class), Is.EqualTo((MapType.Midway, typeof(InGameMenuViewController))));
    }

    [TestCase("--scenario Waterloo", "Wake, RevengeRaids")]
    [TestCase("--scenario Midway --side Axis", "Japanese, US")]
    [TestCase("--scenario Midway --open Report", "InGameMenuViewController")]
    [TestCase("--scenario Midway --until 1-0000", "from 1-0400 to 3-2100")]
    [TestCase("--scenario Midway --until 4-0400", "from 1-0400 to 3-2100")]
    [TestCase("--scenario Midway --until noon", "from 1-0400 to 3-2100")]
    [TestCase("--until 2-0840", "--scenario")]
    public void AGameThatCannotBeOpenedSaysWhatCan(string words, string allowed) =>
        Assert.That(() => Arguments.Read(words.Split(' ')), Throws.TypeOf<FormatException>().With.Message.Contains(allowed));

    [TestCase("--galery")]
    [TestCase("Midway")]
    [TestCase("--data")]
    [TestCase("--frames 0")]
    [TestCase("--frames many")]
    [TestCase("--size 1024")]
    [TestCase("--size 1024x-768")]
    [TestCase("--size 99999x99999")]
    [TestCase("--server http://home.example")]
    [TestCase("--server https://home.example#5A")]
    public void AnythingElseIsAMistakeThatIsNamed(string words) =>
        Assert.That(() => Arguments.Read(words.Split(' ')), Throws.TypeOf<FormatException>().With.Message.Contains(words.Split(' ')[0]));
}
