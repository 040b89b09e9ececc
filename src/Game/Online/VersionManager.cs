namespace Zorvik;

/// <summary>The program's own version.</summary>
public static class VersionManager
{
    const int PartsOfVersion = 4;

    public static string AppVersion() => "2.0.0";

    /// <summary>
    /// 1 when the first version is newer, -1 when it is older. The <paramref name="depth"/> tells how many parts count,
    /// 1 to 4; one that is missing or no number counts as 0.
    /// </summary>
    public static int CompareVersions(string first, string second, int depth)
    {
        if (depth is < 1 or > PartsOfVersion) return 0;

        string[] parts = first.Split('.'), others = second.Split('.');
        return Enumerable.Range(0, depth).Select(i => Part(parts, i).CompareTo(Part(others, i))).FirstOrDefault(order => order != 0);
    }

    static int Part(string[] parts, int index) => parts.ElementAtOrDefault(index).ToInt();

    public static bool IsBetaVersion() => GameApp.ProductName.Contains("BETA");
}
