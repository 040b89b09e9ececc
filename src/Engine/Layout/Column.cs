using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Children one below the other, from the top down.</summary>
public sealed class Column : Line
{
    private protected override Vector2 MeasureChildren(float maxWidth)
    {
        float widest = 0;
        foreach (var child in Node.ChildList)
            if (Takes(child)) widest = MathF.Max(widest, child.WidthWithin(maxWidth));

        // What is stretched fills the width that the column will have.
        float width = float.IsFinite(maxWidth) && !Node.Fit.HasFlag(Fit.Width) ? maxWidth : widest;
        return new(Stretch ? width : widest, Used(maxWidth, width));
    }

    private protected override void ArrangeChildren(Rect room)
    {
        float used = Used(room.Width, room.Width), share = Share(room.Height - used);
        float top = room.Top - (share > 0 ? 0 : (room.Height - used) * (1 - Align.Y));
        foreach (var child in Node.ChildList)
        {
            if (!Takes(child)) continue;

            var size = Size(child, room.Width, room.Width) + new Vector2(0, share * child.Grow);
            top -= size.Y;
            child.Put(new(room.X + (room.Width - size.X) * Align.X, top, size.X, size.Y));
            top -= Gap;
        }
    }

    /// <summary>The height of all children before anyone grows.</summary>
    float Used(float offered, float width)
    {
        float used = -Gap;
        foreach (var child in Node.ChildList)
            if (Takes(child)) used += Gap + Size(child, offered, width).Y;
        return MathF.Max(0, used);
    }

    Vector2 Size(Node child, float offered, float width)
    {
        if (!Stretch) width = child.WidthWithin(offered);
        return child.Shaped(new(width, child.HeightAt(width)));
    }
}
