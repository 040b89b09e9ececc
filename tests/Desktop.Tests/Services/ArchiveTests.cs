/*
 * Packs, searches and unpacks small zip archives through ZipUtils, on real files in a temporary
 * folder. Each test gets a new folder, which is deleted afterwards. The path of the archive is
 * only chosen beforehand: a test has to create the file itself, and one relies on its absence.
 */
using System.IO.Compression;

namespace Zorvik.Tests;

public sealed class ArchiveTests
{
    string folder = "", archive = "";

    [SetUp]
    public void EmptyFolder()
    {
        folder = Directory.CreateTempSubdirectory("Quorvane").FullName;
        archive = PathUtil.Combine(folder, "maps.zip");
    }

    [TearDown]
    public void RemoveFolder() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// A trailing slash on the source must not change the names in the archive: both cases look for
    /// "pacific" at its top.
    /// </summary>
    [TestCase("")]
    [TestCase("/")]
    public void AFolderIsPackedAndTakenOutAgain(string end)
    {
        string maps = PathUtil.Combine(folder, "maps"), copy = PathUtil.Combine(folder, "copy");
        Directory.CreateDirectory(PathUtil.Combine(maps, "pacific"));
        File.WriteAllText(PathUtil.Combine(maps, "pacific", "Midway"), "1942");

        Assert.That(ZipUtils.CompressDirectory(archive, maps + end), Is.True);
        Assert.That(ZipUtils.FindDirectoryInZip(archive, "pacific"), Is.True);
        // "paci" begins a folder's name without being one, so a mere comparison of beginnings
        // would fail here.
        Assert.That(ZipUtils.FindDirectoryInZip(archive, "paci"), Is.False);
        Assert.That(ZipUtils.DecompressArchiveDirectories(archive, ["pacific/"], copy), Is.True);
        Assert.That(File.ReadAllText(PathUtil.Combine(copy, "pacific", "Midway")), Is.EqualTo("1942"));

        // Packed again to the same path, now with a password. Taking a file out without it must
        // answer false.
        ZipUtils.CompressDirectory(archive, maps, "climb Mount Niitaka");
        Assert.That(ZipUtils.DecompressArchiveFile(archive, "pacific/Midway", copy), Is.False, "not without the password");
    }

    [Test]
    public void NothingIsWrittenOutsideTheTarget()
    {
        // From the target, "../out" and "in/../../out" both lead to "out" in the folder above.
        // "/in/first" has a leading slash, yet is expected below the target.
        using (var made = ZipFile.Open(archive, ZipArchiveMode.Create))
            foreach (string name in new[] { "../out", "in/../../out", "/in/first", "in/second" }) made.CreateEntry(name);

        string target = PathUtil.Combine(folder, "target");
        Assert.That(ZipUtils.DecompressArchiveDirectories(archive, [""], target), Is.True);
        // GetFiles doesn't look into subfolders, so an escaped "out" would show up here beside the
        // archive.
        Assert.That(Directory.GetFiles(folder), Is.EqualTo(new[] { archive }));
        Assert.That(Directory.GetFiles(PathUtil.Combine(target, "in")).Select(PathUtil.FileName), Is.EquivalentTo(new[] { "first", "second" }));
    }

    [Test]
    public void WhatIsNoArchiveAnswersNothing()
    {
        // No file exists at this path yet. After that it holds plain text, which is no zip either.
        Assert.That(ZipUtils.FindFileInZip(archive, "Midway"), Is.False);
        File.WriteAllText(archive, "1942");
        Assert.That(ZipUtils.GetAllFilesNameInDirectory(archive, "maps"), Is.Null);
        Assert.That(ZipUtils.CompressDirectory(archive, PathUtil.Combine(folder, "none")), Is.False);
    }

    /// <summary>
    /// 0x21 is 0x20 + 0x01, hence two letters. The same 0x10 gives a "D" for system 10 and nothing
    /// for system 3.
    /// </summary>
    [TestCase(0, 0x21, ExpectedResult = "--ra---")]
    [TestCase(10, 0x10, ExpectedResult = "D-------------")]
    [TestCase(3, 0x10, ExpectedResult = "")]
    public string Attributes(int system, int attributes) => ZipUtils.InterpretExternalAttributes(system, attributes);
}
