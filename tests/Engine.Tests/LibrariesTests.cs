using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The window and the loudspeakers take the libraries that come with the program, also where the system has others.</summary>
[Platform("Linux"), Drawn]
public class LibrariesTests
{
    [Test]
    public void LibrariesLieBesideTheProgram()
    {
        var host = new HeadlessHost();
        string folder = TestContext.CurrentContext.TestDirectory, picture = Path.GetTempFileName();
        host.SavePicture(picture);
        File.Delete(picture);
        SoundStream.Start(Sound.Load(Path.Combine(folder, "Files", "tone.ogg"))!, 0)?.Dispose();

        foreach (string name in (string[])["libSDL2", "libopenal"])
        {
            var loaded = File.ReadLines("/proc/self/maps").Where(line => line.Contains(name)).Select(line => line[line.IndexOf('/')..]).Distinct();
            Assert.That(loaded, Has.One.Items.And.All.StartsWith(folder), name);
        }
    }
}
