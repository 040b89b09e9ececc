using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>No test may touch the saves, settings and log of whoever runs it.</summary>
[SetUpFixture]
public sealed class DataFolder
{
    static string folder = "";

    [OneTimeSetUp]
    public void Use()
    {
        folder = GameFolder.Create();
        Return();
    }

    /// <summary>After a game that had a folder of its own.</summary>
    public static void Return() => PathUtil.SetMyDocuments(folder);

    [OneTimeTearDown]
    public void Remove()
    {
        LogUtil.InitLogs();
        Directory.Delete(folder, recursive: true);
    }
}
