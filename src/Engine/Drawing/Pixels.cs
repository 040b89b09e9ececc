using Microsoft.Xna.Framework.Graphics;

namespace Zorvik.Engine;

/// <summary>
/// The content of one texture: pixels on their way to the graphics card, or a target that passes draw into. Colours are
/// premultiplied, one byte each for red, green, blue and alpha from the lowest up; rows run from the top.
/// </summary>
sealed class Pixels(int width, int height, uint[]? data, bool isTarget = false)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public bool IsTarget { get; } = isTarget;

    /// <summary>Levels of half-size copies for drawing it smaller, the full size included.</summary>
    public int Levels { get; init; } = 1;

    /// <summary>Whether the data stays in memory and parts of it change (<see cref="Change"/>).</summary>
    public bool IsKept { get; init; }

    public uint[]? Data { get; private set; } = data;

    /// <summary>Set by the window, which alone has a graphics device.</summary>
    public Texture2D? Texture { get; set; }

    /// <summary>The part that the texture lacks: columns and rows from (Left, Top) up to (Right, Bottom).</summary>
    public (int Left, int Top, int Right, int Bottom) Changed { get; private set; } = data == null ? default : (0, 0, width, height);

    public bool HasChanged => Changed.Right > Changed.Left;

    public static int AllLevels(int width, int height) => 1 + (int)Math.Log2(Math.Max(width, height));

    public void Change(int left, int top, int right, int bottom) =>
        Changed = HasChanged
            ? (Math.Min(left, Changed.Left), Math.Min(top, Changed.Top), Math.Max(right, Changed.Right), Math.Max(bottom, Changed.Bottom))
            : (left, top, right, bottom);

    public void Delivered()
    {
        Changed = default;
        if (!IsKept) Data = null;
    }

    public void Release()
    {
        Texture?.Dispose();
        Texture = null;
        Data = null;
        Changed = default;
    }
}

/// <summary>A rectangle of a texture, as fractions of its size with the vertical one counted from the top.</summary>
readonly record struct Patch(Pixels Pixels, float Left, float Bottom, float Right, float Top)
{
    public static Patch Whole(Pixels pixels) => new(pixels, 0, 1, 1, 0);

    /// <summary>The part between fractions of the patch, counted from its bottom left.</summary>
    public Patch Part(float left, float bottom, float right, float top) => this with
    {
        Left = float.Lerp(Left, Right, left),
        Right = float.Lerp(Left, Right, right),
        Bottom = float.Lerp(Bottom, Top, bottom),
        Top = float.Lerp(Bottom, Top, top),
    };
}
