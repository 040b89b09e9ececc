namespace Zorvik;

/// <summary>The names of the folders and files that the program reads and writes.</summary>
public static partial class PathData
{
    public const string GameFileDirName = "QuorvaneDesktop";
    public const string TechnicalLogFileName = "TechnicalLog.txt";
    public const string TechnicalLogPrevioussFileName = "PreviousTechnicalLog.txt";
    public const string GameTranslationDirName = "Resources";
    public const string PathToTranslationFile = "Translations";
}
