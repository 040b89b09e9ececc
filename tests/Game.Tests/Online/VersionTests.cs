namespace Zorvik.Tests;

public class VersionTests
{
    [TestCase("4.1", "4.1.0.0", 4, ExpectedResult = 0)]
    [TestCase("4.10", "4.9", 2, ExpectedResult = 1)]
    [TestCase("a.b", "1", 1, ExpectedResult = -1)]
    [TestCase("5", "4", 0, ExpectedResult = 0)]
    [TestCase("5", "4", 5, ExpectedResult = 0)]
    public int VersionsAreComparedPartByPart(string first, string second, int depth) => VersionManager.CompareVersions(first, second, depth);

    [TestCase(0, false, "1.0", "any", ExpectedResult = true)]
    [TestCase(3, false, "4.1.2", "4.1.2.9", ExpectedResult = true)]
    [TestCase(3, false, "4.1.2", "4.1.3", ExpectedResult = false)]
    [TestCase(3, true, "4.1.2", "4.1.3", ExpectedResult = true)]
    [TestCase(3, true, "4.1.2", "4.1.2", ExpectedResult = false)]
    [TestCase(3, true, "4.1.2", "4.2.0", ExpectedResult = false)]
    [TestCase(1, true, "4.1.2", "5.0", ExpectedResult = true)]
    public bool AMessageIsForSomeVersions(int depth, bool isRetroactive, string about, string version) =>
        new InAppMessage { depth = depth, isRetroactive = isRetroactive, version = about }.IsRelevantToVersion(version);

    [TestCase("4.3", ExpectedResult = false)]
    [TestCase("4.2.7", ExpectedResult = true)]
    [TestCase("3.9", ExpectedResult = true)]
    [TestCase(null, ExpectedResult = false)]
    public bool SavedGamesOfOldVersionsAreObsolete(string? version)
    {
        VersionManager.allVersions = new() { ["4-2"] = new Version { majorKey = "4-2", isObsolete = true } };
        try
        {
            return VersionManager.IsGameDataObsolete(version);
        }
        finally
        {
            VersionManager.allVersions = [];
        }
    }
}
