using System.Text.Json;

namespace Zorvik.Tests;

public sealed class LicencesTests
{
    /// <summary>Players get these libraries with the program, and their makers ask that the licence goes along.</summary>
    [Test]
    public void EachLibraryOfThePackageBringsItsLicence()
    {
        string file = Path.Combine(TestContext.CurrentContext.TestDirectory, "Quorvane.deps.json");
        using var parts = JsonDocument.Parse(File.ReadAllText(file));
        var libraries = parts.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(library => library.Value.GetProperty("type").GetString() == "package").Select(library => library.Name.Split('/')[0]).ToList();
        Assert.That(libraries, Does.Contain("NVorbis"));

        string licences = Path.Combine(SourceCode.Root(), "src/Desktop/Packages/Licences");
        Assert.That(libraries.Append("Microsoft.NETCore.App").Where(library => !File.Exists(Path.Combine(licences, library + ".txt"))), Is.Empty);
    }
}
