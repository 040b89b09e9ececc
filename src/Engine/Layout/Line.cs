using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Children side by side, from left to right.</summary>
public sealed class Row : Line
{
    private protected override bool Vertical => false;
}

/// <summary>Children one below the other, from the top down.</summary>
public sealed class Column : Line
{
    private protected override bool Vertical => true;
}

/// <summary>What <see cref="Row"/> and <see cref="Column"/> have in common.</summary>
public abstract class Line : Arrangement
{
    float spacing;
    bool stretch;

    /// <summary>The room between two children in design units; below 0 they overlap.</summary>
    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Whether each child takes the whole height of the row, or the whole width of the column.</summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    private protected abstract bool Vertical { get; }

    private protected override Vector2 MeasureChildren(float maxWidth)
    {
        float along = -spacing * Unit, across = 0;
        foreach (var child in Node.ChildList)
        {
            if (!Takes(child)) continue;

            var wanted = child.Wanted(maxWidth);
            if (stretch && Vertical && float.IsFinite(maxWidth)) wanted.Y = child.HeightAt(maxWidth);
            along += Along(wanted) + spacing * Unit;
            across = MathF.Max(across, Across(wanted));
        }

        return Vertical ? new(across, MathF.Max(0, along)) : new(MathF.Max(0, along), across);
    }

    private protected override void ArrangeChildren(Rect room)
    {
        float gap = spacing * Unit, used = -gap, grow = 0;
        foreach (var child in Node.ChildList)
        {
            if (!Takes(child)) continue;

            used += Along(Size(child, room)) + gap;
            grow += child.Grow;
        }

        float spare = Along(room.Size) - used;
        float share = grow > 0 ? MathF.Max(0, spare) / grow : 0;
        // From the left edge of a row, from the top edge of a column.
        float at = grow > 0 ? 0 : spare * (Vertical ? 1 - Align.Y : Align.X);
        foreach (var child in Node.ChildList)
        {
            if (!Takes(child)) continue;

            var size = Size(child, room);
            float length = Along(size) + share * child.Grow;
            float side = (Across(room.Size) - Across(size)) * (Vertical ? Align.X : Align.Y);
            child.Put(Vertical
                ? new(room.X + side, room.Top - at - length, size.X, length)
                : new(room.X + at, room.Y + side, length, size.Y));
            at += length + gap;
        }
    }

    Vector2 Size(Node child, Rect room)
    {
        var wanted = child.Wanted(room.Width);
        if (stretch) wanted = Vertical ? new(room.Width, child.HeightAt(room.Width)) : new(wanted.X, room.Height);
        return child.Shaped(wanted);
    }

    float Along(Vector2 size) => Vertical ? size.Y : size.X;
    float Across(Vector2 size) => Vertical ? size.X : size.Y;
}
