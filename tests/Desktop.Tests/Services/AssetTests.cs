/*
 * Loads pictures from a temporary bundle, which is a plain directory of files. One test follows a
 * shared picture from a missing bundle through loading to its release, the other follows the error
 * state of the AssetManager singleton. The directory must exist when a test ends, since
 * RemoveBundle deletes it.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class AssetTests
{
    /// <summary>Two red pixels.</summary>
    static readonly byte[] png = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAIAAAB7QOjdAAAADUlEQVR42mP4z8AARAAI/gH/GcBr5wAAAABJRU5ErkJggg==");

    string bundle = "";

    [SetUp]
    public void EmptyBundle() => bundle = Directory.CreateTempSubdirectory("Quorvane").FullName;

    [TearDown]
    public void RemoveBundle() => Directory.Delete(bundle, recursive: true);

    Picture? Load(string? name) => AM.LoadResourceFromBundle<Picture>(bundle, name);

    [Test]
    public void AllWhoAskShareOnePictureUntilItIsReleased()
    {
        // A missing directory must answer null, and that answer must not be remembered: the same
        // name is found once the file is there.
        Directory.Delete(bundle);
        Assert.That(Load("Akagi"), Is.Null);
        Assert.That(Load(null), Is.Null);

        Directory.CreateDirectory(bundle);
        File.WriteAllBytes(PathUtil.Combine(bundle, "Akagi.png"), png);
        var picture = Load("Akagi");
        Assert.That(picture?.Width, Is.EqualTo(2), "a missing bundle is looked for again");
        Assert.That(Load("Akagi"), Is.SameAs(picture));

        // A disposed picture must not be handed out again, so the next request has to load a new
        // object.
        picture!.Dispose();
        Assert.That(Load("Akagi"), Is.Not.Null.And.Not.SameAs(picture));
    }

    [Test]
    public void AFileThatFailsToLoadTellsWhy()
    {
        string file = PathUtil.Combine(bundle, "Akagi.png");
        Assert.That(AssetManager.Instance.LoadTexture(file), Is.Null);
        Assert.That(AssetManager.Instance.errorMsg, Is.EqualTo("[loadTexture] Texture Not Found : " + file));

        File.WriteAllBytes(file, png);
        Assert.That(AssetManager.Instance.LoadTexture(file), Is.Not.Null);
        // The success must also clear the error that the failed attempt above left in the
        // singleton.
        Assert.That((AssetManager.Instance.hadError, AssetManager.Instance.HasTexture(file)), Is.EqualTo((false, true)));
    }
}
