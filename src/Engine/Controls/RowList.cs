using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A long list of rows of one height. It makes only as many rows as are seen; those that scroll out of sight come back
/// with another content. The node gets a <see cref="ScrollView"/> with a bar if it has none.</summary>
public sealed class RowList : Component
{
    readonly List<Node> rows = [];
    readonly List<int> entries = [];
    Node? content;
    int count;
    float rowHeight = 40;

    /// <summary>Makes a row below the node that it gets. The list decides about its place and size.</summary>
    public required Func<Node, Node> Make { get; init; }

    /// <summary>Writes the entry with this number, counted from 0, into a row. The row may have shown another one before.</summary>
    public required Action<Node, int> Fill { get; init; }

    /// <summary>How many entries there are. <see cref="Refresh"/> tells of other changes.</summary>
    public int Count
    {
        get => count;
        set
        {
            count = value;
            content?.Size = ContentSize;
            Refresh();
        }
    }

    /// <summary>In design units.</summary>
    public float RowHeight
    {
        get => rowHeight;
        init
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            rowHeight = value;
        }
    }

    public ScrollView View => Node.Get<ScrollView>()!;

    /// <summary>Has all rows filled anew before they are next seen.</summary>
    public void Refresh() => entries.Clear();

    /// <summary>Scrolls just so far that the entry can be seen whole.</summary>
    public void Reveal(int index) => View.Reveal(index * rowHeight, (index + 1) * rowHeight);

    internal override void OnAttach()
    {
        var view = Node.Get<ScrollView>() ?? Node.Add(new ScrollView { HasBar = true });
        view.Content = content = new Node("Rows", Node) { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(0, 1), Size = ContentSize };
    }

    protected internal override void OnLateFrame()
    {
        content!.Size = ContentSize;
        View.Apply();
        float height = Node.Rect.Height / Scene.Scale, seenRow = rowHeight * content.Scale.Y;
        MakeRows(Math.Min(count, (int)MathF.Ceiling(height / seenRow) + 1));
        int first = Math.Clamp((int)(View.Scrolled.Y / seenRow), 0, count - rows.Count);
        for (int index = first; index < first + rows.Count; index++) Show(index);
    }

    Vector2 ContentSize => new(View is { HasBar: true, Share.Y: < 1 } ? -ScrollView.BarRoom : 0, count * rowHeight);

    void MakeRows(int wanted)
    {
        if (rows.Count == wanted) return;

        for (; rows.Count > wanted; rows.RemoveAt(rows.Count - 1)) rows[^1].Destroy();
        while (rows.Count < wanted)
        {
            var row = Make(content!);
            (row.AnchorMin, row.AnchorMax, row.Pivot, row.Size) = (new(0, 1), Vector2.One, new(0, 1), new(0, rowHeight));
            rows.Add(row);
        }

        Refresh();
    }

    /// <summary>Each entry has its fixed row, so that scrolling by one fills one.</summary>
    void Show(int index)
    {
        while (entries.Count < rows.Count) entries.Add(-1);
        int place = index % rows.Count;
        if (entries[place] == index) return;

        entries[place] = index;
        rows[place].Offset = new(0, -index * rowHeight);
        Write(rows[place], index);
    }

    void Write(Node row, int index) => Guard.Run(() => Fill(row, index), this);
}
