namespace Zorvik.Tests;

public sealed class DispatchTests
{
    /// <summary>Sent on, it would fail again and again, and everything after it would wait.</summary>
    [TestCase("", "", ExpectedResult = true)]
    [TestCase("\"Known\":[\"A1\"]", "\"Known\":null", ExpectedResult = false)]
    [TestCase("\"Receiver\":\"chester\"", "\"Receiver\":null", ExpectedResult = false)]
    [TestCase("\"Player\":", "\"Player\"", ExpectedResult = false)]
    public bool ADamagedDispatchIsDropped(string part, string damaged)
    {
        string path = Path.Combine(PathUtil.MyDocuments(), "UnsentSave.json");
        new Dispatch { Player = "raymond", Known = ["A1"], Notice = new Notice("chester", "Your turn", ""), Body = "{}" }.Write(path);
        if (part != "")
        {
            string text = File.ReadAllText(path);
            Assert.That(text, Does.Contain(part));
            File.WriteAllText(path, text.Replace(part, damaged));
        }
        return Dispatch.Read(path) is { Player: "raymond", Body: "{}" };
    }
}
