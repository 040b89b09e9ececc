using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A rectangle in pixels of the window. X and Y are its left and bottom edge: the origin is at the bottom left.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 corner, Vector2 size) : this(corner.X, corner.Y, size.X, size.Y) { }

    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Corner => new(X, Y);
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    /// <summary>The point at a fraction of the width and height: (0, 0) is the bottom left, (1, 1) the top right.</summary>
    public Vector2 At(Vector2 fraction) => Corner + Size * fraction;

    /// <summary>Whether the point lies inside. The left and bottom edges belong to the rectangle, the right and top don't.</summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    /// <summary>Whether all of the other lies inside, but for what its numbers were rounded by.</summary>
    public bool Covers(Rect other)
    {
        const float Rounding = 0.01f;
        return other.X > X - Rounding && other.Right < Right + Rounding && other.Y > Y - Rounding && other.Top < Top + Rounding;
    }

    public bool Overlaps(Rect other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    /// <summary>The part that both cover; without a common part its width or height is 0.</summary>
    public Rect Common(Rect other)
    {
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        return new(x, y, MathF.Max(0, MathF.Min(Right, other.Right) - x), MathF.Max(0, MathF.Min(Top, other.Top) - y));
    }

    /// <summary>The rectangle with each edge moved inwards; a negative distance moves it outwards.</summary>
    public Rect Inset(float left, float bottom, float right, float top) =>
        new(X + left, Y + bottom, Width - left - right, Height - bottom - top);

    public Rect Inset(float distance) => Inset(distance, distance, distance, distance);

    /// <summary>The same with its edges between pixels, so that thin lines stay sharp.</summary>
    public Rect Sharp
    {
        get
        {
            float x = Nearest(X), y = Nearest(Y);
            return new(x, y, Nearest(Right) - x, Nearest(Top) - y);

            // Halves always go up: a line one pixel thick stays that.
            static float Nearest(float edge) => MathF.Floor(edge + 0.5f);
        }
    }

    public Rect Moved(Vector2 by) => new(X + by.X, Y + by.Y, Width, Height);

    // A record writes out all properties: this would write its sharp form, and that one its own, without end.
    public override string ToString() => $"{Width} × {Height} at ({X}, {Y})";
}
