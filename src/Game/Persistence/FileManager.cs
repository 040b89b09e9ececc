namespace Zorvik;

/// <summary>Where the program's own files lie. Asking for a path creates nothing.</summary>
public static class FileManager
{
    public static string PathForTechnicalLog() =>
        PathUtil.Combine(PathUtil.MyDocuments(), PathData.GameFileDirName, PathData.TechnicalLogFileName);

    public static string PathForTechnicalLogPrevious() =>
        PathUtil.Combine(PathUtil.MyDocuments(), PathData.GameFileDirName, PathData.TechnicalLogPrevioussFileName);

    /// <summary>
    /// Writes a file so that there is always a whole one: the old until the new lies safely on the disk beside it.
    /// Throws what the system refuses.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        // No list of saved games takes a file with another ending for one.
        string unfinished = Path.ChangeExtension(path, "unfinished");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try
        {
            using (var file = new FileStream(unfinished, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk needs the room.
            File.Delete(unfinished);
            throw;
        }
    }
}
