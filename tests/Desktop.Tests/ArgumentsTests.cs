namespace Zorvik.Tests;

/// <summary>What the program understands when it is started.</summary>
public class ArgumentsTests
{
    [Test]
    public void Known_arguments_are_read()
    {
        var arguments = Arguments.Read(["--data", "/games", "--size", "1024x768", "--screenshot", "/a.png", "--frames", "9", "--gallery"]);
        Assert.That((arguments.DataFolder, arguments.Size, arguments.Screenshot, arguments.Frames, arguments.Gallery),
            Is.EqualTo((Path.GetFullPath("/games"), (1024, 768), Path.GetFullPath("/a.png"), 9, true)));
    }

    [TestCase("--galery")]
    [TestCase("Midway")]
    [TestCase("--data")]
    [TestCase("--frames 0")]
    [TestCase("--frames many")]
    [TestCase("--size 1024")]
    [TestCase("--size 1024x-768")]
    public void Anything_else_is_a_mistake_that_is_named(string words) =>
        Assert.That(() => Arguments.Read(words.Split(' ')), Throws.TypeOf<FormatException>().With.Message.Contains(words.Split(' ')[0]));
}
