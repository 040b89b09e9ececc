using System.Collections;
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Lays an arrow through places of the scene, and on to the pointer while its button is down.</summary>
public sealed class ArrowTest : Component
{
    /// <summary>The part of the arrow that appears in a second.</summary>
    const float Speed = 0.1f;

    Arrow? arrow;

    public ArrowModel model { get; init; } = new();
    public List<Node> transforms { get; init; } = [];

    /// <summary>Whether the arrow first grows from its head on, and then goes.</summary>
    public bool useAnimation { get; init; } = true;

    protected override void OnFirstFrame()
    {
        arrow = new Node("Arrow", Node).Add(new Arrow(model));
        arrow.set(Places);
        if (useAnimation) Run(Grow());
    }

    protected override void OnFrame()
    {
        if (arrow == null || !InputManager.GetMouseButton(0)) return;
        if (Scene.Camera?.OnPlane(InputManager.GetMousePosition()) is { } point) arrow.set(Places.Append(point));
    }

    IEnumerable<Vector3> Places => transforms.Select(place => place.Position);

    IEnumerator Grow()
    {
        for (float t = 0; t < 1; t += Scene.Delta * Speed)
        {
            arrow!.perCent = t;
            yield return null;
        }

        arrow!.Node.Destroy();
        arrow = null;
    }
}
