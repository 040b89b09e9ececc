using Zorvik.Engine;

namespace Zorvik;

public enum LoadSceneMode
{
    /// <summary>In place of all loaded scenes.</summary>
    Single,

    /// <summary>Beside them.</summary>
    Additive,
}

/// <summary>A part of what the program shows, whose objects are loaded, shown and unloaded together.</summary>
public sealed class GameScene(string path, Action<GameScene> build)
{
    /// <summary>Every scene that can be loaded, by its number or its name.</summary>
    public static readonly GameScene[] All =
    [
    ];

    Node? world, windows;

    public string path { get; } = path;

    public string name => PathUtil.FileName(path);

    public bool isLoaded => world != null;

    /// <summary>The root of the scene's objects in space.</summary>
    public Node World => world ?? throw NotLoaded();

    /// <summary>The root of those on the window.</summary>
    public Node Interface => windows ?? throw NotLoaded();

    InvalidOperationException NotLoaded() => new($"The scene {path} is not loaded.");

    public void Load()
    {
        world = new Node(name, Stage.Scene.World);
        windows = new Node(name, Stage.Scene.Interface).Fill();
        build(this);
    }

    public void Unload()
    {
        world?.Destroy();
        windows?.Destroy();
        world = windows = null;
    }

    public void Show(bool state) => World.Active = Interface.Active = state;
}

/// <summary>Changes from one scene to another: loads what is missing and hides what was shown before.</summary>
public sealed class SceneLoadManager : MonoSingleton<SceneLoadManager>
{
    readonly List<GameScene> loaded = [];

    public GameScene? ActiveScene { get; private set; }

    public void LoadScene(int sceneIndex, LoadSceneMode mode) => LoadScene(GameScene.All[sceneIndex], mode);

    /// <summary>Goes to the scene of that name or path.</summary>
    public void LoadScene(string sceneName, LoadSceneMode mode)
    {
        var target = Array.Find(GameScene.All, scene => scene.name == sceneName || scene.path == sceneName);
        if (target != null) LoadScene(target, mode);
        else Debugger.LogError($"There is no scene {sceneName}; the one shown stays.");
    }

    /// <summary>Shows a loaded scene at once, and one that is not loaded from the next frame on.</summary>
    public void LoadScene(GameScene target, LoadSceneMode mode)
    {
        if (!target.isLoaded)
        {
            Stage.Scene.Post(() => Load(target, mode));
            return;
        }

        foreach (var scene in loaded) scene.Show(scene == target);
        ActiveScene = target;
    }

    void Load(GameScene target, LoadSceneMode mode)
    {
        if (target.isLoaded) return;

        foreach (var scene in loaded.ToArray())
        {
            if (mode == LoadSceneMode.Single) UnloadScene(scene);
            else scene.Show(false);
        }
        target.Load();
        loaded.Add(target);
        ActiveScene = target;
    }

    public void UnloadScene(GameScene scene)
    {
        scene.Unload();
        loaded.Remove(scene);
        if (ActiveScene == scene) ActiveScene = null;
    }
}

/// <summary>Short road to the scenes.</summary>
public static class SM
{
    public static GameScene? ActiveScene => SceneLoadManager.Instance?.ActiveScene;

    public static void LoadScene(int sceneIndex, LoadSceneMode mode) => SceneLoadManager.Instance?.LoadScene(sceneIndex, mode);

    public static void LoadScene(string sceneName, LoadSceneMode mode) => SceneLoadManager.Instance?.LoadScene(sceneName, mode);

    public static void UnloadScene(GameScene scene) => SceneLoadManager.Instance?.UnloadScene(scene);
}
