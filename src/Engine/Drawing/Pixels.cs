using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Zorvik.Engine;

/// <summary>
/// The content of one texture. Colours are premultiplied, one byte each for red, green, blue and alpha from the lowest up;
/// rows run from the top.
/// </summary>
/// <param name="levels">How many half-size copies it has for drawing it smaller, the full size included.</param>
sealed class Pixels(int width, int height, int levels)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public int Levels { get; } = levels;

    /// <summary>Whether passes draw into it. Else its pixels are sent: once (<see cref="Copies"/>) or part by part (<see cref="Parts"/>).</summary>
    public bool IsTarget { get; init; }

    /// <summary>Whether many pictures lie on it side by side. Then it lacks the smallest copies, in which they would run into each other.</summary>
    public bool IsShared { get; init; }

    /// <summary>The pixels and all their smaller copies (<see cref="CopiesOf"/>), until the graphics card has them. There may be room behind
    /// them.</summary>
    public uint[][]? Copies { get; set; }

    /// <summary>What the graphics card still has to get, by its place.</summary>
    public Dictionary<(int Left, int Top), Part> Parts { get; } = [];

    /// <summary>Set by the window, which alone has a graphics device.</summary>
    public Texture2D? Texture { get; set; }

    public static int AllLevels(int width, int height) => 1 + (int)Math.Log2(Math.Max(width, height));

    public static uint[][] CopiesOf(int width, int height, uint[] pixels)
    {
        var copies = new uint[AllLevels(width, height)][];
        copies[0] = pixels;
        for (int level = 1; level < copies.Length; level++) copies[level] = Halved(copies[level - 1], ref width, ref height);
        return copies;
    }

    public void Add(Part part) => Parts.Add((part.Left, part.Top), part);

    /// <summary>Nobody will look at that part any more.</summary>
    public void Forget(int left, int top)
    {
        if (Parts.Remove((left, top), out var part)) SparePixels.Give(part.Pixels);
    }

    public void Release()
    {
        if (Texture != null) HiddenWindow.Dispose(Texture);
        Texture = null;
        ForgetCopies();
    }

    /// <summary>The graphics card has the pixels, or nobody wants them any more.</summary>
    public void ForgetCopies()
    {
        foreach (var pixels in Copies ?? []) SparePixels.Give(pixels);
        Copies = null;
    }

    /// <summary>Shrinks pixels to half their width and height.</summary>
    public static uint[] Halved(uint[] pixels, ref int width, ref int height)
    {
        int halfWidth = Math.Max(1, width / 2), halfHeight = Math.Max(1, height / 2);
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        var half = SparePixels.Take(halfWidth * halfHeight);
        for (int y = 0; y < halfHeight; y++)
            for (int x = 0; x < halfWidth; x++)
            {
                int place = y * 2 * below + x * 2 * right;
                half[y * halfWidth + x] = Mean(pixels[place], pixels[place + right], pixels[place + below], pixels[place + below + right]);
            }

        (width, height) = (halfWidth, halfHeight);
        return half;
    }

    /// <summary>The mean of each byte, two of them at a time.</summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Even = 0x00ff00ff, Half = 0x00020002;
        uint even = (a & Even) + (b & Even) + (c & Even) + (d & Even) + Half >> 2 & Even;
        uint odd = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + Half >> 2 & Even;
        return odd << 8 | even;
    }
}

/// <summary>New pixels for a part of a texture, which is counted from the top. There may be room behind them.</summary>
readonly record struct Part(int Left, int Top, int Width, int Height, uint[] Pixels);

/// <summary>A rectangle of a texture, as fractions of its size with the vertical one counted from the top.</summary>
readonly record struct Patch(Pixels Pixels, float Left, float Bottom, float Right, float Top)
{
    public static Patch Whole(Pixels pixels) => new(pixels, 0, 1, 1, 0);

    /// <summary>The texture's point at a fraction of the patch, counted from its bottom left.</summary>
    public Vector2 At(Vector2 fraction) => new(float.Lerp(Left, Right, fraction.X), float.Lerp(Bottom, Top, fraction.Y));

    /// <summary>The part between fractions of the patch, counted from its bottom left.</summary>
    public Patch Part(float left, float bottom, float right, float top) => this with
    {
        Left = float.Lerp(Left, Right, left),
        Right = float.Lerp(Left, Right, right),
        Bottom = float.Lerp(Bottom, Top, bottom),
        Top = float.Lerp(Bottom, Top, top),
    };
}
