using System.Numerics;

namespace Zorvik.Engine;

/// <summary>What a small picture on a button or beside a text says.</summary>
public enum IconSign
{
    /// <summary>Close, or leave as it was.</summary>
    Cross,

    /// <summary>Accept.</summary>
    Tick,

    /// <summary>Write.</summary>
    Pencil,

    /// <summary>Begin anew from nothing.</summary>
    Eraser,

    /// <summary>Mind this.</summary>
    Exclamation,
}

/// <summary>A small picture of lines, crisp in every size. It fades with the control that it lies on.</summary>
public sealed class Icon : Component, IDraw
{
    // The lines in a square from (−1, −1) to (1, 1).
    static readonly Vector2[][] cross = [[new(-0.7f, -0.7f), new(0.7f, 0.7f)], [new(-0.7f, 0.7f), new(0.7f, -0.7f)]];
    static readonly Vector2[][] tick = [[new(-0.8f, 0), new(-0.25f, -0.6f), new(0.85f, 0.65f)]];
    static readonly Vector2[][] pencil =
    [
        [new(-0.85f, -0.85f), new(-0.7f, -0.3f), new(0.45f, 0.85f), new(0.85f, 0.45f), new(-0.3f, -0.7f), new(-0.85f, -0.85f)],
        [new(0.15f, 0.55f), new(0.55f, 0.15f)],
    ];
    static readonly Vector2[][] eraser =
    [
        [new(-1, 0), new(-0.45f, 0.65f), new(1, 0.65f), new(1, -0.65f), new(-0.45f, -0.65f), new(-1, 0)],
        [new(0, -0.27f), new(0.55f, 0.27f)], [new(0, 0.27f), new(0.55f, -0.27f)],
    ];

    public IconSign Sign { get; init; }

    /// <summary>Null takes the ink of the control around it, or the theme's.</summary>
    public Vector4? Colour { get; set; }

    public void Draw(Painter painter)
    {
        var control = Control.Around(Node);
        var ink = Colour ?? control?.Ink ?? Scene.Theme.Ink;
        if (control is { Enabled: false }) ink.W *= Scene.Theme.DisabledAlpha;

        var middle = Node.Rect.Centre;
        float half = MathF.Min(Node.Rect.Width, Node.Rect.Height) / 2;
        if (Sign == IconSign.Exclamation)
        {
            DrawExclamation(painter, middle, half, ink);
            return;
        }

        float thickness = MathF.Max(1.2f, half * 0.2f);
        foreach (var line in Sign switch { IconSign.Cross => cross, IconSign.Tick => tick, IconSign.Pencil => pencil, _ => eraser })
            for (int i = 1; i < line.Length; i++) painter.Line(middle + line[i - 1] * half, middle + line[i] * half, ink, thickness);
    }

    /// <summary>Within a ring, on whole pixels.</summary>
    static void DrawExclamation(Painter painter, Vector2 middle, float half, Vector4 ink)
    {
        var ring = new Rect(middle - new Vector2(half), new(2 * half)).Sharp;
        painter.Frame(ring, ink, MathF.Max(1, MathF.Round(half * 0.12f)), ring.Width / 2);

        float width = MathF.Max(2, MathF.Round(half * 0.2f)), left = MathF.Round(ring.Centre.X - width / 2);
        painter.Fill(new Rect(left, middle.Y - half * 0.12f, width, half * 0.66f).Sharp, ink);
        painter.Fill(new Rect(left, middle.Y - half * 0.5f, width, width).Sharp, ink);
    }
}
