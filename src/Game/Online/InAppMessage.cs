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
}
