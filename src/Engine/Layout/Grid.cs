using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Children in cells of one size, row by row from the top left.</summary>
public sealed class Grid : Arrangement
{
    Vector2 cell = new(100), spacing;
    int columns, rows;

    /// <summary>The size of each child in design units.</summary>
    public Vector2 Cell { get => cell; set => Set(ref cell, value); }

    /// <summary>The room between columns and between rows in design units; may be negative.</summary>
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>How many columns; 0 takes as many as <see cref="Rows"/> asks for, or else as fit into the width.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>How many rows the children are spread over when <see cref="Columns"/> is 0; 0 takes as many as they need.</summary>
    public int Rows { get => rows; set => Set(ref rows, value); }

    private protected override Vector2 MeasureChildren(float maxWidth)
    {
        int count = Count;
        if (count == 0) return Vector2.Zero;

        int across = ColumnsFor(count, maxWidth);
        int down = (count + across - 1) / across;
        return ((cell + spacing) * new Vector2(Math.Min(across, count), down) - spacing) * Unit;
    }

    private protected override void ArrangeChildren(Rect room)
    {
        int count = Count;
        if (count == 0) return;

        int across = ColumnsFor(count, room.Width), index = 0;
        Vector2 step = (cell + spacing) * Unit, size = cell * Unit;
        var spare = room.Size - MeasureChildren(room.Width);
        var topLeft = new Vector2(room.X + spare.X * Align.X, room.Top - spare.Y * (1 - Align.Y));
        foreach (var child in Node.ChildList)
        {
            if (!Takes(child)) continue;

            child.Put(new(topLeft.X + index % across * step.X, topLeft.Y - index / across * step.Y - size.Y, size.X, size.Y));
            index++;
        }
    }

    int Count
    {
        get
        {
            int count = 0;
            foreach (var child in Node.ChildList)
                if (Takes(child)) count++;
            return count;
        }
    }

    int ColumnsFor(int count, float width)
    {
        if (columns > 0) return columns;
        if (rows > 0) return (count + rows - 1) / rows;

        // A hair's breadth of room more, so that rounding doesn't cost a column that fits exactly.
        float step = (cell.X + spacing.X) * Unit;
        return float.IsFinite(width) && step > 0 ? Math.Max(1, (int)((width + spacing.X * Unit) / step + 0.001f)) : count;
    }
}
