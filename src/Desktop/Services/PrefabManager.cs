using Zorvik.Engine;

namespace Zorvik;

/// <summary>Makes the objects that screens are put together from: counters, rows of lists, parts of windows.</summary>
public sealed class PrefabManager : MonoSingleton<PrefabManager>
{
    public int count => ScreenTemplate.All.Length;

    /// <summary>A new object of the first template whose class is a T, below the parent or at the top of the scene.</summary>
    public T? Get<T>(Node? parent = null, bool worldPositionStays = false) where T : Component =>
        ScreenTemplate.Find(type => type.IsAssignableTo(typeof(T))) is { } template
            ? (T)Get(template, parent, worldPositionStays)
            : null;

    public Component Get(ScreenTemplate template, Node? parent = null, bool worldPositionStays = false)
    {
        var made = template.Build();
        made.Node.SetParent(parent ?? Stage.Scene.World, worldPositionStays);
        return made;
    }

    /// <summary>As <see cref="Get{T}"/>, for a class that is known by its name or by the last part of a path.</summary>
    public Component? GetComponent(string prefabClass, string fullPath, Node? parent = null, bool worldPositionStays = false)
    {
        var template = ScreenTemplate.Find(type => type.Name == prefabClass)
            ?? ScreenTemplate.Find(type => type.Name == PathUtil.FileName(fullPath));
        return template == null ? null : Get(template, parent, worldPositionStays);
    }
}

/// <summary>Short road to the screen templates.</summary>
public static class PM
{
    public static T? Get<T>(Node? parent = null, bool worldPositionStays = false) where T : Component =>
        PrefabManager.Instance?.Get<T>(parent, worldPositionStays);

    public static Component? GetComponent(string prefabClass, string fullPath, Node? parent = null, bool worldPositionStays = false) =>
        PrefabManager.Instance?.GetComponent(prefabClass, fullPath, parent, worldPositionStays);
}
