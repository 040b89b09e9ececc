using System.Text;
using System.Xml;

namespace Zorvik.Tests;

public sealed class UtilityTests
{
    enum Watch
    {
        None,
        First,
        Middle,
    }

    [TestCase(" 42 ", ExpectedResult = 42)]
    [TestCase("4x", ExpectedResult = 7)]
    [TestCase("", ExpectedResult = 7)]
    [TestCase("99999999999", ExpectedResult = 7)]
    [TestCase(null, ExpectedResult = 0)]
    public int WholeNumbers(string? text) => text.ToInt(7);

    [TestCase("5.03", ExpectedResult = 5.03)]
    [TestCase("5,03", ExpectedResult = 5.03)] // saved on a device that writes a decimal comma
    [TestCase("1,234.5", ExpectedResult = 1234.5)]
    [TestCase("1e999", ExpectedResult = 7)]
    [TestCase("five", ExpectedResult = 7)]
    [TestCase(null, ExpectedResult = 0)]
    public double RealNumbers(string? text) => text.ToDouble(7);

    [TestCase("Middle", ExpectedResult = Watch.Middle)]
    [TestCase("2", ExpectedResult = Watch.Middle)]
    [TestCase("middle", ExpectedResult = Watch.First)]
    [TestCase("Dog", ExpectedResult = Watch.First)]
    [TestCase("", ExpectedResult = Watch.First)]
    [TestCase(null, ExpectedResult = Watch.First)]
    public object NamesOfAnEnumeration(string? text) => text.ToEnum(Watch.First);

    [Test]
    public void StepsThroughAnEnumerationGoAroundAndPassOverNone()
    {
        Watch[] next = [EnumUtil.Next(Watch.First), EnumUtil.Next(Watch.Middle), EnumUtil.Next(Watch.Middle, excludeNone: false)];
        Assert.That(next, Is.EqualTo(new[] { Watch.Middle, Watch.First, Watch.None }));

        Watch[] previous = [EnumUtil.Previous(Watch.Middle), EnumUtil.Previous(Watch.First), EnumUtil.Previous(Watch.None),
            EnumUtil.Previous(Watch.First, excludeNone: false)];
        Assert.That(previous, Is.EqualTo(new[] { Watch.First, Watch.Middle, Watch.Middle, Watch.None }));
    }

    [Test]
    public void ASavedAttributeReadsBackAsItWas()
    {
        const string text = "\"Fighting\" <Mary> & Co.\nBow\ttie 🚢";
        var document = new XmlDocument();
        document.LoadXml(new StringBuilder("<S ").Attribute("n", text + '\u0002').Attribute("f", 1.5f).Append("/>").ToString());

        Assert.That(document.DocumentElement!.GetAttributeByItemName("n"), Is.EqualTo(text));
        Assert.That(document.DocumentElement!.GetAttributeByItemName("f"), Is.EqualTo("1.5"));
        Assert.That(document.DocumentElement!.GetAttributeByItemName("N"), Is.EqualTo(""));
    }

    [TestCase(new[] { 2, 0, 1 }, ExpectedResult = "bca")]
    [TestCase(new[] { 1, 5, 0 }, ExpectedResult = "cac")] // nobody goes to place 2, and b goes nowhere
    [TestCase(new[] { 0 }, ExpectedResult = null)]
    public string? ItemsInANewOrder(int[] newOrder)
    {
        var items = new List<char> { 'a', 'b', 'c' }.Reorder([.. newOrder]);
        return items == null ? null : string.Concat(items);
    }

    [Test]
    public void EqualValuesKeepTheirOrderWhenSortedByValue() =>
        Assert.That(new Dictionary<string, int> { ["x"] = 2, ["y"] = 5, ["z"] = 2 }.SortKeysByDecreasingValue(),
            Is.EqualTo(new[] { "y", "x", "z" }));

    [Test]
    public void ShufflesFollowTheDiceAndTouchOnlyTheirPart()
    {
        List<int> ShuffledEnd()
        {
            var numbers = Enumerable.Range(0, 40).ToList();
            DiceUtil.Seed(1942);
            numbers.ShuffleEnd(20);
            return numbers;
        }

        var shuffled = ShuffledEnd();
        Assert.That(shuffled, Is.EquivalentTo(Enumerable.Range(0, 40)).And.Not.Ordered);
        Assert.That(shuffled.Take(20), Is.Ordered);
        Assert.That(ShuffledEnd(), Is.EqualTo(shuffled));
    }

    [TestCase("a", "b", "c", ExpectedResult = "a/b/c")]
    [TestCase("a/", "", "b", ExpectedResult = "a/b")]
    [TestCase("a", "/b", "c", ExpectedResult = "/b/c")]
    [Platform(Exclude = "Win")]
    public string PathsAreJoined(string first, string second, string third) => PathUtil.Combine(first, second, third);

    [Test]
    public void RefusedFileOperationsLeaveEverythingAsItWas()
    {
        string folder = PathUtil.Combine(PathUtil.MyDocuments(), "files");
        string log = PathUtil.Combine(folder, "log"), copy = PathUtil.Combine(folder, "copy");
        PathUtil.CreateDir(folder);
        File.WriteAllText(log, "new");
        File.WriteAllText(copy, "old");

        PathUtil.CopyFile(log, copy);
        PathUtil.CreateDir(PathUtil.Combine(log, "below a file"));
        PathUtil.DeleteDir(folder, recursive: false);
        Assert.That(File.ReadAllText(copy), Is.EqualTo("old"));
        Assert.That(PathUtil.GetAllFilesNameFromPath(PathUtil.Combine(folder, "none")), Is.Null);

        PathUtil.CopyFile(log, copy, force: true);
        Assert.That(File.ReadAllText(copy), Is.EqualTo("new"));
    }

    [Test]
    public void AnEncryptedTextOpensWithItsPassPhraseOnly()
    {
        string secret = StringEncryption.Encrypt("Attack at dawn", "climb Mount Niitaka");
        Assert.That(secret, Is.Not.EqualTo(StringEncryption.Encrypt("Attack at dawn", "climb Mount Niitaka")));
        Assert.That(StringEncryption.Decrypt(secret, "climb Mount Niitaka"), Is.EqualTo("Attack at dawn"));
        Assert.That(() => StringEncryption.Decrypt(secret[..40], "climb Mount Niitaka"), Throws.Exception);
    }
}
