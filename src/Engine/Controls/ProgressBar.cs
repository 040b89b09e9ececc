/*
 * Draws a bar whose fill grows from the left with a share that its setter keeps within 0 to 1.
 */
using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A bar that fills as something gets on.</summary>
public sealed class ProgressBar : Component, IDraw
{
    /// <summary>
    /// Never NaN, which Math.Clamp would let through into the width.
    /// </summary>
    float share;

    /// <summary>From 0 to 1.</summary>
    public float Share { get => share; set => share = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    /// <summary>Null takes the theme's accent.</summary>
    public Vector4? Colour { get; set; }

    public void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        var area = Node.Rect.Sharp;
        float line = MathF.Max(1, MathF.Round(Scene.Scale)), radius = theme.Radius * Scene.Scale;
        painter.Fill(area, theme.Well, radius);
        painter.Frame(area, theme.Edge, line, radius);

        var inside = area.Inset(2 * line);
        // Rounding keeps the end on whole pixels: 196 inside at 0.5 gives 98.
        painter.Fill(inside with { Width = MathF.Round(inside.Width * share) }, Colour ?? theme.Accent, radius - 2 * line);
    }
}
