using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// Finds what comes with the program: files in <c>assets/Resources</c>, and in the bundles, which are folders of their own.
/// Assets are named without the end of their file names; one that is missing gives null and no message.
/// </summary>
public sealed partial class AssetManager
{
    static readonly string resources = PathUtil.Combine(PathUtil.StreamingAssetsPath(), PathData.GameTranslationDirName);

    // The program's typefaces know the characters of every language, so the fonts that languages ask for are all drawn from them.
    static readonly Dictionary<string, FontFace> fonts = new()
    {
        ["SystemUIStd SDF"] = Typefaces.Text,
        ["ThemeUIStd SDF"] = Typefaces.Title,
        ["SoukouMincho SDF"] = Typefaces.Text,
        ["SourceHanSerifCN-Bold SDF"] = Typefaces.Text,
        ["ARIAL SDF"] = Typefaces.Text,
    };

    static readonly Dictionary<Type, Func<string, object?>> loaders = new()
    {
        [typeof(Picture)] = LoadPicture,
        [typeof(Sound)] = path => Locate(path, ".ogg") is { } file ? Sound.Load(file) : null,
        [typeof(FontFace)] = path => fonts.GetValueOrDefault(PathUtil.FileName(path)),
        [typeof(ScreenTemplate)] = path => ScreenTemplate.Find(type => type.Name == PathUtil.FileName(path)),
    };

    readonly Dictionary<(Type Kind, string Folder, string Name), object?> assets = [];
    readonly HashSet<string> missing = [];

    public static AssetManager Instance { get; } = new();

    /// <summary>What was asked for in vain, as paths below the assets. A test looks here for names that nothing has.</summary>
    public IReadOnlyCollection<string> Missing => missing;

    /// <summary>Whether a bundle has a picture or sound of that name. Only looks: nothing is loaded, nor missed.</summary>
    public static bool Has(string bundlePath, string assetName) =>
        Locate(PathUtil.Combine(bundlePath, assetName), ".png", ".jpg", ".ogg") != null;

    /// <summary>
    /// The asset at a path of the resources. Everyone gets the same one, until somebody releases it; so a screen releases
    /// only what no other shows. Asking again costs next to nothing, also for one that is missing.
    /// </summary>
    public T? LoadResource<T>(string? path, bool forceLoad = false) where T : class => Load<T>(resources, path, forceLoad);

    /// <summary>The asset of that name in a bundle; the same holds for it.</summary>
    public T? LoadResourceFromBundle<T>(string bundlePath, string? assetName) where T : class =>
        Load<T>(bundlePath, assetName, forceLoad: false);

    /// <summary>Gives the memory of a picture in a bundle back. Who asks for it again gets a new one.</summary>
    public void Release(string bundlePath, string assetName)
    {
        if (assets.Remove((typeof(Picture), bundlePath, assetName), out object? known)) ((Picture?)known)?.Dispose();
    }

    /// <summary>From now on, this is what everyone gets who asks the resources for that path.</summary>
    public void CacheResourceToMemory<T>(string? path, T resource) where T : class
    {
        if (path.IsNotNullOrEmpty()) assets[(typeof(T), resources, path)] = resource;
    }

    T? Load<T>(string folder, string? name, bool forceLoad) where T : class
    {
        if (name.IsNullOrEmpty()) return null;

        var key = (typeof(T), folder, name);
        if (!forceLoad && assets.TryGetValue(key, out object? known) && known is not Picture { IsReleased: true }) return (T?)known;

        var asset = (T?)loaders[typeof(T)](PathUtil.Combine(folder, name));
        // A whole bundle that is missing may still come.
        if (asset != null || Directory.Exists(folder)) assets[key] = asset;
        if (asset == null) missing.Add(Path.GetRelativePath(PathUtil.StreamingAssetsPath(), PathUtil.Combine(folder, name)).Replace('\\', '/'));
        return asset;
    }

    // Scenes are photographs to the disk. They take some frames to decode, and appear when they are ready.
    static Picture? LoadPicture(string path) =>
        Locate(path, ".png") is { } sign ? Picture.Load(sign)
        : Locate(path, ".jpg") is { } scene ? Picture.Load(scene, waits: false)
        : null;

    static string? Locate(string path, params ReadOnlySpan<string> endings)
    {
        foreach (string ending in endings)
            if (File.Exists(path + ending)) return path + ending;
        return null;
    }
}

/// <summary>Short road to the assets.</summary>
public static class AM
{
    public static bool hadError => AssetManager.Instance.hadError;

    public static T? LoadResource<T>(string? path) where T : class => AssetManager.Instance.LoadResource<T>(path);

    public static T? LoadResourceFromBundle<T>(string bundlePath, string? assetName) where T : class =>
        AssetManager.Instance.LoadResourceFromBundle<T>(bundlePath, assetName);

    /// <summary>A flag, a medal or a seal.</summary>
    public static Picture? LoadEmblem(string? name) =>
        LoadResourceFromBundle<Picture>(PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.MiscellaneousSpriteBundleName), name);

    public static bool Has(string bundlePath, string assetName) => AssetManager.Has(bundlePath, assetName);
}
