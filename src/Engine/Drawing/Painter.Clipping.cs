using System.Numerics;

namespace Zorvik.Engine;

// The way of every shape into the frame: turned and scaled with its node, cut off at the clip, handed to the list.
public sealed partial class Painter
{
    Pass current = new(null);
    Matrix3x2 transform = Matrix3x2.Identity;
    bool isBent;
    Blending blending;
    float fade = 1;

    /// <summary>From the window to where the current target shows it: groups are drawn elsewhere first.</summary>
    Vector2 shift;

    /// <summary>A corner of a shape: where it is, what of the texture it shows, and its colour.</summary>
    readonly record struct Corner(Vector2 Point, Vector2 Texture, Vector4 Colour)
    {
        public static Corner Between(Corner a, Corner b, float t) =>
            new(Vector2.Lerp(a.Point, b.Point, t), Vector2.Lerp(a.Texture, b.Texture, t), Vector4.Lerp(a.Colour, b.Colour, t));
    }

    void Quad(Patch patch, Rect area, Vector4 colour) => Quad(patch, area, colour, colour);

    void Quad(Patch patch, Rect area, Vector4 bottom, Vector4 top)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        if (projection != null)
        {
            QuadInWorld(patch, area, bottom, top);
            return;
        }

        bool isWhole = area.X >= Clip.X && area.Y >= Clip.Y && area.Right <= Clip.Right && area.Top <= Clip.Top;
        if (isBent || !isWhole && bottom != top)
        {
            Shape(patch.Pixels,
            [
                new(area.Corner, new(patch.Left, patch.Bottom), bottom),
                new(new(area.Right, area.Y), new(patch.Right, patch.Bottom), bottom),
                new(new(area.Right, area.Top), new(patch.Right, patch.Top), top),
                new(new(area.X, area.Top), new(patch.Left, patch.Top), top),
            ]);
            return;
        }

        if (!isWhole)
        {
            var seen = area.Common(Clip);
            if (seen.Width <= 0 || seen.Height <= 0) return;

            patch = patch.Part((seen.X - area.X) / area.Width, (seen.Y - area.Y) / area.Height,
                (seen.Right - area.X) / area.Width, (seen.Top - area.Y) / area.Height);
            area = seen;
        }

        uint low = Premultiplied(bottom), high = bottom == top ? low : Premultiplied(top);
        float x = area.X + shift.X, y = area.Y + shift.Y, right = x + area.Width, above = y + area.Height;
        var corners = list.Shape(current, patch.Pixels, 4, null, blending);
        corners[0] = new(new(x, y, 0), low, new(patch.Left, patch.Bottom));
        corners[1] = new(new(right, y, 0), low, new(patch.Right, patch.Bottom));
        corners[2] = new(new(right, above, 0), high, new(patch.Right, patch.Top));
        corners[3] = new(new(x, above, 0), high, new(patch.Left, patch.Top));
    }

    /// <summary>Draws a convex shape, or what the clip leaves of it.</summary>
    void Shape(Pixels texture, ReadOnlySpan<Corner> shape)
    {
        if (projection != null)
        {
            ShapeInWorld(texture, shape);
            return;
        }

        // Each of the four edges can add one corner.
        Span<Corner> corners = stackalloc Corner[shape.Length + 4], cut = stackalloc Corner[shape.Length + 4];
        int count = shape.Length;
        for (int i = 0; i < count; i++)
            corners[i] = isBent ? shape[i] with { Point = Vector2.Transform(shape[i].Point, transform) } : shape[i];

        Cut(ref corners, ref cut, ref count, new(1, 0), Clip.X);
        Cut(ref corners, ref cut, ref count, new(-1, 0), -Clip.Right);
        Cut(ref corners, ref cut, ref count, new(0, 1), Clip.Y);
        Cut(ref corners, ref cut, ref count, new(0, -1), -Clip.Top);
        if (count < 3) return;

        var vertices = list.Shape(current, texture, count, null, blending);
        for (int i = 0; i < count; i++)
            vertices[i] = new(new(corners[i].Point + shift, 0), Premultiplied(corners[i].Colour), corners[i].Texture);
    }

    /// <summary>Cuts off what lies beyond a straight edge, that is where a point's share in the direction is below the limit.</summary>
    static void Cut(ref Span<Corner> corners, ref Span<Corner> result, ref int count, Vector2 inwards, float limit)
    {
        int kept = 0;
        bool isWhole = true;
        for (int i = 0; i < count; i++)
        {
            Corner here = corners[i], next = corners[(i + 1) % count];
            float inside = Vector2.Dot(here.Point, inwards) - limit, nextInside = Vector2.Dot(next.Point, inwards) - limit;
            if (inside >= 0) result[kept++] = here;
            else isWhole = false;
            if (inside >= 0 != nextInside >= 0) result[kept++] = Corner.Between(here, next, inside / (inside - nextInside));
        }

        if (isWhole) return;

        count = kept;
        var used = corners;
        corners = result;
        result = used;
    }

    uint Premultiplied(Vector4 colour)
    {
        float alpha = Math.Clamp(colour.W, 0, 1) * fade * 255;
        return (IsLight ? 0 : (uint)(alpha + 0.5f)) << 24 | Part(colour.Z) << 16 | Part(colour.Y) << 8 | Part(colour.X);

        uint Part(float share) => (uint)(Math.Clamp(share, 0, 1) * alpha + 0.5f);
    }
}
