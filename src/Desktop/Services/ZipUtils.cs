using System.Globalization;
using System.Text;
using ICSharpCode.SharpZipLib.Core;
using ICSharpCode.SharpZipLib.Zip;

namespace Zorvik;

/// <summary>Looks into zip archives, packs folders and takes files out again. What it does and what fails goes to the log.</summary>
public static class ZipUtils
{
    /// <summary>Reports failures only.</summary>
    public static bool silent_;

    /// <summary>Reports what would be extracted, and writes nothing.</summary>
    public static bool dryRun_;

    /// <summary>Mentions each file that is replaced.</summary>
    public static bool overwriteFiles = true;

    /// <summary>Gives extracted files the date that they have in the archive.</summary>
    public static bool restoreDateTime_ = true;

    const int bufferSize_ = 4096;
    const int CompressionLevel = 7;

    static byte[]? buffer_;

    static byte[] GetBuffer() => buffer_ ??= new byte[bufferSize_];

    static void Report(string text)
    {
        if (!silent_) Debugger.Log(text);
    }

    // Looking into archives

    public static void ListZipArchiveContents(string fileName) => Open(fileName, "No such file exists ", archive =>
    {
        Debugger.Log(fileName);
        ListZipArchiveContents(archive, new FileInfo(fileName));
        return true;
    });

    public static bool FindFileInZip(string fileName, string fileToSearch, bool logInfos = false) =>
        Open(fileName, NoArchive, archive => FindFileInZip(archive, fileToSearch, logInfos));

    public static bool FindDirectoryInZip(string fileName, string directoryToSearch) =>
        Open(fileName, NoArchive, archive => FindDirectoryInZip(archive, directoryToSearch));

    /// <summary>The files below a folder of the archive, each as "archive!/path"; null when the archive can't be read.</summary>
    public static List<FileInfo>? GetAllFilesNameInDirectory(string fileName, string directoryToGetAllFiles) =>
        Open(fileName, NoArchive, archive => GetAllFilesNameInDirectory(archive, directoryToGetAllFiles));

    const string NoArchive = "No such Zip file exists : ";

    static T? Open<T>(string fileName, string missing, Func<ZipFile, T> operation)
    {
        if (!File.Exists(fileName))
        {
            Debugger.Log(missing + fileName);
            return default;
        }

        try
        {
            using var archive = new ZipFile(fileName);
            return operation(archive);
        }
        catch (Exception e) when (IsFailure(e))
        {
            Debugger.Log("Problem reading archive - " + e.Message);
            return default;
        }
    }

    static bool IsFailure(Exception e) =>
        e is ZipException or IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException;

    public static bool FindFileInZip(ZipFile archive, string fileToSearch, bool logInfos)
    {
        var found = archive.Cast<ZipEntry>().FirstOrDefault(entry => entry.Name == fileToSearch);
        if (found == null) return false;

        if (logInfos)
        {
            Debugger.Log(found.Name + Row(found));
            GetContent(archive, found);
        }
        return true;
    }

    public static bool FindDirectoryInZip(ZipFile archive, string directoryToSearch) =>
        archive.Cast<ZipEntry>().Any(entry => IsBelow(entry, directoryToSearch));

    public static List<FileInfo> GetAllFilesNameInDirectory(ZipFile archive, string directoryToGetAllFiles)
    {
        var files = archive.Cast<ZipEntry>().Where(entry => entry.IsFile && IsBelow(entry, directoryToGetAllFiles))
            .Select(entry => new FileInfo(PathUtil.Combine(archive.Name + "!", entry.Name))).ToList();
        foreach (var file in files) Report("fileInfo.FullName=" + file.FullName);
        return files;
    }

    static bool IsBelow(ZipEntry entry, string folder) => entry.Name.StartsWith(folder + "/", StringComparison.Ordinal);

    /// <summary>Logs the text of an entry.</summary>
    public static void GetContent(ZipFile archive, ZipEntry entry)
    {
        var text = new StringBuilder($">> GetContent >> {archive.Name} : {entry.Name}\n");
        try
        {
            using var reader = new StreamReader(archive.GetInputStream(entry));
            text.Append(reader.ReadToEnd()).Append('\n');
        }
        catch (Exception e) when (IsFailure(e))
        {
            Debugger.Log(e.Message);
        }
        Debugger.Log(text.Append("<< GetContent <<").ToString());
    }

    // The listing

    const string Header = "Name              Length Ratio Size           Date & time     CRC-32     Attr";
    const string Line = "------------  ---------- ----- ---------- ------------------- --------   ------";

    public static void ListZipArchiveContents(ZipFile archive, FileInfo file)
    {
        var listing = new StringBuilder();
        int files = 0;
        long size = 0, compressedSize = 0;
        foreach (ZipEntry entry in archive)
        {
            if (!entry.IsFile)
            {
                listing.Append(entry.IsDirectory ? "\nDirectory " : "\nNon file entry ").Append(entry.Name);
                continue;
            }

            if (files++ == 0) listing.Append($"\n{Header}\n{Line}");
            listing.Append($"\n{entry.Name}{Row(entry)}\n{Line}");
            size += entry.Size;
            compressedSize += entry.CompressedSize;
        }

        if (files == 0) listing.Append("\nArchive is empty!");
        else
            listing.Append($"\n{Line}\n").AppendFormat(CultureInfo.InvariantCulture,
                "{0,-12}  {1,10:0}  {2,3}% {3,10:0} {4,10:d} {4:hh:mm:ss}",
                files + " entries", size, GetCompressionRatio(compressedSize, size), file.Length, file.LastWriteTime).Append('\n').Append(Line);
        Report(listing.ToString());
    }

    static string Row(ZipEntry entry) => string.Format(CultureInfo.InvariantCulture,
        "\n{0,-12}{7} {1,10:0}  {2,3}% {3,10:0} {4,10:d} {4:hh:mm:ss} {5,8:x}   {6,4}",
        "", entry.Size, GetCompressionRatio(entry.CompressedSize, entry.Size), entry.CompressedSize, entry.DateTime, entry.Crc,
        InterpretExternalAttributes(entry.HostSystem, entry.ExternalFileAttributes), entry.IsCrypted ? "*" : " ");

    /// <summary>How much smaller the packed size is, in percent; 0 when it is not.</summary>
    public static int GetCompressionRatio(long packedSize, long unpackedSize) =>
        unpackedSize < 1 || unpackedSize < packedSize ? 0 : (int)Math.Round((1 - packedSize / (double)unpackedSize) * 100);

    const int MsDos = 0, Ntfs = 10;

    static readonly (int Bit, char Letter)[] dosAttributes =
        [(0x10, 'D'), (0x08, 'V'), (0x01, 'r'), (0x20, 'a'), (0x04, 's'), (0x02, 'h'), (0x40, 'd')];

    static readonly (int Bit, char Letter)[] ntfsAttributes =
        [(0x4000, 'E'), (0x2000, 'n'), (0x1000, 'O'), (0x800, 'C'), (0x400, 'R'), (0x200, 'S'), (0x100, 'T')];

    /// <summary>A letter for each attribute that a Windows system has set, "-" for the others; empty for other systems.</summary>
    public static string InterpretExternalAttributes(int operatingSystem, int attributes)
    {
        if (operatingSystem is not (MsDos or Ntfs)) return "";

        var known = operatingSystem == Ntfs ? dosAttributes.Concat(ntfsAttributes) : dosAttributes;
        return string.Concat(known.Select(attribute => (attributes & attribute.Bit) != 0 ? attribute.Letter : '-'));
    }

    // Packing

    /// <summary>Packs a folder with all that is below it into a new archive.</summary>
    public static bool CompressDirectory(string outPathname, string folderName, string? password = null)
    {
        try
        {
            using var archive = new ZipOutputStream(File.Create(outPathname)) { Password = password };
            archive.SetLevel(CompressionLevel);
            CompressFolder(folderName, archive, folderName.Length + (Path.EndsInDirectorySeparator(folderName) ? 0 : 1));
            return true;
        }
        catch (Exception e) when (IsFailure(e))
        {
            Debugger.LogError($"Could not compress directory {folderName} : {e}");
            return false;
        }
    }

    /// <param name="folderOffset">How much of each path stays out of the archive.</param>
    public static void CompressFolder(string path, ZipOutputStream archive, int folderOffset)
    {
        foreach (string name in Directory.GetFiles(path))
        {
            var file = new FileInfo(name);
            archive.PutNextEntry(new ZipEntry(ZipEntry.CleanName(name[folderOffset..])) { DateTime = file.LastWriteTime, Size = file.Length });
            using (var stream = file.OpenRead()) StreamUtils.Copy(stream, archive, new byte[bufferSize_]);
            archive.CloseEntry();
        }
        foreach (string folder in Directory.GetDirectories(path)) CompressFolder(folder, archive, folderOffset);
    }

    // Extracting

    public static bool DecompressArchiveFile(string fileName, string fileToExtract, string targetDir) =>
        Decompress(fileName, (archive, entry) =>
        {
            if (entry.Name == fileToExtract) Extract(archive, entry, targetDir);
        }, () => Report("Done"));

    /// <summary>Extracts all files whose names begin with one of the texts.</summary>
    public static bool DecompressArchiveDirectories(string fileName, List<string> directoriesToExtract, string targetDir)
    {
        Debugger.Log($">> DecompressArchiveDirectories >> fileName={fileName} / directoriesToExtract Length={directoriesToExtract.Count} / targetDir:{targetDir}");
        int decompressedFilesCount = 0;
        return Decompress(fileName, (archive, entry) =>
        {
            foreach (string folder in directoriesToExtract)
                if (entry.Name.StartsWith(folder, StringComparison.Ordinal) && Extract(archive, entry, targetDir)) decompressedFilesCount++;
        }, () => Report("<< DecompressArchiveDirectories Done - decompressedFilesCount=" + decompressedFilesCount));
    }

    static bool Decompress(string fileName, Action<ZipFile, ZipEntry> take, Action done)
    {
        try
        {
            using var archive = new ZipFile(fileName);
            foreach (ZipEntry entry in archive)
            {
                if (entry.IsFile) take(archive, entry);
                else if (entry.IsDirectory) Debugger.Log("IsDirectory : " + entry.Name);
                else Report("Skipping " + entry.Name);
            }
            done();
            return true;
        }
        catch (Exception e) when (IsFailure(e))
        {
            Debugger.Log("Exception decompressing - " + e);
            return false;
        }
    }

    static bool Extract(ZipFile archive, ZipEntry entry, string targetDir)
    {
        using var stream = archive.GetInputStream(entry);
        if (ExtractFile(stream, entry, targetDir)) return true;

        if (!silent_) Debugger.LogWarning("Extraction failed " + entry.Name);
        return false;
    }

    /// <summary>Writes an entry below a folder. A name that leads out of the folder is refused.</summary>
    public static bool ExtractFile(Stream inputStream, ZipEntry theEntry, string targetDir)
    {
        ArgumentNullException.ThrowIfNull(inputStream);
        ArgumentNullException.ThrowIfNull(theEntry);
        ArgumentNullException.ThrowIfNull(targetDir);
        if (!theEntry.IsFile) throw new ArgumentException("Not a file", nameof(theEntry));
        if (theEntry.Name == "") return false;

        string root = Path.GetFullPath(targetDir);
        if (!Path.EndsInDirectorySeparator(root)) root += Path.DirectorySeparatorChar;
        string name = theEntry.Name[(Path.GetPathRoot(theEntry.Name)?.Length ?? 0)..];
        string targetName = Path.GetFullPath(name, root);
        if (!targetName.StartsWith(root, StringComparison.Ordinal)) return false;

        string folder = Path.GetDirectoryName(targetName)!;
        var report = new StringBuilder($"Try to Decompress targetfile name {name}\nTry to Decompress targetpath {folder}\n");
        bool isExtracted = TryCreate(folder, report);
        if (isExtracted)
        {
            if (overwriteFiles && File.Exists(targetName)) report.Append($"File {targetName} already exists.  Overwrite \n");
            report.Append("targetName=" + targetName);
            if (!dryRun_) Write(inputStream, theEntry, targetName, report);
            report.Append(" OK");
        }
        Report(report.ToString());
        return isExtracted;
    }

    static bool TryCreate(string folder, StringBuilder report)
    {
        if (Directory.Exists(folder)) return true;

        report.Append($"Create directory {folder}\n");
        if (dryRun_) return true;
        try
        {
            Directory.CreateDirectory(folder);
            return true;
        }
        catch (Exception e) when (IsFailure(e))
        {
            report.Append($"Exception creating directory {folder} >> {e.Message}");
            return false;
        }
    }

    static void Write(Stream inputStream, ZipEntry entry, string targetName, StringBuilder report)
    {
        using (var file = File.Create(targetName))
        {
            report.Append("Copy file");
            StreamUtils.Copy(inputStream, file, GetBuffer());
        }

        if (!restoreDateTime_) return;
        try
        {
            File.SetLastWriteTime(targetName, entry.DateTime);
        }
        catch (Exception e) when (IsFailure(e))
        {
            report.Append($"\nThe 'SetLastWriteTime' process failed: {e}");
        }
    }
}
