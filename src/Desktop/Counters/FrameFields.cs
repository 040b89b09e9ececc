using Zorvik.Engine;

namespace Zorvik;

/// <summary>The frame around a counter that is chosen. It comes with the counter of every kind.</summary>
public sealed class MapPieceComponentSelection : MapPieceComponent
{
    public MapPieceComponentSelection() => Show(false);

    public bool isSelected => isVisible;

    public void Set(bool state) => Show(state);

    internal override void Paint(Painter painter, Rect area, float unit) =>
        painter.Frame(area, Face.Scene.Theme.Accent, MathF.Max(2, MathF.Round(3 * unit)), 6 * unit);
}
