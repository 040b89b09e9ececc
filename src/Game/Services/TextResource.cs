namespace Zorvik;

/// <summary>Texts that come with the program as plain files.</summary>
public static class TextResource
{
    static readonly string[] extensions = ["", ".csv", ".xml", ".txt"];

    /// <summary>The bytes of a text, named with or without the end of its file name; null, with a warning, when it is missing.</summary>
    public static byte[]? Load(string name)
    {
        if (Find(name) is not { } file)
        {
            Debugger.LogWarning("There is no text " + PathOf(name));
            return null;
        }
        return File.ReadAllBytes(file);
    }

    public static bool Exists(string name) => Find(name) != null;

    static string? Find(string name) => extensions.Select(extension => PathOf(name) + extension).FirstOrDefault(File.Exists);

    static string PathOf(string name) => PathUtil.Combine(PathUtil.StreamingAssetsPath(), PathData.GameTranslationDirName, name);
}
