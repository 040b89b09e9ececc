namespace Zorvik.Tests;

/// <summary>The project's own code, for tests that read it.</summary>
static class SourceCode
{
    public static string Root()
    {
        var folder = new DirectoryInfo(TestContext.CurrentContext.TestDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Quorvane.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The tests run outside the project's folder.");
        return folder.FullName;
    }

    /// <summary>The files below a folder of the project, but for what the compiler writes.</summary>
    public static IEnumerable<string> Files(params string[] folder) =>
        Directory.EnumerateFiles(Path.Combine([Root(), .. folder]), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"));
}
