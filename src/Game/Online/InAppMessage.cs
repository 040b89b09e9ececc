namespace Zorvik;

/// <summary>A message of the makers to the players of some versions.</summary>
public class InAppMessage
{
    public string key = "";
    public bool isRetroactive;

    /// <summary>How many parts of the version must agree; 0 for every version.</summary>
    public int depth;
    public string version = "";
    public string title = "";
    public string text = "";
    public string link = "";

    /// <summary>One that is retroactive is for those who came later; any other for that version alone.</summary>
    public bool IsRelevantToVersion(string version)
    {
        if (depth == 0) return true;

        int order = VersionManager.CompareVersions(version, this.version, depth);
        return isRetroactive ? order == 1 && VersionManager.CompareVersions(version, this.version, depth - 1) == 0 : order == 0;
    }
}
