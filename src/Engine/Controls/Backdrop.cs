using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A plain surface behind what lies below its node. The pointer doesn't go through.</summary>
public sealed class Backdrop : Component, IDraw
{
    /// <summary>Null takes the theme's panel.</summary>
    public Vector4? Colour { get; set; }

    /// <summary>The colour of a thin line around it; null takes the theme's edge, and a clear one draws nothing.</summary>
    public Vector4? Edge { get; set; }

    /// <summary>How far the corners are rounded, in design units; null takes the theme's.</summary>
    public float? Radius { get; set; }

    /// <summary>How far a soft shadow reaches, in design units.</summary>
    public float Shadow { get; set; }

    public void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        float unit = Scene.Scale, radius = (Radius ?? theme.Radius) * unit;
        var area = Node.Rect.Sharp;
        if (Shadow > 0) painter.Shadow(area.Moved(new(0, -Shadow * unit / 4)), new(0, 0, 0, 0.6f), Shadow * unit, radius);

        painter.Fill(area, Colour ?? theme.Panel, radius);
        var edge = Edge ?? theme.Edge;
        if (edge.W > 0) painter.Frame(area, edge, MathF.Max(1, MathF.Round(unit)), radius);
    }
}
