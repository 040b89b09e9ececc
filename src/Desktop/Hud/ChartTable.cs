using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The table behind the windows: dark, with the faint lines of a plotting sheet.</summary>
public sealed class ChartTable : Component, IDraw
{
    /// <summary>Between two lines, in design units.</summary>
    const float Degree = 120;

    /// <summary>Behind long texts, lines would disturb.</summary>
    public bool HasLines { get; init; } = true;

    public void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        var area = Node.Rect;
        painter.Gradient(area, theme.Room, Vector4.Lerp(theme.Room, theme.Panel, 0.7f));

        if (!HasLines) return;

        var line = theme.Edge with { W = 0.06f };
        float step = Degree * Scene.Scale;
        for (float x = area.X + step; x < area.Right; x += step) painter.Fill(new Rect(x, area.Y, 1, area.Height).Sharp, line);
        for (float y = area.Y + step; y < area.Top; y += step) painter.Fill(new Rect(area.X, y, area.Width, 1).Sharp, line);
    }
}
