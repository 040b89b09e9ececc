using Zorvik.Engine;

namespace Zorvik;

/// <summary>What all hexes together show of one kind. It is drawn in one go, and put together anew only when it has changed.</summary>
public sealed class HexLayer(Action<Painter> paint) : Component, IDraw
{
    readonly WorldMesh mesh = new(paint);

    /// <summary>Something in it has changed.</summary>
    public void Redraw() => mesh.Redraw();

    public void Draw(Painter painter) => painter.Draw(mesh);

    protected override void OnDestroy() => mesh.Dispose();
}
