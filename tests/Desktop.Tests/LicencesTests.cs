using System.Text.Json;

namespace Zorvik.Tests;

public sealed class LicencesTests
{
    /// <summary>Players get these libraries with the program, and their makers ask that the licence goes along.</summary>
    [TestCase("Quorvane", "src/Desktop/Packages/Licences")]
    [TestCase("QuorvaneServer", "src/Server/Licences", "Microsoft.AspNetCore.App")]
    public void EachLibraryOfThePackageBringsItsLicence(string program, string folder, params string[] frameworks)
    {
        string file = Path.Combine(TestContext.CurrentContext.TestDirectory, program + ".deps.json");
        using var parts = JsonDocument.Parse(File.ReadAllText(file));
        var libraries = parts.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(library => library.Value.GetProperty("type").GetString() == "package").Select(library => library.Name.Split('/')[0]).ToList();
        Assert.That(libraries, Is.Not.Empty);

        // Libraries of one family share theirs.
        var licences = Directory.GetFiles(Path.Combine(SourceCode.Root(), folder)).Select(Path.GetFileNameWithoutExtension).Append("Microsoft.NETCore.App").ToList();
        Assert.That(libraries.Concat(frameworks).Where(library => !licences.Exists(licence => library == licence || library.StartsWith(licence + "."))), Is.Empty);
    }
}
