using System.Collections;
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// Files from anywhere, each named by its whole path. What goes wrong is told by errorMsg, and the answer is null.
public sealed partial class AssetManager
{
    const float LongestWaitInSeconds = 10;

    readonly Dictionary<string, Picture> textures = [], sprites = [];
    readonly Dictionary<string, Sound> sounds = [];

    /// <summary>Why the last file was not loaded; empty when it was.</summary>
    public string errorMsg { get; private set; } = "";

    public bool hadError => errorMsg != "";

    public bool HasTexture(string? path) => path != null && textures.ContainsKey(path);

    public void ClearTextures() => textures.Clear();

    public void AddAudioClip(string? path, Sound? clip)
    {
        if (path.IsNotNullOrEmpty() && clip != null) sounds[path] = clip;
    }

    public Sound? GetAudioClip(string? path) => path == null ? null : sounds.GetValueOrDefault(path);

    public void ClearAudioClips() => sounds.Clear();

    public Picture? LoadTexture(string? path, bool forceLoadFromFile = false, bool noCache = false) =>
        LoadFile(path, "[loadTexture] Texture", forceLoadFromFile, noCache);

    public Picture? LoadCursor(string? path, bool forceLoadFromFile = false) =>
        LoadFile(path, "[loadCursor] Cursor", forceLoadFromFile, noCache: false);

    public Picture? LoadSprite(string? path, bool forceLoadFromFile = false)
    {
        if (path != null && sprites.TryGetValue(path, out var known) && !known.IsReleased) return known;

        var sprite = LoadTexture(path, forceLoadFromFile, noCache: true);
        if (sprite != null) sprites[path!] = sprite;
        return sprite;
    }

    Picture? LoadFile(string? path, string subject, bool forceLoadFromFile, bool noCache)
    {
        errorMsg = "";
        if (path.IsNullOrEmpty())
        {
            errorMsg = subject + " path is empty.";
            return null;
        }

        if (!forceLoadFromFile && textures.TryGetValue(path, out var known) && !known.IsReleased) return known;

        var loaded = Picture.Load(path);
        if (loaded == null) errorMsg = $"{subject} Not Found : {path}";
        else if (!noCache) textures[path] = loaded;
        return loaded;
    }

    /// <summary>Steps that load a picture over several frames, for <see cref="Component.Run"/>; it is then among the textures.</summary>
    public IEnumerator LoadTextureOverFrames(string path)
    {
        var loaded = Picture.Load(path, waits: false);
        for (float waited = 0; loaded is { IsReady: false } && waited < LongestWaitInSeconds; waited += Stage.Scene.Delta) yield return null;

        if (loaded is { IsReady: true })
        {
            textures[path] = loaded;
            yield break;
        }
        errorMsg = $"Loading failed ({(loaded == null ? "no picture" : "it takes too long")}) for image {path}";
        Debugger.LogError(errorMsg);
    }

    /// <summary>The screen template at a path of the resources.</summary>
    public ScreenTemplate? Load(string? path)
    {
        var template = LoadResource<ScreenTemplate>(path);
        errorMsg = path.IsNullOrEmpty() ? "[loadPrefab] Prefab path is empty"
            : template == null ? "[loadPrefab] Prefab path invalid : " + path
            : "";
        return template;
    }

    /// <summary>A new object of a template, at this place in the world whatever its parent is.</summary>
    public Component? LoadPrefab(string? path, Vector3 position, Quaternion rotation, Node? parent = null)
    {
        if (Load(path)?.Build() is not { } made) return null;

        made.Node.LocalPosition = position;
        made.Node.Rotation = rotation;
        made.Node.SetParent(parent ?? Stage.Scene.World, keepWorld: true);
        return made;
    }

    public T? LoadPrefab<T>(string? path, Vector3 position, Quaternion rotation, Node? parent = null) where T : Component =>
        LoadPrefab(path, position, rotation, parent)?.Node.Get<T>();

    /// <summary>The same at the place of its parent, or in the middle of the world.</summary>
    public T? LoadPrefab<T>(string? path, Node? parent = null) where T : Component =>
        Load(path) is { } template ? PrefabManager.Instance?.Get(template, parent).Node.Get<T>() : null;
}
