using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What all hexes together show of one kind. It is drawn in one go, and put together anew only when it has changed.</summary>
/// <param name="tint">Multiplies all colours of the layer; asked for in each frame.</param>
public class HexLayer(Action<Painter> paint, Func<Vector4>? tint = null) : Component, IDraw
{
    /// <summary>The frame in which a layer was last put together. That takes a moment for thousands of hexes, so they take turns.</summary>
    static int lastPainted;

    /// <summary>Null as long as there is nothing to show.</summary>
    WorldMesh? mesh;

    /// <summary>Whether it is small and answers to the player's hand, so that it waits for no other.</summary>
    public bool IsPrompt { get; init; }

    /// <summary>Whether its marks lie beside each other, so that they may be drawn in any order after the first ones.</summary>
    public bool IsLoose { get; init; }

    /// <summary>Whether it shows the hexes as they are.</summary>
    public bool IsCurrent { get; private set; } = true;

    /// <summary>Something in it has changed.</summary>
    public void Redraw() => IsCurrent = false;

    public void Draw(Painter painter)
    {
        if (!IsCurrent)
        {
            if (IsPrompt || lastPainted != painter.FrameNumber) Renew(painter);
            else painter.Postpone();
        }

        var colour = tint?.Invoke();
        if (mesh != null && colour is not { W: 0 }) painter.Draw(mesh, colour);
    }

    void Renew(Painter painter)
    {
        IsCurrent = true;
        if (!IsPrompt) lastPainted = painter.FrameNumber;
        mesh ??= new(paint) { IsLoose = IsLoose };
        mesh.Redraw();
    }

    protected override void OnDestroy() => mesh?.Dispose();
}
