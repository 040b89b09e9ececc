using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Children side by side, from left to right.</summary>
public sealed class Row : Line
{
    private protected override Vector2 MeasureChildren(float maxWidth)
    {
        float used = Used(maxWidth, float.NaN), share = Share(maxWidth - used), height = 0;
        foreach (var child in Node.ChildList)
            if (Takes(child)) height = MathF.Max(height, Size(child, maxWidth, float.NaN, share).Y);
        return new(share > 0 ? maxWidth : used, height);
    }

    private protected override void ArrangeChildren(Rect room)
    {
        float used = Used(room.Width, room.Height), share = Share(room.Width - used);
        float x = room.X + (share > 0 ? 0 : (room.Width - used) * Align.X);
        foreach (var child in Node.ChildList)
        {
            if (!Takes(child)) continue;

            var size = Size(child, room.Width, room.Height, share);
            child.Put(new(x, room.Y + (room.Height - size.Y) * Align.Y, size.X, size.Y));
            x += size.X + Gap;
        }
    }

    /// <summary>The width of all children before anyone grows.</summary>
    float Used(float offered, float height)
    {
        float used = -Gap;
        foreach (var child in Node.ChildList)
            if (Takes(child)) used += Gap + (child.HasShape || child.Squeezed != null ? Size(child, offered, height, 0).X : child.WidthWithin(offered));
        return MathF.Max(0, used);
    }

    /// <param name="height">The row's height; not a number while that is being measured.</param>
    Vector2 Size(Node child, float offered, float height, float share)
    {
        // What can be squeezed uses the padding above and below it before that.
        if (!float.IsNaN(height) && child.Squeezed is { } content) return content.SizeIn(new(LeftTo(child, offered), Node.Rect.Height));

        float width = child.WidthWithin(offered) + share * child.Grow;
        return child.Shaped(new(width, Stretch && !float.IsNaN(height) ? height : child.HeightAt(width)));
    }

    /// <summary>What the others leave to a child of the row's width.</summary>
    float LeftTo(Node child, float width)
    {
        float left = width;
        foreach (var other in Node.ChildList)
            if (other != child && Takes(other)) left -= Gap + other.Shaped(new(other.WidthWithin(width), other.HeightAt(width))).X;
        return MathF.Max(0, left);
    }
}
