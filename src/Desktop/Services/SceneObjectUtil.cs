using Zorvik.Engine;

namespace Zorvik;

/// <summary>Finds, makes and removes objects of the scene. An object that is null or destroyed counts as absent.</summary>
public static class SceneObjectExtensions
{
    /// <summary>The child of that name, "a/b" being the child b of the child a; a new one when there is none.</summary>
    public static Node GetOrAddChild(this Node parent, string childName) => parent.Child(childName) ?? new Node(childName, parent);

    public static Node? GetParent(this Node? node) => node?.Parent;

    public static bool IsDestroyed(this Node? node) => node is { Destroyed: true };

    /// <summary>Destroys an object at once or at the end of the frame; false when there is nothing to destroy, or it must stay.</summary>
    public static bool Destroy(Node? node, bool destroyNextFrame = false)
    {
        // The roots of the scene have no parent, and the scene can't do without them.
        if (node is null or { Destroyed: true } or { Parent: null, Scene: not null }) return false;

        node.Destroy(destroyNextFrame);
        return true;
    }

    public static T GetOrAddComponent<T>(this Node node) where T : Component, new() => node.Get<T>() ?? node.Add<T>();

    /// <summary>The component of the first child that has one; neither the object itself nor those further below are asked.</summary>
    public static T? GetComponentInChildrenOnly<T>(this Component component) where T : class
    {
        foreach (var child in component.Node.Children)
            if (child.Get<T>() is { } found) return found;
        return null;
    }
}

public static class HierarchyExtensions
{
    public static T? GetComponentAtChild<T>(this Node node, int index) where T : class => node.Children[index].Get<T>();

    /// <summary>Destroys the children, the last first, at the end of the frame.</summary>
    public static void DestroyChilds(this Node? node) => node?.DestroyChildren(atFrameEnd: true);

    public static void DestroyImmediateChilds(this Node? node) => node?.DestroyChildren();
}

public static class SceneObjectUtil
{
    /// <summary>A new object below the parent, with a new component after which it is named.</summary>
    public static T? AddChildObject<T>(Node? parent, bool wordlPositionStays = false) where T : Component, new()
    {
        if (parent == null) return null;

        var child = new Node(typeof(T).Name);
        child.SetParent(parent, wordlPositionStays);
        return child.Add<T>();
    }
}
