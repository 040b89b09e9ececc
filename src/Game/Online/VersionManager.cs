namespace Zorvik;

/// <summary>The program's own version.</summary>
public static class VersionManager
{
    public static bool IsBetaVersion() => GameApp.ProductName.Contains("BETA");
}
