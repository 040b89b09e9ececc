using System.Security;

namespace Zorvik;

/// <summary>
/// The folders that the program works in, and file operations that don't stop a game: what the system refuses is
/// logged or passed over, and the caller goes on with what exists.
/// </summary>
public static class PathUtil
{
    static string myDocuments =
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    /// <summary>The root of everything that the program writes.</summary>
    public static string MyDocuments() => myDocuments;

    /// <summary>Takes another root for everything that the program writes from now on.</summary>
    public static void SetMyDocuments(string path) => myDocuments = Path.GetFullPath(path);

    public static string persistantDataPath => MyDocuments();

    /// <summary>The folder of the installed program.</summary>
    public static string DataPath() => AppContext.BaseDirectory;

    public static string CurrentDirPath() => Path.GetFullPath(".");

    public static string CurrentDirPathParent() => Path.GetFullPath("..");

    /// <summary>Joins the parts from left to right; an absolute part replaces what stands before it.</summary>
    public static string Combine(params string[] paths)
    {
        string combined = paths[0];
        for (int i = 1; i < paths.Length; i++) combined = Path.Combine(combined, paths[i]);
        return combined;
    }

    /// <summary>The root of the read-only files that come with the program.</summary>
    public static string StreamingAssetsPath()
    {
        if (SystemUtil.isOnIOSDevice) return DataPath() + "/Raw";
        if (SystemUtil.isOnAndroidDevice) return SystemUtil.Path2AndroidPath(DataPath() + "!/assets/");
        return Combine(DataPath(), "assets");
    }

    public static bool FileExists(string? filenamePath) => File.Exists(filenamePath);

    public static bool DirExists(string? path) => Directory.Exists(path);

    public static bool StreamingAssetFileExists(string? filenamePath) => FileExists(filenamePath);

    public static bool StreamingAssetDirExists(string? path) => DirExists(path);

    /// <summary>Whether the folder exists and holds no file itself; sub-folders don't count.</summary>
    public static bool DirIsEmpty(string path) => DirExists(path) && !Directory.EnumerateFiles(path).Any();

    /// <summary>The folder that contains the path: its own name, or all of its path.</summary>
    public static string DirName(string path, bool withPath = false)
    {
        string folder = Path.GetDirectoryName(path) ?? "";
        return withPath ? folder : Path.GetFileName(folder);
    }

    public static string FileName(string path) => Path.GetFileName(path);

    public static void CreateDir(string path)
    {
        Debugger.Log("CreateDir: " + path);
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception e) when (IsRefusal(e))
        {
            Debugger.Log(e.Message);
        }
    }

    public static void DeleteDir(string path, bool recursive = true)
    {
        if (!DirExists(path)) return;
        try
        {
            Directory.Delete(path, recursive);
        }
        catch (Exception e) when (IsRefusal(e))
        {
            Debugger.Log(e.Message);
        }
    }

    public static void EmptyDir(string path)
    {
        if (!DirExists(path)) return;
        try
        {
            Directory.Delete(path, recursive: true);
        }
        catch (Exception e) when (IsRefusal(e))
        {
            return;
        }
        CreateDir(path);
    }

    /// <summary>The files of a folder; null when there is no such folder.</summary>
    public static List<FileInfo>? GetAllFilesNameFromPath(string path, bool inSubdirectories = false) =>
        GetAllFilesNameFromPath(path, "*", inSubdirectories);

    /// <summary>The files whose names match a pattern with wild cards; null when there is no such folder.</summary>
    public static List<FileInfo>? GetAllFilesNameFromPath(string path, string pattern, bool inSubdirectories = false)
    {
        var depth = inSubdirectories ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;
        try
        {
            return [.. new DirectoryInfo(path).GetFiles(pattern, depth)];
        }
        catch (DirectoryNotFoundException e)
        {
            Debugger.LogWarning("[System Util - getAllFilesNameFromDir] Erreur : " + e.Message);
            return null;
        }
    }

    public static List<FileInfo>? GetAllFilesNameFromStreamingAssetsPath(
        string path, bool inSubdirectories = false, bool getFullName = true) => GetAllFilesNameFromPath(path, inSubdirectories);

    /// <summary>The direct sub-folders of a folder; null when there is no such folder.</summary>
    public static List<DirectoryInfo>? GetAllDirNameFromPath(string path)
    {
        try
        {
            return [.. new DirectoryInfo(path).GetDirectories()];
        }
        catch (DirectoryNotFoundException e)
        {
            Debugger.LogWarning("[System Util - getAllDirNameFromPath] Erreur : " + e.Message);
            return null;
        }
    }

    /// <summary>Copies a file if the system allows it; replaces an existing one only with <paramref name="force"/>.</summary>
    public static void CopyFile(string sourceFile, string destFile, bool force = false)
    {
        try
        {
            File.Copy(sourceFile, destFile, force);
        }
        catch (Exception e) when (IsRefusal(e))
        {
            // The target stays as it was, which is all that callers need.
        }
    }

    /// <summary>Copies a folder. An existing file stops it with the system's error unless files may be overwritten.</summary>
    public static void CopyDir(
        string sourceDirName, string destDirName, bool copySubDirs, bool overwriteFiles = false, bool deleteDestFirst = false)
    {
        var source = new DirectoryInfo(sourceDirName);
        if (!source.Exists)
        {
            Debugger.LogError("Source directory does not exist or could not be found: " + sourceDirName);
            return;
        }

        // Listed before anything changes: the target may lie inside the source.
        var subfolders = source.GetDirectories();
        if (deleteDestFirst) DeleteDir(destDirName);
        if (!TryCreate(destDirName)) return;

        foreach (var file in source.GetFiles()) file.CopyTo(Combine(destDirName, file.Name), overwriteFiles);

        if (!copySubDirs) return;
        foreach (var folder in subfolders)
            CopyDir(folder.FullName, Combine(destDirName, folder.Name), copySubDirs: true, overwriteFiles);
    }

    static bool TryCreate(string path)
    {
        try
        {
            Directory.CreateDirectory(path);
            return true;
        }
        catch (Exception e) when (IsRefusal(e))
        {
            return false;
        }
    }

    static bool IsRefusal(Exception e) =>
        e is IOException or UnauthorizedAccessException or SecurityException or ArgumentException or NotSupportedException;
}
