namespace Zorvik;

/// <summary>Texts that come with the program as plain files.</summary>
public static class TextResource
{
    static readonly string[] extensions = ["", ".csv", ".xml", ".txt"];

    /// <summary>The bytes of a text, named with or without the end of its file name; null, with a warning, when it is missing.</summary>
    public static byte[]? Load(string name)
    {
        string path = PathUtil.Combine(PathUtil.StreamingAssetsPath(), PathData.GameTranslationDirName, name);
        string? file = extensions.Select(extension => path + extension).FirstOrDefault(File.Exists);
        if (file == null)
        {
            Debugger.LogWarning("There is no text " + path);
            return null;
        }
        return File.ReadAllBytes(file);
    }
}
