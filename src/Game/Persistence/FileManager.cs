namespace Zorvik;

/// <summary>Where the program's own files lie. Asking for a path creates nothing.</summary>
public static class FileManager
{
    public static string PathForTechnicalLog() =>
        PathUtil.Combine(PathUtil.MyDocuments(), PathData.GameFileDirName, PathData.TechnicalLogFileName);

    public static string PathForTechnicalLogPrevious() =>
        PathUtil.Combine(PathUtil.MyDocuments(), PathData.GameFileDirName, PathData.TechnicalLogPrevioussFileName);
}
