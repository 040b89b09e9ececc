using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A place in the tree of a <see cref="Engine.Scene"/>. What it shows and does are its <see cref="Component"/>s.</summary>
/// <remarks>
/// <para>Nodes below <see cref="Scene.Interface"/> are rectangles. <see cref="AnchorMin"/>, <see cref="AnchorMax"/> and
/// <see cref="Pivot"/> are fractions from the bottom left. <see cref="Offset"/>, <see cref="Size"/>, spacings and font sizes
/// are given in design units, for a window of 1920 × 1080; the layout multiplies them by <see cref="Scene.Scale"/>, so that a
/// screen written once fits every window. What is read back is in real pixels of the window: <see cref="Rect"/>,
/// <see cref="Position"/> and all pointer events.</para>
/// <para>Nodes below <see cref="Scene.World"/> stand in space: x east, y up, z north. Only <see cref="LocalPosition"/>,
/// <see cref="Rotation"/> and <see cref="Scale"/> place them. Below a <see cref="WorldCanvas"/>, they are rectangles again.</para>
/// <para>A new node belongs to no scene until it has a parent that does.</para>
/// </remarks>
public sealed partial class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool active = true;

    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent);
    }

    public string Name { get; set; }
    public Node? Parent { get; private set; }

    /// <summary>The scene that the node is in, or null.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>In drawing order: later ones lie on top.</summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>The same without an enumerator on the heap.</summary>
    internal List<Node> ChildList => children;
    internal List<Component> Components => components;

    /// <summary>Whether the node itself is switched on. It is seen only when all its ancestors are, too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || Destroyed) return;

            active = value;
            Parent?.ContentChanged();
            UpdateVisible();
        }
    }

    /// <summary>Whether the node is in a scene and active with all its ancestors.</summary>
    public bool Visible { get; private set; }

    /// <summary>A destroyed node counts as absent: it has no parent, no children and no components.</summary>
    public bool Destroyed { get; private set; }

    /// <summary>The place among the siblings. Setting it moves the node there; a place past the end is the end.</summary>
    public int Index
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null || Destroyed || Index == value) return;

            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.ContentChanged();
            Scene?.TreeChanged(this);
        }
    }

    /// <summary>Adds a component. On a visible node its <see cref="Component.OnCreate"/> and <see cref="Component.OnShow"/>
    /// run before this returns.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component made elsewhere, for example with its values already set.</summary>
    public T Add<T>(T component) where T : Component
    {
        ObjectDisposedException.ThrowIf(Destroyed, this);
        if (component.Node != null) throw new InvalidOperationException($"{typeof(T).Name} already belongs to '{component.Node.Name}'.");

        component.Node = this;
        components.Add(component);
        ComponentsChanged();
        component.OnAttach();
        if (Visible) Follow(component);
        return component;
    }

    /// <summary>The first component of this kind on the node itself, or null. An interface will do as the kind.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>The first component of this kind on the node or below it, depth first, or null.</summary>
    /// <param name="inactive">Whether to look at nodes that are switched off, too.</param>
    public T? Find<T>(bool inactive = true) where T : class
    {
        if (!inactive && !active) return null;
        if (Get<T>() is { } own) return own;

        foreach (var child in children)
            if (child.Find<T>(inactive) is { } found) return found;
        return null;
    }

    /// <summary>The first component of this kind on the node or its ancestors, the nearest first, or null.</summary>
    public T? FindUp<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components of this kind on the node and below it, depth first, as they are now.</summary>
    public IEnumerable<T> All<T>(bool inactive = true) where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    void Collect<T>(List<T> found, bool inactive) where T : class
    {
        if (!inactive && !active) return;

        foreach (var component in components)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in children) child.Collect(found, inactive);
    }

    /// <summary>The child of this name, or null. "a/b" is the child b of the child a.</summary>
    public Node? Child(string path)
    {
        var node = this;
        foreach (string name in path.Split('/'))
            if ((node = node.children.Find(child => child.Name == name)) == null) return null;
        return node;
    }

    /// <summary>Whether the node is the other one or one of its descendants.</summary>
    public bool IsWithin(Node other)
    {
        for (var node = this; node != null; node = node.Parent)
            if (node == other) return true;
        return false;
    }

    /// <summary>Moves the node to the end of another node's children. Without a parent it leaves the scene.</summary>
    /// <param name="keepWorld">Keeps the place in the world or on the window; else the place relative to the parent.</param>
    public void SetParent(Node? parent, bool keepWorld = false)
    {
        RefuseImpossible(parent);
        if (parent == Parent) return;

        // Who leaves the scene hears of it while still there, and may change the tree.
        if (parent?.Scene != Scene)
        {
            SetVisible(false);
            foreach (var component in All<Component>())
                if (component.shown) Hide(component); // when this happens while another one is being told
            if (Destroyed) return;

            // What has become impossible meanwhile leaves the node where it is, to be seen again.
            try
            {
                RefuseImpossible(parent);
            }
            catch
            {
                UpdateVisible();
                throw;
            }
        }

        var place = keepWorld ? Place : default;
        var old = Parent;
        old?.children.Remove(this);
        Parent = parent;
        parent?.children.Add(this);
        Enter(parent?.Scene, parent is { HoldsFlat: true });
        if (staleBelow) parent?.MarkStale();
        if (old != null) Scene?.TreeChanged(old);
        Scene?.TreeChanged(this);
        old?.ContentChanged();
        parent?.ContentChanged();
        Moved();
        if (keepWorld) Place = place;
        UpdateVisible();
    }

    void RefuseImpossible(Node? parent)
    {
        ObjectDisposedException.ThrowIf(Destroyed, this);
        RefuseRoot();
        if (parent == null) return;

        ObjectDisposedException.ThrowIf(parent.Destroyed, parent);
        if (parent.IsWithin(this)) throw new InvalidOperationException($"'{Name}' can't move below itself.");
    }

    void RefuseRoot()
    {
        if (Parent == null && Scene != null) throw new InvalidOperationException($"'{Name}' is a root of the scene.");
    }

    /// <summary>Destroys the node with all below it: hides it, then tells the components, then lets go of them.</summary>
    /// <param name="atFrameEnd">Leaves it as it is until this frame's destructions; it counts as present until then.</param>
    public void Destroy(bool atFrameEnd = false)
    {
        if (Destroyed) return;
        RefuseRoot();
        if (atFrameEnd && Scene != null)
        {
            Scene.DestroyLater(this);
            return;
        }

        active = false;
        SetVisible(false);
        if (Destroyed) return; // by a component that was told

        Parent?.children.Remove(this);
        Parent?.ContentChanged();
        Perish();
    }

    /// <summary>Destroys all children, the last first.</summary>
    public void DestroyChildren(bool atFrameEnd = false)
    {
        for (int i = children.Count - 1; i >= 0; i--)
            if (i < children.Count) children[i].Destroy(atFrameEnd);
    }

    void Perish()
    {
        Destroyed = true;
        Visible = false;
        foreach (var component in components.ToArray()) End(component);
        foreach (var child in children.ToArray())
            if (child.Parent == this) child.Perish(); // A component that was told may have saved it.

        components.Clear();
        children.Clear();
        Parent = null;
        Enter(null, flat: false);
    }

    internal void Remove(Component component)
    {
        if (!components.Contains(component)) return;

        End(component);
        components.Remove(component);
        ComponentsChanged();
    }

    void End(Component component)
    {
        // Most are hidden by now, unless an ancestor was destroyed as it heard of being hidden itself.
        if (component.shown) Hide(component);
        if (component.Destroyed) return;

        component.Destroyed = true;
        Scene?.Forget(component);
        if (component.created) component.Tell(Moment.Destroy);
    }

    void Enter(Scene? scene, bool flat)
    {
        if (Scene == scene && IsFlat == flat) return;

        Scene?.TreeChanged(this);
        Scene = scene;
        IsFlat = flat;
        scene?.TreeChanged(this);
        ForgetPlace();
        UpdateBent();
        foreach (var child in children) child.Enter(scene, HoldsFlat);
    }

    void UpdateVisible() =>
        SetVisible(active && !Destroyed && Scene != null && (Parent == null ? Scene.IsRoot(this) : Parent.Visible));

    /// <summary>Tells the components when the node has become visible or hidden, parents before children.</summary>
    void SetVisible(bool visible)
    {
        if (visible == Visible) return;

        Visible = visible;
        Scene?.TreeChanged(this);
        // Copies, because a callback may add, move or destroy nodes and components.
        if (components.Count > 0)
            foreach (var component in components.ToArray()) Follow(component);
        if (children.Count > 0)
            foreach (var child in children.ToArray()) child.UpdateVisible();
    }

    /// <summary>Brings a component into step with the node. Each callback may change what is right, so it asks each time.</summary>
    void Follow(Component component)
    {
        if (component.Destroyed) return;

        if (Visible && !component.created)
        {
            component.created = true;
            Scene!.Created(component);
            component.Tell(Moment.Create);
        }

        if (Visible && !component.shown && !component.Destroyed)
        {
            component.shown = true;
            component.Tell(Moment.Show);
        }
        else if (!Visible && component.shown)
        {
            Hide(component);
        }
    }

    static void Hide(Component component)
    {
        component.shown = false;
        component.Tell(Moment.Hide);
    }

    /// <summary>Makes the node a root of the scene.</summary>
    internal void Root(Scene scene, bool flat)
    {
        Enter(scene, flat);
        UpdateVisible();
    }

    public override string ToString() => Name;
}
