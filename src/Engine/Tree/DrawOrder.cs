namespace Zorvik.Engine;

/// <summary>A visible node in drawing order, with the place behind its last descendant in the same list.</summary>
readonly record struct Drawn(Node Node, int End);

/// <summary>The visible nodes below a root in the order in which they are drawn. The pointer looks for the topmost node in the
/// same list, from its end. It is made anew only when the tree has changed.</summary>
/// <remarks>Descendants follow their ancestors, so that whoever draws can open and close groups and clips. A node with an
/// <see cref="Node.Order"/> stands where that sorts it, away from its ancestors: their opacity still counts, their clipping doesn't.</remarks>
sealed class DrawOrder(Node root)
{
    /// <summary>Room for what has come since. Without it, one more node would have the whole list copied into one of twice the size.</summary>
    const int Spare = 512;

    List<Drawn> list = [];
    readonly List<(Node Node, int Order)> layers = [];

    /// <summary>Whether the tree has changed since.</summary>
    public bool IsStale { get; private set; } = true;

    public void MarkStale() => IsStale = true;

    public List<Drawn> Nodes
    {
        get
        {
            if (IsStale) Build();
            return list;
        }
    }

    void Build()
    {
        IsStale = false;
        list = new(list.Count + Spare); // Whoever goes through the old one may be the one who changed the tree.
        layers.Clear();
        layers.Add((root, 0));
        FindLayers(root);
        // Few, and mostly in order already: sorting by insertion keeps equal ones in the tree's order.
        for (int i = 1; i < layers.Count; i++)
            for (int j = i; j > 0 && layers[j - 1].Order > layers[j].Order; j--)
                (layers[j - 1], layers[j]) = (layers[j], layers[j - 1]);

        foreach (var (node, _) in layers) Append(node);
    }

    void FindLayers(Node node)
    {
        foreach (var child in node.ChildList)
        {
            if (!child.Visible) continue;

            if (child.Order != 0) layers.Add((child, child.Order));
            FindLayers(child);
        }
    }

    void Append(Node node)
    {
        int place = list.Count;
        list.Add(default);
        foreach (var child in node.ChildList)
            if (child.Visible && child.Order == 0) Append(child);
        list[place] = new(node, list.Count);
    }
}
