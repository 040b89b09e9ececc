using Zorvik.Engine;

namespace Zorvik;

/// <summary>Counters side by side, all in sight: the more there are, the more rows they take, and the smaller they get.</summary>
sealed class CounterRows : Component
{
    /// <summary>Between two counters, as a rule; in design units.</summary>
    public const float Gap = 22;

    readonly Grid grid = new();

    /// <summary>The size of a counter that has room enough, in design units.</summary>
    public required float Largest { get; init; }

    public int MostRows { get; init; } = 1;

    public float Spacing { get; init; } = Gap;

    /// <summary>Where counters stand that don't fill the width: 0 at the left, 1 at the right.</summary>
    public float Align { get; init; }

    protected override void OnCreate()
    {
        grid.Align = new(Align, 1);
        Node.Add(grid);
    }

    /// <summary>Shows a counter for each unit. Without any, the list leaves its place to others.</summary>
    public void Fill<V, T>(List<T> units) where V : MapPieceUI<T> where T : GameEntity
    {
        this.Show(units.Count > 0);
        var views = Node.All<V>().ToList();
        while (views.Count < units.Count) views.Add(PM.Get<V>(Node)!);
        for (int i = 0; i < views.Count; i++)
        {
            views[i].Show(i < units.Count);
            if (i < units.Count) views[i].Set(units[i]);
        }
        FitIn();
    }

    public bool HasSecondRow => Node.Active && Node.Children.Count(child => child.Active) > grid.Columns;

    /// <summary>Of the last row, in pixels of the window.</summary>
    public float LowerEdge => Node.Children.LastOrDefault(child => child.Active)?.Rect.Y ?? Node.Rect.Top;

    protected override void OnLateFrame() => FitIn();

    void FitIn()
    {
        int count = Node.Children.Count(child => child.Active);
        if (count == 0 || Node.Scene == null) return;

        var room = Node.Rect.Size / Scene.Scale;
        float best = 0;
        for (int rows = 1; rows <= MostRows; rows++)
        {
            int columns = (count + rows - 1) / rows;
            float size = MathF.Min(Largest, MathF.Min((room.X + Spacing) / columns - Spacing, (room.Y + Spacing) / rows - Spacing));
            if (size <= best) continue;

            best = size;
            (grid.Columns, grid.Cell, grid.Spacing) = (columns, new(size), new(Spacing));
        }
    }
}
