using Zorvik.Engine;

namespace Zorvik;

/// <summary>A brass frame that leads the player's eye to a control. Its glow breathes slowly.</summary>
public sealed class Glow : Component, IDraw
{
    const int Rings = 7;

    const float BreathSeconds = 2.4f;

    public void Draw(Painter painter)
    {
        var (accent, unit) = (Scene.Theme.Accent, Scene.Scale);
        var area = Node.Rect.Sharp;
        float line = MathF.Max(1, MathF.Round(unit)), radius = Scene.Theme.Radius * unit;
        float breath = 0.35f - 0.2f * MathF.Cos(Scene.Time * MathF.Tau / BreathSeconds);
        painter.Frame(area, accent, line, radius);
        for (int ring = 1; ring <= Rings; ring++)
            painter.Frame(area.Inset(-ring * line), accent with { W = breath * (1 - ring / (Rings + 1f)) }, line, radius + ring * line);
    }
}
