using SkiaSharp;

namespace Zorvik.Pictures;

/// <summary>The texts beside the program, and the folders that the pictures go to.</summary>
static class Output
{
    public static string Text(params string[] path) => Path.Combine([AppContext.BaseDirectory, .. path]);

    public static void Write(string folder, string name, SKData picture)
    {
        Directory.CreateDirectory(folder);
        using var file = File.Create(Path.Combine(folder, name));
        picture.SaveTo(file);
    }
}
