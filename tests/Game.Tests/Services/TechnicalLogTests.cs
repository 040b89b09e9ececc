namespace Zorvik.Tests;

/// <summary>The log must survive whatever happens to its folder: it is what a player sends in when all else has failed.</summary>
public sealed class TechnicalLogTests
{
    string documents = "", folder = "", file = "", previous = "";

    [SetUp]
    public void FreshFolder()
    {
        documents = PathUtil.MyDocuments();
        PathUtil.SetMyDocuments(PathUtil.Combine(documents, TestContext.CurrentContext.Test.ID));
        folder = PathUtil.Combine(PathUtil.MyDocuments(), PathData.GameFileDirName);
        file = FileManager.PathForTechnicalLog();
        previous = FileManager.PathForTechnicalLogPrevious();
        LogUtil.InitLogs();
    }

    [TearDown]
    public void OldFolder()
    {
        LogUtil.Stop();
        LogUtil.InitLogs();
        PathUtil.SetMyDocuments(documents);
    }

    /// <summary>The log stays open for writing, which Windows lets only those read who allow it.</summary>
    static string Text(string path)
    {
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }

    string[] Conditions() =>
        [.. Text(file).Split(Environment.NewLine).Where(line => line.Contains(" - ")).Select(line => line.Split(" - ", 2)[1])];

    [Test]
    public void TheFileHoldsTheWholeRunAndTheNextRunKeepsIt()
    {
        LogUtil.Start();
        Debugger.Log("window opened");
        Assert.That(file, Does.Not.Exist, "messages of the engine wait for an entry of the game");

        LogUtil.LogMessage("one");
        LogUtil.LogException(new InvalidOperationException("two"));
        Assert.That(Conditions(), Is.EqualTo(new[] { "window opened", "one", "InvalidOperationException,two" }));
        Assert.That(Text(file), Is.EqualTo(LogUtil.Instance.ToString()));

        LogUtil.Stop();
        LogUtil.InitLogs();
        LogUtil.Start();
        LogUtil.LogMessage("next run");
        Assert.That(Conditions(), Is.EqualTo(new[] { "next run" }));
        Assert.That(Text(previous), Does.Contain("one"));
    }

    [Test]
    public void ThePreviousLogIsKeptAsSoonAsItCanBe()
    {
        Directory.CreateDirectory(previous);
        File.WriteAllText(file, "last run");
        LogUtil.Start();
        Directory.Delete(previous);
        LogUtil.LogMessage("this run");
        LogUtil.LogMessage("goes on");
        Assert.That(Text(previous), Is.EqualTo("last run"));
        Assert.That(Conditions(), Is.SupersetOf(new[] { "this run", "goes on" }));
    }

    [Test]
    public void EntriesWaitUntilTheFileCanBeWritten()
    {
        // A file where the folder belongs, then a folder where the file belongs.
        Directory.CreateDirectory(PathUtil.MyDocuments());
        File.WriteAllText(folder, "");
        LogUtil.Start();
        LogUtil.LogMessage("one");
        File.Delete(folder);
        Directory.CreateDirectory(file);
        LogUtil.LogMessage("two");
        Directory.Delete(file);
        LogUtil.LogMessage("three");
        Assert.That(Conditions(), Is.SupersetOf(new[] { "one", "two", "three" }));

        Directory.Delete(folder, recursive: true);
        LogUtil.LogMessage("four");
        Assert.That(Conditions(), Is.SupersetOf(new[] { "one", "two", "three", "four" }), "also when a player has tidied up");
    }
}
